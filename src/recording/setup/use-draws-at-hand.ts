import { useLoad } from "@/loading/use-load";
import type { FixtureAnchor } from "@/recording/fixtures/own-recording";
import { anchorParams } from "@/recording/fixtures/suggestions";
import { useAuth } from "@/shell/session";

async function fetchDraw(anchor: FixtureAnchor, account: string | null): Promise<void> {
  const { loadGltaContext, loadItnOf, loadOetvContext } = await import("./draw-context");
  const params = anchorParams(anchor);
  if (anchor.world === "glta") await loadGltaContext(params, account);
  else {
    const context = await loadOetvContext(params, account);
    if (context) await loadItnOf(context.tie);
  }
}

/** Fetches what it takes to record these matches while there is a connection: the court may have none. */
export function useDrawsAtHand(anchors: readonly FixtureAnchor[]): void {
  const account = useAuth().session?.user.id ?? null;
  useLoad(
    anchors.length > 0 ? JSON.stringify(anchors) : null,
    () => Promise.all(anchors.map((anchor) => fetchDraw(anchor, account))),
    "once",
  );
}
