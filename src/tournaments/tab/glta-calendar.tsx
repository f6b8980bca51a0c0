/*
 * Loads the whole GLTA calendar once and narrows it down on the device. The filters live in world
 * state under their own keys; gltaAuswahl applies period, continent and search, and
 * gltaCalendarSlice then applies year and month, groups the rows by month and tells which years
 * and months can be chosen. TurnierKalender gets the groups, the head with the filters and what to
 * show when the list is empty. The cards come from useKarte, which also holds the stars.
 */
import { useRouter } from "expo-router";
import { type ReactElement, useCallback, useState } from "react";
import { View } from "react-native";
import { useLoaded } from "@/backend/use-loaded";
import { continentOf } from "@/federation/glta/countries";
import { listGltaTournaments } from "@/federation/glta/tournaments";
import type { GltaTournamentRow } from "@/federation/types";
import { meldeLage } from "@/glta/entry-window";
import { listGltaMerkliste, toggleGltaMerkliste } from "@/glta/watch-list";
import { useWiederOnline } from "@/home/use-back-online";
import { heuteLokal } from "@/i18n/formats";
import { useT } from "@/i18n/provider";
import { useAuth } from "@/shell/session";
import { monatAusListe } from "@/ui/display";
import { SelectChip } from "@/ui/kit/select-chip";
import { Sheet } from "@/ui/kit/sheet";
import { ErrorState } from "@/ui/kit/states";
import { EventCard } from "@/ui/view-kit/event-card";
import { FilterChip, FilterSelect } from "@/ui/view-kit/filter";
import { SearchBox } from "@/ui/view-kit/search-box";
import { useWeltScroll, useWeltZustand } from "@/ui/world/use-world-state";
import {
  type ContinentBucket,
  type GltaCalendarSlice,
  type GltaPeriod,
  gltaAuswahl,
  gltaCalendarSlice,
} from "./glta-selection";
import { FilterGruppe } from "./itn-filters";
import { datumsKopf, zeile } from "./labels";
import { LeerSatz, ListenKopf, TurniereSkelett, TurnierKalender } from "./list-kit";
import { useStars } from "./use-stars";

/**
 * In the order in which the filter offers them, each with the key of its text. The check by
 * satisfies rejects an unknown continent but does not notice a missing one.
 */
const CONTINENTS = [
  ["alle", "gw.contAll"],
  ["europe", "gw.contEurope"],
  ["northamerica", "gw.contNorthAmerica"],
  ["oceania", "gw.contOceania"],
  ["asia", "gw.contAsia"],
  ["other", "gw.contOther"],
] as const satisfies [ContinentBucket | "alle", string][];

/**
 * Each value is also the last part of its text's key under va.turniere.filter, so a new period
 * needs a text of that name.
 */
const PERIODS = ["demnaechst", "vergangen", "alle"] as const satisfies GltaPeriod[];

