/*
 * Plays the tour's tournaments one after another and returns their rows as tables, together with
 * the players, the next tournament and the rival. The tournaments share state: a finished one adds
 * results to the players, the diary keeps Lena and the rival from being in two places, and one
 * `Tour` collects the rows. This is why the older rankings are taken in the middle of the loop and
 * the newest ones after it.
 */
import { continentOf } from "@/federation/glta/countries";
import type { GltaTournamentRow } from "@/federation/types";
import { atClock, inDays, TODAY } from "../days";
import type { Diary } from "../diary";
import { castPlayer, hasAccount, isHurt, nameOf, type Player } from "../players";
import type { Random } from "../random";
import { meetingRow, planTour, TOUR_DAYS } from "./calendar";
import { makeTourPlayers, type TourPlayer, tourPlayer } from "./players";
import { publish } from "./rankings";
import { Tour } from "./tour";

const NEWEST_PUBLICATION = 118;
const LAST_PUBLICATION_DAYS = 60;

/** The GLTA's world of the last two years. Lena and a rival go where the ÖTV leaves them the time. */
export function playTour(random: Random, members: readonly Player[], diary: Diary) {
  const lenaAtHome = castPlayer(members, "lena");
  const rival = rivalOf(lenaAtHome, members);
  const players = makeTourPlayers(random, rival);
  const mira = tourPlayer(players, "mira");
  const lena = tourPlayer(players, "lena");
  const tobias = castPlayer(members, "tobias");
  const tour = new Tour(random, mira);
  const tournaments = planTour(random);
  let older: ReturnType<typeof publish> = [];
  for (const tournament of tournaments) {
    const start = tournament.date_from ?? "";
    // Taken once, before the first tournament of the last 60 days is held, so that its results do
    // not count in the older list.
    if (older.length === 0 && start > inDays(-LAST_PUBLICATION_DAYS)) {
      older = publish(players, NEWEST_PUBLICATION - 1, true);
    }
    const entryOpens = tournament.entry_opens?.slice(0, 10) ?? "";
    // A tournament ahead is held only once its entry has opened; without an opening date it counts
    // as closed. It is still listed in `glta_tournaments`.
    if (start > TODAY && !(entryOpens && entryOpens <= TODAY)) continue;
    const busy = diary.busyDuring(start, TOUR_DAYS);
    // Both go or neither does, and the booking makes them busy for whatever asks the diary later.
    const areFree = !busy.has(lenaAtHome) && !busy.has(rival);
    if (areFree) diary.book([lenaAtHome, rival], start, TOUR_DAYS);
    // The rival is taken out of the guests because the call below adds them when they are free;
    // otherwise they could enter twice, or while busy.
    const guests = guestsOf(random.for(`${tournament.title} ${start}`), tournament, players).filter(
      ({ name }) => !(name === nameOf(tobias) && isHurt(tobias, start)) && name !== nameOf(rival),
    );
    // `slice(-1)` stands for the rival, so the list of players has to end with them.
    tour.hold(tournament, [mira, ...(areFree ? [lena, ...players.slice(-1)] : []), ...guests]);
  }
  const tables = {
    glta_tournaments: [...tournaments, meetingRow(random)],
    glta_events: tour.events,
    glta_entries: tour.entries,
    glta_winners: tour.winners,
    glta_draw_matches: [...tour.matches, ...replacedRows(tour)],
    glta_rankings: [...publish(players, NEWEST_PUBLICATION), ...older],
    glta_members: players.map(({ memberId, name, guid, country }) => ({
      member_id: memberId,
      name,
      profile_guid: guid,
      country,
    })),
  };
  const next = tournaments.find(({ date_from }) => date_from && date_from > TODAY) as GltaTournamentRow;
  return { tables, players, next, rival };
}

/** Another club's player who is about as strong, so that the two meet often. */
function rivalOf(player: Player, members: readonly Player[]): Player {
  const distance = (other: Player) => Math.abs(other.strength - player.strength);
  const [rival] = members
    .filter(({ sex, club, age }) => sex === player.sex && club !== player.club && age > 17)
    .filter((other) => other.club.federation === player.club.federation && !hasAccount(other))
    .sort((a, b) => distance(a) - distance(b));
  if (!rival) throw new Error(`${player.id} has no rival`);
  return rival;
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
function replacedRows({ matches }: Tour): Tour["matches"] {
  // Needs two first-round matches that were played yesterday; with fewer there are no replaced
  // rows. From A against B and C against D it makes a copy of A against B with its result, and an
  // unplayed A against C.
  const running = matches.filter(({ played_on, round }) => played_on === inDays(-1) && round === 1);
  const superseded_at = atClock(inDays(-2), "19:00");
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
