import { spanne } from "@/backend/measure";
import { newQueue } from "@/common/in-turn";
import { Shown } from "@/common/shown";
import { EngineError } from "@/engine/errors";
import { type ScoreLog, standAusLog, standUndoFaehig } from "@/engine/score-log";
import type { MatchEvent, PlayerSlot, ScoreState } from "@/engine/types";
import { getEvents } from "@/store/events";
import { LogMissingError } from "@/store/logs/packed-logs";
import { configFromRow } from "@/store/match-config";
import { endOfLog, hasEnded, isOver } from "@/store/match-end";
import { appendAufStand, type BuildEvent } from "@/store/match-service";
import { getMatch, saveMatch, updateMatch } from "@/store/matches";
import { withNotedPatch } from "@/store/noted-patch";
import { holdRecording } from "@/store/open-recordings";
import { syncPeopleFromPatch } from "@/store/people";
import type { MatchRow } from "@/store/types";
import {
  abandonEntry,
  faultEntry,
  type Outcome,
  outcomeEntry,
  pointEntry,
  retireEntry,
  serverEntry,
  undoEntry,
  whistleEntry,
} from "./live-entries";

export interface LiveView {
  /** Null when the device has no such match. */
  match: MatchRow | null;
  /** Null when the stored log gives no score. */
  state: ScoreState | null;
  events: readonly MatchEvent[] | null;
  canUndo: boolean;
  /** The match was begun on another device, and its points have not come from there yet. */
  pointsFollow: boolean;
  /** Until the first reading has ended. */
  loading: boolean;
}

const scoreOf = (log: ScoreLog) => ({
  state: log.state,
  events: log.events,
  canUndo: standUndoFaehig(log),
});
const NO_SCORE = { state: null, events: null, canUndo: false };

const readLog = async (match: MatchRow): Promise<ScoreLog> => {
  const stored = await getEvents(match.id);
  return standAusLog(
    configFromRow(match),
    stored.map(({ event }) => event),
  );
};

/**
 * One match while it is being recorded. Whatever writes to it runs one after another here, and goes on when the
 * screen that began it has gone.
 */
export class LiveMatch extends Shown<LiveView> {
  private log: ScoreLog | null = null;
  private appending = 0;
  private readonly inTurn = newQueue();

  constructor(private readonly id: string) {
    super({ match: null, ...NO_SCORE, pointsFollow: false, loading: true });
  }

  load(): Promise<void> {
    return this.inTurn(async () => {
      let match: MatchRow | null = null;
      this.show({ loading: true, pointsFollow: false });
      try {
        match = await getMatch(this.id);
        if (match) {
          const log = await readLog(match);
          // A log that had to be fetched brings the state that the match has reached elsewhere.
          match = (await getMatch(this.id)) ?? match;
          this.showLog(log, isOver(log) && !hasEnded(match) ? await this.withMissingEnd(match, log) : match);
        }
      } catch (error) {
        this.log = null;
        this.show({ match, ...NO_SCORE, pointsFollow: error instanceof LogMissingError });
      }
      this.show({ loading: false });
    });
  }

  /** Takes over what another device adds to the match, until the returned function is called. */
  hold(): () => void {
    const release = holdRecording(this.id, () => void this.inTurn(() => this.readAgain()));
    return () => void this.inTurn(async () => release());
  }

  // Each of these appends one entry to the log. True means that it is stored.

  /** `waits` is for an outcome that was tapped earlier and is complete only now. */
  logOutcome(outcome: Outcome, waits = false): Promise<boolean> {
    return this.append(outcomeEntry(outcome, this.current().match?.discipline), waits);
  }

  logFault(): Promise<boolean> {
    return this.append(faultEntry);
  }

  logPointWon(winner: PlayerSlot): Promise<boolean> {
    return this.append(pointEntry(winner));
  }

  /** Takes back the latest entry that shows, also one that is still being stored or that ended the match. */
  undo(): Promise<boolean> {
    const shown = this.current().state?.lastEventSeq;
    const entry: BuildEvent = (state, log) => (state.lastEventSeq === shown ? undoEntry(state, log) : null);
    return this.append(entry, true);
  }

  // Nobody confirms one of these by a hasty tap: they wait for a point that is still being stored.

  whistle(): Promise<boolean> {
    return this.append(whistleEntry, true);
  }

