/*
 * Brings together the switches, filters, fields and buttons of the view kit. Most of the switches
 * share one tab value, so a press on one of them moves the others and changes the tab content
 * beneath them. Club, year and search text have states of their own. Buttons and menu entries that
 * would lead elsewhere get a handler that does nothing.
 */
import { useState } from "react";
import { View } from "react-native";
import { GTxt } from "@/ui/glass/glass-text";
import { AktionenKnopf } from "@/ui/view-kit/actions";
import { FilterChip, FilterSelect } from "@/ui/view-kit/filter";
import { FormFooter, FormGrid, SelectField } from "@/ui/view-kit/form";
import { PrimaryButtonVA } from "@/ui/view-kit/primary-button";
import { SearchBox } from "@/ui/view-kit/search-box";
import { SecondaryButton } from "@/ui/view-kit/secondary-button";
import { KleinerUmschalter, KompaktSchalter, SegmentsVA, TabsLine } from "@/ui/view-kit/switches";
import { ReiterInhalt } from "@/ui/view-kit/tab-contents";
import { CLUB, OTHER_CLUB } from "../people";
import { Specimen } from "../specimen";

const nothing = () => undefined;
/**
 * Some switches take just the first two entries through slice(0, 2). Once "gemerkt" is chosen in a
 * full switch, those short ones hold a value that is not among their options.
 */
const TABS = [
  { value: "kalender", label: "Kalender" },
  { value: "meine", label: "Meine Turniere" },
  { value: "gemerkt", label: "Gemerkt" },
];
/**
 * The values are neutral keys, so the state does not depend on how the club names are spelled.
 */
const CLUBS = [
  { value: "home", label: CLUB },
  { value: "away", label: OTHER_CLUB },
];
/**
 * Value and label are the same text, which lets the year filter show its state directly as its
 * label.
 */
const YEARS = ["2025", "2024", "2023", "2022", "2021", "Gesamte Karriere"].map((value) => ({
  value,
  label: value,
}));

export function VaControls() {
  // Starts with "meine" because that entry is in the full and in the shortened lists. The "Bewerb"
  // filter is tied to this state too, so picking there also moves the switches.
  const [tab, setTab] = useState("meine");
  const [club, setClub] = useState("home");
  const [year, setYear] = useState("2025");
  // Prefilled to show a search box with content. The second box has a fixed value but the same
  // setter, so typing there changes the first box.
  const [text, setText] = useState("Hub");
  // One switch gets null as its value to show the look with nothing selected, although a press on
  // it still sets the shared tab. The action menu's list contains a false between its entries, the
  // value a condition such as "allowed && entry" leaves behind, so the menu has to skip it.
  return (
    <>
      <Specimen title="Switches">
        <SegmentsVA options={TABS} value={tab} onChange={setTab} />
        <SegmentsVA options={TABS} value={tab} onChange={setTab} flach />
        <SegmentsVA options={TABS.slice(0, 2)} value={null} onChange={setTab} />
        <TabsLine options={TABS} value={tab} onChange={setTab} />
        <KleinerUmschalter options={TABS.slice(0, 2)} value={tab} onChange={setTab} />
        <KleinerUmschalter options={CLUBS} value={club} onChange={setClub} />
        <KompaktSchalter options={TABS.slice(0, 2)} value={tab} onChange={setTab} />
        <ReiterInhalt value={tab}>{(value) => <Notes name={value} />}</ReiterInhalt>
      </Specimen>
      <Specimen title="Filters" row>
        <FilterSelect
          label={year}
          title="Jahr"
          options={YEARS}
          value={year}
          onChange={setYear}
          raster
          active
        />
        <FilterSelect label="Bewerb" title="Bewerb" options={TABS} value={tab} onChange={setTab} />
        <FilterChip label="Filter" icon="filter" onPress={nothing} />
        <FilterChip label="Gesperrt" disabled onPress={nothing} />
        <AktionenKnopf
          eintraege={[
            { label: "Bearbeiten", icon: "pencil-outline", onPress: nothing },
            false,
            {
              label: "Offizielles Ergebnis",
              caption: "Erst nach dem Match",
              icon: "check-decagram-outline",
              disabled: true,
              onPress: nothing,
            },
            { label: "Löschen", icon: "trash-can-outline", destructive: true, onPress: nothing },
          ]}
        />
      </Specimen>
      <Specimen title="Fields">
        <SearchBox value={text} onChangeText={setText} placeholder="Name oder Verein" />
        <SearchBox value="" onChangeText={setText} placeholder="Name oder Verein" />
        <FormGrid>
          <SelectField label="Bewerb" value="Einzel" onPress={nothing} />
          <SelectField label="Gegner" placeholder="Auswählen" trailingIcon="search" onPress={nothing} />
          <SelectField label="Format" value="2 Sätze" disabled onPress={nothing} />
        </FormGrid>
      </Specimen>
      <Specimen title="Buttons">
        <PrimaryButtonVA label="Match starten" icon="play" onPress={nothing} />
        <PrimaryButtonVA label="Match starten" loading />
        <PrimaryButtonVA label="Match starten" disabled />
        <View style={{ flexDirection: "row", gap: 10 }}>
          <SecondaryButton label="Vergleichen" icon="compare-horizontal" onPress={nothing} />
          <SecondaryButton label="Zum Turnier des Verbands" icon="share-variant" onPress={nothing} />
        </View>
        <FormFooter hint="Du kannst alles später ändern.">
          <PrimaryButtonVA label="Ergebnis speichern" onPress={nothing} />
        </FormFooter>
      </Specimen>
    </>
  );
}

/**
 * Tab content with something to lose: the text typed here belongs to the mounted instance. After a
 * switch of tabs and back, it shows whether the instance was kept.
 */
function Notes({ name }: { name: string }) {
  // Local on purpose of that test; held in VaControls, the text would outlive any unmounting and
  // prove nothing.
  const [text, setText] = useState("");
  return (
    <>
      <GTxt variant="vaSub">{name}</GTxt>
      <SearchBox value={text} onChangeText={setText} placeholder={name} />
    </>
  );
}
