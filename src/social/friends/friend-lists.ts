import type { FriendEntry } from "@/session/inbox";
import type { AppWorld } from "@/session/types";

export interface FriendLists {
  incoming: FriendEntry[];
  outgoing: FriendEntry[];
  accepted: FriendEntry[];
}

/** Sorts the friendships by what can be done about them; a declined one is in no list. */
export function friendLists(friends: readonly FriendEntry[]): FriendLists {
  const pending = friends.filter(({ status }) => status === "pending");
  return {
    incoming: pending.filter(({ direction }) => direction === "incoming"),
    outgoing: pending.filter(({ direction }) => direction === "outgoing"),
    accepted: friends.filter(({ status }) => status === "accepted"),
  };
}

/** The friends that the ITN board above the list does not show already. */
export const freundeUnterDerListe = (
  accepted: readonly FriendEntry[],
  onBoard: ReadonlySet<string>,
  world: AppWorld,
): FriendEntry[] => accepted.filter(({ friendId }) => world !== "itn" || !onBoard.has(friendId));
