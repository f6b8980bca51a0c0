import { useLoad } from "@/loading/use-load";
import { useAppWorld } from "@/shell/app-world";
import type { AppWorld } from "@/shell/types";
import { loadOutlook, NOTHING_PLANNED, type Outlook } from "./load-next-match";

/** The user's next match in one world, and what to record next; undefined until known. */
export function useNaechstesMatch(world: AppWorld): Outlook | undefined {
  const { available, ready } = useAppWorld();
  const itn = useLoad(available.itn ? "itn" : null, loadOutlook.itn);
  const glta = useLoad(available.glta ? "glta" : null, loadOutlook.glta);
  if (!ready) return undefined;
  if (!available[world]) return NOTHING_PLANNED;
  const { data, failed } = world === "itn" ? itn : glta;
  return data ?? (failed ? NOTHING_PLANNED : undefined);
}
