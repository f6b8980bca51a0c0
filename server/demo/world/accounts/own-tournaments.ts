import type { Tournament, TournamentEvent, TournamentResult } from "@/tournaments/tournament";
import { DEMO_ACCOUNTS } from "../../accounts";
import { atClock, inDays } from "../days";
import type { Random } from "../random";

/** Two tournaments that Lena keeps herself: one alone, and one together with Jakob. */
export function ownTournamentTables(random: Random) {
  const { lena, jakob } = DEMO_ACCOUNTS;
  const result = (
    round: TournamentResult["round"],
    won: boolean,
    opponent: string,
    score: string,
    days: number,
  ) => ({
    id: random.uuid(),
    round,
    won,
    opponent,
    score,
    recorded_by: lena.id,
    recorded_at: atClock(inDays(days), "16:00"),
    synced: true,
  });
  const singles: TournamentEvent = {
    id: random.uuid(),
    label: "Damen B",
    discipline: "singles",
    scope: "personal",
    format: "knockout",
    draw_size: 16,
    has_consolation: true,
    rating_system: "glta",
    glta_division: "b",
    results: [
      result("R16", true, "Silke Ohlsen", "6:3 6:4", -16),
      result("QF", true, "Zoé Charrier", "4:6 6:2 10:7", -15),
      result("SF", false, "Ivana Vuković", "3:6 4:6", -14),
    ],
  };
  const team: TournamentEvent = {
    id: random.uuid(),
    label: "Mixed",
    discipline: "doubles",
    scope: "team",
    format: "round_robin",
    group_size: 4,
    rr_has_finals: true,
    rating_system: "itn",
    results: [result("RR1", true, "Haider / Egger", "6:4 6:4", -1)],
  };
  const sharedId = random.uuid();
  const tournament = (fields: Pick<Tournament, "name" | "starts_on" | "ends_on" | "events">): Tournament => ({
    id: random.uuid(),
    location_name: "Innsbruck",
    status: "active",
    owner_profile_id: lena.id,
    created_at: atClock(inDays(-20), "12:00"),
    synced: true,
    ...fields,
  });
  const days = (from: number, to: number) => ({
    starts_on: inDays(from),
    ends_on: inDays(to),
  });
  const alone = tournament({ name: "Sommertour, dritter Stopp", ...days(-16, -14), events: [singles] });
  const together: Tournament = {
    ...tournament({ name: "Freundschaftscup", ...days(-1, 1), events: [team] }),
    shared: { id: sharedId, role: "owner" },
  };
  const { name, location_name, status, starts_on, ends_on } = together;
  return {
    tournament_backups: [alone, together].map((own) => ({
      tournament_id: own.id,
      profile_id: lena.id,
      payload: { tournament: own },
      updated_at: own.created_at,
    })),
    shared_tournaments: [
      {
        id: sharedId,
        owner_profile_id: lena.id,
        structure: { name, location_name, status, starts_on, ends_on, events: [{ ...team, results: [] }] },
      },
    ],
    shared_tournament_members: [lena, jakob].map(({ id }) => ({ tournament_id: sharedId, profile_id: id })),
    shared_tournament_results: team.results.map(({ synced, ...row }) => ({
      ...row,
      tournament_id: sharedId,
      event_id: team.id,
    })),
  };
}
