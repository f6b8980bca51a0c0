/*
 * Turns tournament plans into the rows the federation would publish, as far as they would be
 * visible today. For each plan, hold writes the tournament and its competitions, then, depending
 * on how near the start is, the entries and the played draw. Entrants come from enter, and
 * playCompetition picks the format and drives a Draw whose rows are collected. Rows pile up in
 * four public lists. Each call books its players in the shared diary, so the order of the calls
 * influences who plays where.
 */
import { ausAusschreibung } from "@/federation/match-format";
import type {
  OetvCompetitionRow,
  OetvDrawMatchRow,
  OetvTournamentRegistrationRow,
  OetvTournamentRow,
} from "@/federation/types";
import { atClock, dayAfter, inDays } from "../days";
import type { Player } from "../players";
import { lastDayOf, type TournamentPlan } from "./calendar";
import { Draw } from "./draw";
import { type Entrant, type EntryDesk, enter, entryRows } from "./entries";
import type { CompetitionPlan } from "./series";

/** Entry lists open this long before a tournament and are taken down later; draws appear the day before. */
const ENTRIES_DAYS = 30;
/**
 * Only entry rows are held back after this time; the draws of older tournaments are still made.
 */
const ENTRIES_KEPT_DAYS = 90;
const DEADLINE_DAYS = 4;

/**
 * One instance gathers the rows of many tournaments: hold only appends, so holding the same plan
 * twice would duplicate its rows.
 */
export class Tournaments {
  readonly tournaments: OetvTournamentRow[] = [];
  readonly competitions: OetvCompetitionRow[] = [];
  readonly entries: OetvTournamentRegistrationRow[] = [];
  readonly matches: OetvDrawMatchRow[] = [];

  constructor(private readonly desk: EntryDesk) {}

  /** Publishes a tournament and plays it as far as today. */
  hold(plan: TournamentPlan): void {
    this.tournaments.push(this.tournamentRow(plan));
    // Grows while the loop runs, and enter reads it, so each singles sees who is taken by the ones
    // before it.
    const inSingles = new Set<Player>();
    const everybody = new Set<Player>();
    for (const [index, competition] of plan.series.competitions.entries()) {
      const row = this.competitionRow(plan, competition, index);
      this.competitions.push(row);
      // Dates are compared as text, which works because they are written year first. A start
      // exactly 30 days ahead already has entries; a later one shows only its competitions.
      if (inDays(ENTRIES_DAYS) < plan.start) continue;
      const entrants = enter(this.desk, plan, competition, inSingles);
      for (const player of entrants.flat()) {
        everybody.add(player);
        // Doubles players are not added, so somebody can play one singles and the doubles too.
        if (!competition.pairs) inSingles.add(player);
      }
      // A start exactly 90 days back no longer gets rows. The entrants are chosen all the same,
      // because the draw and the diary need them.
      if (plan.start > inDays(-ENTRIES_KEPT_DAYS)) {
        this.entries.push(...entryRows(row, entrants, this.desk.careers));
      }
      // A tournament that starts tomorrow already has its draw, one that starts the day after does
      // not.
      if (inDays(1) < plan.start || entrants.length < 4) continue;
      const { careers } = this.desk;
      // Keyed by position and not by name, so two competitions of the same name get different
      // draws.
      const random = this.desk.random.for(`${plan.name} ${plan.start} ${index}`);
      const draw = new Draw(plan, row, careers, random, index);
      playCompetition(draw, competition, entrants, plan.series.days);
      this.matches.push(...draw.rows);
      // The row is already in the competitions list; changing the same object is what makes the
      // address appear there.
      row.draw_pdf_url = `https://draws.lobbit.example/${row.competition_id}.pdf`;
    }
    // Must wait until the loop is done. Booked earlier, the singles players would count as busy
    // and be missing from the doubles, unless they are regulars.
    this.desk.diary.book(everybody, plan.start, plan.series.days);
  }

  private competitionRow(
    plan: TournamentPlan,
    competition: CompetitionPlan,
    index: number,
  ): OetvCompetitionRow {
    // The band shows in the category as "ITN 5.5–10.3"; without one, a size of 16 gives
    // "16er-Raster". At an odd index the bounds are swapped, so that same band in second place
    // reads from 10.3 to 5.5.
    const { name, band, ageCategory, size } = competition;
    return {
      competition_id: `${plan.id}${index + 1}`,
      tournament_id: plan.id,
      name,
      category: band ? `ITN ${band.join("–")}` : `${size}er-Raster`,
      age_category: ageCategory ?? "other",
      // The federation writes the bounds in either order.
      fed_rank_from: index % 2 ? (band?.[1] ?? 10.3) : (band?.[0] ?? 1),
      fed_rank_to: index % 2 ? (band?.[0] ?? 1) : (band?.[1] ?? 10.3),
      match_condition: ausAusschreibung(plan.series.conditions) ? plan.series.conditions : "-",
      registration_end: atClock(dayAfter(plan.start, -DEADLINE_DAYS), "20:00"),
      draw_pdf_url: null,
    };
  }

