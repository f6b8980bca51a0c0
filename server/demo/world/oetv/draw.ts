import { modusFuerTurnier } from "@/federation/match-format";
import type { OetvCompetitionRow, OetvDrawMatchRow } from "@/federation/types";
import type { Careers, Sides } from "../careers";
import { atClock, dayAfter, TIME_OPEN, TODAY } from "../days";
import { playKnockOut, type Tie } from "../knock-out";
import { type Outcome, playMatch, playMatchWonBy, resultText } from "../match-play";
import { nameOf, strengthOn } from "../players";
import type { Random } from "../random";
import { roundRobin } from "../round-robin";
import type { TournamentPlan } from "./calendar";
import { type Entrant, strengthOf } from "./entries";

const COURTS = 4;
const FIRST_HOUR = 9;
const MATCH_MINUTES = 90;
/** When the star of a tournament plays today. */
const STAR_CLOCK = "17:30";
/** Today's matches before this hour have been played. */
const PLAYED_UNTIL = "12:00";

interface Place {
  field: string;
  round: string;
  nr: number;
  day: string;
  /** Rounds of the field that the day has seen before. */
  before?: number;
}

/** Names of knock-out rounds, the final first. */
const ROUNDS = ["Finale", "½ F", "¼ F", "⅛ F"];

/** The draws of one competition. Matches up to today are played, the rest is scheduled. */
export class Draw {
  readonly rows: OetvDrawMatchRow[] = [];

  constructor(
    private readonly plan: TournamentPlan,
    private readonly competition: OetvCompetitionRow,
    private readonly careers: Careers,
    private readonly random: Random,
    /** Competitions begin one after the other. */
    private readonly index: number,
  ) {}

  /** From this day of the tournament on, one round a day; the last day takes what is left. */
  playField(field: string, entrants: readonly Entrant[], firstDay: number): Tie<Entrant>[] {
    const lastDay = this.plan.series.days - 1;
    const rounds = Math.ceil(Math.log2(entrants.length));
    const placeOf = ({ round, nr }: Tie<Entrant>): Place => ({
      field,
      round: ROUNDS[rounds - round] ?? `${round} .R`,
      nr,
      day: dayAfter(this.plan.start, Math.min(firstDay + round - 1, lastDay)),
      before: Math.max(0, firstDay + round - 1 - lastDay),
    });
    const ties = playKnockOut(entrants, (tie) => this.play(tie.sides as [Entrant, Entrant], placeOf(tie)));
    for (const tie of ties) {
      const [first, second] = tie.sides;
      // One side is known already, the other still plays.
      if (!first !== !second) this.announce([first, second], placeOf(tie));
    }
    return ties;
  }

  /** The losers of the semi-finals meet again before the final. */
  playForThird(ties: readonly Tie<Entrant>[]): void {
    const final = ties.at(-1)?.round ?? 0;
    const [first, second] = ties
      .filter(({ round }) => round === final - 1)
      .map(({ sides, winner }) => (winner ? sides.find((side) => side !== winner) : null));
    if (!first || !second) return;
    const day = dayAfter(this.plan.start, this.plan.series.days - 1);
    this.play([first, second], { field: "Hauptfeld", round: "klF", nr: 1, day });
  }

  /** One round, whose winners go on to the main draw; null while it is to come. */
  playQualifying([a, b, c, d]: readonly Entrant[]): Entrant[] | null {
    if (!a || !b || !c || !d) return [];
    const place = { field: "Qualifikation", round: "1 .R", day: this.plan.start };
    const winners = [this.play([a, d], { ...place, nr: 1 }), this.play([b, c], { ...place, nr: 2 })];
    return winners.every((winner) => winner !== null) ? winners : null;
  }

  /** Two groups in which everybody meets everybody, then a match for each place. */
  playGroups(entrants: readonly Entrant[]): void {
    const groups = [0, 1].map((group) => entrants.filter((_, i) => i % 2 === group));
    const tables = groups.map((group, index) => this.playGroup(group, `G${index + 1}`));
    const day = dayAfter(this.plan.start, this.plan.series.days - 1);
    const [firsts = [], seconds = []] = [0, 1].map((rank) => tables.map((table) => table?.[rank] ?? null));
    for (const [index, sides] of [firsts, seconds].entries()) {
      const round = `Playoff ${index * 2 + 1}.-${index * 2 + 2}.`;
      const place = { field: "Hauptfeld", round, nr: 1, day };
      const [first, second] = sides;
      if (first && second) this.play([first, second], place);
    }
  }

