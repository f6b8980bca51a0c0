/*
 * Decides which matches the demo phones hold and has each one recorded. Some are taken from the
 * draws with the result found there, others are invented by playMatch; both end up in `recordings`
 * through record. The constructor fills that list, addTeamMatch adds to it, and claimBy searches
 * it, so the order of entries matters to whoever takes the first match that fits. liveRow stands
 * apart: it returns a row for a match in progress without adding it to the list. publishedRows
 * later picks out the recordings tied to a draw.
 */
import { modusFuerTurnier, STANDARD } from "@/federation/match-format";
import type { OetvDrawMatchRow, OetvTournamentRow } from "@/federation/types";
import type { StatsSnapshot } from "@/store/stats-snapshot";
import type { MatchBinding, MatchPlayerRow, MatchRow, Side } from "@/store/types";
import { DEMO_ACCOUNTS, type DemoName } from "../../accounts";
import { atClock, inDays, TODAY } from "../days";
import { playMatch, setsOf } from "../match-play";
import { castPlayer, nameOf, type Player } from "../players";
import type { Random } from "../random";
import { ownPlayerId } from "./profiles";
import { type MatchToRecord, type Recording, record, snapshotOf } from "./recordings";

/**
 * Upper limit for Lena's draw matches; with fewer decided ones, all of them are recorded.
 */
const PUBLISHED = 4;

/**
 * An invented match: `first` plays on side A and `second` on side B, two names a side making a
 * doubles. `days` counts from today and is negative for the past.
 */
type Practice = Pick<MatchToRecord, "isTyped" | "stoppedBy" | "more" | "binding"> & {
  random: Random;
  account: DemoName;
  first: readonly string[];
  second: readonly string[];
  days: number;
};

export interface PlayedDraws {
  tournaments: readonly OetvTournamentRow[];
  matches: readonly OetvDrawMatchRow[];
}

/** Matches on the phones of Lena and her friends. */
export class RecordedMatches {
  /**
   * In the order of recording, not by date.
   */
  readonly recordings: Recording[] = [];

  constructor(
    private readonly random: Random,
    private readonly players: readonly Player[],
    private readonly draws: PlayedDraws,
    /** Plays against Lena in both federations, and for fun. */
    rival: Player,
  ) {
    for (const match of this.playedBy("lena").slice(0, PUBLISHED)) {
      this.recordings.push(this.recordDrawMatch("lena", match));
    }
    this.addPractice("lena", ["jakob"], ["nora"], -2);
    // The first doubles in the list. The feed in social.ts builds its card from the first doubles
    // it finds and lists Nora beside Lena there, so no other doubles should be recorded before
    // this one.
    this.addPractice("lena", ["lena", "nora"], ["sophie", "Ruth Ebenberger"], -11);
    this.addPractice("lena", ["Ruth Ebenberger"], ["lena"], -19, true);
    this.addPractice("lena", ["lena"], ["Tobi"], -25);
    this.addPractice("jakob", ["jakob"], ["valentin"], -6);
    this.addPractice("mira", ["mira"], ["Paula Dragović"], -8);
    // Last in the constructor, so that these matches follow the ones above in `recordings`.
    this.addLater(random.for("later"), rival);
  }

  /**
   * Invented matches here draw their course from the generator passed in, while guest ids and the
   * match recorded by Nora still draw from `this.random`.
   */
  private addLater(random: Random, rival: Player): void {
    // Passed on as `more`, which record applies last, so "itn" replaces the "fun" that practise
    // sets.
    const tour = { rating_system: "glta", match_kind: "itn", ratings: { glta: { division: "a" } } } as const;
    const singles = { random, account: "lena", first: ["lena"], second: [nameOf(rival)] } as const;
    for (const days of [-300, -210, -120, -47]) this.practise({ ...singles, days, more: tour });
    this.practise({ ...singles, days: -29 });
    // A complete match is still invented first; record then keeps its first set and lets the loser
    // of that set give up.
    this.practise({ ...singles, second: ["sophie"], days: -36, stoppedBy: "retirement" });
    this.practise({ ...singles, second: ["Ruth Ebenberger"], days: -40, stoppedBy: "abandon" });
    // Nora records Jakob's latest draw match without playing in it, which leaves the tracker side
    // null. If he has none, nothing is added.
    const [match] = this.playedBy("jakob");
    if (match) this.recordings.push(this.recordDrawMatch("nora", match));
  }

