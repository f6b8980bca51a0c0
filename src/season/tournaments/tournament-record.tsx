/*
 * Shows one year's tournaments of one world, from the summary down to the single events.
 * TurnierBilanzAbschnitt loads the whole record and handles waiting and failure; YearRecord then
 * narrows it to the world, after that to the year and discipline, and spreads the resulting
 * statistics over the panels. The panels draw what they are given, so a change to which matches
 * count belongs in YearRecord or the figures it calls. Two parts reach past the year's statistics:
 * the opponents also get the world's matches, and the form is worked out from the full load.
 */
import type { ReactNode } from "react";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { disziplinenIn, geltendeWahl, nurDisziplin } from "@/federation/discipline";
import { fmtItn, fmtItnDelta } from "@/federation/rating/itn";
import type { OetvMatchRow } from "@/federation/types";
import { fmtDezimal, fmtProzent } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import type { Translate } from "@/i18n/translate";
import { useToday } from "@/i18n/use-today";
import { useLoad } from "@/loading/use-load";
import { nachMonat } from "@/matches/tour-stats/by-month";
import { loadTourStats } from "@/matches/tour-stats/load-tour-stats";
import { MonatsKopf } from "@/matches/tour-stats/month-heading";
import type { TourEvent, TourMatch, TourStats, TourStatsLoad } from "@/matches/tour-stats/types";
import { useDisziplin } from "@/matches/use-disziplin";
import { useIch } from "@/matches/use-own-identity";
import { useAppWorld } from "@/session/app-world";
import type { AppWorld } from "@/session/types";
import { verbandsSchluessel } from "@/session/world/availability";
import { scopeFuerWelt } from "@/session/world/stat-scope";
import { OHNE_WERT, TABULAR } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { EmptyState } from "@/ui/kit/states";
import { LoadError } from "@/ui/loading/load-error";
import { itnDeltaStil, itnRichtung } from "@/ui/result-display";
import { useSemantik } from "@/ui/theme/theme";
import { HeroPanel, Panel } from "@/ui/view-kit/panel";
import { Skelett, SkelettKarte } from "@/ui/view-kit/skeleton";
import { useAuswahlWort } from "@/ui/world/scope-line";
import { recordText } from "../record-text";
import { SectionHead } from "../section-head";
import { EventRow, FEDERATIONS } from "./event-row";
import { GegnerZeile } from "./opponent-row";
import {
  inTournaments,
  isUnread,
  lastMeetings,
  matchesOfWorld,
  ratingSteps,
  splitEvents,
  titlesOf,
  yearForm,
  yearStats,
  zeitraum,
} from "./record-figures";
import { Stat } from "./stat";
import { TitlesFold } from "./titles-fold";
import { TourDetailBlock } from "./tour-detail";

/**
 * Limits the rows, not the heading: with 23 opponents, 11 of them met repeatedly, the heading says
 * 23 and eight rows follow.
 */
const OPPONENTS_MAX = 8;

/**
 * Throwing turns a federation without an answer into a failed load, so the section offers a retry
 * instead of telling the user that the year is empty.
 */
async function loadRecord(welt: AppWorld): Promise<TourStatsLoad> {
  const load = await loadTourStats();
  if (isUnread(load, welt)) throw new Error("The federation did not answer");
  return load;
}

export interface TournamentRecordProps {
  jahr: number;
  welt: AppWorld;
  /** The user's ÖTV matches as the page around it counts them. */
  partien?: readonly OetvMatchRow[];
}