  /** The group's final ranking, or null while it plays. */
  private playGroup(group: Entrant[], round: string): Entrant[] | null {
    const winners = roundRobin(group).flatMap((pairs, index) => {
      const day = dayAfter(this.plan.start, index);
      return pairs.map((pair, i) =>
        this.play(pair, { field: "Hauptfeld", round, nr: index * pairs.length + i + 1, day }),
      );
    });
    if (winners.includes(null)) return null;
    const wins = (entrant: Entrant) => winners.filter((winner) => winner === entrant).length;
    return [...group].sort((a, b) => wins(b) - wins(a));
  }

  private play(sides: Sides, place: Place): Entrant | null {
    const { star } = this.plan;
    const starSide = sides.findIndex((side) => star && side.includes(star));
    const clock = starSide >= 0 && place.day === TODAY ? STAR_CLOCK : this.clockOf(place);
    const isToCome = place.day > TODAY || (place.day === TODAY && clock >= PLAYED_UNTIL);
    if (isToCome) {
      this.announce(sides, place, clock);
      return null;
    }
    const outcome = this.outcomeOf(sides, starSide, place);
    const { name: event } = this.plan;
    this.careers.add({ day: place.day, event, sides, outcome, mode: this.modeFor(sides) });
    this.rows.push({
      ...this.rowFor(sides, place, clock),
      winner_side: outcome.winner === 0 ? 1 : 2,
      result: resultText(outcome),
    });
    return sides[outcome.winner];
  }

  private outcomeOf(sides: Sides, starSide: number, { field, round, day }: Place): Outcome {
    const [first, second] = sides.map((side) => strengthOf(side, (player) => strengthOn(player, day))) as [
      number,
      number,
    ];
    const random = this.random.for([field, round, ...sides.flat().map(({ id }) => id)].join());
    const match = [random, second - first, this.modeFor(sides)] as const;
    return starSide >= 0 ? playMatchWonBy(starSide === 0 ? 0 : 1, ...match) : playMatch(...match);
  }

  private modeFor([side]: Sides) {
    const { name: turniername, series } = this.plan;
    const ausschreibung = [series.conditions, series.remarks].filter(Boolean).join(" ");
    return modusFuerTurnier({ turniername, ausschreibung, doppel: side.length > 1 }).modus;
  }

  /** A match to come. Only the first day has its times. */
  private announce(sides: readonly (Entrant | null)[], place: Place, clock = TIME_OPEN): void {
    const isTimed = place.day <= TODAY || place.day === this.plan.start;
    this.rows.push(this.rowFor(sides, place, isTimed ? clock : TIME_OPEN));
  }

  private rowFor(sides: readonly (Entrant | null)[], place: Place, clock: string): OetvDrawMatchRow {
    const { competition_id, tournament_id, name } = this.competition;
    const [first, second] = sides.map((side) => ({
      ids: side?.map(({ id }) => id) ?? [""],
      names: side?.map(nameOf) ?? ["N.N."],
    }));
    return {
      tournament_id,
      match_key: [name, place.field, place.round, place.nr, competition_id].join("|"),
      competition: name,
      field: place.field,
      // The import leaves the quotes around the rounds of some tournaments.
      round_info: Number(tournament_id) % 9 ? place.round : `"${place.round}"`,
      match_nr: place.nr,
      scheduled: atClock(place.day, clock),
      court_name: clock === TIME_OPEN ? null : `Platz ${((place.nr - 1) % COURTS) + 1}`,
      location_name: this.plan.club.name,
      side1_ids: first?.ids ?? [],
      side1_names: first?.names ?? [],
      side2_ids: second?.ids ?? [],
      side2_names: second?.names ?? [],
      winner_side: null,
      result: null,
      superseded_at: null,
    };
  }

  private clockOf({ field, nr, before = 0 }: Place): string {
    const queue = this.index * 2 + (field === "B-Bewerb" ? 1 : 0) + Math.floor((nr - 1) / COURTS) + before;
    const minutes = FIRST_HOUR * 60 + queue * MATCH_MINUTES;
    return `${String(Math.floor(minutes / 60)).padStart(2, "0")}:${String(minutes % 60).padStart(2, "0")}`;
  }
}
