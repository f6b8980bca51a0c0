/*
 * Draws the results tab: a filter, the win-loss record, and the match cards under month headings.
 * Matches are first narrowed to what counts in the world, then to a discipline and year by
 * `auswahl`, then sorted and grouped into rows. The filter reads the immediate selection, while
 * the record, the rows and the details to load all follow a deferred copy of it. Whether loading
 * is still open or a source is missing decides between skeleton, error, empty state and list, and
 * whether the record may be shown at all.
 */
import { type Href, useRouter } from "expo-router";
import { type ReactElement, useDeferredValue } from "react";
import { View } from "react-native";
import { fmtMonthYear, fmtProzent } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { useBackOnline } from "@/loading/use-back-online";
import { PartieKarte } from "@/matches/card/match-card";
import { DisziplinUmschalter } from "@/matches/discipline-switch";
import { DiscardsNote } from "@/matches/history/discards-note";
import { drawLookup } from "@/matches/history/draw-lookup";
import { isFederationMissing, isFromDeviceOnly } from "@/matches/history/missing-source";
import type { MyMatch } from "@/matches/history/my-match";
import { chronologisch, rundenTiefe } from "@/matches/history/order";
import { discardedIn, filterMatches, recordOf, siegquote } from "@/matches/history/scope";
import { useResults } from "@/matches/history/use-results";
import { type MonthListItem, mitMonatsKoepfen } from "@/matches/tour-stats/by-month";
import { useDisziplin } from "@/matches/use-disziplin";
import { useIch, useMeinVerbandsProfil } from "@/matches/use-own-identity";
import { useAppWorld } from "@/session/app-world";
import type { AppWorld } from "@/session/types";
import { scopeFuerWelt, toMatchScope } from "@/session/world/stat-scope";
import { useAppStatScope } from "@/session/world/use-app-stat-scope";
import { useWeltScroll, useWeltZustand } from "@/session/world/use-world-state";
import { monatAusListe } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { Button } from "@/ui/kit/button";
import { EmptyState } from "@/ui/kit/states";
import { LoadError } from "@/ui/loading/load-error";
import { CardList } from "@/ui/view-kit/card-list";
import { StatInline } from "@/ui/view-kit/figures";
import { FilterSelect } from "@/ui/view-kit/filter";
import { OfflineNote } from "@/ui/view-kit/offline-note";
import { Panel } from "@/ui/view-kit/panel";
import { Pill } from "@/ui/view-kit/pill";
import { MonthHeader } from "@/ui/view-kit/section-header";
import { TextLink } from "@/ui/view-kit/text-link";
import { MatchesSkelett, RecordSkeleton } from "./matches-skeleton";
import { movementItems, resultCardFor } from "./result-card-for";
import { auswahl, type ResultSelection } from "./result-selection";
import { useItnMovements, useOwnRecordings } from "./use-result-details";

/**
 * Has to stay the same word that `auswahl` returns as `jahr` when no single year is chosen, since
 * the headings, the filter and the record compare against it.
 */
const ALL = "alle";
/**
 * One shared array, so the list gets the same data on each drawing for as long as the results
 * aren't ready.
 */
const NO_ROWS: readonly MonthListItem<MyMatch>[] = [];
const ANALYSIS: Href = "/analyse";

const isOwn = ({ source }: MyMatch): boolean => source === "local";

export interface ResultsTabProps {
  welt: AppWorld;
  /** Stands above the filters. */
  kopf: ReactElement | null;
  /** Records a match or adds a result. */
  onAdd: () => void;
}