  /** Lena and Jakob have played for their own tournament, which does not know the result yet. */
  addTeamMatch(random: Random, binding: MatchBinding): void {
    const [first, second] = [
      ["lena", "jakob"],
      ["Haider", "Aigner"],
    ] as const;
    // Typed in, so the recording has a result but no events. publishedRows will include it only if
    // the binding carries an `oetv_match_key`.
    this.practise({ random, account: "lena", first, second, days: -1, isTyped: true, binding });
  }

  /** Somebody with an account was a guest in a match, and wants that match for himself. */
  claimBy(name: DemoName, guest: string) {
    // Takes the first recording with a player of exactly this name. The name has to occur in one,
    // or the claim has neither a player nor a tracker.
    const match = this.recordings
      .map((recording) => recording.match)
      .find(({ players }) => players.some(({ display_name }) => display_name === guest));
    return {
      id: this.random.uuid(),
      ghost_player_id: match?.players.find(({ display_name }) => display_name === guest)?.player_id,
      claiming_profile_id: DEMO_ACCOUNTS[name].id,
      tracker_profile_id: match?.tracker_profile_id,
      status: "pending_tracker_confirmation",
    };
  }

  /** The player's decided singles in ÖTV draws, newest first. */
  private playedBy(name: DemoName): OetvDrawMatchRow[] {
    const { id } = castPlayer(this.players, name);
    // Exactly one id on a side marks singles. Results with "ret" or "w.o" are dropped because
    // recordDrawMatch treats each result as played to the end. The filters return new arrays, so
    // sorting leaves the draws as they were, and matches without a date go last.
    return this.draws.matches
      .filter(({ side1_ids, side2_ids }) =>
        [side1_ids, side2_ids].some((ids) => ids?.length === 1 && ids[0] === id),
      )
      .filter(({ result }) => result && !/ret|w\.o/.test(result))
      .sort((a, b) => ((a.scheduled ?? "") > (b.scheduled ?? "") ? -1 : 1));
  }

  /** A recording of a draw match, with the result that the draw has. */
  private recordDrawMatch(account: DemoName, row: OetvDrawMatchRow, isTyped = false): Recording {
    const tournament = this.draws.tournaments.find(
      ({ tournament_id }) => tournament_id === row.tournament_id,
    );
    const { name = "", general_conditions, remarks } = tournament ?? {};
    // The mode is worked out from the name and texts of the tournament. Missing texts are left
    // out, and an unknown tournament gives empty strings.
    const ausschreibung = [general_conditions, remarks].filter(Boolean).join(" ");
    const players = (["A", "B"] as const).map((side) => {
      const [ids, names] = side === "A" ? [row.side1_ids, row.side1_names] : [row.side2_ids, row.side2_names];
      // Looking the player up by name gives a demo account its own player id, even though the draw
      // knows that person by a federation id, which is kept beside it.
      return { ...this.player(side, names?.[0] ?? ""), oetv_player_id: ids?.[0] ?? "" };
    });
    // The tracker's side is null when the account only watched. For an undecided row,
    // `outcome.winner` comes out as 1, so liveRow has to overwrite the winner.
    return record(this.random, {
      account: DEMO_ACCOUNTS[account].id,
      players,
      trackerSide: players.find(({ player_id }) => player_id === ownPlayerId(account))?.side ?? null,
      startedAt: row.scheduled ?? "",
      mode: modusFuerTurnier({ turniername: name ?? "", ausschreibung, doppel: false }).modus,
      outcome: { winner: row.winner_side === 1 ? 0 : 1, sets: setsOf(row.result ?? ""), end: "played" },
      kind: "itn",
      isTyped,
      binding: {
        oetv_tournament_id: row.tournament_id,
        oetv_match_key: row.match_key,
        oetv_tournament_name: name,
        oetv_competition: row.competition,
        oetv_round: row.round_info,
      },
    });
  }

