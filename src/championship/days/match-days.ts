import { signedInAccount } from "@/backend/account";
import { backend } from "@/backend/client";
import { memo } from "@/backend/memo";
import { FRISCHE_DROSSEL_MS } from "@/backend/reload";
import type { RowOf } from "@/backend/row-of";
import { Listeners } from "@/common/listeners";
import { viennaToday } from "@/i18n/dates";
import { loadAndKeep, type Read } from "@/loading/last-known";
import type { MeetingId } from "../league/rows";

/** Can play, doubles only, cannot. */
export type MatchDayAnswer = "kann" | "doppel" | "nein";

/** One of the account's match days. The lists run side by side, one place a meeting. */
export type MatchDay = RowOf<
  "mm_meine_spieltage",
  {
    spieltag: string;
    meeting_ids: string[];
    team_ids: string[];
    anstoesse: string[];
    gegner: string[];
    heim: boolean[];
    vereine: string[];
    mannschaften: string[];
    antwort: MatchDayAnswer | null;
    kollision: boolean;
  }
>;

/** A player's answer in force for one date. */
export type DayAnswer = RowOf<
  "mm_antworten",
  {
    player_id: string;
    spieltag: string;
    status: MatchDayAnswer;
    gesetzt_am: string;
    vom_kapitaen: boolean;
  }
>;

export async function meineSpieltage(fromToday = true): Promise<MatchDay[]> {
  const days = backend.from("mm_meine_spieltage").select("*");
  const { data, error } = await (fromToday ? days.gte("spieltag", viennaToday()) : days)
    .order("spieltag")
    .overrideTypes<MatchDay[], { merge: false }>();
  if (error) throw error;
  return data;
}

/** What the coming ones are kept under, until the last one is over. */
export const MATCH_DAYS = ["mm.matchDays"];

const lastDay = (days: readonly MatchDay[]): string => days.at(-1)?.spieltag ?? "";

const readAndKeep = () => loadAndKeep(MATCH_DAYS, () => meineSpieltage(), lastDay);

/** The coming ones, asked for once by all who show them. */
export const kommendeSpieltage = memo("mm.spieltage", readAndKeep, FRISCHE_DROSSEL_MS);

export const isToCome = ({ spieltag }: MatchDay): boolean => spieltag >= viennaToday();

/** The same, also from what the device remembers. */
export const matchDaysAtHand = async (read: Read): Promise<MatchDay[]> =>
  (await read(MATCH_DAYS, kommendeSpieltage, lastDay)).filter(isToCome);

const answers = new Listeners();

/** Hears of the account's own answers. */
export const onAnswer = answers.subscribe;

export async function antworten(spieltag: string, status: MatchDayAnswer): Promise<void> {
  // The backend fills in the player behind the account.
  const answer = { user_id: await signedInAccount(), spieltag, status, player_id: "" };
  const { error } = await backend.from("mm_availability").upsert(answer, { onConflict: "user_id,spieltag" });
  kommendeSpieltage.verwerfen();
  if (error) throw error;
  answers.tell();
}

export async function antwortLoeschen(spieltag: string): Promise<void> {
  const answer = { user_id: await signedInAccount(), spieltag };
  const { error } = await backend.from("mm_availability").delete().match(answer);
  kommendeSpieltage.verwerfen();
  if (error) throw error;
  answers.tell();
}

export async function antwortenAmSpieltag(spieltag: string): Promise<DayAnswer[]> {
  const { data, error } = await backend
    .from("mm_antworten")
    .select("player_id, spieltag, status, gesetzt_am, vom_kapitaen, kapitaens_notiz")
    .eq("spieltag", spieltag)
    .overrideTypes<DayAnswer[], { merge: false }>();
  if (error) throw error;
  return data;
}

/** A captain answers for a player. Without a new note the one before stays. */
export async function fuerSpielerAntworten(
  teamId: string,
  playerId: string,
  spieltag: string,
  status: MatchDayAnswer,
  notiz?: string | null,
): Promise<void> {
  const answer = { player_id: playerId, spieltag, status, team_id: teamId, ...(notiz ? { notiz } : {}) };
  const answers = backend.from("mm_availability_kapitaen");
  const { error } = await answers.upsert(answer, { onConflict: "player_id,spieltag" });
  if (error) throw error;
}

export async function fuerSpielerZuruecknehmen(playerId: string, spieltag: string): Promise<void> {
  const answers = backend.from("mm_availability_kapitaen");
  const { error } = await answers.delete().match({ player_id: playerId, spieltag });
  if (error) throw error;
}

/** That a meeting was moved, and what the player had answered. */
export interface RescheduleInfo {
  alt: string;
  neu: string | null;
  alte_antwort: MatchDayAnswer | null;
  neue_antwort: MatchDayAnswer | null;
}

/** Null for a meeting that was not moved. */
export async function verlegung(meetingId: MeetingId): Promise<RescheduleInfo | null> {
  const { data, error } = await backend
    .rpc("mm_verlegung_offen", { p_meeting_id: meetingId })
    .overrideTypes<RescheduleInfo | null, { merge: false }>();
  if (error) throw error;
  return data ?? null;
}
