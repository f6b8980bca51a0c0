/*
 * Loads the user's coming entries through a memo and picks out those of one world.
 */
import { memo } from "@/backend/memo";
import { FRISCHE_DROSSEL_MS } from "@/backend/reload";
import type { UpcomingEvent } from "@/federation/upcoming-event";
import { upNextEvents } from "@/federation/upcoming-events";
import type { AppWorld } from "@/session/types";

/** The user's entries in both worlds, read once for both. */
export const meineMeldungenAlle = memo("turniere.meineMeldungen", () => upNextEvents(), FRISCHE_DROSSEL_MS);

/**
 * Keeps an event if both sides are "glta" or neither is, so other sources share the other world.
 */
export const meldungenDerWelt = (events: readonly UpcomingEvent[], welt: AppWorld): UpcomingEvent[] =>
  events.filter(({ quelle }) => (quelle === "glta") === (welt === "glta"));
