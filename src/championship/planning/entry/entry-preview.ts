import { compareText } from "@/common/compare-text";
import { mannschaftsNummer } from "../../league/competition";
import type { MeetingFormat, PlayerNr, TeamId } from "../../league/rows";
import {
  einzelSumme,
  type LineupPlayer,
  type LineupRuleFinding,
  pruefeTeamsummePaar,
} from "../../meeting/lineup/lineup-rules";
import type { Assignment } from "./entry-store";

// Who a club means to enter in which team, and whether the federation will take it.

export interface PreviewPlayer {
  playerId: PlayerNr;
  name: string;
  itn: number | null;
  /** The team on whose list the player stands now. */
  herkunft: TeamId | null;
}

/** A team that is to be entered. One that is new has the id "neu:" and its number. */
export interface TeamToEnter {
  teamId: string;
  name: string;
  format: MeetingFormat | null;
}

export interface PreviewTeam extends TeamToEnter {
  nummer: number | null;
  /** The strongest first, as the federation will list them. */
  spieler: PreviewPlayer[];
  summe: number | null;
  /** Singles of a meeting, and how many of them have a player. */
  einzel: number;
  besetzt: number;
}

export interface RegistrationPreview {
  mannschaften: PreviewTeam[];
  /** Whether each team is stronger than the next one. */
  befunde: LineupRuleFinding[];
  ohneMannschaft: PreviewPlayer[];
}

const LAST = Number.MAX_SAFE_INTEGER;

const nachItn = (a: PreviewPlayer, b: PreviewPlayer): number =>
  (a.itn ?? LAST) - (b.itn ?? LAST) || compareText(a.playerId, b.playerId);

const alsAufgebot = (players: readonly PreviewPlayer[]): LineupPlayer[] =>
  players.map(({ playerId, name, itn }, i) => ({
    ...{ playerId, name, itn, rang: i + 1 },
    ...{ status: "dabei", antwort: null, rolle: null },
  }));

export function meldeVorschau({
  mannschaften,
  spieler,
  zuordnung,
}: {
  mannschaften: readonly TeamToEnter[];
  spieler: readonly PreviewPlayer[];
  zuordnung: Assignment;
}): RegistrationPreview {
  const ranked = [...spieler].sort(nachItn);
  const teams = mannschaften
    .map((team): PreviewTeam => {
      const players = ranked.filter(({ playerId }) => zuordnung[playerId] === team.teamId);
      const einzel = team.format?.einzel ?? 0;
      return {
        ...team,
        nummer: mannschaftsNummer(team.name),
        spieler: players,
        summe: einzelSumme(alsAufgebot(players), team.format),
        einzel,
        besetzt: Math.min(players.length, einzel),
      };
    })
    .sort((a, b) => (a.nummer ?? LAST) - (b.nummer ?? LAST) || compareText(a.teamId, b.teamId));
  const planned = new Set(teams.map(({ teamId }) => teamId));
  const isDoublesOnly = ({ format }: PreviewTeam) => format?.einzel === 0;
  return {
    mannschaften: teams,
    befunde: teams.slice(1).flatMap((team, i) => {
      const before = teams[i]!;
      return isDoublesOnly(before) && isDoublesOnly(team) ? [] : pruefeTeamsummePaar(before, team);
    }),
    ohneMannschaft: ranked.filter(({ playerId }) => !planned.has(zuordnung[playerId] ?? "")),
  };
}

/** Everybody stays in the team on whose list they stand. */
export function zuordnungAusHerkunft(
  players: readonly PreviewPlayer[],
  teams: readonly TeamToEnter[],
): Assignment {
  const ids = new Set(teams.map(({ teamId }) => teamId));
  return Object.fromEntries(
    players.map(({ playerId, herkunft }) => [playerId, herkunft && ids.has(herkunft) ? herkunft : null]),
  );
}

/** Teams by their names, because they have other ids next season. */
export const zuordnungAufNamen = (plan: Assignment, names: ReadonlyMap<string, string>): Assignment =>
  Object.fromEntries(
    Object.entries(plan).map(([player, team]) => [player, team && (names.get(team) ?? team)]),
  );

// --- The plan and what the federation has published ---

export interface TargetList {
  teamId: string;
  name: string;
  /** Nobody until the federation has published the list. */
  spieler: { playerId: PlayerNr; name: string }[];
}

const DEVIATIONS = ["woanders", "fehlt", "zusaetzlich"] as const;

export interface PlanDeviation {
  playerId: PlayerNr;
  name: string;
  /** On another list than planned, on none, or listed without being planned. */
  art: (typeof DEVIATIONS)[number];
  geplant: string | null;
  ist: string | null;
}

export interface PlanComparison {
  abweichungen: PlanDeviation[];
  /** Players who stand where they were planned. */
  passend: number;
}

export function planAbgleich(
  plan: Assignment,
  lists: readonly TargetList[],
  names: ReadonlyMap<PlayerNr, string> = new Map(),
): PlanComparison {
  const listNames = new Map(lists.map(({ teamId, name }) => [teamId, name]));
  const awaited = new Set(lists.flatMap(({ teamId, spieler }) => (spieler.length > 0 ? [] : teamId)));
  const listed = new Map(
    lists.flatMap(({ teamId, spieler }) =>
      spieler.map(({ playerId, name }) => [playerId, { teamId, name }] as const),
    ),
  );
  const deviation = (
    playerId: PlayerNr,
    art: PlanDeviation["art"],
    geplant: string | null,
    ist: string | null,
  ): PlanDeviation => ({
    ...{ playerId, art, geplant, ist },
    name: listed.get(playerId)?.name || names.get(playerId) || playerId,
  });

  let passend = 0;
  const abweichungen = Object.entries(plan).flatMap(([playerId, team]) => {
    if (!team) return [];
    const found = listed.get(playerId);
    const geplant = listNames.get(team) ?? team;
    if (!found) return awaited.has(team) ? [] : deviation(playerId, "fehlt", geplant, null);
    if (found.teamId !== team) {
      return deviation(playerId, "woanders", geplant, listNames.get(found.teamId) ?? null);
    }
    passend += 1;
    return [];
  });
  for (const { name, spieler } of lists) {
    for (const { playerId } of spieler) {
      if (!plan[playerId]) abweichungen.push(deviation(playerId, "zusaetzlich", null, name));
    }
  }
  const orderOf = ({ art }: PlanDeviation) => DEVIATIONS.indexOf(art);
  return {
    abweichungen: abweichungen.sort((a, b) => orderOf(a) - orderOf(b) || a.name.localeCompare(b.name)),
    passend,
  };
}
