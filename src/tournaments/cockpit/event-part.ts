import type { Tournament, TournamentEvent } from "@/store/tournament";
import type { MatchRow } from "@/store/types";
import type { SharedMember, SharedResultRow } from "@/sync/shared-tournaments/shared-cache";
import type { EventChange } from "./event-changes";
import type { EventState } from "./event-state";

export interface EventCardProps {
  part: "todo" | "record";
  /** The event as it is stored. */
  ev: TournamentEvent;
  tournament: Tournament;
  matches: readonly MatchRow[];
  sharedRows: readonly SharedResultRow[];
  myId: string | null;
  members: readonly SharedMember[];
  /** Saves a change of the event; fails when it could not be saved. */
  onPatch: (change: EventChange) => Promise<void>;
}

/** What the parts of a card have in common. */
export interface EventPartProps extends EventCardProps {
  state: EventState;
  /** Which of the card's changes is being saved. */
  busy: string | null;
  /** Saves one change at a time; false when this one was refused or failed. */
  patch: (key: string, change: EventChange) => Promise<boolean>;
}

/** The name of another member; null for the user and for whoever is not known. */
export function memberName(
  profileId: string | null | undefined,
  { members, myId }: Pick<EventCardProps, "members" | "myId">,
): string | null {
  if (!profileId || profileId === myId) return null;
  return members.find(({ profile_id }) => profile_id === profileId)?.display_name || null;
}
