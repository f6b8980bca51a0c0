import { GLTA_BASE_POINTS, type GltaFinish, gltaTournamentPoints } from "@/federation/glta/points";
import type { Tournament, TournamentEvent, TournamentResult } from "@/store/tournament";
import type { TournamentRoundCode } from "@/store/types";

const KO_ROUNDS = ["R32", "R16", "QF", "SF", "F"] as const;
type KoRound = (typeof KO_ROUNDS)[number];

/** A draw of this size is taken where the event names none. */
const DRAW_SIZE = 32;
const GROUP_SIZE = 4;

export const drawSizeOf = (event: TournamentEvent) => event.draw_size ?? DRAW_SIZE;

/** The rounds of a knock-out; larger draws are followed from the last 32 on. */
export function koRounds(drawSize: number): KoRound[] {
  const first = [16, 8, 4, 2].findIndex((size) => drawSize > size);
  return KO_ROUNDS.slice(first);
}

const FINISH: Partial<Record<TournamentRoundCode, GltaFinish>> = {
  R32: "r32",
  R16: "r16",
  QF: "qf",
  SF: "sf",
  F: "finalist",
};

export const finishForLossIn = (round: TournamentRoundCode): GltaFinish | undefined => FINISH[round];

export interface KnockoutProgress {
  wins: KoRound[];
  nextRound: KoRound | null;
  lostIn: KoRound | null;
  champion: boolean;
}

export function koProgress(event: TournamentEvent): KnockoutProgress {
  const rounds = koRounds(drawSizeOf(event));
  const played = event.results.flatMap(({ round, won }) => {
    const known = rounds.find((code) => code === round);
    return known ? [{ round: known, won }] : [];
  });
  const wins = played.filter(({ won }) => won).map(({ round }) => round);
  const lostIn = played.findLast(({ won }) => !won)?.round ?? null;
  // A result may have been taken out again, so the next round is not always the one after the last win.
  const open = rounds.find((code) => !played.some(({ round }) => round === code));
  const nextRound = lostIn ? null : (open ?? null);
  return { wins, nextRound, lostIn, champion: !lostIn && !nextRound };
}

export interface GroupStageState {
  /** Matches in the group. */
  total: number;
  groupWins: number;
  groupDone: boolean;
  sf: TournamentResult | undefined;
  f: TournamentResult | undefined;
  elimWins: number;
  /** Null while the table has to tell. */
  groupWinner: boolean | null;
  /** Rounds after the group, where the event has any. */
  elimRounds: 1 | 2;
}

export const isGroupRound = (round: TournamentRoundCode): boolean => round.startsWith("RR");

export function rrState(event: TournamentEvent): GroupStageState {
  const groupSize = event.group_size || GROUP_SIZE;
  const total = Math.max(0, groupSize - 1);
  const group = event.results.filter(({ round }) => isGroupRound(round));
  const groupWins = group.filter(({ won }) => won).length;
  const groupDone = group.length >= total;
  const clear = groupDone && (groupWins === total || groupWins === 0);
  const outright = clear ? groupWins === total : null;
  const sf = event.results.find(({ round }) => round === "SF");
  const f = event.results.find(({ round }) => round === "F");
  return {
    total,
    groupWins,
    groupDone,
    sf,
    f,
    elimWins: [sf, f].filter((result) => result?.won).length,
    groupWinner: outright ?? event.rr_winner ?? null,
    elimRounds: groupSize >= 4 ? 2 : 1,
  };
}

interface GroupResult {
  wins: number;
  elimWins?: number;
  winner?: boolean;
  finalist?: boolean;
}

export function rrPoints(base: number, { wins, elimWins = 0, winner, finalist }: GroupResult): number {
  return base * (wins + elimWins + (winner ? 2 : finalist ? 1 : 0));
}

function groupPoints(event: TournamentEvent, base: number): number {
  const { groupWins, elimWins, f, groupWinner } = rrState(event);
  if (!event.rr_has_finals) return rrPoints(base, { wins: groupWins, winner: groupWinner === true });
  return rrPoints(base, { wins: groupWins, elimWins, winner: f?.won, finalist: f && !f.won });
}

/** How the event ends if the next match is lost; nothing before the first win. */
function securedFinish(event: TournamentEvent): GltaFinish | undefined {
  const { wins, lostIn, champion } = koProgress(event);
  if (champion) return "winner";
  const round = lostIn ?? (wins.length > 0 ? koRounds(drawSizeOf(event))[wins.length] : null);
  return round ? finishForLossIn(round) : undefined;
}

/** The GLTA points that are certain by now. */
export function eventPointsSoFar(event: TournamentEvent): number {
  const division = event.rating_system === "glta" ? event.glta_division : null;
  if (!division) return 0;
  const base = GLTA_BASE_POINTS[division];
  if (event.format === "round_robin") return groupPoints(event, base);
  const finish = securedFinish(event);
  const points = finish ? gltaTournamentPoints(division, drawSizeOf(event), finish) : 0;
  return event.consolation === "won" && consolationEligible(event) ? points + base : points;
}

/** Only who loses the first match of a knock-out goes on in the consolation. */
export function consolationEligible(event: TournamentEvent): boolean {
  if (event.format !== "knockout" || !event.has_consolation) return false;
  const { wins, lostIn } = koProgress(event);
  return wins.length === 0 && lostIn === koRounds(drawSizeOf(event))[0];
}

export function eventFinished(event: TournamentEvent): boolean {
  return event.format === "round_robin" ? groupEventFinished(event) : knockoutFinished(event);
}

function knockoutFinished(event: TournamentEvent): boolean {
  const { champion, lostIn } = koProgress(event);
  if (champion) return true;
  if (!lostIn) return false;
  return !consolationEligible(event) || ["won", "lost", "none"].includes(event.consolation ?? "");
}

function groupEventFinished(event: TournamentEvent): boolean {
  const { groupDone, groupWinner, sf, f } = rrState(event);
  if (!groupDone) return false;
  if (!event.rr_has_finals) return groupWinner !== null;
  return !!event.rr_finals_out || (!!sf && !sf.won) || !!f;
}

export const tournamentFinished = ({ events }: Pick<Tournament, "events">): boolean =>
  events.length > 0 && events.every(eventFinished);

/** Whether a finished tournament still has GLTA points to be booked. */
export const bookingOpen = (tournament: Pick<Tournament, "events">): boolean =>
  tournamentFinished(tournament) &&
  tournament.events.some(({ rating_system, booked }) => rating_system === "glta" && !booked);