  retire(retiree: PlayerSlot): Promise<boolean> {
    return this.append(retireEntry(retiree), true);
  }

  abandon(): Promise<boolean> {
    return this.append(abandonEntry, true);
  }

  async korrigiereAufschlag(server: PlayerSlot): Promise<boolean> {
    const isStored = await this.append(serverEntry(server));
    if (isStored) await this.inTurn(() => this.readAgain());
    return isStored;
  }

  /** Changes fields of the match row; false when that failed. */
  patchMatch(patch: Partial<MatchRow>): Promise<boolean> {
    const store = async (held: MatchRow) => {
      const match = await this.writeRow(held, (stored) => ({ ...stored, ...patch, synced: false }));
      await syncPeopleFromPatch(match.players, patch);
      this.show({ match });
    };
    return withNotedPatch(this.id, patch, () => this.editRow(store));
  }

  /** False as well when points have been recorded elsewhere that the other order of serve would not allow. */
  swapFirstServer(): Promise<boolean> {
    return this.editRow((held) => this.withOtherServer(held));
  }

  private async withOtherServer(held: MatchRow): Promise<void> {
    const first_server = held.first_server === "B" ? "A" : "B";
    const log = await readLog({ ...held, first_server });
    const match = await this.writeRow(held, (stored) => ({ ...stored, first_server, synced: false }));
    this.showLog(log, match);
  }

  /**
   * An entry that comes while another is being stored is refused, unless it waits: whoever made it had not seen the new
   * score yet.
   */
  private async append(build: BuildEvent, waits = false): Promise<boolean> {
    if (this.appending > 0 && !waits) return false;
    this.appending += 1;
    try {
      return await this.inTurn(() => spanne("useLiveMatch.append", () => this.store(build)));
    } finally {
      this.appending -= 1;
    }
  }

  private editRow(edit: (held: MatchRow) => Promise<void>): Promise<boolean> {
    return this.inTurn(async () => {
      const { match } = this.current();
      if (!match) return false;
      try {
        await edit(match);
        return true;
      } catch {
        return false;
      }
    });
  }

  private async store(build: BuildEvent): Promise<boolean> {
    const { match } = this.current();
    if (!match || !this.log) return false;
    try {
      const outcome = await appendAufStand(match, this.log, build, (next) => this.preview(next));
      if (outcome.art === "kein_ereignis") return false;
      if (outcome.art === "geschrieben") {
        this.showLog(outcome.stand, outcome.match);
        return true;
      }
    } catch {}
    await this.readAgain();
    return false;
  }

  /**
   * Shows the new score while it is being stored, which can take a moment during a backup. The end of a match waits,
   * because its row has to say the same.
   */
  private preview(next: ScoreLog): void {
    if (this.log && !isOver(this.log) && !isOver(next)) this.show(scoreOf(next));
  }

  /** Shows match and score as they are stored, or as they last were when that cannot be read. */
  private async readAgain(): Promise<void> {
    const { match: held } = this.current();
    if (!held || !this.log) return;
    try {
      const match = (await getMatch(this.id)) ?? held;
      try {
        this.showLog(await readLog(match), match);
      } catch (error) {
        // Another device's first server may have been stored at the same moment as a point, which tells who served.
        if (!(error instanceof EngineError)) throw error;
        await this.withOtherServer(match);
      }
    } catch {
      this.showLog(this.log, held);
    }
  }

  /** Earlier versions stored the end of a match after its last point, and may have been interrupted in between. */
  private withMissingEnd(held: MatchRow, log: ScoreLog): Promise<MatchRow> {
    const playedMs = log.eff.tracking.at(-1)?.tOffsetMs ?? 0;
    const endedAt = new Date((Date.parse(held.started_at) || Date.now()) + playedMs);
    return this.writeRow(held, (stored) => ({
      ...stored,
      ...endOfLog(stored, log, endedAt),
      synced: false,
    })).catch(() => held);
  }

  private async writeRow(held: MatchRow, change: (stored: MatchRow) => MatchRow): Promise<MatchRow> {
    const written = await updateMatch(this.id, change);
    if (written) return written;
    // Removed while it is being played; what is recorded here still needs its row.
    const match = change(held);
    await saveMatch(match);
    return match;
  }

  private showLog(log: ScoreLog, match: MatchRow): void {
    this.log = log;
    this.show({ match, ...scoreOf(log) });
  }
}
