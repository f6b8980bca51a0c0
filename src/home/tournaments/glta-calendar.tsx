/*
 * Draws the GLTA calendar as a list of tournaments by month, with search, period, continent, year
 * and month as filters. The catalogue is loaded whole. Each render passes it first through
 * gltaAuswahl, which applies period, continent and search, and then through gltaCalendarSlice,
 * which applies year and month and tells which of them are on offer. The filters and the scroll
 * position are held by name through the world state hooks, and cards get their star from the
 * account's watch list.
 */
import { useRouter } from "expo-router";
import { type ReactElement, useState } from "react";
import { View } from "react-native";
import { continentOf } from "@/federation/glta/countries";
import { listGltaTournaments } from "@/federation/glta/tournaments";
import type { GltaTournamentRow } from "@/federation/types";
import { meldeLage } from "@/glta/entry-window";
import { gltaWatchList } from "@/glta/watch-list";
import { heuteLokal } from "@/i18n/formats";
import { useT } from "@/i18n/provider";
import { useNow } from "@/i18n/use-today";
import { useLoad } from "@/loading/use-load";
import { useAuth } from "@/session/use-auth";
import { useWeltScroll, useWeltZustand } from "@/session/world/use-world-state";
import { useStars } from "@/tournaments/use-stars";
import { monatAusListe } from "@/ui/display";
import { SelectChip } from "@/ui/kit/select-chip";
import { Sheet } from "@/ui/kit/sheet";
import { LoadError } from "@/ui/loading/load-error";
import { EventCard } from "@/ui/view-kit/event-card";
import { FilterChip, FilterSelect } from "@/ui/view-kit/filter";
import { SearchBox } from "@/ui/view-kit/search-box";
import {
  type ContinentBucket,
  type GltaCalendarSlice,
  type GltaPeriod,
  gltaAuswahl,
  gltaCalendarSlice,
} from "./glta-selection";
import { FilterGroup } from "./itn-filters";
import { datumsKopf, zeile } from "./labels";
import { LeerSatz, ListHeader, TournamentCalendar, TurniereSkelett } from "./list-kit";

/**
 * In the order of the menu. "alle" is no bucket but the absence of a filter, and `satisfies`
 * checks the values while keeping their literal types.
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
 * Each value is also the end of a translation key, va.turniere.filter.*, so a new one needs its
 * text.
 */
const PERIODS = ["demnaechst", "vergangen", "alle"] as const satisfies GltaPeriod[];

/** The GLTA's tournaments by month. The whole calendar is on the device, so every filter answers at once. */
export function TurniereKalenderGlta({ kopf }: { kopf: ReactElement }) {
  const t = useT();
  // One clock for the whole render: the day that parts upcoming from past and the state of the
  // entry windows both come from it.
  const jetzt = useNow();
  const [search, setSearch] = useWeltZustand<string>("turniere.glta.suche", "");
  const [period, setPeriod] = useWeltZustand<GltaPeriod>("turniere.glta.zeit", "demnaechst");
  const [continent, setContinent] = useWeltZustand<ContinentBucket | "alle">(
    "turniere.glta.kontinent",
    "alle",
  );
  const [selectedYear, setSelectedYear] = useWeltZustand<number | null>("turniere.glta.jahr", null);
  const [selectedMonth, setSelectedMonth] = useWeltZustand<number | null>("turniere.glta.monat", null);
  const scroll = useWeltScroll("turniere.glta.scroll");
  const catalogue = useLoad("calendar", listGltaTournaments, "once");

  // A month belongs to the year it was chosen in. Going from June 2024 to 2025 shows the whole of
  // 2025, not its June.
  const selectYear = (next: number | null) => {
    setSelectedYear(next);
    setSelectedMonth(null);
  };
  // Empty while loading and after a failure, too, so the reason for an empty list has to be read
  // from `catalogue` further down.
  const alle = catalogue.data ?? [];
  const heute = heuteLokal(jetzt);
  const auswahl = gltaAuswahl(alle, {
    zeit: period,
    kontinent: continent,
    suche: search,
    heute,
    kontinentVon: continentOf,
  });
  const isUpcoming = period === "demnaechst";
  // Upcoming tournaments ignore year and month, whose filter is hidden for that period. Without
  // the nulls a choice could narrow the list with no way to see or undo it. Past ones run
  // backwards.
  const schnitt = gltaCalendarSlice(auswahl, {
    year: isUpcoming ? null : selectedYear,
    month: isUpcoming ? null : selectedMonth,
    descending: period === "vergangen",
  });
  // Called here and not inside the list, because it uses hooks itself; what it returns is a plain
  // function that draws a card.
  const karte = useCard(jetzt);

  // `leer` goes from the technical to the particular: still loading, failed, an empty catalogue, a
  // search without a hit, and last the other filters. Asked in another order, a calendar that is
  // still loading would claim to have no tournaments.
  return (
    <TournamentCalendar
      scroll={scroll}
      monate={schnitt.groups}
      keyOf={(row) => row.guid}
      karte={karte}
      kopf={
        <ListHeader>
          {kopf}
          <SearchBox
            value={search}
            onChangeText={setSearch}
            placeholder={t("va.turniere.suche.platzhalter")}
            accessibilityLabel={t("va.turniere.suche.label")}
          />
          <View className="flex-row flex-wrap items-center gap-2">
            <FilterSelect
              active
              title={t("va.turniere.filter.zeitraum")}
              label={t(`va.turniere.filter.${period}`)}
              options={PERIODS.map((value) => ({ value, label: t(`va.turniere.filter.${value}`) }))}
              value={period}
              onChange={(next) => {
                setPeriod(next);
                // The years on offer come from the filtered list, so one chosen under the old
                // period may not exist under the new. This clears the month as well.
                selectYear(null);
              }}
            />
            <Continent
              value={continent}
              onChange={(next) => {
                setContinent(next);
                // Another continent changes the years on offer, too. Typing in the search does not
                // reset them, which is why the chip below also stays for a year or month already
                // chosen.
                selectYear(null);
              }}
            />
            {!isUpcoming &&
            (schnitt.years.length > 1 || schnitt.months.length > 1 || selectedYear || selectedMonth) ? (
              <YearAndMonth
                {...schnitt}
                selectedYear={selectedYear}
                selectedMonth={selectedMonth}
                onYear={selectYear}
                onMonth={setSelectedMonth}
              />
            ) : null}
          </View>
        </ListHeader>
      }
      leer={
        !catalogue.data && catalogue.loading ? (
          <TurniereSkelett />
        ) : catalogue.failed ? (
          <LoadError inline title={t("va.turniere.fehler.kalender")} onRetry={catalogue.reload} />
        ) : (
          <LeerSatz
            text={
              alle.length === 0
                ? t("va.turniere.leer.gltaKatalog")
                : search.trim()
                  ? t("va.turniere.leer.suche", { q: search.trim() })
                  : t("va.turniere.leer.kalender")
            }
          />
        )
      }
    />
  );
}

