import { useAppWorld } from "@/shell/app-world";
import type { AppWorld } from "@/shell/types";
import { useBlock } from "../use-block";
import { loadOutlook, NOTHING_PLANNED, type Outlook } from "./load-next-match";

/** The user's next match in one world, and what to record next; undefined until known. */
export function useNaechstesMatch(world: AppWorld): Outlook | undefined {
  const { available, ready } = useAppWorld();
  const itn = useBlock(available.itn ? loadOutlook.itn : null);
  const glta = useBlock(available.glta ? loadOutlook.glta : null);
  if (!ready) return undefined;
  if (!available[world]) return NOTHING_PLANNED;
  const { data, failed } = world === "itn" ? itn : glta;
  return data ?? (failed ? NOTHING_PLANNED : undefined);
}