  /** One of today's matches, which Nora is recording from the fence. Lena's own is left to her. */
  liveRow() {
    const row = this.draws.matches.find(
      ({ scheduled, winner_side, side1_names = [], side2_names = [] }) =>
        scheduled?.startsWith(TODAY) &&
        winner_side === null &&
        ![side1_names, side2_names].flat().includes(DEMO_ACCOUNTS.lena.name),
    );
    if (!row) throw new Error("Nobody plays today");
    // Marked as typed because the row has no result yet: record then returns before it tries to
    // play out any sets.
    const { match } = this.recordDrawMatch("nora", row, true);
    // Replaces what record writes for a finished match. With `finished_at` null, publishedRow
    // falls back to the start for `updated_at`.
    const running = {
      status: "live",
      winner_side: null,
      score_summary: "6:4 2:1",
      finished_at: null,
      played_on: null,
    } as const;
    return { ...publishedRow({ ...match, ...running }, null), live: true };
  }

  private addPractice(
    account: DemoName,
    first: string[],
    second: string[],
    days: number,
    isTyped = false,
  ): void {
    this.practise({ random: this.random, account, first, second, days, isTyped });
  }

  private practise({ random, account, first, second, days, ...details }: Practice): void {
    const players = [
      ...first.map((name) => this.player("A", name)),
      ...second.map((name) => this.player("B", name)),
    ];
    // Undefined when the account recorded others, as in Lena's recording of Jakob against Nora.
    const own = players.find(({ player_id }) => player_id === ownPlayerId(account));
    let outcome = playMatch(random, 0.1, STANDARD);
    // Draws again until a match runs its full course. Early endings come from `stoppedBy` alone,
    // which needs a complete first set to cut after.
    while (outcome.end !== "played") outcome = playMatch(random, 0.1, STANDARD);
    const match = record(random, {
      account: DEMO_ACCOUNTS[account].id,
      players,
      trackerSide: own?.side ?? null,
      startedAt: atClock(inDays(days), "17:40"),
      mode: STANDARD,
      outcome,
      kind: "fun",
      ...details,
    });
    this.recordings.push(match);
  }

  /** Somebody by the name of a demo account, or a guest. */
  private player(side: Side, name: string): MatchPlayerRow {
    const known = (Object.keys(DEMO_ACCOUNTS) as DemoName[]).find(
      (key) => key === name || DEMO_ACCOUNTS[key].name === name,
    );
    // A guest gets a fresh id at each call, so somebody who turns up in two matches has two player
    // ids, and each can be claimed separately.
    if (!known) return { side, player_id: this.random.uuid(), display_name: name, is_guest: true };
    return { side, player_id: ownPlayerId(known), display_name: DEMO_ACCOUNTS[known].name, is_guest: false };
  }
}

/** What everybody sees of recordings that belong to a draw. */
export const publishedRows = (recordings: readonly Recording[]) =>
  recordings
    .filter(({ match }) => match.oetv_match_key)
    .map((recording) => publishedRow(recording.match, snapshotOf(recording)));

/**
 * Without statistics the payload holds the match alone. `live` is false here, and liveRow sets it
 * to true on its own copy.
 */
const publishedRow = (match: MatchRow, stats: StatsSnapshot | null) => ({
  tournament_id: match.oetv_tournament_id,
  match_key: match.oetv_match_key,
  recorded_by: match.tracker_profile_id,
  recorder_name: nameOfAccount(match),
  score_summary: match.score_summary,
  winner_side: match.winner_side,
  payload: stats ? { match, stats } : { match },
  live: false,
  created_at: match.started_at,
  updated_at: match.finished_at ?? match.started_at,
});

const nameOfAccount = ({ tracker_profile_id }: MatchRow): string | null =>
  Object.values(DEMO_ACCOUNTS).find(({ id }) => id === tracker_profile_id)?.name ?? null;
