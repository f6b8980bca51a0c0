/*
 * Loads the outlook of both worlds and hands out the one asked for, keeping "not known yet" apart
 * from "nothing planned".
 */
import { loadOutlook, NOTHING_PLANNED, type Outlook } from "@/draw-matches/load-next-match";
import { knownFirst } from "@/loading/last-known";
import { useLoad } from "@/loading/use-load";
import { useAppWorld } from "@/session/app-world";
import type { AppWorld } from "@/session/types";

function useOutlook(world: AppWorld) {
  const { available } = useAppWorld();
  return useLoad(
    available[world] ? world : null,
    knownFirst((read) => loadOutlook(world, read)),
  );
}

/** The user's next match in one world, and what to record next; undefined until known. */
export function useNaechstesMatch(world: AppWorld): Outlook | undefined {
  const { available, ready } = useAppWorld();
  // Both hooks run whatever `world` is, so their order stays the same when it changes.
  const outlooks = { itn: useOutlook("itn"), glta: useOutlook("glta") };
  if (!ready) return undefined;
  if (!available[world]) return NOTHING_PLANNED;
  const { data, failed } = outlooks[world];
  // Data wins even after a failure. Only a failure without data counts as nothing planned.
  return data ?? (failed ? NOTHING_PLANNED : undefined);
}
