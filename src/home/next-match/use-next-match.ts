import { useAppWorld } from "@/shell/app-world";
import type { AppWorld } from "@/shell/types";
import { useBlock } from "../use-block";
import { ladeAusblick, NICHTS_GEPLANT, type Outlook } from "./load-next-match";

/** The user's next match in one world, and what to record next; undefined until known. */
export function useNaechstesMatch(world: AppWorld): Outlook | undefined {
  const { available, ready } = useAppWorld();
  const itn = useBlock(available.itn ? ladeAusblick.itn : null);
  const glta = useBlock(available.glta ? ladeAusblick.glta : null);
  if (!ready) return undefined;
  if (!available[world]) return NICHTS_GEPLANT;
  const { data, failed } = world === "itn" ? itn : glta;
  return data ?? (failed ? NICHTS_GEPLANT : undefined);
}