  private tournamentRow(plan: TournamentPlan): OetvTournamentRow {
    const { id, name, series, club, start } = plan;
    const random = this.desk.random.for(`${name} ${start}`);
    // A competition without an age category leaves undefined in this list, and that is what marks
    // the tournament as one for adults.
    const categories = series.competitions.map(({ ageCategory }) => ageCategory);
    // Each run of other characters, umlauts and digits included, becomes one hyphen: "TC
    // Lindenhof" gives "tc-lindenhof".
    const site = club.name.toLowerCase().replace(/[^a-z]+/g, "-");
    // What lies far ahead has only just appeared in the calendar.
    const [firstSeen = start] = [dayAfter(start, -random.int(85, 95)), inDays(-1)].sort();
    // firstSeen is the earlier of two dates. For a start 100 days ahead and a draw of 90, the
    // calendar date would lie 10 days in the future, so yesterday is used.
    return {
      tournament_id: id,
      name,
      start_date: start,
      end_date: lastDayOf(plan),
      registration_end: atClock(dayAfter(start, -DEADLINE_DAYS), "20:00"),
      first_seen_at: atClock(firstSeen, "04:30"),
      class_adult: categories.includes(undefined),
      class_senior: categories.includes("seniors"),
      class_youth: categories.includes("juniors"),
      class_kids: categories.includes("kids"),
      federation: club.federation,
      host_name: club.name,
      location_name: club.name,
      location_city: club.city,
      location_zip: club.zip,
      street: club.street,
      online_registration: !series.name.includes("{club}"),
      tournament_nr: `${club.federation}-${id}`,
      permission_criteria: series.permission ?? null,
      website: `https://${site}.lobbit.example`,
      contact_name: "Turnierleitung",
      contact_phone: "+43 1 000 00 01; +43 1 000 00 02",
      contact_email: `turnier@${site}.lobbit.example`,
      court_type: random.chance(0.8) ? "openair" : "indoor",
      court_surface: random.chance(0.8) ? "Sand" : "Teppich",
      court_count: random.int(3, 9),
      entry_fee: `${random.int(4, 9) * 5} €`,
      entry_fee_remarks: series.competitions.some(({ pairs }) => pairs) ? "Doppel: 10 € pro Person" : null,
      prize_money: null,
      prize_info: "Sachpreise für die ersten zwei",
      ballbrand: "Vereinsball",
      schedule_of_draw: "Am Vorabend um 18 Uhr im Clubhaus",
      remarks: series.remarks ?? null,
      general_conditions: series.conditions,
    };
  }
}

/**
 * The checks run in order: pairs come first whatever the form says, and groups or a qualifying
 * with too few entrants fall back to the plain knock-out.
 */
function playCompetition(
  draw: Draw,
  { form, thirdPlace }: CompetitionPlan,
  entrants: Entrant[],
  days: number,
): void {
  const isPairs = (entrants[0]?.length ?? 0) > 1;
  // Pairs play on the last day, after the singles.
  if (isPairs) draw.playField("Hauptfeld", entrants, days - 1);
  else if (form === "groups" && entrants.length === 8) draw.playGroups(entrants);
  else if (form === "qualifying" && entrants.length > 8) playWithQualifying(draw, entrants);
  else {
    // The last argument counts days from the start, so 0 is the first day.
    const ties = draw.playField("Hauptfeld", entrants, 0);
    if (thirdPlace) draw.playForThird(ties);
    // Ties without a winner yet add no losers. A full first round of 16 gives 8 for the second
    // draw, which needs at least 4 and starts a day later.
    const losers = ties.flatMap(({ round, sides, winner }) =>
      round === 1 && winner ? sides.filter((side): side is Entrant => side !== winner) : [],
    );
    if (form === "consolation" && losers.length >= 4) draw.playField("B-Bewerb", losers, 1);
  }
}

/** The last four play for two places in the main draw, which begins a day later. */
function playWithQualifying(draw: Draw, entrants: Entrant[]): void {
  // Entrants arrive best first, so these are the four weakest. Of 12, eight go straight in and two
  // qualifiers make ten. Without a result from the qualifying there is no main draw yet.
  const qualified = draw.playQualifying(entrants.slice(-4));
  if (qualified) draw.playField("Hauptfeld", [...entrants.slice(0, -4), ...qualified], 1);
}
