import type { Href } from "expo-router";
import type { MeetingId, TeamId } from "./league/rows";

/** A meeting's page, from the side of one of its teams. */
export const begegnungZiel = (
  meetingId: MeetingId,
  team?: TeamId | null,
  abschnitt?: typeof AUFGEBOT,
): Href => ({
  pathname: "/mm/begegnung/[meetingId]",
  params: { meetingId, ...(team && { team }), ...(abschnitt && { abschnitt }) },
});

/** Where the lineup begins on that page. */
export const AUFGEBOT = "aufgebot";

/** Where a captain finds all that is due for a team. */
export const cockpitZiel = (teamId: TeamId): Href => ({
  pathname: "/mm/cockpit/[teamId]",
  params: { teamId },
});