/** The tournaments of one year in one world, with everybody met there. */
export function TurnierBilanzAbschnitt({ jahr, welt, partien = [] }: TournamentRecordProps) {
  const t = useT();
  const year = String(jahr);
  // The key names the world but not the year: another year is cut from the same load, while
  // another world asks again, because loadRecord judges the load by its world.
  const { data, failed, reload } = useLoad(["tournamentRecord", welt], () => loadRecord(welt), "once");
  return (
    <View className="gap-4">
      <View>
        <SectionHead title={t("va.analyse.saison.turnierBilanz", { jahr: year })} />
        <GTxt variant="vaSub">{t("va.analyse.saison.turnierBilanzText")}</GTxt>
      </View>
      {failed ? (
        <LoadError inline body={t("tourStats.loadError")} onRetry={reload} />
      ) : data ? (
        <YearRecord load={data} jahr={year} welt={welt} partien={partien} />
      ) : (
        <Skelett>
          <SkelettKarte hoehe={110} radius="panel" />
          <SkelettKarte hoehe={160} radius="panel" />
        </Skelett>
      )}
    </View>
  );
}

/**
 * The year changes from number to text here, since it is compared with the beginning of a date.
 * partien is no longer optional, as the section has put in an empty list.
 */
interface YearRecordProps extends Required<Omit<TournamentRecordProps, "jahr">> {
  load: TourStatsLoad;
  jahr: string;
}

function YearRecord({ load, jahr, welt, partien }: YearRecordProps) {
  const t = useT();
  const { available } = useAppWorld();
  const { disziplin: choice } = useDisziplin();
  // True while today's date begins with the shown year. The last streak is described as current in
  // that case alone.
  const isRunning = useToday().startsWith(jahr);
  const scope = useAuswahlWort(scopeFuerWelt(welt, false), { ...load.sources, fun: false });
  // The choice is checked against the disciplines of all loaded matches, not those of this year. A
  // year without matches in the chosen one can therefore end in the empty state below.
  const disziplin = nurDisziplin(geltendeWahl(choice, disziplinenIn(load.stats.matches)));
  // Neither step gets the year or the discipline, so this list can reach beyond the statistics
  // drawn from it; Opponents receives it next to them. partien brings in the tournaments as the
  // surrounding page counts them, which has to happen before yearStats works out the events.
  const worldMatches = inTournaments(matchesOfWorld(load, welt), partien);
  const stats = yearStats(load, worldMatches, jahr, disziplin);
  if (!stats) {
    return (
      <EmptyState
        inline
        icon="trophy-outline"
        tone="neutral"
        title={t("tourStats.emptyTitle")}
        // Whoever is linked already has only nothing in this year.
        body={t(
          available[welt]
            ? "va.matches.leer.ergebnisse"
            : verbandsSchluessel("tourStats.emptyBody", available),
        )}
      />
    );
  }
  // Only the ÖTV rates singles.
  const hasForm = welt === "itn" && disziplin === "einzel";
  const word = t(`disziplin.${disziplin}`);
  const period = zeitraum(stats.matches.map(({ date }) => date));
  const hint = dotted(period, word);
  const isGlta = welt === "glta";
  const footer = [
    t(verbandsSchluessel("tourStats.source", available)),
    t("tourStats.sourceCounted", { v: dotted(scope, word) }),
  ].join(" ");
  // The streak's hint falls back to period and discipline in a year that isn't running and when
  // the current streak is 0. The rating panel stays away in the GLTA world and when both figures
  // tested here are null. yearForm is passed on uncalled, so its work waits until the form panel
  // is drawn.
  return (
    <>
      <Summary stats={stats} hint={hint} />
      {isGlta ? (
        <TitlesFold titles={titlesOf(load.titel, jahr, disziplin)} matches={stats.matches} hint={hint} />
      ) : null}
      <Panel className="gap-2">
        <Stat
          value={stats.bestStreak}
          label={t("tourStats.bestStreak")}
          hint={(isRunning && streakHint(stats.currentStreak, t)) || hint}
        />
        <ScoreLine label={t("tourStats.sets")} {...stats.sets} />
        <ScoreLine label={t("tourStats.games")} {...stats.games} />
      </Panel>
      {isGlta || (stats.itnNet === null && stats.avgOpponentItn === null) ? null : (
        <RatingPanel stats={stats} hint={hint} hasGlta={load.sources.glta} />
      )}
      <TourDetailBlock s={stats} form={hasForm ? () => yearForm(load, jahr) : null} />
      <Opponents stats={stats} worldMatches={worldMatches} gltaName={load.gltaName} />
      {isGlta && stats.countries.length > 0 ? <Countries names={stats.countries} /> : null}
      <Events events={stats.events} gltaName={load.gltaName} />
      <GTxt variant="vaSub">{footer}</GTxt>
    </>
  );
}