/** All results of the user in one world, by month. */
export function ErgebnisseReiter({ welt, kopf, onAdd }: ResultsTabProps) {
  const { t, lang } = useI18n();
  const router = useRouter();
  const results = useResults({ recent: true });
  const { matches, quellenFehler, offen, laden, finale } = results;
  const { available, undecided } = useAppWorld();
  const { scope } = useAppStatScope();
  const { disziplin: wahl, setDisziplin } = useDisziplin();
  // Null until the user picks a year. The stored value is only a wish: `auswahl` decides which
  // year really applies.
  const [jahr, setJahr] = useWeltZustand<string | null>("matches.ergebnisse.jahr", null);
  const scroll = useWeltScroll("matches.ergebnisse.scroll");

  // Whatever reads `counted` stands above the next hook, or each drawing would go through a whole career again.
  const counted = filterMatches(matches ?? [], toMatchScope(scopeFuerWelt(welt, scope.fun)));
  // The GLTA counts neither fun matches nor what was recorded for the ÖTV. The ITN's list tells only of what no other
  // choice shows either, such as a match with an LK.
  const listed =
    welt === "glta"
      ? counted
      : filterMatches(matches ?? [], toMatchScope({ oetv: true, glta: available.glta, fun: true }));
  // Compares how many of the user's own matches pass the filter with how many there are. With five
  // local matches and three of them in `listed`, two are left out and the link to the recordings
  // appears.
  const isLeftOut = listed.filter(isOwn).length < (matches ?? []).filter(isOwn).length;
  // Another choice shows some.
  const hasOthers = listed.length > 0;
  // The check needs `counted`, not the selection, so it doesn't depend on the year or discipline
  // chosen.
  const isPartial = isFromDeviceOnly(counted, welt, available, results);
  // `jahr` and `wahl` may name something that `counted` has no match for, so code below reads the
  // year and discipline from this result and not from the stored choice.
  const gewaehlt = auswahl(counted, wahl, jahr);
  // The filter shows a choice at once, the list follows.
  const gezeigt = useDeferredValue(gewaehlt);
  const auslosung = drawLookup(finale);
  // Matches of the same day are told apart by how deep their round lies in the draw. A match
  // without a draw row passes undefined as its round.
  const sorted = chronologisch(gezeigt.matches, (match) => rundenTiefe(auslosung(match)?.roundInfo));
  // The index is part of the key because two matches of one source on the same day would otherwise
  // share it.
  const zeilen = mitMonatsKoepfen(
    sorted,
    ({ playedOn }) => playedOn,
    ({ source, playedOn }, i) => `${source}-${playedOn}-${i}`,
  );

  // Without a federation number no movements are asked for: `known.bewegungen` is then built from
  // an empty list.
  const nu = useMeinVerbandsProfil()?.nu ?? null;
  // Hooks run inside this literal, so it must be evaluated on every drawing and never behind a
  // condition or an early return. Recordings are looked up for all matches, so changing the filter
  // asks for nothing new there. Movements are asked for only for the matches shown.
  const known = {
    ich: useIch(),
    nu,
    auslosung,
    ...useOwnRecordings(matches ?? [], finale),
    bewegungen: useItnMovements(nu ? movementItems(gezeigt.matches, nu) : []),
  };

  // The heading names the year only when all years are listed. With one year chosen, "2025-05-03"
  // gives "05", thus index 4 in the list of month names.
  const monat = (datum: string | null) => {
    if (!datum) return t("common.noDate");
    if (gezeigt.jahr === ALL) return fmtMonthYear(datum, lang);
    return monatAusListe(t("va.gemeinsam.monateLang"), Number(datum.slice(5, 7)) - 1);
  };

  const openRecordings = () => router.push("/matches");

  // True while it is undecided which worlds the user has, or when the federation's matches are
  // missing. Together with `offen` it tells an unfinished list from one that is really empty.
  const fehlt = undecided || isFederationMissing(welt, available, quellenFehler);
  useBackOnline(fehlt, laden);
  // A record over an incomplete list would state wrong totals. If only recent results are there
  // and the rest is loading or missing, the sum over all years is withheld, but that of a single
  // year still shows. In its place stands a skeleton while loading goes on, and nothing
  // afterwards.
  const isUncountable = isPartial || (results.isRecentOnly && (offen || fehlt) && gezeigt.jahr === ALL);
  const leer = gezeigt.matches.length === 0;
  // An empty list counts as ready only when nothing is loading or missing, or the user would be
  // told there are no results too early. Until then the list shows a skeleton if `offen`, else the
  // error with a retry. Matches that are already there show at once, even if more are to come.
  const bereit = matches !== null && !(leer && (offen || fehlt));
  return (
    <CardList
      {...scroll}
      contentContainerClassName="px-4 pt-3 pb-10"
      data={bereit ? zeilen : NO_ROWS}
      keyOf={({ key }) => key}
      kopf={
        <View className="gap-3">
          {kopf}
          <Filter gewaehlt={gewaehlt} bereit={bereit} onJahr={setJahr} onDisziplin={setDisziplin} />
          {bereit && !leer ? (
            <>
              {fehlt && !offen ? <OfflineNote onErneut={laden} /> : null}
              {isUncountable ? (
                offen && <RecordSkeleton />
              ) : (
                <RecordCard gewaehlt={gezeigt} welt={available[welt] ? welt : null} />
              )}
              {isLeftOut ? <TextLink label={t("va.matches.nichtGezaehlt")} onPress={openRecordings} /> : null}
            </>
          ) : null}
        </View>
      }
      ListEmptyComponent={
        bereit ? (
          <Empty
            welt={welt}
            gefiltert={hasOthers}
            onRecordings={isLeftOut ? openRecordings : null}
            onAdd={onAdd}
          />
        ) : offen ? (
          <MatchesSkelett />
        ) : (
          <LoadError inline title={t("va.matches.fehler.ergebnisse")} onRetry={laden} />
        )
      }
      ListFooterComponent={
        bereit && !leer ? <GTxt variant="vaSub">{t("va.matches.hinweisAndere")}</GTxt> : null
      }
    >
      {(item) =>
        item.art === "zeile" ? (
          <PartieKarte karte={resultCardFor(item.zeile, known, t)} />
        ) : (
          <MonthHeader
            label={monat(item.datum)}
            {...(item === zeilen[0] && {
              linkLabel: t("va.matches.analyse"),
              // Only the topmost heading carries this link. It is found by identity, so the items
              // drawn must be the very objects in `zeilen`.
              onLinkPress: () => router.push(ANALYSIS),
            })}
          />
        )
      }
    </CardList>
  );
}

