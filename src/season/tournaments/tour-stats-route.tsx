import { Redirect } from "expo-router";
import { heuteLokal } from "@/i18n/formats";
import { useAppWorld } from "@/session/app-world";

/** Leads to the current year's review, which holds the tournament record. */
export function TourStatsRoute() {
  const { ready, world } = useAppWorld();
  if (!ready) return null;
  const pathname = world === "glta" ? "/glta-season/[jahr]" : "/season/[jahr]";
  return <Redirect href={{ pathname, params: { jahr: heuteLokal().slice(0, 4) } }} />;
}
