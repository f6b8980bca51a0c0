import { tageZwischen, tagPlus } from "@/common/days";
import { personName } from "@/federation/person-name";
import { viennaDay, viennaToday } from "@/i18n/dates";
import { ausSicht, eigeneBegegnungen, gespielt } from "../../league/meeting-view";
import type { ListRow, MeetingId, MeetingRow, PlayerNr, TeamId } from "../../league/rows";
import type { DayAnswer, MatchDayAnswer } from "../match-days";

/** A player's answer is due so many days before the match day. */
export const FRIST_TAGE_VOR_SPIELTAG = 2;

/** Open: there is no answer yet. Who has no app cannot give one. */
export type CellAnswer = MatchDayAnswer | "offen" | "ohneApp";

export interface MatrixCell {
  antwort: CellAnswer;
  vomKapitaen: boolean;
  /** In the lineup of this meeting. */
  aufgestellt: boolean;
}

/** A coming meeting. The counts leave out who rests this season. */
export interface MatrixColumn extends Record<CellAnswer, number> {
  spieltag: string;
  meetingId: MeetingId;
  gegner: string | null;
  heim: boolean;
  frist: string;
  /** Days until the answers are due; negative once they are late. */
  fristTage: number;
  aufgestellt: number;
  gesamt: number;
}

export interface MatrixRow {
  playerId: PlayerNr;
  name: string;
  rang: number | null;
  zellen: MatrixCell[];
  offen: number;
  ruhend: boolean;
}

export const fristVon = (matchDay: string): string => tagPlus(matchDay, -FRIST_TAGE_VOR_SPIELTAG) ?? matchDay;

export const spieltagVon = ({ scheduled }: Pick<MeetingRow, "scheduled">): string | null =>
  viennaDay(scheduled);

export const kommendeBegegnungen = (
  meetings: readonly MeetingRow[],
  teamId: TeamId,
  now = new Date(),
): MeetingRow[] =>
  eigeneBegegnungen(meetings, teamId).filter((meeting) => spieltagVon(meeting) && !gespielt(meeting, now));

export interface MatrixSource {
  teamId: TeamId;
  liste: readonly ListRow[];
  /** The coming ones. */
  begegnungen: readonly MeetingRow[];
  antworten: ReadonlyMap<string, readonly Pick<DayAnswer, "player_id" | "status" | "vom_kapitaen">[]>;
  /** Who has an account; null when that is not known. */
  konten: ReadonlySet<PlayerNr> | null;
  aufstellungen: ReadonlyMap<MeetingId, readonly { player_id: PlayerNr }[]>;
  ruhende?: ReadonlySet<PlayerNr>;
}

export interface Matrix {
  spalten: MatrixColumn[];
  zeilen: MatrixRow[];
}

const LAST = Number.MAX_SAFE_INTEGER;

/** Who can play when: a column for each meeting, a row for each player of the list. */
export function matrix(
  { teamId, liste, begegnungen, antworten, konten, aufstellungen, ruhende = new Set() }: MatrixSource,
  now = new Date(),
): Matrix {
  const meetings = begegnungen.flatMap((meeting) => {
    const spieltag = spieltagVon(meeting);
    return spieltag ? { meeting, spieltag } : [];
  });
  const cellOf = (player: PlayerNr, { meeting, spieltag }: (typeof meetings)[number]): MatrixCell => {
    const answer = antworten.get(spieltag)?.find(({ player_id }) => player_id === player);
    const lineup = aufstellungen.get(meeting.meeting_id) ?? [];
    return {
      antwort: answer?.status ?? (konten && !konten.has(player) ? "ohneApp" : "offen"),
      vomKapitaen: answer?.vom_kapitaen ?? false,
      aufgestellt: lineup.some(({ player_id }) => player_id === player),
    };
  };
  const zeilen = [...liste]
    .sort((a, b) => (a.rank ?? LAST) - (b.rank ?? LAST) || a.player_id.localeCompare(b.player_id))
    .map((row): MatrixRow => {
      const ruhend = ruhende.has(row.player_id);
      const zellen = meetings.map((one) => cellOf(row.player_id, one));
      return {
        playerId: row.player_id,
        name: personName(row) ?? row.player_id,
        rang: row.rank,
        zellen,
        offen: ruhend ? 0 : zellen.filter(({ antwort }) => antwort === "offen").length,
        ruhend,
      };
    });
  const active = zeilen.filter(({ ruhend }) => !ruhend);
  const spalten = meetings.map(({ meeting, spieltag }, i): MatrixColumn => {
    const cells = active.map(({ zellen }) => zellen[i]!);
    const count = (answer: CellAnswer) => cells.filter(({ antwort }) => antwort === answer).length;
    const { gegner, heim } = ausSicht(meeting, teamId);
    const frist = fristVon(spieltag);
    return {
      spieltag,
      meetingId: meeting.meeting_id,
      gegner,
      heim,
      frist,
      fristTage: tageZwischen(viennaToday(now), frist) ?? 0,
      kann: count("kann"),
      doppel: count("doppel"),
      nein: count("nein"),
      offen: count("offen"),
      ohneApp: count("ohneApp"),
      aufgestellt: cells.filter(({ aufgestellt }) => aufgestellt).length,
      gesamt: active.length,
    };
  });
  return { spalten, zeilen };
}

/** How many said that they come, if only for the doubles. */
export const zusagen = ({ kann, doppel }: MatrixColumn): number => kann + doppel;

export const engeSpieltage = (columns: readonly MatrixColumn[], places: number): MatrixColumn[] =>
  columns.filter((column) => zusagen(column) < places);
