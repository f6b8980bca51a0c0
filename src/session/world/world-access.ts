import { einParam, type RouteParam } from "@/common/route-param";
import type { AppWorld, MatchSource, WorldAvailability } from "../types";

/** What a screen of one world may do: wait, show its content, or tell that the account may not see it. */
export type WorldGateState = "laedt" | "bereit" | "gesperrt";

/** An account that is linked nowhere sees the ITN world. */
export function weltTorZustand(
  world: AppWorld,
  { itn, glta }: WorldAvailability,
  ready: boolean,
): WorldGateState {
  if (!ready) return "laedt";
  const isOpen = world === "glta" ? glta : itn || !glta;
  return isOpen ? "bereit" : "gesperrt";
}

/** The world that a link names, if the account may see it. */
export function gepruefteWelt(param: RouteParam, available: WorldAvailability): AppWorld | null {
  const world = einParam(param);
  return (world === "itn" || world === "glta") && available[world] ? world : null;
}

/** The source of matches that a link names, if the account may see its world. */
export function gepruefteQuelle(
  param: RouteParam,
  { itn, glta }: WorldAvailability,
): Exclude<MatchSource, "local"> | undefined {
  const source = einParam(param);
  if (source === "oetv" && itn) return source;
  return source === "glta" && glta ? source : undefined;
}

export const oetvKalenderZiel = (neu?: RouteParam) =>
  einParam(neu) === "1"
    ? "/(tabs)/tournaments?view=kalender&welt=itn&neu=1"
    : "/(tabs)/tournaments?view=kalender&welt=itn";

export const gltaKalenderZiel = () => "/(tabs)/tournaments?view=kalender&welt=glta" as const;

export const gltaSpielerSucheZiel = () => "/(tabs)/people?ansicht=suchen" as const;
