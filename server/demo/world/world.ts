import { profileTables } from "./accounts/profiles";
import { Careers } from "./careers";
import { Championship } from "./championship/championship";
import { championshipTables } from "./championship/tables";
import { dayAfter, yearOf } from "./days";
import { Diary } from "./diary";
import { playTour } from "./glta/tables";
import { planCalendar } from "./oetv/calendar";
import { licenceRows, statsRows } from "./oetv/player-stats";
import { Tournaments } from "./oetv/tournaments";
import { makePlayers } from "./players";
import { Random } from "./random";

export interface WorldOptions {
  seed: string;
  /** The day that everything is dated around. */
  today: string;
}

export function buildWorld({ seed, today }: WorldOptions) {
  const random = new Random(seed);
  const players = makePlayers(random.for("players"), yearOf(today));
  const careers = new Careers(players, random.for("careers"), today);
  const diary = new Diary();
  const calendar = planCalendar(random.for("calendar"), players, today);
  const championship = new Championship(players, random.for("championship"), today);
  const tournaments = new Tournaments({ random: random.for("oetv"), players, careers, diary }, today);

  // Who has promised to come somewhere is not free for anything else.
  for (const { regulars, start, series } of calendar) {
    for (const player of regulars) diary.book(player, start, series.days);
  }
  championship.reserve(diary);
  const tour = playTour(random.for("glta"), today, players, diary);

  const events = [
    ...championship.seasons.map((season) => ({
      day: dayAfter(season.middle, -70),
      run: () => championship.register(season, careers),
    })),
    ...calendar.map((plan) => ({ day: plan.start, run: () => tournaments.hold(plan) })),
    ...championship.meetings.map((meeting) => ({
      day: meeting.day,
      run: () => championship.play(meeting, careers),
    })),
  ];
  for (const event of events.sort((a, b) => (a.day < b.day ? -1 : a.day > b.day ? 1 : 0))) event.run();

  return {
    ...profileTables(today, {}),
    oetv_tournaments: tournaments.tournaments,
    oetv_competitions: tournaments.competitions,
    oetv_draw_matches: tournaments.matches,
    oetv_tournament_registrations: tournaments.entries,
    oetv_player_matches: careers.rows,
    oetv_player_stats: statsRows(players, careers, today),
    oetv_licences: licenceRows(players, today),
    ...championshipTables(championship, new Map()),
    ...tour.tables,
  };
}
