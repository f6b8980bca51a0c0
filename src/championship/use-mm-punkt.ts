import { useCallback, useState } from "react";
import { useFocusReload } from "@/shell/focus-reload";
import { eigeneAufstellungen } from "./lineups";
import { kommendeSpieltage } from "./match-days";

/** Whether a coming match day waits for the user's answer, or has the user in its lineup. */
export async function spieltagBrauchtBlick(): Promise<boolean> {
  const [days, entries] = await Promise.all([kommendeSpieltage(), eigeneAufstellungen().catch(() => [])]);
  return days.some(
    ({ antwort, spieltag }) => antwort === null || entries.some((entry) => entry.spieltag === spieltag),
  );
}

/** Whether the championship tab carries its dot. */
export function useMmPunkt(enabled: boolean): boolean {
  const [dot, setDot] = useState(false);
  const load = useCallback(async () => {
    setDot(enabled && (await spieltagBrauchtBlick().catch(() => false)));
  }, [enabled]);
  useFocusReload(load);
  return enabled && dot;
}
