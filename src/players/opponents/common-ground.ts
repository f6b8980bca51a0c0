/*
 * Brings match rows from several sources into one shape, `Encounter`, and finds the opponents whom
 * two players both met. Encounters are first tallied per opponent, by number or else by folded
 * name; the tallies of both players are then joined, and the joined entries are added up into
 * totals and a score adjusted for ratings. The functions share no state, but both tallies must be
 * made with the same map of numbers, or their keys would not meet.
 */
import { foldName } from "@/backend/fold-name";
import { compareText } from "@/common/compare-text";
import { mean, sum } from "@/common/numbers";
import type { Disziplin } from "@/federation/discipline";
import { istKampflos } from "@/federation/rating/itn";
import { itnChance } from "@/federation/rating/win-chance";
import type { OetvMatchRow, OetvPlayerMatchRow } from "@/federation/types";
import type { MyMatch } from "@/matches/history/my-match";
import type { TourMatch } from "@/matches/tour-stats/types";

/** One player's match against a common opponent. */
export interface CommonMeeting {
  /**
   * Empty when the row of the match has no date.
   */
  playedOn: string;
  event: string | null;
  result: string | null;
  /**
   * Null when the outcome is not known; the match is then listed but counts for neither side.
   */
  won: boolean | null;
  discarded: boolean;
  matchKey: string | null;
  /** Whose list of matches it is from; null for the user's own. */
  historiePid: string | null;
  /**
   * Rating of the player whose match it is. If this or the opponent's is null, the match is left
   * out of the adjusted score.
   */
  itn: number | null;
  opponentItn: number | null;
}

interface WinsAndLosses {
  wins: number;
  losses: number;
}

export interface CommonSide extends WinsAndLosses {
  /** Newest first. */
  list: CommonMeeting[];
}

export interface CommonOpponentEntry {
  name: string;
  /**
   * Null when no number could be found for the name.
   */
  pid: string | null;
  mine: CommonSide;
  theirs: CommonSide;
}

/** How far above expectation two players did against the same opponents. */
export interface AdjustedCommonScore {
  /**
   * Average of the result, 1 or 0, less the expected chance of winning. Above zero is better than
   * expected.
   */
  myUeber: number;
  theirUeber: number;
  /** Matches behind the score of the player with fewer of them. */
  nMin: number;
}

export interface CommonGround {
  list: CommonOpponentEntry[];
  myTotal: WinsAndLosses;
  theirTotal: WinsAndLosses;
  /**
   * Null unless both players have at least one decided match with both ratings.
   */
  bereinigt: AdjustedCommonScore | null;
}

/** A match from the side of the opponent who was met in it. */
export interface Encounter {
  /**
   * May be null or blank; `tallies` then looks for a number by the name.
   */
  id: string | null;
  name: string | null;
  /**
   * Null fits neither discipline, so such a match is in no tally.
   */
  single: boolean | null;
  meeting: CommonMeeting;
}

export function ownEncounters(row: OetvMatchRow): Encounter[] {
  const meeting = {
    playedOn: row.played_on ?? "",
    event: row.tournament,
    result: row.result,
    won: row.has_won,
    discarded: row.discarded === true,
    matchKey: row.match_key,
    historiePid: null,
    itn: row.itn_before,
    opponentItn: row.opponent_itn,
  };
  return [{ id: row.opponent_id, name: row.opponent_name, single: row.single, meeting }];
}

export function historyEncounters(row: OetvPlayerMatchRow): Encounter[] {
  const meeting = {
    playedOn: row.played_on ?? "",
    event: row.event,
    result: row.result,
    won: row.won,
    discarded: row.discarded === true,
    matchKey: row.match_key,
    historiePid: row.player_id,
    itn: row.fed_rank,
    opponentItn: row.opponent_rank,
  };
  const { single } = row;
  const opponent = { id: row.opponent_id, name: row.opponent_name, single, meeting };
  // Only a match known to be a doubles yields its second opponent. Both encounters share one
  // `meeting`, so it is listed under each of the two.
  if (single !== false) return [opponent];
  return [opponent, { ...opponent, id: row.opponent_partner_id, name: row.opponent_partner_name }];
}

