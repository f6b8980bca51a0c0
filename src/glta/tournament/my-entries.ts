/*
 * Finds the user's entries by name, as entries carry names and no account. Names are compared
 * after flach, on both sides alike.
 */
import { flach } from "@/federation/side-matching";
import type { GltaEntryRow, GltaEventRow } from "@/federation/types";

export interface MyGltaEntry {
  href: string;
  label: string | null;
  partner: string | null;
}

/** The events that the player with this name has entered. */
export function meineMeldungenGlta(
  events: readonly Pick<GltaEventRow, "href" | "label">[],
  entries: ReadonlyMap<string, readonly Pick<GltaEntryRow, "names">[]>,
  name: string | null,
): MyGltaEntry[] {
  const own = flach(name);
  // Without this stop, an empty name would match an empty name in an entry.
  if (!own) return [];
  return events.flatMap(({ href, label }) => {
    const entry = entries.get(href)?.find(({ names }) => names.some((entered) => flach(entered) === own));
    if (!entry) return [];
    // A singles entry holds no second name, so its partner is null.
    return { href, label, partner: entry.names.find((entered) => flach(entered) !== own) ?? null };
  });
}
