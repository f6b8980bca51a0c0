/*
 * Shows the user's meetings with one person, whose name comes from the route, and what to expect
 * of the next match. The name filters the whole match history; the scope and the discipline then
 * narrow the meetings to those that are counted and listed as cards. The outlook gets the meetings
 * before that narrowing and loads ratings and tour standings itself. Where there are no meetings,
 * the screen tells apart a history that is still loading, one that could not be loaded in full and
 * two people who have not met.
 */
import { useLocalSearchParams, useRouter } from "expo-router";
import { View } from "react-native";
import { spielerRoute } from "@/backend/identity";
import { dotted } from "@/common/dotted";
import { einParam, textParam } from "@/common/route-param";
import type { Disziplin } from "@/federation/discipline";
import { vorname } from "@/federation/first-names";
import type { GltaPerson } from "@/federation/glta/person";
import type { GltaRankingRow } from "@/federation/types";
import { useI18n, useT } from "@/i18n/provider";
import { useBackOnline } from "@/loading/use-back-online";
import { alleWidgetsNeuLaden, useFocusReload } from "@/loading/use-focus-reload";
import { useLoad } from "@/loading/use-load";
import { PartieKarte } from "@/matches/card/match-card";
import { ausErgebniszeile } from "@/matches/card/result-card";
import { DisziplinUmschalter } from "@/matches/discipline-switch";
import { rankingZeileFuer } from "@/matches/dossier/glta-figures";
import { DiscardsNote } from "@/matches/history/discards-note";
import { isFederationMissing, isFromDeviceOnly } from "@/matches/history/missing-source";
import type { MyMatch } from "@/matches/history/my-match";
import { discardedIn, recordOf } from "@/matches/history/scope";
import { useMatchHistory } from "@/matches/history/use-match-history";
import { mySelection } from "@/matches/my-results/selection";
import { useDisziplin } from "@/matches/use-disziplin";
import { useFirstRestore } from "@/matches/use-first-restore";
import { useLinkedScope } from "@/matches/use-from-link";
import { useIch } from "@/matches/use-own-identity";
import { useAppWorld } from "@/session/app-world";
import type { AppWorld } from "@/session/types";
import { useAuth } from "@/session/use-auth";
import { geltenderScope, weltenIn, weltVon } from "@/session/world/stat-scope";
import { FavoriteStar } from "@/social/favorites/favorite-star";
import { gltaDivisionText, gltaHerkunftText } from "@/ui/charts/glta-ranking";
import { OHNE_WERT } from "@/ui/display";
import { VerlaufKurven } from "@/ui/form-view/history-panel";
import { GTxt } from "@/ui/glass/glass-text";
import { Button } from "@/ui/kit/button";
import { Kpi } from "@/ui/kit/kpi";
import { EmptyState, LoadingState } from "@/ui/kit/states";
import { LoadError } from "@/ui/loading/load-error";
import { useZiehen } from "@/ui/loading/use-ziehen";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { Identitaet } from "@/ui/view-kit/identity";
import { ListCard } from "@/ui/view-kit/list-card";
import { OfflineNote } from "@/ui/view-kit/offline-note";
import { Panel } from "@/ui/view-kit/panel";
import { SectionRow } from "@/ui/view-kit/section-header";
import { SkelettKarte } from "@/ui/view-kit/skeleton";
import { ScopeEmpty } from "@/ui/world/scope-empty";
import { WeltUmschalter } from "@/ui/world/world-switch";
import { JahresAufklapper } from "../oetv/year-folding";
import { ItnBewegtKarte } from "../opponents/itn-moves-card";
import { WinChanceBlock } from "../opponents/win-chance-block";
import { Gegenueber } from "./facing-row";
import {
  itnChanceAgainst,
  loadKnownRatings,
  loadTourOutlook,
  matchesAgainst,
  numberOf,
  type TourOutlook,
} from "./known-opponent";

/** The user against somebody whom the recordings know by name. */
export function H2H() {
  const t = useT();
  const { id, guid } = useLocalSearchParams<{ id?: string | string[]; guid?: string | string[] }>();
  const name = textParam(id);
  const pull = useZiehen(alleWidgetsNeuLaden);
  return (
    <DetailScreen
      title={t("h2h.title")}
      fallback="/(tabs)/people"
      refreshControl={pull}
      right={<FavoriteStar refType="local" refKey={name} displayName={name} />}
    >
      <Identitaet name={name} />
      <Meetings key={name} name={name} guid={einParam(guid)} />
    </DetailScreen>
  );
}

/**
 * The parent keys this component by name, so a change of person mounts it anew and no state
 * carries over.
 */