/** Of the user's recordings; nothing in them tells players of the same name apart. */
export const recordedEncounters = (match: MyMatch): Encounter[] =>
  match.opponents.map((name) => ({
    id: null,
    name,
    single: match.single,
    meeting: {
      playedOn: match.playedOn,
      event: match.event,
      result: match.walkover ? "w.o." : match.result,
      won: match.won,
      discarded: false,
      matchKey: null,
      historiePid: null,
      itn: null,
      opponentItn: null,
    },
  }));

/** Of a player's matches on the tour. */
export const tourEncounters = (match: TourMatch): Encounter[] =>
  match.opponents.map((name, i) => ({
    id: match.opponentIds?.[i] ?? null,
    name,
    single: match.single,
    meeting: {
      playedOn: match.date,
      event: match.eventName,
      result: match.setScores.map(({ own, opp }) => `${own}:${opp}`).join(" ") || null,
      won: match.won,
      discarded: false,
      matchKey: null,
      historiePid: null,
      itn: null,
      opponentItn: null,
    },
  }));

/** The number behind each name; null for a name that more than one player has. */
function numbersByName(encounters: readonly Encounter[]): ReadonlyMap<string, string | null> {
  const numbers = new Map<string, string | null>();
  for (const { id, name } of encounters) {
    const key = foldName(name);
    const number = id?.trim();
    // An encounter without a number says nothing about whose name it is, so it does not make the
    // name ambiguous.
    if (!key || !number) continue;
    const isFirst = !numbers.has(key);
    // Once two numbers have been seen the name stays null: the order 1, 2, 1 ends in null too,
    // because null no longer equals the third number. A name that never came with a number is
    // missing from the map instead, and `joined` relies on that difference.
    numbers.set(key, isFirst || numbers.get(key) === number ? number : null);
  }
  return numbers;
}

interface Tally extends CommonSide {
  name: string;
  id: string | null;
}

/**
 * Decides what goes into wins, losses, the date of the last meeting and the adjusted score.
 * Walkovers and unknown outcomes do not.
 */
const counts = ({ won, result }: CommonMeeting) => won !== null && !istKampflos(result);

/** Everybody met in one discipline, by number or else by name. */
function tallies(
  encounters: readonly Encounter[],
  numbers = numbersByName(encounters),
  disziplin: Disziplin = "einzel",
): Map<string, Tally> {
  const met = new Map<string, Tally>();
  for (const { id: given, name, single, meeting } of encounters) {
    // The encounter's own number goes first. Both a missing and an ambiguous name end in null here
    // and are keyed by name.
    const id = given?.trim() || numbers.get(foldName(name)) || null;
    const key = id ?? foldName(name);
    if (single !== (disziplin === "einzel") || !key) continue;
    // The first encounter gives the tally its name; later spellings are ignored.
    const tally = met.get(key) ?? { name: name?.trim() || key, id, wins: 0, losses: 0, list: [] };
    met.set(key, tally);
    // Listed before it is counted, so a tally can stand at 0:0 with matches in its list.
    tally.list.push(meeting);
    if (counts(meeting)) tally[meeting.won ? "wins" : "losses"] += 1;
  }
  return met;
}

const played = ({ wins, losses }: WinsAndLosses) => wins + losses;

export interface OpponentTally extends WinsAndLosses {
  name: string;
  id: string | null;
}

/** Whom a player met in singles, the most frequent first. */
export const opponentTallies = (encounters: readonly Encounter[]): OpponentTally[] =>
  [...tallies(encounters).values()]
    .map(({ name, id, wins, losses }) => ({ name, id, wins, losses }))
    .sort((a, b) => played(b) - played(a));

const sideOf = ({ wins, losses, list }: Tally): CommonSide => ({
  wins,
  losses,
  list: [...list].sort((a, b) => compareText(b.playedOn, a.playedOn)),
});

