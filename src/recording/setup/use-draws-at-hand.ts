/*
 * Preloads the draw data for a list of anchors, all side by side. A GLTA anchor takes one load; an
 * ÖTV anchor needs its context first, because the ITN lookup works on the tie in it.
 */
import { loadDrawMatch } from "@/draw-matches/known-match";
import type { FixtureAnchor } from "@/draw-matches/own-recording";
import { anchorParams } from "@/draw-matches/suggestions";
import { loadAndKeep } from "@/loading/last-known";
import { useLoad } from "@/loading/use-load";

async function fetchDraw(anchor: FixtureAnchor): Promise<void> {
  const { loadGltaContext, loadItnOf, loadOetvContext } = await import("./draw-context");
  const params = anchorParams(anchor);
  if (anchor.world === "glta") await loadGltaContext(params, loadAndKeep);
  else {
    const [context] = await Promise.all([
      loadOetvContext(params, loadAndKeep),
      loadDrawMatch(anchor.tournamentId, anchor.matchKey),
    ]);
    if (context) await loadItnOf(context.tie);
  }
}

/** Fetches what it takes to record these matches while there is a connection: the court may have none. */
export function useDrawsAtHand(anchors: readonly FixtureAnchor[]): void {
  // Serialised, the anchors give the same key for a new array with equal contents; an empty list
  // gives null.
  useLoad(
    anchors.length > 0 ? JSON.stringify(anchors) : null,
    () => Promise.all(anchors.map(fetchDraw)),
    "once",
  );
}
