/*
 * The page of one tournament, from the route's parameters to the finished screen. The outer
 * component waits for the gate and then mounts the inner one, which loads the tournament with its
 * entries and passes both on to the draws. Loading, failure and a missing tournament each have a
 * screen of their own; the first two also show what the device remembers. After that, the status
 * by today's date and the user's own entries decide whether the entry panel appears, and the
 * competitions and draws follow.
 */
import { useLocalSearchParams } from "expo-router";
import { useState } from "react";
import { View } from "react-native";
import { textParam } from "@/common/route-param";
import { useIsLate } from "@/common/use-is-late";
import type { OetvTournamentRow } from "@/federation/types";
import { datumVersalien } from "@/i18n/dates";
import { useT } from "@/i18n/provider";
import { useViennaToday } from "@/i18n/use-today";
import { PATIENCE_MS } from "@/loading/last-known";
import { useWeltTor } from "@/session/world/use-welt-tor";
import { StarButton } from "@/tournaments/page/star-button";
import { type TournamentDayStatus, turnierStatus } from "@/tournaments/page/status";
import { TurnierHero } from "@/tournaments/page/tournament-hero";
import { GTxt } from "@/ui/glass/glass-text";
import { EmptyState } from "@/ui/kit/states";
import { LoadingPage } from "@/ui/loading/last-read";
import { LoadError } from "@/ui/loading/load-error";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { InfoNote } from "@/ui/view-kit/info-note";
import { SecondaryButton } from "@/ui/view-kit/secondary-button";
import { SkelettKarte } from "@/ui/view-kit/skeleton";
import { TextLink } from "@/ui/view-kit/text-link";
import { WeltGesperrt } from "@/ui/world/world-locked";
import { oetvWatchList } from "../calendar/watch-list";
import { meineMeldungenItn } from "./competition-matching";
import { Competitions } from "./competitions";
import { zeigeAuslosungsHinweis } from "./draw-publication";
import { AuslosungUeberblick } from "./draws/draws";
import { useAuslosung } from "./draws/use-draws";
import { LastReadTournament } from "./last-read-tournament";
import { courtText, disziplinenItn, ortItn } from "./place";
import { Prospectus } from "./prospectus";
import { MeldePanel } from "./registration-panel";
import { TournamentActions } from "./tournament-actions";
import { type TournamentPage, useTournament } from "./use-tournament";

/**
 * Given to each state of the page and to the locked view, so they all share one way back.
 */
const FALLBACK = "/(tabs)/tournaments";

// What comes later finds its room kept free, or the competitions would move from under the finger. Only before a
// tournament there is a way to enter it.
const PANEL_HEIGHT = 240;

/**
 * The keys are the results of disziplinenItn; its null is handled in Head.
 */
const DISCIPLINES = {
  einzel: "va.turniere.karte.einzel",
  doppel: "va.turniere.karte.doppel",
  beide: "va.turniere.karte.einzelUndDoppel",
} as const;

/**
 * Shared by all states of the page, so title and way back stay the same while the content changes.
 */
function useFrame() {
  const t = useT();
  return {
    title: t("va.turnierakte.titel"),
    subtitle: t("va.gemeinsam.kickerItn"),
    fallback: FALLBACK,
  } as const;
}

/** One tournament of the ÖTV. */
export function OetvTournamentDetail() {
  const params = useLocalSearchParams<{ id?: string | string[]; comp?: string | string[] }>();
  const gate = useWeltTor("itn");
  const frame = useFrame();
  const id = textParam(params.id);
  // OpenedTournament is not mounted before the gate is ready, so its loads do not start earlier.
  // While the gate is not locked, the view is told that it is still loading.
  if (!gate.bereit) {
    return (
      <DetailScreen {...frame}>
        <WeltGesperrt laedt={!gate.gesperrt} fallback={FALLBACK} />
      </DetailScreen>
    );
  }
  // Nothing of one tournament may reach the next, and a link opens the competition that it names.
  return <OpenedTournament key={id} id={id} comp={textParam(params.comp) || null} />;
}

