import { signedInAccount } from "@/backend/account";
import { backend } from "@/backend/client";
import type { RowOf } from "@/backend/row-of";
import { compareText } from "@/common/compare-text";
import { clamp } from "@/common/numbers";
import { newId } from "@/platform/ids";
import type { MeetingId, TeamId } from "../league/rows";

// Each of a meeting's two teams has a meeting point and rides of its own.

/** Where and when a team meets, in its captain's words. */
export interface MeetingPoint {
  treffpunkt: string | null;
  treffzeit: string | null;
  notiz: string | null;
}

export const POINT_FIELDS = ["treffpunkt", "treffzeit", "notiz"] as const;

export const hasPoint = (point: MeetingPoint | null): point is MeetingPoint =>
  !!(point?.treffpunkt || point?.treffzeit || point?.notiz);

export async function begegnungInfo(meetingId: MeetingId, teamId: TeamId): Promise<MeetingPoint | null> {
  const { data, error } = await backend
    .from("mm_begegnung_info")
    .select("treffpunkt, treffzeit, notiz")
    .match({ meeting_id: meetingId, team_id: teamId })
    .maybeSingle();
  if (error) throw error;
  return data;
}

/**
 * What is left out stays as it is stored: another captain may just have written it. False when one has changed the same
 * since it was `read`: then nothing is stored.
 */
export async function begegnungInfoSetzen(
  meetingId: MeetingId,
  teamId: TeamId,
  point: Partial<MeetingPoint>,
  read: MeetingPoint | null,
): Promise<boolean> {
  const stored = await begegnungInfo(meetingId, teamId);
  const isKept = (field: keyof MeetingPoint) =>
    [read?.[field] ?? null, point[field]].includes(stored?.[field] ?? null);
  if (!POINT_FIELDS.every((field) => point[field] === undefined || isKept(field))) return false;
  const row = { meeting_id: meetingId, team_id: teamId, ...point };
  const { error } = await backend.from("mm_begegnung_info").upsert(row, { onConflict: "meeting_id,team_id" });
  if (error) throw error;
  return true;
}

/** A lift to a meeting, with those passengers whose names are known. */
export type Ride = Pick<
  RowOf<"mm_fahrten_voll", { belegt: number; mitfahrer: string[]; bin_fahrer: boolean; fahre_mit: boolean }>,
  "id" | "start" | "abfahrt" | "plaetze" | "belegt" | "fahrer_name" | "mitfahrer" | "bin_fahrer" | "fahre_mit"
>;

/** People type "8:30" as well as "08:30". */
const departure = ({ abfahrt }: Ride): string => abfahrt?.trim().padStart("08:30".length, "0") || "~";

/** The earliest departure first. */
export async function fahrten(meetingId: MeetingId, teamId: TeamId): Promise<Ride[]> {
  const { data, error } = await backend
    .from("mm_fahrten_voll")
    .select("id, start, abfahrt, plaetze, belegt, fahrer_name, mitfahrer, bin_fahrer, fahre_mit")
    .match({ meeting_id: meetingId, team_id: teamId })
    .order("abfahrt", { nullsFirst: false })
    .overrideTypes<Ride[], { merge: false }>();
  if (error) throw error;
  return data.sort((a, b) => compareText(departure(a), departure(b)));
}

/** How a team gets to a meeting. */
export interface Travel {
  point: MeetingPoint | null;
  rides: Ride[];
}

export async function loadTravel(meetingId: MeetingId, teamId: TeamId): Promise<Travel> {
  const [point, rides] = await Promise.all([begegnungInfo(meetingId, teamId), fahrten(meetingId, teamId)]);
  return { point, rides };
}

export const freeSeats = ({ plaetze, belegt }: Pick<Ride, "plaetze" | "belegt">): number =>
  Math.max(0, plaetze - belegt);

const SEATS_MAX = 8;

/** What somebody typed as the number of free seats. */
export const typedSeats = (text: string): number => clamp(Number.parseInt(text, 10) || 0, 0, SEATS_MAX);

/** Offered again under the same id, it is still one ride. */
export async function fahrtAnbieten(
  meetingId: MeetingId,
  teamId: TeamId,
  offer: Pick<Ride, "abfahrt" | "plaetze">,
  id = newId(),
): Promise<void> {
  const ride = { id, meeting_id: meetingId, team_id: teamId, fahrer: await signedInAccount(), ...offer };
  const { error } = await backend.from("mm_fahrten").upsert(ride);
  if (error) throw error;
}

export async function fahrtLoeschen(rideId: string): Promise<void> {
  const { error } = await backend.from("mm_fahrten").delete().eq("id", rideId);
  if (error) throw error;
}

/** Takes a seat, or gives it back. */
export async function mitfahren(rideId: string, joins: boolean): Promise<void> {
  const seat = { fahrt_id: rideId, user_id: await signedInAccount() };
  const seats = backend.from("mm_mitfahrer");
  const { error } = await (joins ? seats.upsert(seat) : seats.delete().match(seat));
  if (error) throw error;
}
