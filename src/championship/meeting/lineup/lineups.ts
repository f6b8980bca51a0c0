import { eigeneKontoId } from "@/backend/account";
import { backend } from "@/backend/client";
import { inList } from "@/backend/filters";
import { memo } from "@/backend/memo";
import { FRISCHE_DROSSEL_MS } from "@/backend/reload";
import type { RowOf } from "@/backend/row-of";
import { inTurn } from "@/common/in-turn";
import { getMyOetvLink } from "@/federation/oetv/mirror";

/** Where a lined-up player plays. */
export type LineupPlace = Pick<LineupRow, "player_id" | "rolle" | "position" | "doppel_brett">;

export type LineupRow = RowOf<"mm_lineups">;

export type DayLineupRow = Pick<
  RowOf<"mm_aufstellungen_tag", { spieltag: string }>,
  | "meeting_id"
  | "team_id"
  | "player_id"
  | "rolle"
  | "position"
  | "doppel_brett"
  | "spieltag"
  | "mannschaft"
  | "club_nr"
  | "contest_category"
>;

/** The account's own place in one meeting. */
export interface MyLineupEntry extends Omit<LineupRow, "player_id" | "gesetzt_am"> {
  spieltag: string | null;
}

/** On which board of the singles, or of the doubles, somebody plays. */
export const boardIn = ({ rolle, position, doppel_brett }: LineupPlace, doubles: boolean): number | null =>
  doubles ? doppel_brett : rolle === "einzel" ? position : null;

/** The first doubles board whose other player has left the lineup. */
export function halfPair(places: readonly LineupPlace[]): number | null {
  const boards = places.flatMap(({ doppel_brett }) => doppel_brett ?? []).sort((a, b) => a - b);
  return boards.find((board) => boards.indexOf(board) === boards.lastIndexOf(board)) ?? null;
}

const PLACE = "meeting_id, team_id, player_id, rolle, position, doppel_brett";

const lineups = () => backend.from("mm_lineups");

// Whoever reads waits for a save that is under way: its answer would show the old lineup, and the next save bring it back.
const turnOf = (meetingId: string) => `lineup ${meetingId}`;

/** The lineups of both teams of a meeting. */
export const aufstellung = (meetingId: string): Promise<LineupRow[]> =>
  inTurn(turnOf(meetingId), async () => {
    const { data, error } = await lineups()
      .select(`${PLACE}, gesetzt_am`)
      .eq("meeting_id", meetingId)
      .order("position", { nullsFirst: false });
    if (error) throw error;
    return data;
  });

/**
 * Replaces a team's lineup of a meeting. One that is refused leaves the old one in place. False when the lineup is not
 * the one that was `seen` any more.
 */
export const aufstellungSetzen = (
  meetingId: string,
  teamId: string,
  places: readonly LineupPlace[],
  seen?: readonly LineupPlace[],
): Promise<boolean> =>
  inTurn(turnOf(meetingId), async () => {
    const lineup = { p_meeting_id: meetingId, p_team_id: teamId, p_zeilen: places, p_gesehen: seen };
    const { error } = await backend.rpc("mm_aufstellung_ersetzen", lineup);
    loadOwnLineups.verwerfen();
    if (error?.hint === "lineupChanged") return false;
    if (error) throw error;
    return true;
  });

export async function aufstellungenAmTag(spieltag: string): Promise<DayLineupRow[]> {
  const { data, error } = await backend
    .from("mm_aufstellungen_tag")
    .select(`${PLACE}, spieltag, mannschaft, club_nr, contest_category`)
    .eq("spieltag", spieltag)
    .overrideTypes<DayLineupRow[], { merge: false }>();
  if (error) throw error;
  return data;
}

/** The federation ids of the account. */
export async function meineSpielerNummern(): Promise<string[]> {
  const number = (await getMyOetvLink())?.nu_intern_nr;
  return number ? [number] : [];
}

export async function meineAufstellungen(): Promise<MyLineupEntry[]> {
  if (!(await eigeneKontoId())) return [];
  const numbers = await meineSpielerNummern();
  if (numbers.length === 0) return [];
  const { data, error } = await lineups()
    .select("meeting_id, team_id, rolle, position, doppel_brett, mm_meetings(scheduled)")
    .filter("player_id", "in", inList(numbers));
  if (error) throw error;
  return data.map(({ mm_meetings, ...entry }) => ({
    ...entry,
    spieltag: mm_meetings?.scheduled?.slice(0, 10) ?? null,
  }));
}

/** The same, asked for once by the tab's dot and the overview. */
export const loadOwnLineups = memo("mm.aufstellungen", meineAufstellungen, FRISCHE_DROSSEL_MS);