function OpenedTournament({ id, comp }: { id: string; comp: string | null }) {
  const t = useT();
  const frame = useFrame();
  const today = useViennaToday();
  const page = useTournament(id);
  const { tour, bewerbe, blocks, meinePlayerId } = page;
  // The draws are told whether the entries have arrived or failed, so that an empty list while
  // loading can be told apart from a field without entries.
  const entered = { tour, blocks, meinePlayerId, bereit: !page.entriesLoading, failed: page.entriesFailed };
  const draws = useAuslosung(id, entered, id !== "");
  // Ends the wait for entries and draws below: once this is true, the entry panel is shown even if
  // one of them has not answered. It has to stand above the early returns, as hooks must run in
  // the same order each time.
  const isLate = useIsLate(PATIENCE_MS, !page.loading);
  // An empty id does not wait here; without a tournament it ends at one of the two screens below.
  if (page.loading && id) {
    return (
      <DetailScreen {...frame} scroll={false}>
        <LoadingPage label={t("common.loading")} lastRead={<LastReadTournament id={id} />} />
      </DetailScreen>
    );
  }
  // Comes before the check for a missing tournament, or a failed request would be reported as "not
  // found". If a tournament is there despite the failure, the page goes on and shows it.
  if (!tour && page.failed) {
    return (
      <DetailScreen {...frame}>
        <LoadError
          inline
          title={t("gw.detailErrorTitle")}
          body={t("gw.detailErrorBody")}
          onRetry={page.reload}
        />
        <LastReadTournament id={id} />
      </DetailScreen>
    );
  }
  if (!tour) {
    return (
      <DetailScreen {...frame} scroll={false}>
        <EmptyState tone="neutral" icon="tournament" title={t("oetv.notFound")} />
      </DetailScreen>
    );
  }
  // Found by matching the entries with the user's player id; the list also goes to Competitions.
  const meldungen = meineMeldungenItn(bewerbe, blocks, meinePlayerId);
  // Lucky losers, and those whom the organiser has entered, stand in the draw alone.
  const isEntered = meldungen.length > 0 || draws.draw.some(draws.binDrin);
  // One answer that stays out must not keep anybody from entering.
  const isWaiting = !isLate && (page.entriesLoading || !(draws.geladen || draws.failed));
  // The entry panel is left out when the tournament is over or the user is entered. While waiting,
  // room is kept free only before the start, with status "demnaechst".
  const status = turnierStatus(tour.start_date, tour.end_date, today);
  return (
    <DetailScreen
      {...frame}
      right={<TournamentActions tour={tour} bewerbe={bewerbe} isEntered={isEntered} />}
    >
      <Head tour={tour} page={page} status={status} />
      {status === "beendet" || isEntered ? null : isWaiting ? (
        status === "demnaechst" && <SkelettKarte hoehe={PANEL_HEIGHT} />
      ) : (
        <MeldePanel tour={tour} />
      )}
      {page.entriesFailed ? (
        <View>
          <InfoNote tone="error" text={t("navA.entriesError")} />
          <TextLink label={t("common.retry")} onPress={page.reload} />
        </View>
      ) : null}
      <AuslosungUeberblick
        tournamentId={id}
        daten={draws}
        hasBegun={status === "laeuft" || status === "beendet"}
      />
      <Competitions tour={tour} page={page} meldungen={meldungen} comp={comp} draws={draws} />
      {zeigeAuslosungsHinweis({ status, bewerbe, zeilen: draws.geladen ? draws.draw : null }) ? (
        <GTxt variant="vaSub">{t("va.turnierakte.hinweisAuslosung")}</GTxt>
      ) : null}
    </DetailScreen>
  );
}

interface HeadProps {
  tour: OetvTournamentRow;
  page: TournamentPage;
  /**
   * Null leaves the status out of the hero.
   */
  status: TournamentDayStatus | null;
}

function Head({ tour, page, status }: HeadProps) {
  const t = useT();
  // Kept here and not in the page, so opening the prospectus renders only the head again, not the
  // draws and competitions.
  const [prospectus, setProspectus] = useState(false);
  // Derived from the competition names, so it is null, and the hero names no discipline, while
  // there are none.
  const disziplin = disziplinenItn(page.bewerbe.map(({ name }) => name));
  return (
    <>
      <TurnierHero
        datum={
          datumVersalien(tour.start_date, tour.end_date, t("va.gemeinsam.monateLang")) ??
          t("va.turnierakte.terminOffen")
        }
        status={status && t(`va.turnierakte.status.${status}`)}
        name={tour.name ?? t("oetv.tournament")}
        ort={ortItn(tour)}
        belag={courtText(tour, t)}
        disziplin={disziplin && t(DISCIPLINES[disziplin])}
        aktionen={
          <>
            <StarButton id={tour.tournament_id} watchList={oetvWatchList} />
            <SecondaryButton
              icon="text-box-outline"
              label={t("va.turnierakte.aktion.ausschreibung")}
              onPress={() => setProspectus(true)}
            />
          </>
        }
      />
      <Prospectus tour={tour} open={prospectus} onClose={() => setProspectus(false)} />
    </>
  );
}
