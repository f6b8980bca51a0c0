import { viennaDay, viennaToday } from "@/i18n/dates";
import { NBSP } from "@/i18n/formats";
import type { MeetingRow, TeamId } from "./rows";
import type { MyTeamRow } from "./teams";

type Result = Pick<MeetingRow, "matches_home" | "matches_guest">;

export const ergebnisDa = ({ matches_home, matches_guest }: Result): boolean =>
  (matches_home ?? 0) + (matches_guest ?? 0) > 0;

/** It has a result, or should have one by now. */
export const gespielt = (meeting: Result & Pick<MeetingRow, "scheduled">, now = new Date()): boolean =>
  ergebnisDa(meeting) || Date.parse(meeting.scheduled ?? "") < now.getTime();

/** A meeting as one of its teams sees it. */
export interface MeetingSideView {
  gegner: string | null;
  gegnerId: TeamId | null;
  heim: boolean;
  eigene: number | null;
  fremde: number | null;
}

/** A team that does not play in the meeting sees it as the guest does. */
export function ausSicht(meeting: MeetingRow, teamId: TeamId | null): MeetingSideView {
  const { home, guest, team_home_id, team_guest_id, matches_home, matches_guest } = meeting;
  return team_home_id === teamId
    ? { heim: true, gegner: guest, gegnerId: team_guest_id, eigene: matches_home, fremde: matches_guest }
    : { heim: false, gegner: home, gegnerId: team_home_id, eigene: matches_guest, fremde: matches_home };
}

/** Both teams, the own one first. */
export const pairingText = ({ home, guest }: Pick<MeetingRow, "home" | "guest">, heim: boolean): string =>
  (heim ? [home, guest] : [guest, home]).filter(Boolean).join(" – ");

/** "5 : 4", the boards won by either side. */
export const endstandText = (
  ours: number | null | undefined,
  theirs: number | null | undefined,
): string | null => (ours == null || theirs == null ? null : `${ours}${NBSP}:${NBSP}${theirs}`);

const isIn = (meeting: MeetingRow, teamId: TeamId): boolean =>
  meeting.team_home_id === teamId || meeting.team_guest_id === teamId;

export const gegnerVon = (meeting: MeetingRow, teamId: TeamId): string | null =>
  isIn(meeting, teamId) ? ausSicht(meeting, teamId).gegner : null;

const timeOf = ({ scheduled }: MeetingRow): number => {
  const time = Date.parse(scheduled ?? "");
  return Number.isNaN(time) ? Number.MAX_VALUE : time;
};

/** A team's meetings in the order of their dates; those without one come last. */
export const eigeneBegegnungen = (meetings: readonly MeetingRow[], teamId: TeamId): MeetingRow[] =>
  meetings.filter((meeting) => isIn(meeting, teamId)).sort((a, b) => timeOf(a) - timeOf(b));

export const naechsteBegegnung = (
  meetings: readonly MeetingRow[],
  teamId: TeamId,
  now = new Date(),
): MeetingRow | null =>
  eigeneBegegnungen(meetings, teamId).find((meeting) => !gespielt(meeting, now)) ?? null;

export const letzteBegegnung = (meetings: readonly MeetingRow[], teamId: TeamId): MeetingRow | null =>
  eigeneBegegnungen(meetings, teamId).findLast(ergebnisDa) ?? null;

/** Whether two teams have met, and will not again in these meetings. Until its day is over, a meeting is ahead. */
export function isMet(
  meetings: readonly MeetingRow[],
  teamId: TeamId,
  other: TeamId,
  today = viennaToday(),
): boolean {
  const between = eigeneBegegnungen(meetings, teamId).filter((meeting) => isIn(meeting, other));
  return between.length > 0 && between.every(({ scheduled }) => (viennaDay(scheduled) ?? today) < today);
}

/** How the team's meetings ended, oldest first: won, lost, or null for a draw. */
export const formReihe = (meetings: readonly MeetingRow[], teamId: TeamId): (boolean | null)[] =>
  eigeneBegegnungen(meetings, teamId)
    .filter(ergebnisDa)
    .map((meeting) => {
      const { eigene, fremde } = ausSicht(meeting, teamId);
      return eigene === null || fremde === null || eigene === fremde ? null : eigene > fremde;
    });

export interface OwnSide {
  heim: boolean;
  teamId: TeamId | null;
  gegnerId: TeamId | null;
}

/** Whose page of a meeting it is: that of the team asked for, else of the user's own, else of the home team. */
export function ownSideOf(
  meeting: MeetingRow,
  team: TeamId | null,
  mine: readonly Pick<MyTeamRow, "team_id">[],
): OwnSide {
  const { team_home_id: home, team_guest_id: guest } = meeting;
  const own = [team, ...mine.map(({ team_id }) => team_id)].find((id) => id && (id === home || id === guest));
  const heim = !own || own === home;
  return { heim, teamId: heim ? home : guest, gegnerId: heim ? guest : home };
}
