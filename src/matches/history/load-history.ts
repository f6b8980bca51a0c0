import { eigeneKontoId } from "@/backend/account";
import { inTime } from "@/backend/in-time";
import type { MatchSource } from "@/shell/types";
import { listMatches } from "@/store/matches";
import { loadTourStats } from "../tour-stats/load-tour-stats";
import { mergeAll } from "./merge";
import { fromLocalRow, fromTour, type MyMatch } from "./my-match";

export interface MatchHistory {
  /** Every match once, newest first. */
  matches: MyMatch[];
  /** Which source gave any match. */
  sources: Record<MatchSource, boolean>;
  /** Which source could not be read. With one of them true, an empty list does not mean that there is nothing. */
  quellenFehler: Record<MatchSource, boolean>;
}

/** How long a list waits for the federations before it shows what is on the device. */
const PATIENCE_MS = 600;

let lastErrors: MatchHistory["quellenFehler"] = { oetv: false, glta: false, local: false };

/** What the last load could not read. */
export const letzteQuellenlage = (): MatchHistory["quellenFehler"] => lastErrors;

const orNull = <T>(load: Promise<T>): Promise<T | null> => load.catch(() => null);

const recorded = (rows: Awaited<ReturnType<typeof listMatches>> | null): MyMatch[] =>
  (rows ?? []).flatMap((row) => fromLocalRow(row) ?? []);

/**
 * All matches of the user, from both federations and from this device. Never fails. On a bad connection `onDevice` is
 * first given the matches that are on the device.
 */
export async function loadAllMyMatches(onDevice?: (matches: MyMatch[]) => void): Promise<MatchHistory> {
  const account = await eigeneKontoId();
  const tour = orNull(loadTourStats());
  const rows = await orNull(listMatches());
  const local = recorded(rows);
  if (onDevice && local.length > 0 && (await inTime(tour, PATIENCE_MS)) === undefined) {
    onDevice(mergeAll([], local));
  }

  const official = await tour;
  // Nobody gets to see the matches of whoever was signed in before.
  if ((await eigeneKontoId()) !== account) return loadAllMyMatches(onDevice);
  const matches = mergeAll((official?.stats.matches ?? []).map(fromTour), local);
  const quellenFehler = {
    oetv: official?.quellenFehler.oetv ?? true,
    glta: official?.quellenFehler.glta ?? true,
    local: rows === null,
  };
  lastErrors = quellenFehler;
  return {
    matches,
    sources: {
      oetv: official?.sources.oetv ?? false,
      glta: official?.sources.glta ?? false,
      local: matches.some(({ source }) => source === "local"),
    },
    quellenFehler,
  };
}
