import { dotted } from "@/common/dotted";
import { groupBy } from "@/common/group-by";
import { bewerbSchluessel, gleicheAltersklasse, mannschaftsNummer } from "../../league/competition";
import type { PlanTeamRef, PlayerNr } from "../../league/rows";
import type { PlanRow } from "../opponents/plan-keys";

// A club's teams share their players. Of two teams of one competition the one with the lower number goes first.

/** What another team of the club plans with one of our players. */
export interface PlanReservation {
  mannschaft: string;
  /** The number of opponents against whom the player is planned, and their teams' names. */
  runden: number;
  gegner: string[];
  /** That team goes first. */
  sticht: boolean;
}

/** What another team of the club plans with our players. */
export interface BridgeTeamState {
  mannschaft: string;
  spieler: { playerId: PlayerNr; runden: number; gegner: string[] }[];
  sticht: boolean;
}

/** Whether the first team may take players from the second. */
export function stichtUns(team: string, other: string): boolean {
  const [number, otherNumber] = [mannschaftsNummer(team), mannschaftsNummer(other)];
  if (team === other || number === null || otherNumber === null) return false;
  return gleicheAltersklasse(team, other) && number < otherNumber;
}

type Booking = Pick<PlanReservation, "mannschaft" | "sticht">;

const byPrecedence = (a: Booking, b: Booking): number => Number(b.sticht) - Number(a.sticht);

const byNumber = (a: Booking, b: Booking): number =>
  (mannschaftsNummer(a.mannschaft) ?? 99) - (mannschaftsNummer(b.mannschaft) ?? 99) ||
  a.mannschaft.localeCompare(b.mannschaft);

/** Which of our players the club's other teams plan with. `plans` are the club's for one season. */
export function vormerkungen(
  plans: readonly PlanRow[],
  us: PlanTeamRef,
  players: ReadonlySet<PlayerNr>,
): Map<PlayerNr, PlanReservation[]> {
  const others = plans.filter(
    ({ fed, club_nr, mannschaft, player_id }) =>
      fed === us.fed && club_nr === us.clubNr && mannschaft !== us.mannschaft && players.has(player_id),
  );
  const isElsewhere = ({ mannschaft }: Booking) =>
    Number(bewerbSchluessel(mannschaft) !== bewerbSchluessel(us.mannschaft));
  const reservationsIn = (rows: readonly PlanRow[]) =>
    [...groupBy(rows, ({ mannschaft }) => mannschaft)]
      .map(([mannschaft, booked]) => ({
        mannschaft,
        runden: booked.length,
        gegner: booked.map(({ gegner_mannschaft }) => gegner_mannschaft),
        sticht: stichtUns(mannschaft, us.mannschaft),
      }))
      .sort((a, b) => byPrecedence(a, b) || isElsewhere(a) - isElsewhere(b) || byNumber(a, b));
  return new Map(
    [...groupBy(others, ({ player_id }) => player_id)].map(([player, rows]) => [
      player,
      reservationsIn(rows),
    ]),
  );
}

/** The same bookings, team by team. */
export function brueckenStaende(
  reservations: ReadonlyMap<PlayerNr, readonly PlanReservation[]>,
): BridgeTeamState[] {
  const bookings = [...reservations].flatMap(([playerId, ofPlayer]) =>
    ofPlayer.map((reservation) => ({ playerId, ...reservation })),
  );
  return [...groupBy(bookings, ({ mannschaft }) => mannschaft)]
    .map(([mannschaft, booked]) => ({
      mannschaft,
      spieler: booked
        .map(({ playerId, runden, gegner }) => ({ playerId, runden, gegner }))
        .sort((a, b) => b.runden - a.runden || a.playerId.localeCompare(b.playerId)),
      sticht: booked.some(({ sticht }) => sticht),
    }))
    .sort((a, b) => byPrecedence(a, b) || byNumber(a, b));
}

/** "Herren 1 ×3", the teams that go first with a player. */
export const vormerkMarke = (reservations: readonly PlanReservation[] | null | undefined): string | null =>
  dotted(
    ...(reservations ?? []).map(({ sticht, mannschaft, runden }) => sticht && `${mannschaft} ×${runden}`),
  ) || null;
