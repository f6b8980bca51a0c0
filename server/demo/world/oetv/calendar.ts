/*
 * Plans the federation's tournaments from about two years back to some months ahead. Fixed
 * tournaments for the demo accounts come first, then random ones fill the time around them, and at
 * the end all are sorted and numbered. Only the plan is made here; who enters and how matches end
 * is left to the code that reads `regulars` and `star`.
 */
import { CHAMPIONSHIP, type Club, clubNamed, FOUNDING_CLUBS } from "../clubs";
import { dayAfter, inDays } from "../days";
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

export const HISTORY_DAYS = 800;
const AHEAD_DAYS = 110;
const HOME = "TC Lindenhof";

/**
 * The start counts as the first day, so three days from the 1st end on the 3rd.
 */
export const lastDayOf = ({ start, series }: TournamentPlan): string => dayAfter(start, series.days - 1);

function seriesCalled(name: string): Series {
  // Compares with the name as the series has it, placeholders included, and takes the first match.
  const series = SERIES.find((candidate) => candidate.name.startsWith(name));
  if (!series) throw new Error(`No series is called ${name}`);
  return series;
}

function nameOf({ name }: Series, { name: club, city }: Club): string {
  // The last word of the club: "TC Lindenhof" turns "{place} Open" into "Lindenhof Open".
  const place = club.split(" ").at(-1) ?? club;
  return name.replace("{club}", club).replace("{place}", place).replace("{town}", city);
}

/** The federation's calendar, earliest tournament first. */
export function planCalendar(random: Random, players: readonly Player[]): TournamentPlan[] {
  const plans: Omit<TournamentPlan, "id">[] = storyOf(players);
  const near = FOUNDING_CLUBS.filter(({ federation }) => federation === CHAMPIONSHIP);
  // A series stands in the list as often as its share says, which weights the pick below.
  const often = SERIES.flatMap((series) => Array.from({ length: series.share }, () => series));
  for (let offset = -HISTORY_DAYS; offset < AHEAD_DAYS; offset += random.int(4, 7)) {
    // The days around today belong to the story.
    if (offset > -12 && offset < 4) continue;
    const series = random.pick(often);
    // The second list contains the near clubs too, so they come up in more than 45 percent of the
    // cases.
    const club = random.pick(random.chance(0.45) ? near : FOUNDING_CLUBS);
    plans.push({ name: nameOf(series, club), series, club, start: inDays(offset), regulars: [] });
  }
  // Ids are given after sorting, so they rise with the start date. One more tournament shifts the
  // ids of all later ones.
  return plans
    .sort((a, b) => (a.start < b.start ? -1 : a.start > b.start ? 1 : 0))
    .map((plan, index) => ({ ...plan, id: String(70_001 + index) }));
}

/** Tournaments that the demo accounts have something to do with. */
function storyOf(players: readonly Player[]): Omit<TournamentPlan, "id">[] {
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
    // Whatever day it is, Lena played on the same one a year ago.
    at("TV Auwiesen", "{place} Open", inDays(-365), [lena, nora], lena),
    at("TC Silberklamm", "{place} Rundenturnier", inDays(-362), [lena], lena),
    at("TC Rabensteg", "{place} Open", inDays(-5), [lena, jakob, nora], lena),
    at(HOME, "{place} Open", inDays(-1), [lena, review], lena),
    at("TC Moosgrund", "ITN-Turnier", inDays(1), [nora]),
    at("TC Silberklamm", "Stadtmeisterschaft", inDays(9), [lena, jakob]),
    at("TC Sonnleiten", "{place} Open", inDays(16), [lena, jakob, review]),
    at("TV Auwiesen", "Landesmeisterschaft", inDays(-36), [lena, jakob]),
    at("TC Moosgrund", "Kids-Cup", inDays(-19), []),
    at("TC Rabensteg", "Kids-Cup", inDays(12), []),
  ];
}