/**
 * Prepares what the cards share, that is texts, router and stars, once for the list instead of
 * once a card.
 */
function useCard(jetzt: Date) {
  const t = useT();
  const router = useRouter();
  // Null without a session. The calendar can still be read then, but tapping a star leads to the
  // welcome screen.
  const account = useAuth().session?.user.id ?? null;
  const { starred, toggle } = useStars(gltaWatchList(account));
  // toggle is told the state to reach, the opposite of the present one, so the star is set for a
  // tournament that has none and removed for one that has.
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

interface ContinentProps {
  value: ContinentBucket | "alle";
  onChange: (value: ContinentBucket | "alle") => void;
}

/**
 * The chip bears the name of the chosen continent. With "alle", or if no option fits the value, it
 * falls back to the title of the filter.
 */
function Continent({ value, onChange }: ContinentProps) {
  const t = useT();
  const options = CONTINENTS.map(([continent, text]) => ({ value: continent, label: t(text) }));
  const titel = t("va.turniere.filter.kontinent");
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
 * The years and months take their names from the slice, because the caller spreads the slice into
 * the props.
 */
interface YearAndMonthProps extends Pick<GltaCalendarSlice, "years" | "months"> {
  selectedYear: number | null;
  selectedMonth: number | null;
  /**
   * Null lifts the choice. The caller's handler for the year also clears the month, the one for
   * the month leaves the year alone.
   */
  onYear: (selectedYear: number | null) => void;
  onMonth: (selectedMonth: number | null) => void;
}

/**
 * A group appears if there is something to choose between or if a choice stands. With 2024 chosen
 * and a search that leaves one year, the chip for all years must still be there to take the choice
 * back.
 */
function YearAndMonth({ years, months, selectedYear, selectedMonth, onYear, onMonth }: YearAndMonthProps) {
  const t = useT();
  // Choosing a chip does not close the sheet, so a year and then a month can be picked in one go.
  const [isOpen, setOpen] = useState(false);
  const titel = t("va.turniere.filter.filter");
  // Months count from 1 and the list of names from 0: month 6 is looked up at index 5. If no name
  // is found there, the chip shows the number.
  const namen = t("va.gemeinsam.monateKurz");
  return (
    <>
      <FilterChip
        icon="filter"
        label={titel}
        active={selectedYear !== null || selectedMonth !== null}
        onPress={() => setOpen(true)}
      />
      <Sheet open={isOpen} onClose={() => setOpen(false)} title={titel}>
        {years.length > 1 || selectedYear ? (
          <FilterGroup titel={t("va.turniere.filter.jahr")}>
            <SelectChip
              label={t("va.turniere.filter.alleJahre")}
              selected={selectedYear === null}
              onPress={() => onYear(null)}
            />
            {years.map((year) => (
              <SelectChip
                key={year}
                label={String(year)}
                selected={selectedYear === year}
                onPress={() => onYear(year)}
              />
            ))}
          </FilterGroup>
        ) : null}
        {months.length > 1 || selectedMonth ? (
          <FilterGroup titel={t("va.turniere.filter.monat")}>
            <SelectChip
              label={t("va.turniere.filter.alleMonate")}
              selected={selectedMonth === null}
              onPress={() => onMonth(null)}
            />
            {months.map((month) => (
              <SelectChip
                key={month}
                label={monatAusListe(namen, month - 1) || String(month)}
                selected={selectedMonth === month}
                onPress={() => onMonth(month)}
              />
            ))}
          </FilterGroup>
        ) : null}
      </Sheet>
    </>
  );
}
