import { useLoad } from "@/loading/use-load";
import { listFriends } from "@/session/inbox";
import { getBlockedIds } from "../blocks";
import type { MentionCandidate } from "./mentions";

const NOBODY: MentionCandidate[] = [];

async function friends(): Promise<MentionCandidate[]> {
  const [known, blocked] = await Promise.all([listFriends(), getBlockedIds()]);
  return known
    .filter(({ friendId, status }) => status === "accepted" && !blocked.has(friendId))
    .map(({ friendId, name }) => ({ id: friendId, name }));
}

/** The user's friends, who can be named in a text; nobody until they are known. */
export const useMentionCandidates = (): MentionCandidate[] =>
  useLoad("friends", friends, "once").data ?? NOBODY;
