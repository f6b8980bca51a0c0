import { CLUBS, type Club, clubNamed } from "../clubs";
import { dayAfter, yearBefore } from "../days";
import { castPlayer, type Player } from "../players";
import type { Random } from "../random";
import { SERIES, type Series } from "./series";

export interface TournamentPlan {
  id: string;
  name: string;
  series: Series;
  club: Club;
  start: string;
  /** People who enter whatever else they could play. */
  regulars: Player[];
  /** Wins every match up to today, when the next one waits in the evening. */
  star?: Player;
}

const HISTORY_DAYS = 900;
const AHEAD_DAYS = 110;
const HOME = "TC Lindenhof";

export const lastDayOf = ({ start, series }: TournamentPlan): string => dayAfter(start, series.days - 1);

export const isOver = (plan: TournamentPlan, today: string): boolean => lastDayOf(plan) < today;

function seriesCalled(name: string): Series {
  const series = SERIES.find((candidate) => candidate.name.startsWith(name));
  if (!series) throw new Error(`No series is called ${name}`);
  return series;
}

function nameOf({ name }: Series, { name: club, city }: Club): string {
  const place = club.split(" ").at(-1) ?? club;
  return name.replace("{club}", club).replace("{place}", place).replace("{town}", city);
}

/** The federation's calendar, earliest tournament first. */
export function planCalendar(random: Random, players: readonly Player[], today: string): TournamentPlan[] {
  const plans: Omit<TournamentPlan, "id">[] = storyOf(players, today);
  const often = SERIES.flatMap((series) => Array.from({ length: series.share }, () => series));
  const home = CLUBS.filter(({ federation }) => federation === "TTV");
  for (let offset = -HISTORY_DAYS; offset < AHEAD_DAYS; offset += random.int(3, 6)) {
    // The days around today belong to the story.
    if (offset > -12 && offset < 4) continue;
    const series = random.pick(often);
    const club = random.pick(random.chance(0.45) ? home : CLUBS);
    plans.push({ name: nameOf(series, club), series, club, start: dayAfter(today, offset), regulars: [] });
  }
  return plans
    .sort((a, b) => (a.start < b.start ? -1 : a.start > b.start ? 1 : 0))
    .map((plan, index) => ({ ...plan, id: String(70_001 + index) }));
}

/** Tournaments that the demo accounts have something to do with. */
function storyOf(players: readonly Player[], today: string): Omit<TournamentPlan, "id">[] {
  const [lena, jakob, nora, review] = (["lena", "jakob", "nora", "review"] as const).map((name) =>
    castPlayer(players, name),
  ) as [Player, Player, Player, Player];
  const at = (club: string, series: string, start: string, regulars: Player[], star?: Player) => {
    const found = seriesCalled(series);
    return {
      name: nameOf(found, clubNamed(club)),
      series: found,
      club: clubNamed(club),
      start,
      regulars,
      star,
    };
  };
  return [
    at("TV Auwiesen", "{place} Open", yearBefore(today), [lena, nora], lena),
    at("TC Rabensteg", "{place} Open", dayAfter(today, -5), [lena, jakob, nora], lena),
    at(HOME, "{place} Open", dayAfter(today, -1), [lena, review], lena),
    at("TC Moosgrund", "ITN-Turnier", dayAfter(today, 1), [nora]),
    at("TC Silberklamm", "Stadtmeisterschaft", dayAfter(today, 9), [lena, jakob]),
    at("TC Sonnleiten", "{place} Open", dayAfter(today, 16), [lena, jakob, review]),
  ];
}
