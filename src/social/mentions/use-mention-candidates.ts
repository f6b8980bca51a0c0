import { useLoad } from "@/loading/use-load";
import { listFriends } from "@/session/inbox";
import type { MentionCandidate } from "./mentions";

const NOBODY: MentionCandidate[] = [];

async function friends(): Promise<MentionCandidate[]> {
  const known = await listFriends();
  return known
    .filter(({ status }) => status === "accepted")
    .map(({ friendId, name }) => ({ id: friendId, name }));
}

/** The user's friends, who can be named in a text; nobody until they are known. */
export const useMentionCandidates = (): MentionCandidate[] =>
  useLoad("friends", friends, "once").data ?? NOBODY;
