/*
 * Holds tournaments and collects their events, entries, winners and matches as rows. The players
 * who come are split into events by discipline and division, each event is played as a knock-out
 * draw, and a decided final leads to winner rows and to points for the entrants. Those points go
 * straight into the players' `results`, newest first. Tournaments must therefore be held in the
 * order of their dates, and each only once.
 */
import { withoutMarks } from "@/common/without-marks";
import { GLTA_CONSOLATION_OFFSET } from "@/federation/glta/draws";
import { type GltaFinish, gltaMinDivision, gltaTournamentPoints } from "@/federation/glta/points";
import { STANDARD } from "@/federation/match-format";
import type { GltaEntryRow, GltaEventRow, GltaTournamentRow, GltaWinnerRow } from "@/federation/types";
import type { Discipline, GltaDivision } from "@/store/types";
import { inDays, TODAY } from "../days";
import { playKnockOut, type Tie } from "../knock-out";
import { type Outcome, playMatch, playMatchWonBy } from "../match-play";
import type { Random } from "../random";
import { TOUR_DAYS } from "./calendar";
import { type DrawRow, dayOfRound, drawRows, type Entrant, eventNamesDraw } from "./draw-rows";
import { ratingOf, type TourPlayer } from "./players";

interface Event {
  label: string;
  /**
   * Decides the points of the whole event, even for entrants whose own rating belongs to another
   * division.
   */
  division: GltaDivision;
  discipline: Discipline;
  /**
   * Best first; both the seeds and the knock-out draw go by this order.
   */
  entrants: Entrant[];
}

/** Fewer entrants play with the division below. */
const SMALLEST_DRAW = 4;
const SEEDS = 4;
/**
 * Strongest first, because `byDivision` hands those left over down to the next one.
 */
const DIVISIONS: readonly GltaDivision[] = ["open", "a", "b", "c", "d"];
/**
 * The index is the number of rounds before the final: 0 is a lost final, 1 a lost semi-final.
 */
const FINISHES: readonly GltaFinish[] = ["finalist", "sf", "qf", "r16", "r32"];

export class Tour {
  readonly events: GltaEventRow[] = [];
  readonly entries: GltaEntryRow[] = [];
  readonly winners: GltaWinnerRow[] = [];
  readonly matches: DrawRow[] = [];

  constructor(
    private readonly random: Random,
    /** Wins the running tournament up to today, where the next match waits. */
    private readonly star: TourPlayer,
  ) {}

  /** Plays a tournament as far as today. `players` are those who came, or have entered. */
  hold(tournament: GltaTournamentRow, players: readonly TourPlayer[]): void {
    // A tournament still ahead gets its events and entries, but no draws, matches or points.
    const isDrawn = (tournament.date_from ?? "") <= TODAY;
    for (const [index, event] of eventsFor(players).entries()) {
      const drawNo = index + 1;
      const href = `/tournament/${tournament.guid}/event?event=${drawNo}`;
      const draw_nos = isDrawn && eventNamesDraw(drawNo) ? [drawNo] : [];
      this.events.push({ tournament_guid: tournament.guid, href, label: event.label, draw_nos });
      this.entries.push(...entryRows(tournament.guid, href, event));
      if (isDrawn) this.draw(tournament, event, drawNo);
    }
  }

  private draw(tournament: GltaTournamentRow, event: Event, drawNo: number): void {
    const ties = this.playDraw(tournament, event, drawNo, event.label, event.entrants);
    // Only losers of a first-round match qualify for the consolation. Whoever had a bye and loses
    // in round 2 is not among them.
    const losers = ties.flatMap(({ round, sides, winner }) =>
      round === 1 && winner ? sides.filter((side): side is Entrant => side !== winner) : [],
    );
    if (event.discipline === "singles" && losers.length >= SMALLEST_DRAW) {
      const label = `${event.label} - Consolation`;
      this.playDraw(tournament, event, drawNo + GLTA_CONSOLATION_OFFSET, label, losers);
    }
    // Ties come round by round, so the last one is the final. Until it is won there are neither
    // winner rows nor points, not even for those already out.
    const final = ties.at(-1);
    if (!final?.winner) return;
    this.crown(tournament.guid, event, final);
    for (const { round, sides, winner } of ties) {
      const loser = sides.find((side) => side !== winner);
      // In a draw of 16 the final is round 4, so a loser of round 1 has 3 rounds left and gets
      // "r16". Anything beyond the list counts as "r32". The consolation brings no points.
      const left = (ties.at(-1)?.round ?? round) - round;
      if (loser) award(event, loser, FINISHES[left] ?? "r32");
    }
    award(event, final.winner, "winner");
  }

  private playDraw(
    { guid, title, date_from }: GltaTournamentRow,
    { entrants }: Event,
    drawNo: number,
    label: string,
    players: Entrant[],
  ): Tie<Entrant>[] {
    const start = date_from ?? "";
    const outcomes = new Map<Tie<Entrant>, Outcome>();
    const ties = playKnockOut(players, (tie) => {
      // Rounds of today and later stay open. Their winner is null, so the ties after them have an
      // unknown side and are never passed to this callback, which is why the cast below holds.
      if (dayOfRound(start, tie.round) >= TODAY) return null;
      const random = this.random.for(`${title} ${start} ${drawNo} ${tie.round} ${tie.nr}`);
      const outcome = this.play(random, tie.sides as [Entrant, Entrant], start >= inDays(-TOUR_DAYS));
      outcomes.set(tie, outcome);
      return tie.sides[outcome.winner];
    });
    // The seeds are those of the whole event, also in the consolation, where `players` holds only
    // the losers.
    const seeds = entrants.slice(0, SEEDS);
    this.matches.push(...drawRows({ guid, start, drawNo, label, seeds, ties, outcomes }));
    return ties;
  }