function Meetings(player: GltaPerson) {
  const { name } = player;
  const t = useT();
  const { available } = useAppWorld();
  const { disziplin: choice, setDisziplin } = useDisziplin();
  const { scope: asked, setScope } = useLinkedScope();
  const history = useMatchHistory();
  const { matches, quellenFehler, offen, laden } = history;
  useFocusReload(laden);
  const restore = useFirstRestore(laden);
  // A source counts as missing only when nothing is pending any more; otherwise each start would
  // show a failure for a moment. This goes by the scope that was asked for, since the valid one is
  // known only after the meetings are filtered.
  const isIncomplete = !offen && isFederationMissing(weltVon(asked), available, quellenFehler);
  useBackOnline(isIncomplete, laden);

  // The hooks of this component all stand above this line, because React needs the same hooks in
  // the same order in each render.
  if (!matches) return <LoadingState inline label={t("common.loading")} />;
  const against = matchesAgainst(matches, name);
  if (against.length === 0) {
    // An empty list proves nothing yet: the history or the restored recordings may still bring a
    // meeting.
    if (offen || restore.loading) return <LoadingState inline label={t("common.loading")} />;
    // After a failed source or restore, "never met" could be untrue, so an error with a retry of
    // both loads is shown instead. Only a complete, empty history leads to the empty state, which
    // still gives an outlook on singles.
    return isIncomplete || restore.data === false ? (
      <LoadError inline onRetry={() => Promise.all([laden(), restore.reload()])} />
    ) : (
      <>
        <NeverMet name={name} />
        <Outlook player={player} against={against} world={weltVon(asked)} disziplin="einzel" />
      </>
    );
  }
  // Taken from all meetings with this person, before any narrowing, so the switch knows each world
  // in which the two have met, whichever is selected.
  const { oetv, glta, fun } = weltenIn(against);
  // From here on `scope` counts and no longer `asked`: the switch, the selection and the outlook
  // have to agree on one world.
  const scope = geltenderScope(asked, { oetv, glta });
  const world = weltVon(scope);
  // `disziplin` is what the selection settled on and may differ from the user's `choice`, so the
  // switch and the outlook use this one.
  const { verfuegbar, disziplin, matches: counted } = mySelection(against, scope, choice, null);
  return (
    <>
      <WeltUmschalter
        scope={scope}
        onScope={setScope}
        oetvVerfuegbar={oetv}
        gltaVerfuegbar={glta}
        funVerfuegbar={fun}
      />
      {verfuegbar.einzel && verfuegbar.doppel ? (
        <View className="gap-2">
          <DisziplinUmschalter disziplin={disziplin} onDisziplin={setDisziplin} />
          <GTxt variant="vaMeta">
            {t(disziplin === "doppel" ? "disziplin.nurDoppel" : "disziplin.nurEinzel")}
          </GTxt>
        </View>
      ) : null}
      {isIncomplete ? <OfflineNote onErneut={laden} /> : null}
      {counted.length === 0 ? (
        <ScopeEmpty />
      ) : (
        <>
          {isFromDeviceOnly(counted, world, available, history) ? null : <WinsAndLosses counted={counted} />}
          <Outlook player={player} against={against} world={world} disziplin={disziplin} />
          <AnalysisButton name={name} />
          <MatchCards
            title={t("h2h.official")}
            matches={counted.filter(({ source }) => source !== "local")}
          />
          <MatchCards
            title={t("h2h.lastMeetings")}
            matches={counted.filter(({ source }) => source === "local")}
          />
        </>
      )}
    </>
  );
}

/**
 * The button to the analysis may render nothing, in which case only the title remains.
 */
function NeverMet({ name }: { name: string }) {
  const t = useT();
  return (
    <EmptyState inline icon="tennis" title={t("h2h.noMatches")} action={<AnalysisButton name={name} />} />
  );
}

function AnalysisButton({ name }: { name: string }) {
  const t = useT();
  const router = useRouter();
  // Not every name leads to a player page; without a route there is no button.
  const route = spielerRoute(name);
  if (!route) return null;
  return (
    <Button
      variant="dark"
      icon="chart-line"
      label={t("h2h.playerAnalysis")}
      onPress={() => router.push(route)}
    />
  );
}

function WinsAndLosses({ counted }: { counted: readonly MyMatch[] }) {
  const t = useT();
  const { wins, losses } = recordOf(counted);
  return (
    <Panel>
      <View className="flex-row">
        <Kpi className="flex-1" value={wins} label={t("stats.wins", { n: wins })} />
        <Kpi className="flex-1" value={losses} label={t("stats.losses", { n: losses })} />
      </View>
      <DiscardsNote n={discardedIn(counted)} />
    </Panel>
  );
}

interface OutlookProps {
  player: GltaPerson;
  /**
   * All meetings, in every world and discipline. The number of the opponent may stand in a match
   * that the current selection hides, and the head to head picks its singles itself.
   */
  against: readonly MyMatch[];
  world: AppWorld;
  disziplin: Disziplin;
}

