/*
 * Puts together the home screen and owns the data that several blocks share: the matches on the
 * device, the tournaments and the year's record. useWorldMatches turns the match history into the
 * newest matches and the record for the world on show, and the blocks just draw what they are
 * given. Until the session is ready, some blocks stay away and the recent matches show their
 * placeholder.
 */
import { View } from "react-native";
import { upNextEvents } from "@/federation/upcoming-events";
import { useT } from "@/i18n/provider";
import { useToday } from "@/i18n/use-today";
import { knownFirst, overTheWeekend } from "@/loading/last-known";
import { useBackOnline } from "@/loading/use-back-online";
import { alleWidgetsNeuLaden, useRefreshTeilnahme } from "@/loading/use-focus-reload";
import { useLoad } from "@/loading/use-load";
import { drawLookup } from "@/matches/history/draw-lookup";
import { isFederationMissing, isFromDeviceOnly } from "@/matches/history/missing-source";
import { rundenTiefe } from "@/matches/history/order";
import { filterMatches } from "@/matches/history/scope";
import { useMatchesChanged } from "@/matches/history/use-matches-changed";
import { useResults } from "@/matches/history/use-results";
import { useLocalMatches } from "@/matches/use-local-matches";
import { useAppWorld } from "@/session/app-world";
import { toMatchScope } from "@/session/world/stat-scope";
import { useAppStatScope } from "@/session/world/use-app-stat-scope";
import { Screen } from "@/ui/kit/screen";
import { useZiehen } from "@/ui/loading/use-ziehen";
import { InboxBell } from "@/ui/view-kit/inbox-bell";
import { PageHeader } from "@/ui/view-kit/page-header";
import { NextDraws } from "../next-match/next-draws";
import { ProTennisWidget } from "../pro/pro-widget";
import { ExtraBlocks } from "../widgets/extra-widgets";
import { jahresBilanz, letzteMatches, runningMatch } from "./figures";
import { PostponedOffer } from "./glta-link-offer";
import { MeineMannschaftBlock } from "./my-team";
import { NaechstesTurnierBlock } from "./next-tournament";
import { LetzteMatchesBlock } from "./recent-matches";
import { LaufendeAufzeichnung } from "./running-recording";
import { AnalyseShortcuts, UeberblickFuss } from "./shortcuts";
import { WorldHero } from "./world-hero";

/** The first screen: where the user stands, what was played last and what comes next. */
export function Ueberblick() {
  const t = useT();
  const { world, available, ready, refresh } = useAppWorld();
  // Whether the world on show is linked, not whether any is. It decides about the next tournament
  // and the draws.
  const linked = available[world];
  const lokal = useLocalMatches();
  // Two occasions reload the matches on the device: a refresh of the whole screen and a change to
  // the matches.
  useRefreshTeilnahme(lokal.reload);
  useMatchesChanged(lokal.reload);
  // One link is enough to load the events. They are read for both worlds at once, so switching
  // worlds only filters them anew.
  const events = useLoad(
    available.itn || available.glta ? "events" : null,
    knownFirst((read) => read(["events"], upNextEvents, overTheWeekend)),
  );
  // The day starts with its year: "2025-03-01" gives 2025.
  const jahr = Number(useToday().slice(0, 4));
  const { letzte, bilanz, fehlt, laden } = useWorldMatches(jahr);
  // allSettled lets the pull end when both parts are through, even if one of them fails.
  const pull = useZiehen(() => Promise.allSettled([alleWidgetsNeuLaden(), refresh()]));

  const laufend = runningMatch(lokal.matches, world, available);
  // The recent matches are shown until the session is ready, and after that only with a link or
  // with matches to show. They get null while the session or the device's matches are loading,
  // which draws the placeholder and not the note that there are none.
  return (
    <Screen glass>
      <View className="px-4 pt-2">
        <PageHeader title={t("va.ueberblick.titel")} action={<InboxBell />} />
      </View>
      <Screen edges={[]} scroll contentClassName="pt-3" refreshControl={pull}>
        <WorldHero bilanz={bilanz} jahr={jahr} />
        <AnalyseShortcuts world={world} jahr={jahr} ready={ready} />
        {laufend ? <LaufendeAufzeichnung match={laufend} /> : null}
        {!ready || linked || letzte?.length ? (
          <LetzteMatchesBlock
            matches={ready && !lokal.loading ? letzte : null}
            fehler={fehlt}
            onErneut={laden}
          />
        ) : null}
        {ready && linked ? <NaechstesTurnierBlock world={world} events={events} /> : null}
        <MeineMannschaftBlock />
        <UeberblickFuss />
        {ready ? <ExtraBlocks /> : null}
        {ready && linked ? <NextDraws world={world} /> : null}
        <ProTennisWidget />
      </Screen>
      <PostponedOffer />
    </Screen>
  );
}

/** The matches that count in the world the app shows, and the year's record over them. */
function useWorldMatches(jahr: number) {
  const { world, available } = useAppWorld();
  const { scope } = useAppStatScope();
  const history = useResults({ recent: true });
  const { matches, offen, laden, finale } = history;
  // A source counts as missing only after loading has ended, so no error flashes up while results
  // are still on their way.
  const fehlt = !offen && isFederationMissing(world, available, history.quellenFehler);
  // Tries again by itself when the connection returns, but just where something is missing.
  useBackOnline(fehlt, laden);
  // Below the last hook, or the compiler would have it worked out with every drawing.
  const partien = matches && filterMatches(matches, toMatchScope(scope));
  // Stays undefined while the matches come from the device alone, because a record over part of
  // the year would look like the full one.
  const bilanz =
    partien && !isFromDeviceOnly(partien, world, available, history)
      ? jahresBilanz(partien, jahr)
      : undefined;
  // The final draws tell the round of a match. That puts matches of the same day in order, for
  // which their date isn't enough.
  const auslosung = drawLookup(finale);
  // None on the device doesn't mean that the federations know of none.
  const isKnown = partien && (partien.length > 0 || !offen);
  // An empty list while results are open gives null, so the block keeps its placeholder. The same
  // list after loading gives an empty result and the note that there are no matches. Three known
  // matches are shown at once, even if more may follow.
  const letzte = isKnown
    ? letzteMatches(partien, 2, (match) => rundenTiefe(auslosung(match)?.roundInfo))
    : null;
  return { letzte, bilanz, fehlt, laden };
}