/** How many matches in a row were won or lost last. */
function streakHint(current: number, t: Translate): string | null {
  if (current === 0) return null;
  // The sign tells wins from losses and the size is the length: 3 means three wins in a row, -2
  // means two losses, shown as 2. Zero has no text, which lets the caller fall back.
  return current > 0 ? t("tourStats.streakOn", { n: current }) : t("tourStats.streakOff", { n: -current });
}

function Summary({ stats, hint }: { stats: TourStats; hint: string }) {
  const t = useT();
  const { lang } = useI18n();
  const { total, events, eventsBySource, matchesPerEvent } = stats;
  // Gives false for a federation without events, so a year spent in one federation names just that
  // one.
  const federation = (source: keyof typeof FEDERATIONS) =>
    eventsBySource[source] > 0 &&
    t("tourStats.perFederation", { n: eventsBySource[source], fed: FEDERATIONS[source] });
  const perEvent =
    matchesPerEvent !== null && t("tourStats.matchesPerEvent", { n: fmtDezimal(matchesPerEvent, 1, lang) });
  return (
    <HeroPanel className="gap-3">
      <View className="flex-row gap-4">
        <Stat value={events.length} label={t("tourStats.tournaments", { n: events.length })} />
        <Stat value={recordText(total)} label={t("tourStats.record")} />
        <Stat
          value={total.rate === null ? OHNE_WERT : fmtProzent(Math.round(total.rate * 100), lang)}
          label={t("tourStats.winRate")}
        />
      </View>
      <GTxt variant="vaSub">{dotted(hint, federation("oetv"), federation("glta"), perEvent)}</GTxt>
    </HeroPanel>
  );
}

/**
 * Sets and games come as won and lost, while recordText reads wins and losses; the names are
 * mapped so that both share the format of the match record.
 */
function ScoreLine({ label, won, lost }: { label: string; won: number; lost: number }) {
  return (
    <View className="flex-row justify-between gap-3" accessible>
      <GTxt variant="vaSub">{label}</GTxt>
      <GTxt variant="vaRow" style={TABULAR}>
        {recordText({ wins: won, losses: lost })}
      </GTxt>
    </View>
  );
}

const NET_HINTS = { besser: "tourStats.itnBetter", schlechter: "tourStats.itnWorse" } as const;

interface RatingPanelProps {
  stats: TourStats;
  hint: string;
  hasGlta: boolean;
}

function RatingPanel({ stats, ...rest }: RatingPanelProps) {
  const t = useT();
  const semantik = useSemantik();
  // The panel appears as soon as one of the first two figures exists, so each has its own
  // placeholder. The hint is worked out even without a net change, where it means nothing; that is
  // why it is held back below when itnNet is null.
  const { itnNet, avgOpponentItn, winsVsStronger } = stats;
  const direction = itnRichtung(itnNet);
  const netHint = t(direction ? NET_HINTS[direction] : "tourStats.itnFlat");
  return (
    <Panel className="gap-3">
      <View className="flex-row flex-wrap items-baseline justify-between gap-x-3">
        <GTxt variant="label">{t("tourStats.ratingSection")}</GTxt>
        <GTxt variant="vaMeta">
          {dotted(rest.hint, t("tourStats.eventMatches", { n: ratingSteps(stats.matches) }))}
        </GTxt>
      </View>
      <View className="flex-row gap-4">
        <Stat
          value={itnNet === null ? OHNE_WERT : fmtItnDelta(itnNet)}
          label={t("tourStats.itnNet")}
          hint={itnNet === null ? null : netHint}
          color={itnDeltaStil(itnNet, semantik)?.color}
        />
        <Stat
          value={avgOpponentItn === null ? OHNE_WERT : fmtItn(avgOpponentItn)}
          label={t("tourStats.avgOpponent")}
        />
        <Stat value={winsVsStronger} label={t("tourStats.winsVsStronger", { n: winsVsStronger })} />
      </View>
      {rest.hasGlta ? <GTxt variant="vaSub">{t("tourStats.ratingHint")}</GTxt> : null}
    </Panel>
  );
}

