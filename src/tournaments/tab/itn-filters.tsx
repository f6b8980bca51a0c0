/*
 * Draws the search box and the filter chips above the ÖTV calendar. Apart from whether a sheet is
 * open, nothing is kept here: the values and their setters come from the ItnCalendar that is
 * passed down to the parts. The federation is chosen in a select of its own, while age classes,
 * new tournaments and club tournaments share one sheet. FilterGruppe and useVerbandName are
 * exported for use elsewhere.
 */
import { useState } from "react";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import type { ClassPrefs } from "@/oetv/calendar/preferences";
import { useAuth } from "@/shell/session";
import { GTxt } from "@/ui/glass/glass-text";
import { SelectChip } from "@/ui/kit/select-chip";
import { Sheet } from "@/ui/kit/sheet";
import { FilterChip, FilterSelect } from "@/ui/view-kit/filter";
import { SearchBox } from "@/ui/view-kit/search-box";
import { BenachrichtigenKnopf } from "./alert-button";
import { verbandSchluessel } from "./labels";
import type { FederationChoice, ItnCalendar, Period } from "./use-itn-calendar";

/**
 * In the order of the chips. The first part is a key of ClassPrefs, which is read for the state of
 * the chip and handed to schalteKlasse.
 */
const CLASSES = [
  ["adult", "oetv.classAdult"],
  ["senior", "oetv.classSenior"],
  ["youth", "oetv.classYouth"],
  ["kids", "oetv.classKids"],
] as const satisfies [keyof ClassPrefs, string][];

/** The region of a regional federation, or its short name. */
export function useVerbandName(): (kurz: string) => string {
  const t = useT();
  // A federation without a key in verbandSchluessel keeps its short name, so an unknown one still
  // gets a label.
  return (kurz) => {
    const key = verbandSchluessel(kurz);
    return key ? t(`va.turniere.verband.${key}`) : kurz;
  };
}

/** The search and everything that narrows the ÖTV calendar down. */
export function ItnFilter({ kalender }: { kalender: ItnCalendar }) {
  const t = useT();
  const isSignedIn = useAuth().session !== null;
  const [alertsOpen, setAlertsOpen] = useState(false);
  // Typing goes to setSuche, whereas suchen is called when the text is submitted, or with an empty
  // text when the box is cleared.
  const { suche, setSuche, suchen, zeitraum, setZeitraum, meldungen } = kalender;
  // There is no entry for both periods together, unlike in the GLTA calendar.
  const zeitraeume: { value: Period; label: string }[] = [
    { value: "demnaechst", label: t("va.turniere.filter.demnaechst") },
    { value: "vergangen", label: t("va.turniere.filter.vergangen") },
  ];
  return (
    <>
      <SearchBox
        value={suche}
        onChangeText={setSuche}
        onClear={() => suchen("")}
        onSubmitEditing={() => suchen(suche)}
        placeholder={t("va.turniere.suche.platzhalter")}
        accessibilityLabel={t("va.turniere.suche.label")}
      />
      <View className="flex-row flex-wrap items-center gap-2">
        <FilterSelect
          active
          title={t("va.turniere.filter.zeitraum")}
          label={t(`va.turniere.filter.${zeitraum}`)}
          options={zeitraeume}
          value={zeitraum}
          onChange={setZeitraum}
        />
        <Verband kalender={kalender} />
        <Auswahl kalender={kalender} />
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

/**
 * Offers the user's own federation or all of them.
 */
function Verband({ kalender: { eigenerVerband, verband, setVerband } }: { kalender: ItnCalendar }) {
  const t = useT();
  const verbandName = useVerbandName();
  // Without an own federation there would be nothing to choose from.
  if (!eigenerVerband) return null;
  const options: { value: FederationChoice; label: string }[] = [
    { value: "eigen", label: verbandName(eigenerVerband) },
    { value: "alle", label: t("va.turniere.filter.alleVerbaende") },
  ];
  // Marked as active for the own federation, as that is the choice that narrows the list.
  return (
    <FilterSelect
      active={verband === "eigen"}
      title={t("va.turniere.filter.verband")}
      label={options.find(({ value }) => value === verband)?.label ?? ""}
      options={options}
      value={verband}
      onChange={setVerband}
    />
  );
}

/**
 * The chip and the sheet for the remaining filters. The chip is marked when the selection differs
 * from the usual one, so a closed sheet still shows that something is set.
 */
function Auswahl({ kalender }: { kalender: ItnCalendar }) {
  const t = useT();
  const [offen, setOffen] = useState(false);
  const { klassen, schalteKlasse, nurNeu, setNurNeu, zeigeClub, setZeigeClub } = kalender;
  const { vorbei, neueIds, clubAusgeblendet } = kalender;
  // The chip for new tournaments stays while it is switched on, even if their number has fallen to
  // 0, or it could not be switched off again.
  const hatNeue = !vorbei && (neueIds.size > 0 || nurNeu);
  // The same rule: once club tournaments are shown, none is hidden any more, yet the chip is
  // needed to hide them again.
  const hatClub = clubAusgeblendet > 0 || zeigeClub;
  // Adults alone are the usual choice. Adults with seniors, or no class at all, mark the chip;
  // while klassen is null it is not marked on their account.
  const isUsualClass = klassen?.adult && !klassen.senior && !klassen.youth && !klassen.kids;
  return (
    <>
      <FilterChip
        icon="filter"
        label={t("va.turniere.filter.filter")}
        active={nurNeu || zeigeClub || (klassen !== null && !isUsualClass)}
        onPress={() => setOffen(true)}
      />
      <Sheet open={offen} onClose={() => setOffen(false)} title={t("va.turniere.filter.filter")}>
        <FilterGruppe titel={t("va.turniere.filter.altersklassen")}>
          {CLASSES.map(([klasse, text]) => (
            <SelectChip
              key={klasse}
              label={t(text)}
              selected={klassen?.[klasse] ?? false}
              onPress={() => schalteKlasse(klasse)}
            />
          ))}
        </FilterGruppe>
        {hatNeue || hatClub ? (
          <FilterGruppe titel={t("va.turniere.filter.auswahl")}>
            {hatNeue ? (
              <SelectChip
                label={t("oetv.filterNew", { n: neueIds.size })}
                selected={nurNeu}
                onPress={() => setNurNeu(!nurNeu)}
              />
            ) : null}
            {hatClub ? (
              <SelectChip
                label={t("oetv.filterClub")}
                selected={zeigeClub}
                onPress={() => setZeigeClub(!zeigeClub)}
              />
            ) : null}
          </FilterGruppe>
        ) : null}
      </Sheet>
    </>
  );
}

/** Chips of one kind in a filter sheet. */
export function FilterGruppe({ titel, children }: { titel: string; children: React.ReactNode }) {
  return (
    <View className="gap-2 pb-4">
      <GTxt variant="label" accessibilityRole="header">
        {titel}
      </GTxt>
      <View className="flex-row flex-wrap gap-2">{children}</View>
    </View>
  );
}
