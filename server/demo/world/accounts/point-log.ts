/*
 * Works backwards from known set scores to a list of match events that leads to them. orderOfWins
 * lays out who takes each game or tie-break point, playSets walks through that order, and playGame
 * and playPoint turn each win into events. Every event goes through add, which feeds it to the
 * engine and keeps the new state. The next decision is read from that state, so events have to be
 * added strictly in order, and stop has to come after playSets, because it judges by the first
 * set.
 */
import { other } from "@/engine/player-slot";
import { applyEvent, initialState } from "@/engine/score";
import { formatScore } from "@/engine/score-text";
import {
  type EngineConfig,
  type MatchEvent,
  type MatchEventBody,
  type PlayerSlot,
  STROKES,
  WINGS,
} from "@/engine/types";
import type { MatchRow } from "@/store/types";
import type { SetPlayed } from "../match-play";
import type { Random } from "../random";

const SECONDS_A_POINT = 24;
/**
 * Share of points that start without a `fault` event, not counting those already picked as double
 * faults.
 */
const FIRST_SERVES_IN = 0.64;

/**
 * An order in which games or points may have been won: it ends `high` to `low`, and never before. The first to `to`
 * wins, two ahead.
 */
function orderOfWins(random: Random, to: number, high: number, low: number): boolean[] {
  const repeat = (won: boolean, times: number) => Array.from({ length: times }, () => won);
  // The deciding win has to come last, so only the wins before it are shuffled: 6:3 becomes five
  // wins and three losses in random order, then a win. This branch needs `high` to equal `to`;
  // with more, the winner could get there too early.
  if (low < to - 1) return [...random.shuffled([...repeat(true, high - 1), ...repeat(false, low)]), true];
  // Close scores first reach `to` - 1 each, where nobody can have won yet. Played to 6, 7:5 is 5:5
  // and two wins, while 7:6 is 5:5, one win each, then one more for the tie-break. Played to 7,
  // 9:7 is 6:6, 7:7, then two wins. The pairs after the level score alternate instead of being
  // shuffled, since two wins in a row would end it too soon.
  const level = random.shuffled([...repeat(true, to - 1), ...repeat(false, to - 1)]);
  const onward = Array.from({ length: low - to + 1 }, () => [true, false]).flat();
  return [...level, ...onward, ...repeat(true, high - low)];
}

/** The log of a match that ended with these sets, as a phone records it. */
export class PointLog {
  readonly events: MatchEvent[] = [];
  private state;
  /**
   * Time of the next event, counted from the start of the match.
   */
  private seconds = 0;

  constructor(
    private readonly random: Random,
    private readonly config: EngineConfig,
    private readonly matchId: string,
  ) {
    this.state = initialState(config);
    this.add({ type: "match_start" });
  }

  playSets(sets: readonly SetPlayed[]): void {
    for (const { games, tiebreak } of sets) {
      // orderOfWins knows only a winner and a loser, so the pair is sorted here and `winner`
      // remembers which player the higher number belongs to.
      const [high, low] = [Math.max(...games), Math.min(...games)];
      const winner = games[0] > games[1] ? "P1" : "P2";
      // A set that opens in a tie-break is played as that tie-break alone: its `games` then hold
      // points, such as 10:7.
      if (this.isTiebreak()) {
        this.playTiebreak(winner, this.pointsTo(), high, low);
        continue;
      }
      for (const won of orderOfWins(this.random, this.config.gamesPerSet, high, low)) {
        const gameWinner = won ? winner : other(winner);
        // Asked anew for each game, because it is the engine that enters the tie-break once the
        // games call for it. `tiebreak` holds the loser's points: 5 gives 7:5, 8 gives 10:8, and a
        // missing value gives 7:0.
        if (!this.isTiebreak()) this.playGame(gameWinner);
        else this.playTiebreak(gameWinner, 7, Math.max(7, (tiebreak ?? 0) + 2), tiebreak ?? 0);
      }
    }
  }

