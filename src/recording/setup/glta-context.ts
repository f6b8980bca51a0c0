/*
 * Turns a route's parameters into the GLTA draw match to be recorded. The fixture and the user's
 * GLTA link load side by side, then the line-up is worked out from both.
 */
import { getMyGltaLink } from "@/federation/glta/link";
import { heuteLokal } from "@/i18n/formats";
import { canRecordGlta, type GltaSetupSides, parseGltaFixture } from "@/recording/fixtures/glta-fixture";
import { loadGltaFixture } from "@/recording/fixtures/load-glta-fixture";
import type { GltaSetupContext } from "./match-draft";
import { gltaLineup } from "./players/own-side";
import type { SetupParams } from "./setup-params";

/** The GLTA draw match that a route names; null when it cannot be recorded. */
export async function loadGltaContext(
  params: SetupParams,
): Promise<(GltaSetupContext & GltaSetupSides) | null> {
  const ref = parseGltaFixture(params);
  if (!ref) return null;
  // A failure of either request rejects the whole call; null is kept for a match that is not found
  // or cannot be recorded today.
  const [fixture, link] = await Promise.all([loadGltaFixture(ref), getMyGltaLink()]);
  if (!fixture || !canRecordGlta(fixture.match, fixture.tournament.date_to, heuteLokal())) return null;
  return { ref, fixture, ...gltaLineup(fixture.match, link) };
}
