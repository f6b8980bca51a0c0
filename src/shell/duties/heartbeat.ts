import { backend } from "@/backend/client";
import { onAppPhase } from "@/platform/app-state";
import { device } from "@/platform/device";

export const FENSTER_MS = 240_000;

/** Tells the backend that the signed-in account uses the app; returns the way to stop. */
export function keepPresent(): () => void {
  let last = 0;
  const beat = () => {
    const now = Date.now();
    if (now - last < FENSTER_MS) return;
    last = now;
    // The backend keeps one kind of device.
    const presence = { p_version: device.appVersion || null, p_platform: "android" };
    backend.rpc("heartbeat", presence).then(
      () => undefined,
      () => undefined,
    );
  };
  beat();
  return onAppPhase((phase) => {
    if (phase === "active") beat();
  });
}
