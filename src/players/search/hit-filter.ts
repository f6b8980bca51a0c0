/*
 * Narrows the hits of a player search by association, rating range and club. The choices offered
 * are drawn from the hits themselves, and `feldWert` gives the value of a hit for both the
 * offering and the comparing, so an offered choice matches at least one hit. New hits can make a
 * choice pointless, and `bereinigeFilter` then drops it.
 */
import type { AppWorld } from "@/session/types";
import type { PlayerSearchHit } from "./player-hit";

/**
 * Apart from `itnBereich`, each name must also be a field of `PlayerSearchHit`, since `feldWert`
 * reads it directly.
 */
export type FilterField = "verband" | "itnBereich" | "verein";
export type PlayerSearchFilter = Partial<Record<FilterField, string | null>>;

/**
 * An empty list means that this world offers no filters.
 */
export const FILTER_FELDER: Readonly<Record<AppWorld, readonly FilterField[]>> = {
  itn: ["verband", "itnBereich", "verein"],
  glta: [],
};

/** From the first number up to, but without, the second. A player of exactly 10 belongs to the last range. */
export const ITN_BEREICHE = [
  { value: "1-3", from: 1, to: 3 },
  { value: "3-5", from: 3, to: 5 },
  { value: "5-7", from: 5, to: 7 },
  { value: "7-10", from: 7, to: 10.0001 },
] as const;

/**
 * The upper bound is excluded, so 3 falls into "3-5" and not "1-3". Below 1 or from 10.0001 up
 * there is no range and the answer is null.
 */
export function itnBereichVon(itn: number | null | undefined): string | null {
  if (itn == null) return null;
  return ITN_BEREICHE.find(({ from, to }) => itn >= from && itn < to)?.value ?? null;
}

/**
 * For display alone. The filter keeps the value with the plain hyphen, which is what the hits are
 * compared by.
 */
export const itnBereichLabel = (value: string): string => value.replace("-", "–");

export const feldWert = (hit: PlayerSearchHit, field: FilterField): string | null =>
  field === "itnBereich" ? itnBereichVon(hit.itn) : hit[field];

/**
 * Null and empty values turn into an empty array, which `flatMap` drops, so a hit without a club
 * adds no choice.
 */
export function filterOptionen(hits: readonly PlayerSearchHit[], field: FilterField): string[] {
  const values = new Set(hits.flatMap((hit) => feldWert(hit, field) || []));
  // Ranges keep the order of the table, and those without a hit are left out.
  if (field === "itnBereich") return ITN_BEREICHE.flatMap(({ value }) => (values.has(value) ? value : []));
  // With `localeCompare`, a phone takes seconds for a thousand clubs.
  return [...values].sort(new Intl.Collator("de").compare);
}

/**
 * A field counts as chosen when its value is neither null, undefined nor empty.
 */
const chosen = (filter: PlayerSearchFilter) =>
  (Object.entries(filter) as [FilterField, string | null][]).filter(([, value]) => value);

export const filterAktiv = (filter: PlayerSearchFilter): boolean => chosen(filter).length > 0;

/**
 * A hit must match every chosen field. With nothing chosen all hits pass.
 */
export const filtere = (hits: readonly PlayerSearchHit[], filter: PlayerSearchFilter): PlayerSearchHit[] =>
  hits.filter((hit) => chosen(filter).every(([field, value]) => feldWert(hit, field) === value));

/** What the hits no longer offer could not be unchosen either. */
export const bereinigeFilter = (
  filter: PlayerSearchFilter,
  hits: readonly PlayerSearchHit[],
): PlayerSearchFilter =>
  Object.fromEntries(
    chosen(filter).filter(([field, value]) => hits.some((hit) => feldWert(hit, field) === value)),
  );
