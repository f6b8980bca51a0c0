import { keep } from "@/loading/last-known";
import type { MeetingId, MeetingRow } from "../league/rows";
import type { LineupPlace } from "./lineup/lineups";
import type { MeetingPageData } from "./load-meeting";
import type { Travel } from "./rides";

/** What a player needs to know of a coming meeting on the way there. */
export interface MeetingEssentials
  extends Travel,
    Pick<MeetingRow, "home" | "guest" | "scheduled" | "court_hall"> {
  heim: boolean;
  lineup: (Omit<LineupPlace, "player_id"> & { name: string })[];
}

export const essentialsKey = (meetingId: MeetingId | null) => ["mm.meeting", meetingId];

/** Null for everybody who has no part in it, and while some of it is not known. */
export function essentialsOf({ meeting, heim, offen }: MeetingPageData): MeetingEssentials | null {
  const context = offen?.aufgebot;
  if (!context?.travel || !context.places) return null;
  const { home, guest, scheduled, court_hall } = meeting;
  const names = new Map(context.basis.map(({ playerId, name }) => [playerId, name]));
  const lineup = context.places.map(({ player_id, rolle, position, doppel_brett }) => ({
    name: names.get(player_id) ?? player_id,
    rolle,
    position,
    doppel_brett,
  }));
  return { home, guest, heim, scheduled, court_hall, ...context.travel, lineup };
}

/** Remembers them until the meeting's day is over. What is known whole stays when a later answer has gaps. */
export async function keepEssentials(account: string | null, data: MeetingPageData): Promise<void> {
  const essentials = essentialsOf(data);
  if (essentials) {
    await keep(account, essentialsKey(data.meeting.meeting_id), essentials, data.offen?.aufgebot?.spieltag);
  }
}
