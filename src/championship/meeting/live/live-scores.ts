import { backend } from "@/backend/client";
import type { RowOf } from "@/backend/row-of";
import type { BoardRow, MeetingId, SetScore } from "../../league/rows";
import { meetingChanges } from "../meeting-changes";

// While a meeting is played, its teams enter the sets themselves. The federation's result comes days later.

/** The score of one board as it was entered last. */
export type LiveBoard = RowOf<"mm_live_matches", { meeting_id: MeetingId; sets: SetScore[] | null }>;

export async function liveBoards(meetingId: MeetingId): Promise<LiveBoard[]> {
  const { data, error } = await backend
    .from("mm_live_matches")
    .select("meeting_id, match_no, sets, winner_side, erfasst_am")
    .eq("meeting_id", meetingId)
    .order("match_no")
    .overrideTypes<LiveBoard[], { merge: false }>();
  if (error) throw error;
  return data;
}

/** None when they cannot be read: the page shows the federation's boards all the same. */
export const liveStand = (meetingId: MeetingId): Promise<LiveBoard[]> =>
  liveBoards(meetingId).catch(() => []);

export async function liveSetzen(
  meetingId: MeetingId,
  matchNo: number,
  sets: readonly SetScore[],
  winnerSide: 1 | 2 | null,
): Promise<void> {
  const board = { meeting_id: meetingId, match_no: matchNo, sets: [...sets], winner_side: winnerSide };
  const { error } = await backend
    .from("mm_live_matches")
    .upsert(board, { onConflict: "meeting_id,match_no" });
  if (error) throw error;
  meetingChanges.tell(meetingId);
}

export async function liveLoeschen(meetingId: MeetingId, matchNo: number): Promise<void> {
  const { error } = await backend
    .from("mm_live_matches")
    .delete()
    .match({ meeting_id: meetingId, match_no: matchNo });
  if (error) throw error;
  meetingChanges.tell(meetingId);
}

// --- Live and official boards together ---

/** A board's place: the singles come first, the doubles behind them. */
export interface BoardPlace {
  doppel: boolean;
  position: number;
}

export const matchNummer = (singles: number, { doppel, position }: BoardPlace): number =>
  doppel ? singles + position : position;

export const ausMatchNummer = (singles: number, matchNo: number): BoardPlace =>
  matchNo > singles ? { doppel: true, position: matchNo - singles } : { doppel: false, position: matchNo };

export interface MergedBoard extends BoardRow {
  /** Entered by the teams; the federation has no such board yet. */
  live?: boolean;
}

/** What a live row lacks: who plays there, and what. */
export type BoardFacts = Partial<
  Pick<BoardRow, "game_type" | "match_name" | "side1_ids" | "side1_names" | "side2_ids" | "side2_names">
>;

/** The federation's boards, and the live ones that it does not have yet. */
export function verschmelze(
  official: readonly BoardRow[],
  live: readonly LiveBoard[],
  factsOf: (matchNo: number) => BoardFacts | null = () => null,
): MergedBoard[] {
  const known = new Set(official.map(({ match_no }) => match_no));
  const added = live
    .filter(({ match_no }) => !known.has(match_no))
    .map(
      ({ meeting_id, match_no, sets, winner_side }): MergedBoard => ({
        meeting_id,
        match_no,
        game_type: "single",
        match_name: null,
        side1_ids: [],
        side1_names: [],
        side2_ids: [],
        side2_names: [],
        ...factsOf(match_no),
        sets: sets ?? [],
        winner_side,
        home_wo: false,
        guest_wo: false,
        home_penalty: false,
        guest_penalty: false,
        live: true,
      }),
    );
  return [...official, ...added].sort((a, b) => a.match_no - b.match_no);
}

export const hatLive = (boards: readonly MergedBoard[]): boolean => boards.some(({ live }) => live);
