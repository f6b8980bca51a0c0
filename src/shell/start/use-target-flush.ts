import { type Href, usePathname, useRouter, useSegments } from "expo-router";
import { useEffect } from "react";
import { useAppWorld } from "@/session/app-world";
import { markNotificationRead } from "@/session/inbox";
import { useAuth } from "@/session/use-auth";
import { weltAusZiel } from "@/social/notifications/target-world";
import { lugZiel, verbrauchZiel } from "../push/pending-target";
import { mayOpenTarget } from "./guard-rules";

// Groups like "(tabs)" are part of a route but not of the path on show.
const shownPath = (href: string): string =>
  (href.split("?")[0] ?? "").replace(/\/\([^/]+\)/g, "").replace(/\/$/, "") || "/";

/** Opens what a tapped notification asked for, as soon as the app can show it. */
export function useZielFlush(tick: number, navigatorReady: boolean): void {
  const auth = useAuth();
  const { ready: worldReady, setWorld } = useAppWorld();
  const router = useRouter();
  const path = usePathname();
  const [segment] = useSegments() as (string | undefined)[];
  const isKnown = !!auth.session || auth.isGuest;
  const isOpen =
    navigatorReady && auth.ready && mayOpenTarget({ onboarded: auth.onboarded, isKnown }, segment);

  useEffect(() => {
    const target = isOpen ? lugZiel() : null;
    if (!target) return;
    const world = weltAusZiel(target.href);
    if (world) {
      if (!worldReady) return;
      setWorld(world);
    }
    try {
      const href = target.href as Href;
      if (shownPath(target.href) === path) router.replace(href);
      else router.push(href);
    } catch {
      // Tried again at the next change.
      return;
    }
    verbrauchZiel();
    if (target.notificationId && auth.session) {
      markNotificationRead(target.notificationId).catch(() => undefined);
    }
  }, [tick, isOpen, path, worldReady]);
}
