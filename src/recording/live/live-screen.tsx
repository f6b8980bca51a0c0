/*
 * Shows the screen on which a running match is recorded. The route's id leads to the stored match;
 * once it and the preferences are loaded, the recording part mounts and draws everything from the
 * match row, the score state and the events. Points go in through the entry, other actions through
 * the desk, and both work on the same live match, whose new state comes back down as props.
 * Pauses, open overlays and the chosen tab are kept only here. Alongside, the current score is
 * handed to the publisher on each render.
 */
import { useLocalSearchParams, useRouter } from "expo-router";
import { useEffect, useRef, useState } from "react";
import { useWindowDimensions, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { formatScore } from "@/engine/score-text";
import type { MatchEvent, PlayerSlot, ScoreState } from "@/engine/types";
import { heuteLokal } from "@/i18n/formats";
import { useT } from "@/i18n/provider";
import { useBackOnline } from "@/loading/use-back-online";
import { keepAwake } from "@/platform/keep-awake";
import type { Prefs } from "@/session/types";
import { usePrefs } from "@/session/use-prefs";
import { configFromRow } from "@/store/match-config";
import { namenDerSeite } from "@/store/side-names";
import type { MatchRow } from "@/store/types";
import { vorlese } from "@/ui/display";
import { Button } from "@/ui/kit/button";
import { Screen } from "@/ui/kit/screen";
import { EmptyState, LoadingState } from "@/ui/kit/states";
import { SegmentsVA } from "@/ui/view-kit/switches";
import { ActionPanels } from "./action-panels";
import { BottomBar, ToastPanel, TopBar } from "./bars";
import { isTakenUpAgain, movedPauses, NO_PAUSES, togglePause } from "./clock";
import { DetailSheet } from "./detail-sheet";
import type { LiveMatch } from "./live-match";
import { changeMatch, type MatchDesk, minimize, onWhistle } from "./match-actions";
import { MatchMenu } from "./match-menu";
import { ChangeoverOverlay, EndOverlay, PauseOverlay, RecoveryBanner, Waiting } from "./overlays";
import { ScoreBoard } from "./score-board";
import { setLine } from "./score-lines";
import { StatsTab } from "./stats-tab";
import { useClockSet } from "./use-clock-set";
import { useLiveMatch } from "./use-live-match";
import { useLivePublish } from "./use-live-publish";
import { useNoBack } from "./use-no-back";
import { usePointEntry } from "./use-point-entry";

const EDGES = ["top", "right", "bottom", "left"] as const;

export function Live() {
  const { id, corrected } = useLocalSearchParams<{ id: string; corrected?: string }>();
  // Nothing of one match may reach the next.
  return (
    <Screen glass keyboard edges={EDGES}>
      <OpenedMatch key={id} id={id} isCorrection={corrected === "1"} />
    </Screen>
  );
}

/**
 * Holds the recording back until the match, its state and the preferences are there. The recording
 * reads some of them only once, when it mounts, such as whether the match was interrupted and
 * whether publishing starts switched on.
 */
function OpenedMatch({ id, isCorrection }: { id: string; isCorrection: boolean }) {
  const t = useT();
  const router = useRouter();
  const { loading, pointsFollow, match, state, events, ...recorded } = useLiveMatch(id);
  const { prefs, ready } = usePrefs();
  useBackOnline(pointsFollow, () => recorded.live.load());

  if (loading || !ready) return <LoadingState label={t("common.loading")} />;
  if (!match || !state || !events) {
    // When the points are still to follow, the title says so instead of reporting an error; the
    // way back is the same.
    const title = t(pointsFollow ? "va.matchakte.analyse.folgt" : "common.error");
    const back = <Button label={t("common.back")} onPress={() => router.replace("/(tabs)")} />;
    return <EmptyState icon="alert-circle-outline" title={title} action={back} />;
  }
  return <Recording {...recorded} {...{ match, state, events, prefs, isCorrection }} />;
}

interface RecordingProps {
  live: LiveMatch;
  match: MatchRow;
  state: ScoreState;
  events: readonly MatchEvent[];
  canUndo: boolean;
  nameOf: (player: PlayerSlot) => string;
  prefs: Prefs;
  isCorrection: boolean;
}

/**
 * Whatever can be derived from the match and its state is worked out anew on each render, so an
 * undo also takes back an overlay that its event had brought up.
 */
function Recording({ live, match, state, events, canUndo, nameOf, prefs, isCorrection }: RecordingProps) {
  const t = useT();
  const router = useRouter();
  const { entry, detail, toast, isEntered } = usePointEntry(live, prefs);
  const [tab, setTab] = useState<"match" | "stats">("match");
  const [pauses, setPauses] = useState(NO_PAUSES);
  const [isMenuOpen, setMenuOpen] = useState(false);
  // Holds the event at which the changeover was dismissed, not a plain yes or no. If it is pending
  // after event 12, resuming stores 12 and hides the overlay; a changeover after event 18 shows
  // again without any reset.
  const [changeoverSeenAt, setChangeoverSeenAt] = useState(-1);
  // Decided once on mounting, so points entered later cannot bring the banner up. A correction
  // opens an old match on purpose and never counts as interrupted.
  const [isInterrupted, setInterrupted] = useState(
    () => !isCorrection && isTakenUpAgain(match.started_at, events, Date.now()),
  );
  const [isDiscarding, setDiscarding] = useState(false);
  // A ref changes at once, while a state would still read false for a second press before the next
  // render. It is not set back, since leaving ends in another screen.
  const isLeaving = useRef(false);
  const publication = usePublication(match, state);
  // What keepAwake returns serves as the cleanup, so the hold ends when the preference is switched
  // off or the screen goes.
  useEffect(() => (prefs.wakeLock ? keepAwake("lb-live") : undefined), [prefs.wakeLock]);
  useNoBack();

  const { withdraw } = publication;
  // Built on each render, so an action starts with the match as it is then. One that waits for an
  // answer goes on with the match it started with.
  const desk: MatchDesk = { live, entry, match, nameOf, router, t, withdraw, setDiscarding };
  // The score board and the action panels share this order, so a player's keys stay on the side
  // where the score stands. With autoFlip on and P2 at end A, P2 comes first.
  const order: PlayerSlot[] = prefs.autoFlip && state.ends.P2 === "A" ? ["P2", "P1"] : ["P1", "P2"];
  const isPaused = pauses.pausedSinceMs !== null;
  // One toggle serves the clock, the bottom bar, the menu and the pause overlay, where it resumes.
  const onPause = () => setPauses((before) => togglePause(before, Date.now()));
  // The shift is in milliseconds: 3,600,000 turns a start at 14:00 into 15:00. The day played is
  // taken from the moved end, because the shift may cross midnight. Corrected and finished matches
  // keep their times.
  useClockSet((by) => {
    if (isCorrection || state.phase === "finished") return;
    // Its start moves along, and so does an end that was taken back: the match stays as long as it is.
    const moved = (time: string) => new Date(Date.parse(time) + by).toISOString();
    const { started_at, first_finished_at: end } = match;
    void live.patchMatch({
      started_at: moved(started_at),
      ...(end && { first_finished_at: moved(end), played_on: heuteLokal(new Date(moved(end))) }),
    });
    // The pauses are not part of the match row, so they are shifted separately by the same amount;
    // otherwise the clock would count the shift as playing time or pause.
    setPauses((before) => movedPauses(before, by));
  });
  const onMinimize = () => {
    if (isLeaving.current) return;
    isLeaving.current = true;
    void minimize(desk);
  };
  const undo = { canUndo, onUndo: entry.undo };
  const isChangeover = state.changeoverPending && changeoverSeenAt !== state.lastEventSeq;
  // An abandoned match gets no end overlay, as confirmAbandon goes to the tabs by itself.
  const isEnd = state.phase === "finished" && state.finishedReason !== "abandon";
  // The recovery banner is left out on purpose of this list: while it shows, the keys below stay
  // usable. Discarding counts, so no point can be entered while the publication is being taken
  // back.
  const isCovered = isChangeover || isEnd || isPaused || isDiscarding;
  const isLow = useIsLow();
  const score = vorlese(setLine(state), `${state.gameDisplay.P1}:${state.gameDisplay.P2}`);
  // Shown in one of two places: on a low screen it takes the place of the tab switch while there
  // is a toast, otherwise it stands below the panels. Undo is offered only for a toast that
  // reports an entry.
  const message = (
    <ToastPanel text={toast} score={score} canUndo={canUndo && isEntered} onUndo={entry.undo} />
  );

  return (
    <>
      {/* What lies under an overlay is no more to be reached by a key or a screen reader than by a finger. */}
      <View aria-hidden={isCovered} {...{ inert: isCovered }} className="flex-1 gap-1.5 px-3 pt-1 pb-1">
        <TopBar
          clock={{
            startedAt: match.started_at,
            countdownMin: match.whistle_mode ? match.whistle_countdown_min : null,
            onPress: onPause,
            ...pauses,
          }}
          published={publication.matched ? publication.isOn : null}
          onPublish={publication.toggle}
          onMinimize={onMinimize}
          {...undo}
        />
        <ScoreBoard state={state} order={order} nameOf={nameOf} />
        <View className="h-10 justify-center">
          {isLow && toast ? (
            message
          ) : (
            <SegmentsVA
              flach
              options={[
                { value: "match", label: t("live.tabMatch") },
                { value: "stats", label: t("live.tabStats") },
              ]}
              value={tab}
              onChange={setTab}
            />
          )}
        </View>
        {tab === "match" ? (
          <ActionPanels {...{ entry, state, order, nameOf, isLow }} advanced={match.advanced_stats} />
        ) : (
          <StatsTab {...{ match, events, nameOf }} onPatch={(patch) => void changeMatch(desk, patch)} />
        )}
        {!isLow && (tab === "match" || toast) ? message : null}
        <BottomBar
          isPaused={isPaused}
          onPause={onPause}
          onMenu={() => setMenuOpen(true)}
          whistle={
            match.whistle_mode
              ? {
                  onHint: () => entry.showToast(t("live.whistleHold")),
                  onWhistle: () => void onWhistle(desk),
                }
              : undefined
          }
          {...undo}
        />
      </View>

      {isInterrupted ? <RecoveryBanner onResume={() => setInterrupted(false)} /> : null}
      {isChangeover ? (
        <ChangeoverOverlay state={state} onResume={() => setChangeoverSeenAt(state.lastEventSeq)} />
      ) : null}
      {isEnd ? (
        <EndOverlay
          state={state}
          config={configFromRow(match)}
          nameOf={nameOf}
          onResult={() => router.replace(`/result/${encodeURIComponent(match.id)}`)}
          {...undo}
        />
      ) : null}
      {isPaused ? <PauseOverlay onResume={onPause} /> : null}

      <MatchMenu
        open={isMenuOpen}
        onClose={() => setMenuOpen(false)}
        {...{ desk, state, isPaused, onPause }}
      />
      <DetailSheet {...{ detail, entry, match }} />
      {isDiscarding ? <Waiting /> : null}
    </>
  );
}

/** Below this height not all keys fit beside a place that is kept free for messages. */
const ROOMY_HEIGHT = 650;

/**
 * Safe areas are taken off first: a window of 700 with insets of 47 and 34 leaves 619 and is low,
 * one of 760 leaves 679 and is not. Exactly 650 still counts as roomy.
 */
function useIsLow(): boolean {
  const { height } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  return height - top - bottom < ROOMY_HEIGHT;
}

/** Publishes the score while the user wants it; from the start when the match was set up from a draw. */
function usePublication(match: MatchRow, state: ScoreState) {
  // Read only on mounting; from then on the switch belongs to the user, whatever happens to the
  // row.
  const [isOn, setOn] = useState(!!match.oetv_match_key);
  const { oetv_tournament_id: tournamentId, oetv_match_key: matchKey } = match;
  // The anchor needs both ids. With one missing it is null, and the draw match is looked up by the
  // names of the two sides instead.
  const { matched, withdraw } = useLivePublish({
    enabled: isOn,
    finished: state.phase === "finished",
    sideA: namenDerSeite(match, "A"),
    sideB: namenDerSeite(match, "B"),
    scoreSummary: formatScore(configFromRow(match), state),
    winnerSide: match.winner_side,
    payload: { match },
    tie: tournamentId && matchKey ? { tournamentId, matchKey } : null,
  });
  return {
    isOn,
    matched,
    toggle: () => setOn(!isOn),
    // Switching off comes first, because the next render would otherwise hand over the match as
    // enabled again while its publication is being taken back. It stays off if discarding fails,
    // until the user toggles it.
    withdraw: () => {
      setOn(false);
      return withdraw(match.id);
    },
  };
}
