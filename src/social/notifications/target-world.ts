import type { AppWorld } from "@/session/types";

/** The world that a route into the tournaments tab names. */
export function weltAusZiel(href: unknown): AppWorld | null {
  if (typeof href !== "string" || !href.startsWith("/(tabs)/tournaments?")) return null;
  const [, world] = /[?&]welt=(itn|glta)(?:&|$)/.exec(href) ?? [];
  return (world as AppWorld | undefined) ?? null;
}
