import type { DrawTie } from "@/draw-matches/draw-tie";
import { canRecordGlta, type GltaSetupSides, parseGltaFixture } from "@/draw-matches/glta-fixture";
import { ladeTie } from "@/draw-matches/load-draw-tie";
import { loadGltaFixture } from "@/draw-matches/load-glta-fixture";
import { itnFuerPartie } from "@/draw-matches/match-itn";
import { getMyGltaLink } from "@/federation/glta/link";
import { getMyOetvLink } from "@/federation/oetv/mirror";
import { heuteLokal } from "@/i18n/formats";
import { orLastKnown, overTheWeekend, type Read } from "@/loading/last-known";
import type { Side } from "@/store/types";
import type { GltaSetupContext } from "./match-draft";
import { gltaLineup } from "./players/own-side";
import type { SetupParams } from "./setup-params";

export interface OetvSetupContext {
  tie: DrawTie;
  /** The user's side. Whoever stands on none records for others, so nobody may guess while that is not known. */
  ownSide: Side | null;
}

function sideOfPlayer(tie: DrawTie, id: string | null | undefined): Side | null {
  if (!id) return null;
  if (tie.sideA.ids.includes(id)) return "A";
  return tie.sideB.ids.includes(id) ? "B" : null;
}

/** The ÖTV draw match that a route names; null when there is none. */
export function loadOetvContext(params: SetupParams, read: Read): Promise<OetvSetupContext | null> {
  const tid = params.oetvTid?.trim() ?? "";
  const key = params.oetvKey?.trim() ?? "";
  const load = async () => {
    const [tie, link] = await Promise.all([ladeTie(tid, key), getMyOetvLink()]);
    return tie && { tie, ownSide: sideOfPlayer(tie, link?.nu_intern_nr) };
  };
  return read([tid, key], load, overTheWeekend);
}

/** The ITN of its players by their numbers; empty while nothing is known. */
export async function loadItnOf({ tournamentId, competition, sideA, sideB }: DrawTie) {
  const ids = [...sideA.ids, ...sideB.ids];
  const load = async () => {
    const itn = await itnFuerPartie(tournamentId, competition, ids, heuteLokal());
    if (itn.size === 0) throw new Error("No ITN was found");
    return [...itn];
  };
  return new Map(
    await orLastKnown(["itn", tournamentId, competition, ids], load, overTheWeekend).catch(() => []),
  );
}

/** The GLTA draw match that a route names; null when it cannot be recorded. */
export async function loadGltaContext(
  params: SetupParams,
  read: Read,
): Promise<(GltaSetupContext & GltaSetupSides) | null> {
  const ref = parseGltaFixture(params);
  if (!ref) return null;
  const load = async () => {
    const [fixture, link] = await Promise.all([loadGltaFixture(ref), getMyGltaLink()]);
    if (!fixture || !canRecordGlta(fixture.match, fixture.tournament.date_to, heuteLokal())) return null;
    return { ref, fixture, ...gltaLineup(fixture.match, link) };
  };
  return read([ref], load, overTheWeekend);
}
