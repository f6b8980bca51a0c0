/*
 * Decides which page a tap pushes for a player, a result or a coming match. A draw page needs both
 * a draw reference and a tournament reference; where one is lacking, openResult and openUpcoming
 * end in openFavorite, which is why their arguments include the Player fields.
 */
import type { ImperativeRouter } from "expo-router";
import type { FavoriteResult, FavoriteUpcoming } from "@/federation/favorite-groups";
import { dossierZiel } from "@/ui/view-kit/navigation";

type Router = Pick<ImperativeRouter, "push">;

interface Player {
  source: "oetv" | "glta";
  refKey: string;
  name: string;
}

/** Opens a remembered player's dossier. */
export function openFavorite(router: Router, { source, refKey, name }: Player): void {
  if (source === "oetv") router.push(dossierZiel(refKey));
  else router.push({ pathname: "/gltaworld/player", params: { guid: refKey, name } });
}

const openDraw = (router: Router, key: string, tid: string) =>
  router.push({ pathname: "/oetv/draw/[key]", params: { key, tid } });

/** Opens a result where the draw shows it, or else its player. */
export function openResult(
  router: Router,
  result: Player & Pick<FavoriteResult, "drawKey" | "drawNo" | "tournamentRef">,
): void {
  const { source, drawKey, drawNo, tournamentRef } = result;
  if (source === "oetv" && drawKey && tournamentRef) openDraw(router, drawKey, tournamentRef);
  else if (source === "glta" && drawNo !== null && tournamentRef) {
    // Draw number 0 gets here too and becomes "0", since the condition tests for null and not for
    // truth.
    router.push({ pathname: "/gltaworld/draw", params: { guid: tournamentRef, no: String(drawNo) } });
  } else openFavorite(router, result);
}

export function openUpcoming(
  router: Router,
  match: Player & Pick<FavoriteUpcoming, "matchKey" | "tournamentRef">,
): void {
  const { source, matchKey, tournamentRef } = match;
  // The matchKey serves as the key of the draw page. A glta match opens the player even if it has
  // one.
  if (source === "oetv" && matchKey && tournamentRef) openDraw(router, matchKey, tournamentRef);
  else openFavorite(router, match);
}