function joined(
  mine: readonly Encounter[],
  theirs: readonly Encounter[],
  disziplin?: Disziplin,
): CommonOpponentEntry[] {
  // Taken from both lists together. If only one side knows that Eva Huber is number 1, both
  // tallies still file her under "1"; separate maps would file her under "1" and under her name.
  const numbers = numbersByName([...mine, ...theirs]);
  const others = tallies(theirs, numbers, disziplin);
  // Refuses only names that belong to several numbers. A name without a number on either side may
  // still match by name.
  const isKnown = ({ name, id }: Tally) => id !== null || numbers.get(foldName(name)) !== null;
  return [...tallies(mine, numbers, disziplin)].flatMap(([key, tally]) => {
    const other = isKnown(tally) ? others.get(key) : undefined;
    // Each side needs a win or a loss; walkovers alone do not make an opponent common.
    if (!other || played(tally) === 0 || played(other) === 0) return [];
    return [{ name: tally.name, pid: tally.id, mine: sideOf(tally), theirs: sideOf(other) }];
  });
}

/** Whom the user and a player both met in singles, the most frequent first. */
export function commonOpponents(mine: readonly Encounter[], theirs: readonly Encounter[]): CommonGround {
  const meetings = (entry: CommonOpponentEntry) => played(entry.mine) + played(entry.theirs);
  return alsCommonGround(joined(mine, theirs).sort((a, b) => meetings(b) - meetings(a)));
}

/** Whom two players of the federation both met, the last met first. Players whose numbers are in `ohne` are left out. */
export function gemeinsameGegner(
  one: readonly OetvPlayerMatchRow[],
  other: readonly OetvPlayerMatchRow[],
  ohne: readonly string[] = [],
  disziplin: Disziplin = "einzel",
): CommonOpponentEntry[] {
  // Takes the newest counted match of each side, which relies on the order made by `sideOf`, and
  // then the later of the two dates: 2025-03-01 and 2026-01-01 give 2026-01-01.
  const lastMet = ({ mine, theirs }: CommonOpponentEntry) =>
    [mine, theirs].map(({ list }) => list.find(counts)?.playedOn ?? "").sort()[1] ?? "";
  return joined(one.flatMap(historyEncounters), other.flatMap(historyEncounters), disziplin)
    .filter(({ pid }) => !pid || !ohne.includes(pid))
    .sort((a, b) => compareText(lastMet(b), lastMet(a)));
}

/**
 * Keeps the order of the list it is given, so callers sort first.
 */
export const alsCommonGround = (list: CommonOpponentEntry[]): CommonGround => ({
  list,
  myTotal: total(list.map((entry) => entry.mine)),
  theirTotal: total(list.map((entry) => entry.theirs)),
  bereinigt: gemeinsamBereinigt(list),
});

const total = (sides: readonly CommonSide[]): WinsAndLosses => ({
  wins: sum(sides.map(({ wins }) => wins)),
  losses: sum(sides.map(({ losses }) => losses)),
});

/** Beating a strong opponent says more than beating a weak one. */
export function gemeinsamBereinigt(entries: readonly CommonOpponentEntry[]): AdjustedCommonScore | null {
  // The matches of all opponents go into one pool, so an opponent met five times weighs five times
  // as much as one met once.
  const mine = ueberErwartung(entries.flatMap((entry) => entry.mine.list));
  const theirs = ueberErwartung(entries.flatMap((entry) => entry.theirs.list));
  if (mine.length === 0 || theirs.length === 0) return null;
  return {
    myUeber: mean(mine),
    theirUeber: mean(theirs),
    nMin: Math.min(mine.length, theirs.length),
  };
}

const ueberErwartung = (meetings: readonly CommonMeeting[]): number[] =>
  meetings.flatMap((meeting) => {
    const { itn, opponentItn, won } = meeting;
    // At an expected chance of 0.7 a win adds 0.3 and a loss −0.7. `counts` has already ruled out
    // a null `won`, which `Number` would turn into a loss.
    return counts(meeting) && itn !== null && opponentItn !== null
      ? Number(won) - itnChance(itn, opponentItn)
      : [];
  });