/** The GLTA's tournaments by month. The whole calendar is on the device, so every filter answers at once. */
export function TurniereKalenderGlta({ kopf }: { kopf: ReactElement }) {
  const t = useT();
  // Taken once, at the first render, so that the filter by day and the entry windows on the cards
  // go by the same moment.
  const [jetzt] = useState(() => new Date());
  const [suche, setSuche] = useWeltZustand<string>("turniere.glta.suche", "");
  const [zeit, setZeit] = useWeltZustand<GltaPeriod>("turniere.glta.zeit", "demnaechst");
  const [kontinent, setKontinent] = useWeltZustand<ContinentBucket | "alle">(
    "turniere.glta.kontinent",
    "alle",
  );
  // Null means that all years are shown; the month works the same way.
  const [jahr, setJahr] = useWeltZustand<number | null>("turniere.glta.jahr", null);
  const [monat, setMonat] = useWeltZustand<number | null>("turniere.glta.monat", null);
  const scroll = useWeltScroll("turniere.glta.scroll");
  const katalog = useLoaded("calendar", listGltaTournaments);
  // Null stands for a failed load and undefined for one that is still under way. The empty state
  // below needs this difference to choose between the error and the skeleton.
  const fehler = katalog.value === null;
  useWiederOnline(fehler, katalog.reload);

  // Another year clears the month, which may have no tournaments there. After May 2024 a press on
  // 2025 shows the whole of 2025.
  const waehleJahr = (next: number | null) => {
    setJahr(next);
    setMonat(null);
  };
  // Empty while loading and after a failure too, so the texts for an empty list are chosen after
  // those two cases.
  const alle = katalog.value ?? [];
  const heute = heuteLokal(jetzt);
  const auswahl = gltaAuswahl(alle, { zeit, kontinent, suche, heute, kontinentVon: continentOf });
  const isUpcoming = zeit === "demnaechst";
  // Upcoming tournaments ignore year and month, because their filter is hidden then and a choice
  // nobody sees would shorten the list.
  const schnitt = gltaCalendarSlice(auswahl, {
    year: isUpcoming ? null : jahr,
    month: isUpcoming ? null : monat,
    descending: zeit === "vergangen",
  });
  const karte = useKarte(jetzt);

  return (
    <TurnierKalender
      scroll={scroll}
      monate={schnitt.groups}
      keyOf={(row) => row.guid}
      karte={karte}
      kopf={
        <ListenKopf>
          {kopf}
          <SearchBox
            value={suche}
            onChangeText={setSuche}
            placeholder={t("va.turniere.suche.platzhalter")}
            accessibilityLabel={t("va.turniere.suche.label")}
          />
          <View className="flex-row flex-wrap items-center gap-2">
            <FilterSelect
              active
              title={t("va.turniere.filter.zeitraum")}
              label={t(`va.turniere.filter.${zeit}`)}
              options={PERIODS.map((value) => ({ value, label: t(`va.turniere.filter.${value}`) }))}
              value={zeit}
              onChange={(next) => {
                // The new period may lack the chosen year, so year and month start again.
                setZeit(next);
                waehleJahr(null);
              }}
            />
            <Kontinent
              value={kontinent}
              onChange={(next) => {
                // The same holds for a continent without tournaments in the chosen year.
                setKontinent(next);
                waehleJahr(null);
              }}
            />
            {!isUpcoming && (schnitt.years.length > 1 || schnitt.months.length > 1 || jahr || monat) ? (
              <JahrUndMonat {...schnitt} jahr={jahr} monat={monat} onJahr={waehleJahr} onMonat={setMonat} />
            ) : null}
          </View>
        </ListenKopf>
      }
      leer={
        katalog.value === undefined ? (
          <TurniereSkelett />
        ) : fehler ? (
          <ErrorState
            inline
            title={t("va.turniere.fehler.kalender")}
            retryLabel={t("va.gemeinsam.erneut")}
            onRetry={katalog.reload}
          />
        ) : (
          <LeerSatz
            text={
              alle.length === 0
                ? t("va.turniere.leer.gltaKatalog")
                : suche.trim()
                  ? t("va.turniere.leer.suche", { q: suche.trim() })
                  : t("va.turniere.leer.kalender")
            }
          />
        )
      }
    />
  );
}

/**
 * Answers the function that draws the card of a row. It is called once by the calendar, so that
 * all cards share one set of stars.
 */