  /** Ends the match before its time, and says what its row has to tell then. Who trails gives up. */
  stop(reason: "retirement" | "abandon"): Pick<MatchRow, "status" | "winner_side" | "score_summary"> {
    // P1 stands for side "A" and P2 for "B". If P1 took the first set, P2 retires and "A" wins; in
    // the other case P1 retires. The score text is formatted after the closing event has been
    // added, so it describes the stopped match.
    const retiree = this.state.sets[0]?.wonBy === "P1" ? "P2" : "P1";
    this.add(reason === "abandon" ? { type: reason } : { type: reason, retiree });
    return {
      status: reason === "abandon" ? "aborted" : "retired",
      winner_side: reason === "abandon" ? null : retiree === "P2" ? "A" : "B",
      score_summary: formatScore(this.config, this.state),
    };
  }

  private isTiebreak(): boolean {
    return this.state.phase === "in_tiebreak";
  }

  private pointsTo(): number {
    const { finalSet } = this.config;
    return finalSet.kind === "match_tiebreak" ? finalSet.to : this.config.tiebreakTo;
  }

  private playTiebreak(winner: PlayerSlot, to: number, high: number, low: number): void {
    for (const won of orderOfWins(this.random, to, high, low)) this.playPoint(won ? winner : other(winner));
  }

  /** Points fall as they like until the wrong side would win the game. */
  private playGame(winner: PlayerSlot): void {
    // Sums the games of all sets, so the loop also ends when a game closes a set and the engine
    // goes on to the next one.
    const played = () => this.state.sets.reduce((sum, { games }) => sum + games.P1 + games.P2, 0);
    const before = played();
    while (played() === before) {
      // Any entry for the other player hands this point to `winner`, even if `winner` has an entry
      // too. Otherwise the point is drawn, which lets the loser collect points without ever taking
      // the game.
      const loserIsNear = this.state.ballSituation.some(({ player }) => player !== winner);
      this.playPoint(loserIsNear || this.random.chance(0.62) ? winner : other(winner));
    }
  }

  private playPoint(winner: PlayerSlot): void {
    const { random } = this;
    // Taken before anything is added, as the roles below must be those at the start of the point.
    const { server } = this.state;
    // Only the returner can gain from a double fault. It is logged as one `fault` followed by the
    // point itself, not as two faults.
    const isDoubleFault = winner !== server && random.chance(0.08);
    if (isDoubleFault || !random.chance(FIRST_SERVES_IN)) this.add({ type: "fault" });
    // Read after the possible fault, so that the point carries the serve it was really played on.
    const { serveNumber } = this.state;
    if (!this.config.advancedStats) {
      this.add({ type: "point_won", winner, serveNumber });
      return;
    }
    const shot = (actor: PlayerSlot) =>
      ({
        type: "point_outcome",
        actor,
        actorRole: actor === server ? "server" : "returner",
        serveNumber,
      }) as const;
    if (isDoubleFault) this.add({ ...shot(server), action: "double_fault" });
    else if (winner === server && random.chance(0.09)) this.add({ ...shot(server), action: "ace" });
    else {
      const detail = { wing: random.pick(WINGS), stroke: random.pick(STROKES) };
      const errorSubtype = random.pick(["net", "long", "long", "wide"] as const);
      const action = random.pick([
        "winner",
        "winner",
        "forced_error",
        "unforced_error",
        "unforced_error",
      ] as const);
      // A winner is hit by the player who gets the point, an error by the one who loses it: if P1
      // wins through a forced error, the actor is P2.
      const actor = action === "winner" ? winner : other(winner);
      this.add({ ...shot(actor), action, ...detail, ...(action === "unforced_error" && { errorSubtype }) });
    }
  }

  private add(body: MatchEventBody): void {
    // Numbers run from 0 without gaps and equal the event's index in `events`.
    const seq = this.events.length;
    const head = { id: this.random.uuid(), matchId: this.matchId, seq, schemaVersion: 1 } as const;
    const event: MatchEvent = { ...head, tOffsetMs: this.seconds * 1000, ...body };
    this.state = applyEvent(this.config, this.state, event);
    this.events.push(event);
    // The clock moves on after the event is stored, so an event carries the time before its own
    // duration: `match_start` is at 0, and a point after a fault comes 8 seconds after that fault.
    this.seconds += body.type === "fault" ? 8 : SECONDS_A_POINT + this.random.int(0, 20);
  }
}