/**
 * `gewaehlt` is the immediate selection here, not the deferred one, so a tap shows in the controls
 * before the list has caught up.
 */
interface FilterProps {
  gewaehlt: ResultSelection;
  bereit: boolean;
  onJahr: (jahr: string) => void;
  onDisziplin: (disziplin: ResultSelection["disziplin"]) => void;
}

/**
 * Until the results are ready, the year select is disabled and shows its title, since the years on
 * offer come from the matches themselves. Afterwards it shows the year, or the text for all years,
 * which is the last option and does not mark the filter as active.
 */
function Filter({ gewaehlt, bereit, onJahr, onDisziplin }: FilterProps) {
  const t = useT();
  const { jahre, jahr, disziplin, verfuegbar } = gewaehlt;
  const alle = t("va.matches.filter.alleJahre");
  const titel = t("va.matches.filter.jahr");
  return (
    <View className="min-h-[38px] flex-row flex-wrap items-center justify-between gap-2">
      <FilterSelect
        label={bereit ? (jahr === ALL ? alle : jahr) : titel}
        title={titel}
        options={[...jahre.map((value) => ({ value, label: value })), { value: ALL, label: alle }]}
        value={jahr}
        onChange={onJahr}
        active={bereit && jahr !== ALL}
        disabled={!bereit}
      />
      <DisziplinUmschalter
        disziplin={disziplin}
        onDisziplin={onDisziplin}
        verfuegbar={verfuegbar}
        bereit={bereit}
      />
    </View>
  );
}

/**
 * The `jahr` texts take the year as a parameter, the `alle` texts take none. `as const` keeps the
 * keys as literal types, so `t` can check them.
 */
const TITLES = {
  einzel: { jahr: "va.matches.bilanz.meineEinzelJahr", alle: "va.matches.bilanz.meineEinzelAlle" },
  doppel: { jahr: "va.matches.bilanz.meineDoppelJahr", alle: "va.matches.bilanz.meineDoppelAlle" },
} as const;

/**
 * Sums up exactly the matches it is given, so title, totals and discards belong to the same
 * selection. A `welt` of null leaves out the pill; the caller passes it when that world isn't
 * available to the user.
 */
function RecordCard({ gewaehlt, welt }: { gewaehlt: ResultSelection; welt: AppWorld | null }) {
  const { t, lang } = useI18n();
  const { disziplin, jahr } = gewaehlt;
  const record = recordOf(gewaehlt.matches);
  const { wins: siege, losses: niederlagen, played } = record;
  // Null when there is no rate to give; the card then shows a dash instead of a percentage.
  const quote = siegquote(record);
  const titel = jahr === ALL ? t(TITLES[disziplin].alle) : t(TITLES[disziplin].jahr, { jahr });
  return (
    <Panel>
      <View className="flex-row items-center justify-between gap-2">
        <GTxt variant="vaRow" className="shrink" accessibilityRole="header" numberOfLines={1}>
          {titel}
        </GTxt>
        {welt ? <Pill label={t(`va.gemeinsam.welt.${welt}`)} /> : null}
      </View>
      <StatInline
        items={[
          { value: String(played), label: t("va.matches.bilanz.matches", { n: played }) },
          {
            value: `${siege} : ${niederlagen}`,
            label: t("va.matches.bilanz.siegeNiederlagen"),
            accessibilityLabel: t("va.matches.bilanz.vorlese", { matches: played, siege, niederlagen }),
          },
          {
            value: quote === null ? "–" : fmtProzent(quote, lang),
            label: t("va.matches.bilanz.siegquote"),
          },
        ]}
      />
      <DiscardsNote n={discardedIn(gewaehlt.matches)} />
    </Panel>
  );
}

interface EmptyProps {
  welt: AppWorld;
  /**
   * True when another choice would show matches, so the text must not claim that there are none at
   * all.
   */
  gefiltert: boolean;
  /** Leads to matches that this list leaves out; null when there are none. */
  onRecordings: (() => void) | null;
  onAdd: () => void;
}

/**
 * Picks the way out of an empty list. If matches were left out, the button leads to the
 * recordings, otherwise to adding a result. If only another choice has matches and none were left
 * out, the title stands alone without a button.
 */
function Empty({ welt, gefiltert, onRecordings, onAdd }: EmptyProps) {
  const t = useT();
  if (gefiltert && !onRecordings) {
    return <EmptyState inline icon="filter-remove-outline" title={t("va.matches.leer.ergebnisse")} />;
  }
  // Used outside the GLTA only; that world has its own text, whether or not recordings were left
  // out.
  const itnText = onRecordings ? "andereWertung" : "ergebnisseBestandText";
  return (
    <EmptyState
      inline
      icon="scoreboard-outline"
      title={t(gefiltert ? "va.matches.leer.ergebnisse" : "va.matches.leer.ergebnisseBestand")}
      body={t(`va.matches.leer.${welt === "glta" ? "glta" : itnText}`)}
      action={
        <Button
          variant="dark"
          label={t(onRecordings ? "va.konto.aufzeichnungen.titel" : "va.matches.plusSheet.titel")}
          onPress={onRecordings ?? onAdd}
        />
      }
    />
  );
}
