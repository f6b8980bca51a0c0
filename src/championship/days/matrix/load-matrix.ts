import { backend } from "@/backend/client";
import { spielplan } from "../../league/meetings";
import type { MeetingRow, TeamId } from "../../league/rows";
import { liste, mannschaft, meineMannschaften, type TeamRow } from "../../league/teams";
import { aufstellung } from "../../meeting/lineup/lineups";
import { kaderrollen } from "../../planning/squad/role-store";
import { kontenDerMannschaft } from "../../team/captains";
import { antwortenAmSpieltag } from "../match-days";
import { kommendeBegegnungen, type Matrix, matrix, spieltagVon } from "./matrix";

export interface AvailabilityMatrix extends Matrix {
  team: TeamRow;
  kapitaen: boolean;
  /** Plays in the team or leads it. To everybody else nobody seems to have answered. */
  seesAnswers: boolean;
  begegnungen: MeetingRow[];
}

async function readEach<Row>(
  keys: readonly string[],
  read: (key: string) => Promise<Row[]>,
): Promise<Map<string, Row[]>> {
  const entries = keys.map(async (key) => [key, await read(key)] as const);
  return new Map(await Promise.all(entries));
}

/**
 * Null when there is no such team. Fails without the meetings, the answers or the user's teams: nobody would seem to
 * have said a word, and who leads the team not to.
 */
export async function matrixLaden(teamId: TeamId, now = new Date()): Promise<AvailabilityMatrix | null> {
  const [team, meetings, list, mine, konten] = await Promise.all([
    mannschaft(teamId),
    spielplan(teamId),
    liste(teamId),
    meineMannschaften(),
    kontenDerMannschaft(teamId).catch(() => null),
  ]);
  if (!team) return null;
  const begegnungen = kommendeBegegnungen(meetings, teamId, now);
  const days = new Set(begegnungen.flatMap((meeting) => spieltagVon(meeting) ?? []));
  const [roles, antworten, aufstellungen] = await Promise.all([
    kaderrollen({ fed: team.fed, clubNr: team.club_nr, mannschaft: team.name }).catch(() => []),
    readEach([...days], antwortenAmSpieltag),
    readEach(
      begegnungen.map(({ meeting_id }) => meeting_id),
      (meeting) => aufstellung(meeting).catch(() => []),
    ),
  ]);
  const resting = roles.filter(({ rolle }) => rolle === "ruhend").map(({ player_id }) => player_id);
  const source = { teamId, liste: list, begegnungen, antworten, konten, aufstellungen };
  const own = mine.find(({ team_id }) => team_id === teamId);
  return {
    ...matrix({ ...source, ruhende: new Set(resting) }, now),
    team,
    kapitaen: own?.ist_kapitaen ?? false,
    seesAnswers: !!own && (own.auf_liste || own.ist_kapitaen),
    begegnungen,
  };
}

/** Reminds the players who have not answered; gives how many messages went out. */
export async function antwortEinholen(teamId: TeamId, matchDay: string): Promise<number> {
  const { data, error } = await backend.rpc("mm_antwort_einholen", {
    p_team_id: teamId,
    p_spieltag: matchDay,
  });
  if (error) throw error;
  return Number(data ?? 0);
}
