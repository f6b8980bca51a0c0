/*
 * Draws the search box and the filter row of the ÖTV calendar. The choices live in the ItnCalendar
 * object: the components here read it and report changes through its functions, and hold as their
 * own state just whether a sheet is open. The federation select, the alert button and the second
 * group in the filter sheet drop out when there is nothing to offer in them.
 */
import { useState } from "react";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import type { ClassPrefs } from "@/oetv/calendar/preferences";
import { useAuth } from "@/session/use-auth";
import { GTxt } from "@/ui/glass/glass-text";
import { SelectChip } from "@/ui/kit/select-chip";
import { Sheet } from "@/ui/kit/sheet";
import { FilterChip, FilterSelect } from "@/ui/view-kit/filter";
import { SearchBox } from "@/ui/view-kit/search-box";
import { BenachrichtigenKnopf } from "./alert-button";
import { verbandSchluessel } from "./labels";
import type { FederationChoice, ItnCalendar, Period } from "./use-itn-calendar";

/**
 * satisfies checks that the first items are keys of ClassPrefs, while as const keeps the text keys
 * as literals. Neither notices a class that is missing from the list, so a new one has to be added
 * by hand.
 */
const CLASSES = [
  ["adult", "oetv.classAdult"],
  ["senior", "oetv.classSenior"],
  ["youth", "oetv.classYouth"],
  ["kids", "oetv.classKids"],
] as const satisfies [keyof ClassPrefs, string][];

/** The region of a regional federation, or its short name. */
export function useFederationName(): (kurz: string) => string {
  const t = useT();
  return (kurz) => {
    // "NÖTV" gives the key "noetv" and so the text va.turniere.verband.noetv. A name without a key
    // is shown as it came. A new region key therefore needs a text of its own.
    const key = verbandSchluessel(kurz);
    return key ? t(`va.turniere.verband.${key}`) : kurz;
  };
}

/** The search and everything that narrows the ÖTV calendar down. */
export function ItnFilter({ kalender }: { kalender: ItnCalendar }) {
  const t = useT();
  const isSignedIn = useAuth().session !== null;
  const [alertsOpen, setAlertsOpen] = useState(false);
  // Typing goes to setSearch alone. Submitting hands the typed text to suchen, and clearing calls
  // suchen with an empty one.
  const { search, setSearch, suchen, period, setPeriod, meldungen } = kalender;
  // The Period values double as the ends of text keys, because the label of the select builds its
  // key from period. Renaming a value means renaming its text too.
  const periods: { value: Period; label: string }[] = [
    { value: "demnaechst", label: t("va.turniere.filter.demnaechst") },
    { value: "vergangen", label: t("va.turniere.filter.vergangen") },
  ];
  return (
    <>
      <SearchBox
        value={search}
        onChangeText={setSearch}
        onClear={() => suchen("")}
        onSubmitEditing={() => suchen(search)}
        placeholder={t("va.turniere.suche.platzhalter")}
        accessibilityLabel={t("va.turniere.suche.label")}
      />
      <View className="flex-row flex-wrap items-center gap-2">
        <FilterSelect
          active
          title={t("va.turniere.filter.zeitraum")}
          label={t(`va.turniere.filter.${period}`)}
          options={periods}
          value={period}
          onChange={setPeriod}
        />
        <Verband kalender={kalender} />
        <MoreFilters kalender={kalender} />
        {isSignedIn && meldungen ? (
          <BenachrichtigenKnopf
            alerts={meldungen}
            offen={alertsOpen}
            onOeffnen={() => setAlertsOpen(true)}
            onSchliessen={() => setAlertsOpen(false)}
            onToggle={kalender.schalteMeldung}
          />
        ) : null}
      </View>
    </>
  );
}

function Verband({
  kalender: { ownFederation, federationChoice, setFederationChoice },
}: {
  kalender: ItnCalendar;
}) {
  const t = useT();
  const federationName = useFederationName();
  // This return stands below the hooks because React needs them to run in the same order on every
  // render. Without a federation of one's own there is nothing to choose between.
  if (!ownFederation) return null;
  const options: { value: FederationChoice; label: string }[] = [
    { value: "eigen", label: federationName(ownFederation) },
    { value: "alle", label: t("va.turniere.filter.alleVerbaende") },
  ];
  // Marked active for "eigen" alone, since "alle" narrows nothing down.
  return (
    <FilterSelect
      active={federationChoice === "eigen"}
      title={t("va.turniere.filter.verband")}
      label={options.find(({ value }) => value === federationChoice)?.label ?? ""}
      options={options}
      value={federationChoice}
      onChange={setFederationChoice}
    />
  );
}

function MoreFilters({ kalender }: { kalender: ItnCalendar }) {
  const t = useT();
  const [isOpen, setOpen] = useState(false);
  const { klassen, schalteKlasse, isNewOnly, setNewOnly, isClubShown, setClubShown } = kalender;
  const { vorbei, newIds, clubAusgeblendet } = kalender;
  // isNewOnly keeps the chip in place when newIds is empty; without it, a filter that is on could
  // not be switched off here. Among past tournaments the chip is left out.
  const hasNew = !vorbei && (newIds.size > 0 || isNewOnly);
  // In the same way isClubShown keeps its chip while no club tournament is counted as hidden, so
  // that showing them can be undone.
  const hasClub = clubAusgeblendet > 0 || isClubShown;
  // The usual choice is adults alone and leaves the filter chip unmarked. Adults with seniors, or
  // no class at all, marks it. While klassen is null, the check at the chip keeps the classes from
  // marking it.
  const isUsualClass = klassen?.adult && !klassen.senior && !klassen.youth && !klassen.kids;
  return (
    <>
      <FilterChip
        icon="filter"
        label={t("va.turniere.filter.filter")}
        active={isNewOnly || isClubShown || (klassen !== null && !isUsualClass)}
        onPress={() => setOpen(true)}
      />
      <Sheet open={isOpen} onClose={() => setOpen(false)} title={t("va.turniere.filter.filter")}>
        <FilterGroup titel={t("va.turniere.filter.altersklassen")}>
          {CLASSES.map(([klasse, text]) => (
            <SelectChip
              key={klasse}
              label={t(text)}
              selected={klassen?.[klasse] ?? false}
              onPress={() => schalteKlasse(klasse)}
            />
          ))}
        </FilterGroup>
        {hasNew || hasClub ? (
          <FilterGroup titel={t("va.turniere.filter.auswahl")}>
            {hasNew ? (
              <SelectChip
                label={t("oetv.filterNew", { n: newIds.size })}
                selected={isNewOnly}
                onPress={() => setNewOnly(!isNewOnly)}
              />
            ) : null}
            {hasClub ? (
              <SelectChip
                label={t("oetv.filterClub")}
                selected={isClubShown}
                onPress={() => setClubShown(!isClubShown)}
              />
            ) : null}
          </FilterGroup>
        ) : null}
      </Sheet>
    </>
  );
}

/** Chips of one kind in a filter sheet. */
export function FilterGroup({ titel, children }: { titel: string; children: React.ReactNode }) {
  return (
    <View className="gap-2 pb-4">
      <GTxt variant="label" accessibilityRole="header">
        {titel}
      </GTxt>
      <View className="flex-row flex-wrap gap-2">{children}</View>
    </View>
  );
}
