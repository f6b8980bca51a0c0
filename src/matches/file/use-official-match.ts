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

/** The ÖTV's result of the user's own recording, once there is one. */
export function useVerbandZurAkte(match: MatchRow | null, uid: string | null): OetvMatchRow | null {
  const isOwn = !!match?.tracker_side && uid !== null && match.tracker_profile_id === uid;
  const id = isOwn && match.oetv_match_key ? match.id : null;
  return useLoad(id, () => officialMatchOf(id ?? ""), "focus").data ?? null;
}
