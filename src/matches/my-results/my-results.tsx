/*
 * The screen with the user's own matches. `MyResults` loads them and chooses between loading,
 * error and list; `ResultList` narrows them by world, discipline and year, sorts them and draws
 * them below a header of filters and totals. Filtering works on the matches already loaded. A
 * source can be missing while other matches are there, so an empty, a partial and a failed result
 * are told apart.
 */
import { useLocalSearchParams } from "expo-router";
import { useDeferredValue } from "react";
import { View } from "react-native";
import { keepLast } from "@/common/keep-last";
import type { DecidedDrawRow } from "@/federation/finals";
import { aufzeichnungenZu } from "@/federation/recordings";
import { useT } from "@/i18n/provider";
import { useBackOnline } from "@/loading/use-back-online";
import { useGltaLinked } from "@/loading/use-glta-linked";
import { useLoad } from "@/loading/use-load";
import { useAppWorld } from "@/session/app-world";
import { geltenderScope, weltenIn, weltVon } from "@/session/world/stat-scope";
import { EmptyState, LoadingState } from "@/ui/kit/states";
import { LoadError } from "@/ui/loading/load-error";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { OfflineNote } from "@/ui/view-kit/offline-note";
import { ScopeEmpty } from "@/ui/world/scope-empty";
import { WeltUmschalter } from "@/ui/world/world-switch";
import { MatchList } from "../card/match-list";
import { DisziplinUmschalter } from "../discipline-switch";
import { drawLookup } from "../history/draw-lookup";
import { isFederationMissing, isFromDeviceOnly } from "../history/missing-source";
import type { MyMatch } from "../history/my-match";
import { chronologisch, rundenTiefe } from "../history/order";
import { type Results, useResults } from "../history/use-results";
import { mitMonatsKoepfen } from "../tour-stats/by-month";
import { useDisziplin } from "../use-disziplin";
import { useFromLink, useLinkedScope } from "../use-from-link";
import { useIch } from "../use-own-identity";
import { myResultCard } from "./my-result-card";
import { HeaderSkeleton, ResultsRecord, Years } from "./results-header";
import { mySelection } from "./selection";

/** All matches of the user in one world, by month. */
export function MyResults() {
  const t = useT();
  const results = useResults({ recent: true });
  // `matches` stays null until the rounds have arrived or the wait for them is over, so the
  // loading state covers both.
  const { matches, quellenFehler, laden } = results;
  // A failure only when nothing at all is there and some source reported an error. With even one
  // match the list is drawn and tells of the gap itself.
  const isFailed = matches?.length === 0 && Object.values(quellenFehler).some(Boolean);
  useBackOnline(isFailed, laden);
  return (
    <DetailScreen
      schliessen
      title={t("myResults.title")}
      fallback="/(tabs)/match-center?ansicht=ergebnisse"
      scroll={false}
    >
      {!matches ? (
        <LoadingState inline label={t("common.loading")} />
      ) : isFailed ? (
        <LoadError
          inline
          title={t("stats.ladeFehlerTitel")}
          body={t("stats.ladeFehlerText")}
          onRetry={laden}
        />
      ) : (
        <ResultList {...results} matches={matches} />
      )}
    </DetailScreen>
  );
}

// A hook has to follow it, so the compiler would have it worked out with every drawing.
const selectionOf = keepLast(mySelection);

/**
 * Narrows `matches` to a list, as `MyResults` has ruled out null before drawing it.
 */
type ResultListProps = Results & { matches: readonly MyMatch[] };

