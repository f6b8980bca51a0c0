import { ctx } from "expo-router/_ctx";
import { whenIdle } from "@/platform/idle";
import { keyValue } from "@/platform/key-value";
import { getDb } from "@/store/database";

// In the browser each screen is a file of its own, so that a start fetches little. React keeps a screen that it had to
// wait for back for 300 ms, and without a connection there is nothing to wait for: so no screen begins before its file
// is there, as far as that can be foreseen.

const idle = () => new Promise<void>((done) => whenIdle(done));

/** A start at the app's address leads to the overview, except on a new device. */
export async function fetchOverview(): Promise<void> {
  if (!(await keyValue.get("lb.onboarded"))) return;
  // Its files go first: a browser keeps few connections to one server, and requests that hang may take them all.
  void getDb().catch(() => undefined);
  if (window.location.pathname !== "/") return;
  await import("@/routes/(tabs)/index");
}

/** One after another and in idle moments: what the user does meanwhile goes first. */
export async function fetchOtherScreens(): Promise<void> {
  for (const screen of ctx.keys()) {
    await idle();
    await Promise.resolve(ctx(screen)).catch(() => undefined);
  }
}

/**
 * React asks for a screen's file once. Where that failed, the page begins anew as soon as its server answers; false
 * when something else has failed.
 */
export async function fetchAgain(failure: unknown): Promise<boolean> {
  const { name, request } = Object(failure) as { name?: string; request?: string };
  if (name !== "AsyncRequireError" || !request) return false;
  await fetch(request).then(
    () => window.location.reload(),
    () => undefined,
  );
  return true;
}
