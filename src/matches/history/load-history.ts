import { eigeneKontoId } from "@/backend/account";
import { inTime } from "@/backend/in-time";
import { hasSameItems } from "@/common/same-items";
import { mapInSlices } from "@/common/slices";
import type { MatchSource } from "@/session/types";
import { listMatches, matchCacheStand } from "@/store/matches";
import type { MatchRow } from "@/store/types";
import { loadTourStats } from "../tour-stats/load-tour-stats";
import type { TourMatch, TourStatsLoad } from "../tour-stats/types";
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

/** One object whenever all went well, so that screens see that nothing has changed. */
export const NO_ERRORS: MatchHistory["quellenFehler"] = { oetv: false, glta: false, local: false };
let lastErrors = NO_ERRORS;

/** What the last load could not read. */
export const letzteQuellenlage = (): MatchHistory["quellenFehler"] => lastErrors;

const orNull = <T>(load: Promise<T>): Promise<T | null> => load.catch(() => null);

const recorded = (rows: Awaited<ReturnType<typeof listMatches>> | null): MyMatch[] =>
  (rows ?? []).flatMap((row) => fromLocalRow(row) ?? []);

interface Sources {
  official: TourStatsLoad | null;
  rows: MatchRow[] | null;
  /** How the store stood before `rows` were read. */
  stand: number;
}

let lastMerge: { tour: readonly TourMatch[]; stand: number; matches: Promise<MyMatch[]> } | null = null;

/** Every match once. A long career takes time to merge, so the same answers give the same list again. */
function merged({ official, rows, stand }: Sources): Promise<MyMatch[]> {
  const tour = official?.stats.matches ?? [];
  const isWhole = official !== null && rows !== null;
  if (isWhole && lastMerge?.stand === stand && hasSameItems(lastMerge.tour, tour)) return lastMerge.matches;
  const matches = mapInSlices(tour, fromTour).then((federation) => mergeAll(federation, recorded(rows)));
  lastMerge = isWhole ? { tour, stand, matches } : null;
  return matches;
}

/**
 * All matches of the user, from both federations and from this device. Never fails. On a bad connection `onDevice` is
 * first given the matches that are on the device.
 */
export async function loadAllMyMatches(onDevice?: (matches: MyMatch[]) => void): Promise<MatchHistory> {
  const account = await eigeneKontoId();
  const tour = orNull(loadTourStats());
  const stand = matchCacheStand();
  const rows = await orNull(listMatches());
  if (onDevice && rows && (await inTime(tour, PATIENCE_MS)) === undefined) {
    if ((await eigeneKontoId()) === account) onDevice(mergeAll([], recorded(rows)));
  }

  const official = await tour;
  const matches = await merged({ official, rows, stand });
  // Nobody gets to see the matches of whoever was signed in before.
  if ((await eigeneKontoId()) !== account) return loadAllMyMatches(onDevice);
  const errors = {
    oetv: official?.quellenFehler.oetv ?? true,
    glta: official?.quellenFehler.glta ?? true,
    local: rows === null,
  };
  const quellenFehler = Object.values(errors).includes(true) ? errors : NO_ERRORS;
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
