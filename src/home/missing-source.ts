import type { MatchHistory } from "@/matches/history/load-history";
import type { AppWorld, WorldAvailability } from "@/shell/types";

/** Whether matches of this world may be missing because their source could not be read. */
export function verbandFehlt(
  world: AppWorld,
  available: WorldAvailability,
  { oetv, glta, local }: MatchHistory["quellenFehler"],
): boolean {
  if (world === "glta") return available.glta && glta;
  return local || (available.itn && oetv);
}
