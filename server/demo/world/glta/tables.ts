import { continentOf } from "@/federation/glta/countries";
import type { GltaTournamentRow } from "@/federation/types";
import { dayAfter, viennaTime } from "../days";
import type { Diary } from "../diary";
import { castPlayer, type Player } from "../players";
import type { Random } from "../random";
import { meetingRow, planTour, TOUR_DAYS } from "./calendar";
import { makeTourPlayers, type TourPlayer, tourPlayer } from "./players";
import { publish } from "./rankings";
import { Tour } from "./tour";

const NEWEST_PUBLICATION = 118;
const LAST_PUBLICATION_DAYS = 60;

/** The GLTA's world of the last two years. Lena goes where the ÖTV leaves her the time. */
export function playTour(random: Random, today: string, members: readonly Player[], diary: Diary) {
  const players = makeTourPlayers(random);
  const mira = tourPlayer(players, "mira");
  const lena = tourPlayer(players, "lena");
  const lenaAtHome = castPlayer(members, "lena");
  const tour = new Tour(random, today, mira);
  const tournaments = planTour(random, today);
  let older: ReturnType<typeof publish> = [];
  for (const tournament of tournaments) {
    const start = tournament.date_from ?? "";
    if (older.length === 0 && start > dayAfter(today, -LAST_PUBLICATION_DAYS)) {
      older = publish(players, NEWEST_PUBLICATION - 1, true);
    }
    const entryOpens = tournament.entry_opens?.slice(0, 10) ?? "";
    if (start > today && !(entryOpens && entryOpens <= today)) continue;
    const isFree = diary.isFree(lenaAtHome, start, TOUR_DAYS);
    if (isFree) diary.book(lenaAtHome, start, TOUR_DAYS);
    tour.hold(tournament, [mira, ...(isFree ? [lena] : []), ...guestsOf(random, tournament, players)]);
  }
  const tables = {
    glta_tournaments: [...tournaments, meetingRow(random, today)],
    glta_events: tour.events,
    glta_entries: tour.entries,
    glta_winners: tour.winners,
    glta_draw_matches: [...tour.matches, ...replacedRows(tour, today)],
    glta_rankings: [...publish(players, NEWEST_PUBLICATION), ...older],
    glta_members: players.map(({ memberId, name, guid, country }) => ({
      member_id: memberId,
      name,
      profile_guid: guid,
      country,
    })),
  };
  return { tables, players };
}

/** Most people stay on their continent. */
function guestsOf(
  random: Random,
  { country }: GltaTournamentRow,
  players: readonly TourPlayer[],
): TourPlayer[] {
  const here = continentOf(country);
  return players
    .slice(2)
    .filter((player) => random.chance(continentOf(player.country) === here ? 0.45 : 0.1));
}

/** A draw that was made again: what was played of it stays. */
function replacedRows({ matches }: Tour, today: string): Tour["matches"] {
  const running = matches.filter(({ played_on, round }) => played_on === dayAfter(today, -1) && round === 1);
  const superseded_at = viennaTime(dayAfter(today, -2), "19:00");
  const [played, open] = running;
  if (!played || !open) return [];
  const undecided = (side: (typeof open)["side_top"]) => ({ ...side, won: false });
  return [
    { ...played, superseded_at },
    {
      ...open,
      side_top: undecided(played.side_top),
      side_bottom: undecided(open.side_top),
      sets: [],
      status: "",
      superseded_at,
    },
  ];
}