function ResultList({ matches, finale, ...history }: ResultListProps) {
  const t = useT();
  const ich = useIch();
  const { available, undecided } = useAppWorld();
  const { disziplin: wahl, setDisziplin } = useDisziplin();
  const { scope, setScope, welten } = useWorldChoice(matches, history.quellenFehler);
  // A link with `?jahr=2024` asks for that year; without it null stands for all years.
  const { jahr: askedYear = null } = useLocalSearchParams<{ jahr?: string }>();
  const [selectedYear, setSelectedYear] = useFromLink(askedYear);
  const aufgezeichnet = useRecorded(finale);
  const { offen, laden, quellenFehler } = history;
  const world = weltVon(scope);
  // While it is undecided what is available, the data counts as missing, so an empty selection
  // shows loading or an error rather than `ScopeEmpty`.
  const fehlt = undecided || isFederationMissing(world, available, quellenFehler);
  useBackOnline(fehlt, laden);
  // `useDeferredValue` compares by identity, so a new object with every drawing would order
  // another one each time. The switch and the years read `auswahl`; whatever describes the visible
  // list has to read `gezeigt`, or totals and rows would disagree for a moment.
  const auswahl = selectionOf(matches, scope, wahl, selectedYear);
  // The filters show a choice at once, the list follows.
  const gezeigt = useDeferredValue(auswahl);

  const auslosung = drawLookup(finale);
  // The round orders matches of the same day; one without a draw row has none to offer.
  const sorted = chronologisch(gezeigt.matches, (match) => rundenTiefe(auslosung(match)?.roundInfo));
  // Empty after filtering. Further down `matches.length === 0` means that the user has no matches
  // at all.
  const leer = gezeigt.matches.length === 0;
  // Of all years the last ones alone tell no record.
  const isPartial =
    isFromDeviceOnly(gezeigt.matches, world, available, history) ||
    (history.isRecentOnly && (offen || fehlt) && gezeigt.jahr === null);
  // The totals appear only for a selection that is not partial: a skeleton stands in while
  // loading, and nothing once loading has ended with a gap. An empty list is explained in a fixed
  // order: no matches at all, still loading, source missing, and only then nothing in this
  // selection.
  return (
    <MatchList
      eintraege={mitMonatsKoepfen(sorted, ({ playedOn }) => playedOn)}
      karteVon={(match) => myResultCard(match, auslosung(match), { ich, aufgezeichnet }, t)}
      kopf={
        <View className="gap-3">
          <WeltUmschalter
            scope={scope}
            onScope={setScope}
            oetvVerfuegbar={welten.oetv}
            gltaVerfuegbar={welten.glta}
            funVerfuegbar={welten.fun}
          >
            <DisziplinUmschalter
              disziplin={auswahl.disziplin}
              onDisziplin={setDisziplin}
              verfuegbar={auswahl.verfuegbar}
            />
          </WeltUmschalter>
          {fehlt && !offen && !leer ? <OfflineNote onErneut={laden} /> : null}
          {isPartial && offen ? <HeaderSkeleton withYears={auswahl.jahre.length < 2} /> : null}
          {isPartial || (leer && matches.length > 0) ? null : <ResultsRecord matches={gezeigt.matches} />}
          <Years {...auswahl} onJahr={setSelectedYear} />
        </View>
      }
      leer={
        matches.length === 0 ? (
          <EmptyState
            inline
            icon="scoreboard-outline"
            title={t("myResults.empty")}
            body={t("va.matches.leer.ergebnisseBestandText")}
          />
        ) : offen ? (
          <LoadingState inline label={t("common.loading")} />
        ) : fehlt ? (
          <LoadError
            inline
            title={t("stats.ladeFehlerTitel")}
            body={t("stats.ladeFehlerText")}
            onRetry={laden}
          />
        ) : (
          <ScopeEmpty />
        )
      }
    />
  );
}

/** The world to show, as far as there are matches of it. */
function useWorldChoice(matches: readonly MyMatch[], quellenFehler: Results["quellenFehler"]) {
  const { scope, setScope } = useLinkedScope();
  // As long as the hook has no answer, the user counts as not linked.
  const isOnTour = useGltaLinked() ?? false;
  const welten = weltenIn(matches, isOnTour, quellenFehler);
  // The scope returned is the one that applies among `welten` and may differ from the one chosen,
  // while `setScope` changes the choice itself.
  return { welten, scope: geltenderScope(scope, welten), setScope };
}

/**
 * One shared set, so the result keeps its identity between drawings while there is no data.
 */
const NONE: ReadonlySet<string> = new Set();

/** Which of these draw matches anybody recorded. */
function useRecorded(rows: readonly DecidedDrawRow[]): ReadonlySet<string> {
  // The key is text made from the rows, such as "t|d,t|e" for two of them, so it stays equal when
  // a new array holds the same matches.
  const key = rows.map(({ tournamentId, matchKey }) => `${tournamentId}|${matchKey}`).join();
  // Until an answer is there nothing counts as recorded: the cards are drawn without waiting and
  // gain the note later.
  return useLoad(key || null, () => aufzeichnungenZu(rows), "once").data ?? NONE;
}