function useKarte(jetzt: Date) {
  const t = useT();
  const router = useRouter();
  // Null for a guest.
  const account = useAuth().session?.user.id ?? null;
  // useCallback keeps the reading function the same until the account changes, so a new function
  // means another list.
  const { starred, toggle } = useStars(
    useCallback(() => listGltaMerkliste(account), [account]),
    (guid, on) => toggleGltaMerkliste(account, guid, on, "kalender"),
  );
  // Missing facts get a text in their place: an open date when datumsKopf answers null, and a
  // general name without a title. The detail appears just when meldeLage answers "oeffnet". A
  // guest who presses the star is led to the welcome screen.
  return ({ guid, ...row }: GltaTournamentRow) => (
    <EventCard
      dateLabel={
        datumsKopf(row.date_from, row.date_to, t("va.gemeinsam.monateLang")) ?? t("va.turniere.terminOffen")
      }
      name={row.title ?? t("oetv.tournament")}
      place={zeile([row.city, row.country])}
      detail={
        meldeLage(row, jetzt.getTime()).art === "oeffnet" ? t("va.turniere.karte.meldungOeffnet") : null
      }
      starred={starred.has(guid)}
      onToggleStar={() => (account ? toggle(guid, !starred.has(guid)) : router.push("/(auth)/welcome"))}
      onPress={() => router.push({ pathname: "/gltaworld/[guid]", params: { guid } })}
    />
  );
}

interface KontinentProps {
  value: ContinentBucket | "alle";
  onChange: (value: ContinentBucket | "alle") => void;
}

/**
 * The filter for the continent. While nothing is chosen it carries its own title instead of the
 * text for "alle", so the chip tells what it filters.
 */
function Kontinent({ value, onChange }: KontinentProps) {
  const t = useT();
  const options = CONTINENTS.map(([continent, text]) => ({ value: continent, label: t(text) }));
  const titel = t("va.turniere.filter.kontinent");
  // The label below falls back to the title when this is false or no option fits.
  const isChosen = value !== "alle";
  return (
    <FilterSelect
      active={isChosen}
      title={titel}
      label={(isChosen && options.find((option) => option.value === value)?.label) || titel}
      options={options}
      value={value}
      onChange={onChange}
    />
  );
}

/**
 * The years and months come from the slice, so they are those that it offers for the current
 * selection.
 */
interface JahrUndMonatProps extends Pick<GltaCalendarSlice, "years" | "months"> {
  jahr: number | null;
  monat: number | null;
  onJahr: (jahr: number | null) => void;
  onMonat: (monat: number | null) => void;
}

/**
 * A chip that opens a sheet with the years and months. A group appears when there is more than one
 * choice, or when one is set: with a single year left and that year chosen, the group must stay,
 * or the choice could not be undone here.
 */
function JahrUndMonat({ years, months, jahr, monat, onJahr, onMonat }: JahrUndMonatProps) {
  const t = useT();
  const [offen, setOffen] = useState(false);
  const titel = t("va.turniere.filter.filter");
  // The text from which monatAusListe picks a short name. Its index starts at 0, so month 5 is
  // looked up at 4; if nothing is found there, the chip shows the number.
  const namen = t("va.gemeinsam.monateKurz");
  return (
    <>
      <FilterChip
        icon="filter"
        label={titel}
        active={jahr !== null || monat !== null}
        onPress={() => setOffen(true)}
      />
      <Sheet open={offen} onClose={() => setOffen(false)} title={titel}>
        {years.length > 1 || jahr ? (
          <FilterGruppe titel={t("va.turniere.filter.jahr")}>
            <SelectChip
              label={t("va.turniere.filter.alleJahre")}
              selected={jahr === null}
              onPress={() => onJahr(null)}
            />
            {years.map((year) => (
              <SelectChip
                key={year}
                label={String(year)}
                selected={jahr === year}
                onPress={() => onJahr(year)}
              />
            ))}
          </FilterGruppe>
        ) : null}
        {months.length > 1 || monat ? (
          <FilterGruppe titel={t("va.turniere.filter.monat")}>
            <SelectChip
              label={t("va.turniere.filter.alleMonate")}
              selected={monat === null}
              onPress={() => onMonat(null)}
            />
            {months.map((month) => (
              <SelectChip
                key={month}
                label={monatAusListe(namen, month - 1) || String(month)}
                selected={monat === month}
                onPress={() => onMonat(month)}
              />
            ))}
          </FilterGruppe>
        ) : null}
      </Sheet>
    </>
  );
}