interface OpponentsProps {
  stats: TourStats;
  worldMatches: readonly TourMatch[];
  gltaName: string | null;
}

/**
 * rest carries worldMatches and gltaName to each row by spreading, so these names have to match
 * the props of GegnerZeile.
 */
function Opponents({ stats: { opponents, repeatOpponents, matches }, ...rest }: OpponentsProps) {
  const t = useT();
  const ich = useIch();
  if (opponents === 0) return <GTxt variant="vaSub">{t("tourStats.keineEinzel")}</GTxt>;
  // Looked up by name, like the rows, and built from the year's matches rather than worldMatches.
  const last = lastMeetings(matches);
  return (
    <View>
      <SectionHead title={t("tourStats.opponents", { n: opponents })} note={t("tourStats.h2hNurEinzel")} />
      <GTxt variant="vaSub">
        {t(repeatOpponents.length ? "tourStats.repeatIntro" : "tourStats.noRepeat")}
      </GTxt>
      <Lined>
        {repeatOpponents.slice(0, OPPONENTS_MAX).map((opponent) => (
          <GegnerZeile
            key={opponent.name}
            opponent={opponent}
            zuletzt={last.get(opponent.name)}
            ich={ich}
            {...rest}
          />
        ))}
      </Lined>
    </View>
  );
}

function Countries({ names }: { names: readonly string[] }) {
  const t = useT();
  return (
    <Panel className="gap-1">
      <GTxt variant="label">
        {names.length === 1 ? t("tourStats.oneCountry") : t("tourStats.countries", { n: names.length })}
      </GTxt>
      <GTxt variant="body">{dotted(...names)}</GTxt>
    </Panel>
  );
}

function Events({ events, gltaName }: { events: readonly TourEvent[]; gltaName: string | null }) {
  const t = useT();
  const ich = useIch();
  // Tournaments are grouped under month headings; team events stay one plain list. Both go through
  // rows, and a side without entries shows no heading.
  const { turniere, mannschaft } = splitEvents(events);
  const rows = (some: readonly TourEvent[]) => (
    <Lined>
      {some.map((event) => (
        <EventRow key={event.key} event={event} gltaName={gltaName} ich={ich} />
      ))}
    </Lined>
  );
  return (
    <>
      {turniere.length > 0 ? (
        <View className="gap-2">
          <SectionHead title={t("tourStats.eventList", { n: turniere.length })} />
          {nachMonat(turniere, ({ date }) => date).map(({ key, datum, zeilen }) => (
            <View key={key}>
              <MonatsKopf datum={datum} className="pt-2" />
              {rows(zeilen)}
            </View>
          ))}
        </View>
      ) : null}
      {mannschaft.length > 0 ? (
        <View>
          <SectionHead title={t("tourStats.teamList", { n: mannschaft.length })} />
          {rows(mannschaft)}
        </View>
      ) : null}
    </>
  );
}

/** Rows with a hairline between them. */
function Lined({ children }: { children: readonly ReactNode[] }) {
  // The wrapper's key is its position, but a row keeps its own key inside, so React builds it anew
  // when another row takes its place. Three rows get two lines, and no rows draw nothing. The
  // children must be an array, as a single element has no map.
  return children.map((row, i) => (
    <View key={i} className={i > 0 ? "border-gline-hair border-t" : ""}>
      {row}
    </View>
  ));
}
