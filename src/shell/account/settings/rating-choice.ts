import { ALL_RATING_SYSTEMS } from "@/store/rating-systems";
import type { RatingSystemId } from "@/store/types";

type Systems = readonly RatingSystemId[];

/** The tour's points are offered only to those who play on it. */
export const offeredSystems = (playsOnTour: boolean): Systems =>
  ALL_RATING_SYSTEMS.filter((system) => system !== "glta" || playsOnTour);

/** One offered system always stays active, so the last one cannot be switched off. */
export function isLastActive(system: RatingSystemId, chosen: Systems, offered: Systems): boolean {
  const active = offered.filter((other) => chosen.includes(other));
  return active.length === 1 && active[0] === system;
}

/** The choice after one system was switched. What is chosen but not offered stays chosen. */
export function switchedSystems(system: RatingSystemId, on: boolean, chosen: Systems): RatingSystemId[] {
  const others = chosen.filter((other) => other !== system);
  return on ? [...others, system] : others;
}
