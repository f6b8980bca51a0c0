/*
 * Builds Lena's tournaments from the inside out: results, the events that hold them, the
 * tournaments around those, and last the table rows. Each tournament goes whole into a backup, and
 * the one with Jakob is also split over shared tables for structure, members and results. Besides
 * the tables, the caller gets a binding that ties a match to the next round of the shared
 * tournament.
 */
import { gltaTournamentPoints } from "@/federation/glta/points";
import type { Tournament, TournamentEvent, TournamentResult } from "@/store/tournament";
import type { MatchBinding } from "@/store/types";
import { DEMO_ACCOUNTS } from "../../accounts";
import { atClock, inDays } from "../days";
import type { Random } from "../random";

/** Tournaments that Lena keeps herself: lost, won, running, and one together with Jakob. */
export function makeOwnTournaments(random: Random) {
  const { lena, jakob } = DEMO_ACCOUNTS;
  // Each call draws a new id, so a result that appears in two places has to be made once and
  // reused. The score is told from the recorder's side: 6:4 6:4 for a win, 4:6 4:6 for a loss.
  const result = (
    round: TournamentResult["round"],
    won: boolean,
    opponent: string,
    score: string,
    days: number,
    by = lena,
  ) => ({
    id: random.uuid(),
    round,
    won,
    opponent,
    score,
    recorded_by: by.id,
    recorded_at: atClock(inDays(days), "16:00"),
    synced: true,
  });
  // A draw of 16 begins with R16, so two wins lead to the semi-final. The results fall on days -16
  // to -14, the same as the dates of the tournament that holds them; both have to move together.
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
  // Differs from the id of Lena's own tournament. The shared tables go by this one, and her backup
  // points to it.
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
  const knockOut = { discipline: "singles", scope: "personal", format: "knockout" } as const;
  // Three wins are a whole draw of 8, hence the points of a winner. The division and size given to
  // gltaTournamentPoints have to agree with glta_division and draw_size.
  const won: TournamentEvent = {
    ...{ ...knockOut, id: random.uuid(), label: "Damen C", draw_size: 8 },
    ...{ rating_system: "glta", glta_division: "c" },
    ...{ booked: true, points_earned: gltaTournamentPoints("c", 8, "winner") },
    results: [
      result("QF", true, "Fenna Zuidhof", "6:2 6:3", -72),
      result("SF", true, "Chiara Fossati", "7:5 6:4", -71),
      result("F", true, "Corina Caduff", "6:4 3:6 10:8", -70),
    ],
  };
  const begun: TournamentEvent = {
    ...{ ...knockOut, id: random.uuid(), label: "Damen Einzel", draw_size: 16, rating_system: "itn" },
    results: [result("R16", true, "Paula Egger", "6:3 6:2", -1)],
  };
  // The status must follow the spread, because the helper makes every tournament active.
  const champion: Tournament = {
    ...tournament({ name: "Sommertour, erster Stopp", ...days(-72, -70), events: [won] }),
    status: "finished",
  };
  const running = tournament({ name: "Bezirkscup", ...days(-1, 2), events: [begun] });
  /** Only Jakob plays it. */
  const ofJakob: TournamentEvent = {
    ...{ ...knockOut, id: random.uuid(), label: "Herren Einzel", draw_size: 8, rating_system: "itn" },
    ...{ participant_profile_id: jakob.id, results: [result("QF", true, "Egger", "6:4 6:1", -1, jakob)] },
  };
  // He remembers the first match of the two otherwise.
  const memory = result("RR1", false, "Haider / Egger", "4:6 4:6", -1, jakob);
  // insertRows in seed.ts makes a column of each key, so synced is taken out here and the ids of
  // tournament and event are put in.
  const rowsOf = (event: TournamentEvent) =>
    event.results.map(({ synced, ...row }) => ({ ...row, tournament_id: sharedId, event_id: event.id }));
  const { name, location_name, status, starts_on, ends_on } = together;
  // Results are emptied because they are rows of their own. Jakob's event stands here too, though
  // Lena's backup doesn't have it.
  const events = [team, ofJakob].map((event) => ({ ...event, results: [] }));
  // The shared results hold two rows for RR1 of the team event, Lena's 6:4 6:4 and Jakob's 4:6
  // 4:6, while her backup has only her own.
  const tables = {
    tournament_backups: [alone, together, champion, running].map((own) => ({
      tournament_id: own.id,
      profile_id: lena.id,
      payload: { tournament: own },
      updated_at: own.created_at,
    })),
    shared_tournaments: [
      {
        id: sharedId,
        owner_profile_id: lena.id,
        structure: { name, location_name, status, starts_on, ends_on, events },
      },
    ],
    shared_tournament_members: [lena, jakob].map(({ id }) => ({ tournament_id: sharedId, profile_id: id })),
    shared_tournament_results: [
      ...rowsOf({ ...team, results: [...team.results, memory] }),
      ...rowsOf(ofJakob),
    ],
  };
  // RR1 has been played, so RR2 follows. The tournament is named by Lena's own id here, not by the
  // shared one.
  const next: MatchBinding = {
    ...{ tournament_id: together.id, tournament_event_id: team.id, tournament_round: "RR2" },
    tournament: together.name,
  };
  return { tables, next };
}
