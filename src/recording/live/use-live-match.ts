import { useEffect, useState, useSyncExternalStore } from "react";
import { legalActions } from "@/engine/replay";
import type { PlayerSlot } from "@/engine/types";
import { configFromRow } from "@/store/match-config";
import { sideName } from "@/store/side-names";
import { LiveMatch } from "./live-match";

/** The match that the screen records. A screen for another match has to be a new one. */
export function useLiveMatch(id: string) {
  const [live] = useState(() => new LiveMatch(id));
  const view = useSyncExternalStore(live.subscribe, live.current, live.current);

  useEffect(() => {
    void live.load();
    return live.hold();
  }, [live]);

  const { match, state } = view;
  return {
    ...view,
    /** What writes to the match. */
    live,
    nameOf: (player: PlayerSlot) => (match ? sideName(match, player) : ""),
    legal: match && state ? legalActions(configFromRow(match), state) : [],
  };
}
