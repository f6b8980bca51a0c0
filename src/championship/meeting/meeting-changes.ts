import { Listeners } from "@/common/listeners";
import type { MeetingId } from "../league/rows";

/** Tells which meeting has just got other doubles or sets from this device. */
export const meetingChanges = new Listeners<MeetingId>();