  private play(random: Random, sides: [Entrant, Entrant], isRunning: boolean): Outcome {
    const [first, second] = sides.map((side) => mean(side.map(({ strength }) => strength))) as [
      number,
      number,
    ];
    // The star's win is forced only while the tournament is running; in earlier ones the star can
    // lose like anybody else.
    const starSide = sides.findIndex((side) => isRunning && side.includes(this.star));
    // A lower strength is the better one: 4 against 5 gives an edge of 1, which favours the first
    // side.
    const match = [random, second - first, STANDARD] as const;
    return starSide < 0 ? playMatch(...match) : playMatchWonBy(starSide === 0 ? 0 : 1, ...match);
  }

  private crown(tournament_guid: string, { label }: Event, { sides, winner }: Tie<Entrant>): void {
    // Rows are numbered through the whole tournament, two for an event: the first event gets 0 and
    // 1, the second 2 and 3.
    const first = this.winners.filter((row) => row.tournament_guid === tournament_guid).length;
    const places = [winner, sides.find((side) => side !== winner)];
    for (const [index, entrant] of places.entries()) {
      const players = entrant?.map(({ name }) => name) ?? [];
      const cells = [String(index + 1), players.join(" / "), entrant?.[0]?.nation ?? ""];
      this.winners.push({ tournament_guid, row_idx: first + index, event: label, cells, players });
    }
  }
}

const mean = (values: number[]): number => values.reduce((sum, value) => sum + value, 0) / values.length;

/**
 * Keeps the four newest results of a discipline: 40 added to 30, 20, 10, 5 leaves 40, 30, 20, 10.
 * In doubles both partners get the full points.
 */
function award({ division, discipline, entrants }: Event, entrant: Entrant, finish: GltaFinish): void {
  const points = gltaTournamentPoints(division, entrants.length, finish);
  for (const player of entrant)
    player.results[discipline] = [points, ...player.results[discipline].slice(0, 3)];
}

// --- Events ---

const FIELDS = [
  { name: "Men's", sex: "m" },
  { name: "Women's", sex: "w" },
] as const;

function eventsFor(players: readonly TourPlayer[]): Event[] {
  const singles = FIELDS.flatMap(({ name, sex }) => {
    const entrants = players.filter((player) => player.sex === sex).map((player) => [player]);
    return byDivision(`${name} Singles`, "singles", entrants);
  });
  const doubles = FIELDS.flatMap(({ name, sex }) => {
    const ranked = players.filter((player) => player.sex === sex);
    ranked.sort((a, b) => ratingOf(b, "doubles") - ratingOf(a, "doubles"));
    // Neighbours in the doubles ranking play together, first with second, third with fourth. Of
    // five players the last one finds no partner and does not enter.
    const pairs = ranked.flatMap((player, i) =>
      i % 2 && ranked[i - 1] ? [[ranked[i - 1], player] as Entrant] : [],
    );
    return byDivision(`${name} Doubles`, "doubles", pairs);
  });
  return [...singles, ...doubles];
}

/** One draw a division, best entrant first. Where two divisions play together, most of them name it. */
function byDivision(name: string, discipline: Discipline, entrants: Entrant[]): Event[] {
  const points = (entrant: Entrant) => mean(entrant.map((player) => ratingOf(player, discipline)));
  const ranked = [...entrants].sort((a, b) => points(b) - points(a));
  const events: Event[] = [];
  let waiting: Entrant[] = [];
  for (const next of DIVISIONS) {
    waiting.push(...ranked.filter((entrant) => gltaMinDivision(points(entrant)) === next));
    // The middle entrant names the division. Three entrants of "open" are too few and wait; with
    // five of "a" they are eight, and index 4 is one of "a", so the event is called A. With a
    // single one of "a", index 2 is still "open".
    const middle = waiting[Math.floor(waiting.length / 2)];
    if (!middle || waiting.length < SMALLEST_DRAW) continue;
    const division = gltaMinDivision(points(middle));
    const label = `${name} ${division === "open" ? "Open" : division.toUpperCase()}`;
    events.push({ label, division, discipline, entrants: waiting });
    // It has to be a new array, since the event just added keeps the old one as its entrants.
    waiting = [];
  }
  // Those left at the end join the last event, whose label and division stay as they are. If no
  // event came about, they do not play.
  events.at(-1)?.entrants.push(...waiting);
  return events;
}

/** Every other list writes names without their accents. */
function entryRows(tournament_guid: string, event_href: string, { entrants }: Event): GltaEntryRow[] {
  // Compared as text, so a guid that begins with a digit from 0 to 7 gets the plain spelling, for
  // all events of that tournament.
  const isPlain = tournament_guid < "8";
  const written = (name: string) => (isPlain ? withoutMarks(name) : name);
  // No section means the main draw.
  const sections = [null, "maindraw", entrants.length > 8 ? "qualification" : null] as const;
  // Sections take turns by row: none, "maindraw", then "qualification" if there are more than
  // eight entrants. With nine, rows 2, 5 and 8 are in the qualification.
  return entrants.map((entrant, row_idx) => ({
    tournament_guid,
    event_href,
    row_idx,
    names: entrant.map(({ name }) => written(name)),
    countries: entrant.map(({ nation }) => nation),
    seed: row_idx < SEEDS ? row_idx + 1 : null,
    section: sections[row_idx % 3] ?? null,
  }));
}
