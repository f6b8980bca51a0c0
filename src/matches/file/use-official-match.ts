import { useIsLate } from "@/common/use-is-late";
import type { OetvMatchRow } from "@/federation/types";
import { useLoad } from "@/loading/use-load";
import { getMatch } from "@/store/matches";
import type { MatchRow } from "@/store/types";
import { verbandsPartieZuAnker } from "./official-match";

async function officialMatchOf(id: string): Promise<OetvMatchRow | null> {
  const match = await getMatch(id);
  if (!match?.oetv_tournament_id || !match.oetv_match_key) return null;
  return verbandsPartieZuAnker(match.oetv_tournament_id, match.oetv_match_key, match);
}

/** How long the file waits for the result: what comes later moves everything below it. */
const PATIENCE_MS = 600;

export interface OfficialResult {
  verband: OetvMatchRow | null;
  /** Answered, or not worth waiting for any longer. */
  bereit: boolean;
}

/** The ÖTV's result of the user's own recording, once there is one. */
export function useVerbandZurAkte(match: MatchRow | null, uid: string | null): OfficialResult {
  const isOwn = !!match?.tracker_side && uid !== null && match.tracker_profile_id === uid;
  const id = isOwn && match.oetv_match_key ? match.id : null;
  const { data, failed } = useLoad(id, () => officialMatchOf(id ?? ""), "focus");
  const isLate = useIsLate(PATIENCE_MS);
  return { verband: data ?? null, bereit: id === null || data !== undefined || failed || isLate };
}
