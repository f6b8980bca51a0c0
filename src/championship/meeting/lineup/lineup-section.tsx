/*
 * Shows one meeting's lineup and lets its captain change, answer for players and save. The stored
 * places, the captain's draft and the answers still being written are merged into one list of
 * players on each render, and rows and findings are derived from that list. Draft and context
 * belong to the parent and are changed through updater functions. Saving reads answers and begun
 * boards again first, so what is stored can differ from what was on screen.
 */
import { useState } from "react";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { useAction } from "@/loading/use-action";
import { usePendingWrites } from "@/loading/use-pending-writes";
import { confirm } from "@/platform/dialogs";
import { LoadError } from "@/ui/loading/load-error";
import { InfoNote } from "@/ui/view-kit/info-note";
import { SectionRow } from "@/ui/view-kit/section-header";
import { answerFor, nextAnswer } from "../../days/captain-answers";
import { antwortenAmSpieltag } from "../../days/match-days";
import type { MeetingId, PlayerNr } from "../../league/rows";
import { type LineupCandidate, type LineupContext, withAnswers } from "../lineup-context";
import { liveBoards } from "../live/live-scores";
import { begunBoards } from "../live/unsent-sets";
import {
  chosenStatuses,
  isStored,
  type LineupDraft,
  rowsOnMatchDay,
  saveLineup,
  settleRows,
  tapPlayer,
} from "./lineup-draft";
import { Aufgebot } from "./lineup-editor";
import { type LineupPlayer, pruefeAufgebot } from "./lineup-rules";

export interface LineupProps {
  meetingId: MeetingId;
  context: LineupContext;
  /** Changes what is shown after it was stored. */
  change: (next: (before: LineupContext) => LineupContext) => void;
  /**
   * Awaited after a save that was overtaken, so the message comes once the newer lineup has been
   * asked for.
   */
  reload: () => Promise<unknown>;
  draft: LineupDraft | null;
  setDraft: (next: (before: LineupDraft | null) => LineupDraft | null) => void;
}

/** The lineup of one meeting, with what its captain has not saved yet. */
export function Lineup(props: LineupProps) {
  const t = useT();
  const { context, reload } = props;
  // An empty list is truthy and opens the editor. Only places that could not be read end in the
  // error, so they are never taken for an empty lineup.
  if (context.places) return <Editor {...props} places={context.places} />;
  return (
    <View>
      <SectionRow title={t("mm.aufgebot.titel")} />
      <LoadError inline title={t("va.gemeinsam.fehler")} onRetry={reload} />
    </View>
  );
}

/**
 * Carries the places as not null, which the check in Lineup has already established.
 */
type EditorProps = LineupProps & { places: NonNullable<LineupContext["places"]> };

function Editor({ meetingId, context, places, change, reload, draft, setDraft }: EditorProps) {
  const t = useT();
  const { busy, error, setError, run } = useAction();
  const answers = usePendingWrites<Pick<LineupPlayer, "antwort">>({ tells: true });
  // Stays true when the captain goes on editing; the sent mark is hidden then because isChanged is
  // true as well.
  const [isSaved, setSaved] = useState(false);
  const { teamId, spieltag, basis, mannschaft, format, andereAmTag, nachbarn, begun } = context;

  const stored = { meetingId, teamId, places };
  const statuses = chosenStatuses(stored, draft);
  // The order of the spreads matters: an answer still being written covers the stored one, and the
  // status comes last. A player without a status counts as out. Saving calls this again with
  // fresher answers.
  const playersOf = (candidates: readonly LineupCandidate[]) =>
    candidates.map(
      (player): LineupPlayer => ({
        ...player,
        ...answers.pending.get(player.playerId),
        status: statuses.get(player.playerId) ?? "draussen",
      }),
    );
  const spieler = playersOf(basis);
  const { rows } = rowsOnMatchDay({ players: spieler, format, places, begun });
  // Players read where they play. Only captains see where they would, now that somebody has answered otherwise.
  const zeilen = context.binKapitaen
    ? rows
    : places.map(({ player_id: playerId, ...place }) => ({ playerId, ...place }));
  const pruefung = pruefeAufgebot({ mannschaft, format, spieler, andereAmTag, nachbarn, zeilen, begun });

  // Compares the rows themselves, not the taps, so tapping a player back to where they were leaves
  // nothing to save.
  const isChanged = !isStored(zeilen, places);

  const tap = (player: PlayerNr) => {
    setError(null);
    // Builds on the latest draft, so quick taps in a row don't overwrite each other.
    setDraft((before) => tapPlayer(stored, before, player));
  };
  // Handed to settleRows as its question to the captain. Shows the player's number when the name
  // isn't in the basis.
  const hasPlayed = (player: PlayerNr) => {
    const name = basis.find(({ playerId }) => playerId === player)?.name ?? player;
    return confirm({
      title: t("mm.aufgebot.hasPlayed", { name }),
      yes: t("common.yes"),
      no: t("common.no"),
    });
  };
  // Answers that can't be read become null and the ones on screen are used. A failure to read the
  // begun boards is not caught here and stops the save before anything is written.
  const save = () =>
    run(async () => {
      // Whoever has answered since plays where they want to, and whoever has begun to play stays there.
      const [given, begunNow] = await Promise.all([
        antwortenAmSpieltag(spieltag).catch(() => null),
        begunBoards(meetingId, liveBoards(meetingId)),
      ]);
      const players = given ? playersOf(withAnswers(basis, given)) : spieler;
      const lineup = await settleRows({ players, format, places, begun: begunNow }, hasPlayed);
      const saved = await saveLineup(stored, lineup);
      setSaved(saved !== null);
      // Null means the stored lineup was no longer the one this draft started from. Returning here
      // keeps the draft, so the captain's choices survive the reload.
      if (!saved) {
        await reload();
        setError(t("mm.aufgebot.overtaken"));
        return;
      }
      change((before) => ({
        ...before,
        places: saved.places,
        begun: begunNow,
        basis: given ? withAnswers(before.basis, given) : before.basis,
      }));
      // Compares with the draft that was being saved: one that replaced it in the meantime holds
      // newer taps and is kept.
      setDraft((now) => (now === draft ? null : now));
    });
  const answer = (playerId: PlayerNr) => {
    // Steps on from the answer shown, which includes one still being written, so a second tap
    // moves further.
    const antwort = nextAnswer(spieler.find((one) => one.playerId === playerId)?.antwort ?? null);
    void answers.write(playerId, { antwort }, async () => {
      await answerFor({ teamId, playerId, spieltag, antwort });
      // Runs only after the answer was stored; if that fails, the basis keeps the old one. Other
      // players' entries pass through untouched.
      change((before) => ({
        ...before,
        basis: before.basis.map((one) => (one.playerId === playerId ? { ...one, antwort } : one)),
      }));
    });
  };
  return (
    <>
      <Aufgebot
        spieler={spieler}
        pruefung={pruefung}
        kapitaen={context.binKapitaen}
        gesetzt={places.length > 0}
        geaendert={isChanged}
        gesendet={isSaved && !isChanged}
        speichert={busy}
        ohneApp={context.ohneApp}
        onUmschalten={tap}
        onAntwort={answer}
        onSetzen={save}
      />
      {error ? <InfoNote tone="error" text={error} /> : null}
    </>
  );
}