/** What to expect of the next match. It rests on two singles ratings, so doubles have none. */
function Outlook({ player: { name, guid }, against, world, disziplin }: OutlookProps) {
  const t = useT();
  const { displayName } = useAuth();
  const isItn = world === "itn";
  // Null if the ÖTV matches give no number for this name or more than one; the player is then
  // looked up by name.
  const number = numberOf(against, name);
  // The number is part of the key because it can turn up later, when the history grows. The
  // ratings are then loaded for that very player and not for whoever the name led to.
  const { data: ratings, loading } = useLoad([displayName, name, number], () =>
    loadKnownRatings(displayName, name, number),
  );
  // Tour standings are of use only outside the ITN world, so there is no key for them inside it.
  const tour = useLoad(isItn ? null : ["tour", name, guid], () => loadTourOutlook({ name, guid })).data;
  // Of whom the federation knows there will be something to tell.
  if (!ratings) return loading && number ? <SkelettKarte hoehe={360} radius="panel" /> : null;

  const { mine, theirs, own, player } = ratings;
  // Outside the ITN world the chance rests on tour points alone and stays null until the standings
  // have arrived, although the ratings may be there already.
  const chance = isItn ? itnChanceAgainst(ratings, against) : (tour?.chance ?? null);
  // The curves need the match history of the other player, so somebody unknown to the ÖTV gets
  // none, even if the device holds a rating for him.
  const course = isItn && player && (
    <View className="gap-2">
      <GTxt variant="vaMeta">{dotted(name, t("oetv.itn"))}</GTxt>
      <VerlaufKurven history={player.history} formStichtag={player.formStichtag} />
    </View>
  );
  const ruf = vorname(name);
  const standings = tour && <TourStandings tour={tour} name={ruf} disziplin={disziplin} />;
  // In doubles the chance is not shown. It only decides whether to add the note that explains its
  // absence, which would make no sense where singles have no chance either.
  if (disziplin === "doppel") {
    const isRated = mine.itn !== null && theirs.itn !== null;
    return (
      <>
        {standings}
        {chance ? <GTxt variant="vaMeta">{t("h2h.doppelNoChance")}</GTxt> : null}
        {isRated ? <GTxt variant="vaMeta">{t("h2h.itnNurEinzel")}</GTxt> : null}
        {course}
      </>
    );
  }
  // These details explain a chance by ITN and form, so they are handed over in the ITN world only.
  // Spreading `false` adds no props.
  const itnDetails = {
    ich: { form: own.myForm, itn: mine.itn, formUnbekannt: own.myFormUnbekannt },
    gegner: { form: player?.form, itn: theirs.itn, formUnbekannt: player?.formUnbekannt },
    hinweis: t("h2h.chanceQuellen"),
    formGerechnet: true,
  };
  return (
    <>
      <WinChanceBlock chance={chance} opponentName={ruf} {...(isItn && itnDetails)} />
      {standings}
      {mine.itn !== null && theirs.itn !== null ? (
        <Panel>
          <ItnBewegtKarte
            a={{ name: displayName, itn: mine.itn, sicher: mine.sicher, ich: true }}
            b={{ name: ruf, itn: theirs.itn, sicher: theirs.sicher }}
          />
        </Panel>
      ) : null}
      {course}
    </>
  );
}

interface TourStandingsProps {
  tour: TourOutlook;
  name: string;
  disziplin: Disziplin;
}

/** Both players in the tour's ranking. */
function TourStandings({ tour, name, disziplin }: TourStandingsProps) {
  const { t, lang } = useI18n();
  // Picks for each side the ranking row that fits the discipline, the user's first. The order has
  // to match the destructuring on the left.
  const [mine, theirs] = [tour.mine, tour.theirs].map((rows) => rankingZeileFuer(rows, disziplin));
  // One row is enough for the card, and the other side then shows the placeholder. With neither,
  // there is nothing to compare.
  if (!mine && !theirs) return null;
  // Wrapped in `wort`, so that the text is set small like words. The division goes in as a bare
  // string and is set like a score.
  const standing = (row?: GltaRankingRow | null) => ({
    wort: row ? gltaHerkunftText(row, t, lang) : OHNE_WERT,
  });
  return (
    <ListCard>
      <Gegenueber label={t("common.vs")} links={{ wort: t("common.you") }} rechts={{ wort: name }} />
      <Gegenueber
        label={t("va.dossier.kennzahl.division")}
        links={mine ? gltaDivisionText(mine, lang) : OHNE_WERT}
        rechts={theirs ? gltaDivisionText(theirs, lang) : OHNE_WERT}
      />
      <Gegenueber label={t("va.dossier.rangliste.label")} links={standing(mine)} rechts={standing(theirs)} />
    </ListCard>
  );
}

/**
 * Used once for official matches and once for recorded ones, which together make up the counted
 * meetings. A match with both a recording's id and an official key is keyed by the recording's id.
 */
function MatchCards({ title, matches }: { title: string; matches: readonly MyMatch[] }) {
  const ich = useIch();
  // No heading with a count of zero: a person met only in recordings gets just the second list.
  if (matches.length === 0) return null;
  return (
    <View className="gap-3">
      <SectionRow title={title} count={matches.length} />
      <JahresAufklapper
        zeilen={matches}
        datumVon={({ playedOn }) => playedOn}
        render={(match) => (
          <PartieKarte
            key={match.akteId ?? match.matchKey ?? JSON.stringify(match.gltaFixture)}
            karte={{ ...ausErgebniszeile(match, ich), fun: match.kind === "fun" }}
          />
        )}
      />
    </View>
  );
}
