import type { AppWorld, WorldAvailability } from "@/session/types";
import type { MyMatch } from "./my-match";
import type { MatchHistoryState } from "./use-match-history";

/** Whether matches of this world may be missing because their source could not be read. */
export function isFederationMissing(
  world: AppWorld,
  available: WorldAvailability,
  { oetv, glta, local }: MatchHistoryState["quellenFehler"],
): boolean {
  if (world === "glta") return available.glta && glta;
  return local || (available.itn && oetv);
}

/** Whether a linked user's list has nothing but the recordings on this device: figures over it would be wrong. */
export function isFromDeviceOnly(
  matches: readonly MyMatch[],
  world: AppWorld,
  available: WorldAvailability,
  { offen, quellenFehler }: Pick<MatchHistoryState, "offen" | "quellenFehler">,
): boolean {
  const waiting = offen || isFederationMissing(world, available, quellenFehler);
  return available[world] && waiting && matches.every(({ source }) => source === "local");
}
