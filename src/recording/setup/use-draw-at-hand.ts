import { useLoad } from "@/loading/use-load";
import type { FixtureAnchor } from "@/recording/fixtures/own-recording";
import { anchorParams } from "@/recording/fixtures/suggestions";
import { useAuth } from "@/shell/session";
import { loadGltaContext, loadItnOf, loadOetvContext } from "./draw-context";

async function fetchDraw(anchor: FixtureAnchor, account: string | null): Promise<void> {
  const params = anchorParams(anchor);
  if (anchor.world === "glta") await loadGltaContext(params, account);
  else {
    const context = await loadOetvContext(params, account);
    if (context) await loadItnOf(context.tie);
  }
}

/** Fetches what it takes to record a match of a draw while there is a connection: the court may have none. */
export function useDrawAtHand(anchor: FixtureAnchor | null): void {
  const account = useAuth().session?.user.id ?? null;
  useLoad(anchor && JSON.stringify(anchor), async () => anchor && fetchDraw(anchor, account), "once");
}
