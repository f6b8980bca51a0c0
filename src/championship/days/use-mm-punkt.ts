import { useCallback, useState } from "react";
import { useFocusReload } from "@/loading/use-focus-reload";
import { useNews } from "@/loading/use-news";
import { loadOwnLineups } from "../meeting/lineup/lineups";
import { kommendeSpieltage, onAnswer } from "./match-days";

/** Whether a coming match day waits for the user's answer, or has the user in its lineup. */
async function hasMatchDayToCheck(): Promise<boolean> {
  const [days, entries] = await Promise.all([kommendeSpieltage(), loadOwnLineups().catch(() => [])]);
  return days.some(
    ({ antwort, spieltag }) => antwort === null || entries.some((entry) => entry.spieltag === spieltag),
  );
}

/** Whether the championship tab carries its dot. */
export function useMmPunkt(enabled: boolean): boolean {
  const [dot, setDot] = useState(false);
  const load = useCallback(async () => {
    setDot(enabled && (await hasMatchDayToCheck().catch(() => false)));
  }, [enabled]);
  useFocusReload(load);
  useNews(onAnswer, load);
  return enabled && dot;
}
