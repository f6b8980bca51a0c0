/*
 * Works out which matches a statistic counts from three switches: `oetv`, `glta` and `fun`.
 * `weltVon` reduces them to one world, and the fun switch takes effect only when that world is
 * "itn". `toMatchScope` spells the choice out as sources, kinds and rating systems, which
 * `zaehltLokal` and `zaehltQuelle` then query. In the other direction, `quellenIn` and `weltenIn`
 * derive from a list which switches have matches, in the shape that `sichtbarerScope`,
 * `geltenderScope` and `weltZeile` compare with the choice. The functions return new values and
 * leave their arguments unchanged.
 */
import type { RatingSystemId } from "@/store/types";
import type { AppWorld, MatchScope, MatchSource, StatScope } from "../types";

/**
 * The order here is also the order in which `aktiveChips` returns the chips, and the `StatChip`
 * type is derived from this list.
 */
export const STAT_CHIPS = ["oetv", "glta", "fun"] as const;
export type StatChip = (typeof STAT_CHIPS)[number];

export const DEFAULT_STAT_SCOPE: StatScope = { oetv: true, glta: true, fun: true };

/**
 * Copies the scope, so an `activeWorld` in it is kept while the chip flips.
 */
export const toggleChip = (scope: StatScope, chip: StatChip): StatScope => ({
  ...scope,
  [chip]: !scope[chip],
});

export const aktiveChips = (scope: StatScope): StatChip[] => STAT_CHIPS.filter((chip) => scope[chip]);
export const keineAuswahl = (scope: StatScope): boolean => aktiveChips(scope).length === 0;

/** The world that a choice of sources prefers. */
export const weltVon = ({ oetv, glta }: StatScope): AppWorld => (glta && !oetv ? "glta" : "itn");

/**
 * Switches on exactly one of `oetv` and `glta`, so `weltVon` of the result gives back the same
 * world. `fun` is passed through even for GLTA, where `funZaehlt` ignores it, so the choice is
 * still there after a change back to ITN.
 */
export const scopeFuerWelt = (world: AppWorld, fun: boolean): StatScope => ({
  oetv: world !== "glta",
  glta: world === "glta",
  fun,
});

/** The GLTA knows no fun matches. */
export const funZaehlt = (scope: StatScope): boolean => scope.fun && weltVon(scope) === "itn";

export function toMatchScope(scope: StatScope): MatchScope {
  const { oetv, glta } = scope;
  const sources: MatchSource[] = [];
  if (oetv) sources.push("oetv");
  if (glta) sources.push("glta");
  // Any active chip admits local matches; `kinds` and `localRatingSystems` then narrow down which
  // of them count.
  if (!keineAuswahl(scope)) sources.push("local");
  const kinds: MatchScope["kinds"] = [];
  // The kind "itn" covers rated matches of both systems, so GLTA alone needs it too. For "gf" the
  // result is the kinds ["itn"] with the rating systems ["glta"].
  if (oetv || glta) kinds.push("itn");
  if (funZaehlt(scope)) kinds.push("fun");
  const localRatingSystems: ("itn" | "glta")[] = [];
  if (oetv) localRatingSystems.push("itn");
  if (glta) localRatingSystems.push("glta");
  // The key is left out rather than set to an empty list, which `zaehltLokal` would read as
  // matching no rating system.
  return localRatingSystems.length > 0 ? { sources, kinds, localRatingSystems } : { sources, kinds };
}

export function zaehltLokal(
  scope: StatScope,
  kind: "itn" | "fun",
  ratingSystem: RatingSystemId = "itn",
): boolean {
  const { sources, kinds, localRatingSystems } = toMatchScope(scope);
  // Source and kind are checked first, so a fun match in a GLTA scope is refused here, before the
  // rating system is looked at.
  if (!sources.includes("local") || !kinds.includes(kind)) return false;
  return (
    kind === "fun" || !localRatingSystems || localRatingSystems.some((system) => system === ratingSystem)
  );
}

export const zaehltQuelle = (scope: StatScope, source: MatchSource): boolean =>
  toMatchScope(scope).sources.includes(source);

/** What decides where a listed match counts. */
export interface ScopedMatch {
  source: MatchSource;
  /** Rated when absent. */
  kind?: string | null;
  ratingSystem?: RatingSystemId | null;
}

type Presence = Record<StatChip, boolean>;

/**
 * A fun match needs both conditions: a match from another source is not fun, whatever its `kind`
 * says.
 */
const isFun = ({ source, kind }: ScopedMatch): boolean => source === "local" && kind === "fun";

export const quellenIn = (matches: readonly ScopedMatch[]): Presence => ({
  oetv: matches.some(({ source }) => source === "oetv"),
  glta: matches.some(({ source }) => source === "glta"),
  fun: matches.some(isFun),
});

/** The worlds that a list touches. A source that could not be read may hold matches, so it counts. */
export function weltenIn(
  matches: readonly ScopedMatch[],
  gltaLinked = false,
  unread: { oetv?: boolean; glta?: boolean } = {},
): Presence {
  // Own matches without kind or rating system count as rated in "itn", so `{ source: "local" }`
  // alone makes `oetv` true.
  const rated = (system: RatingSystemId) =>
    matches.some(
      ({ source, kind, ratingSystem }) =>
        source === "local" && (kind ?? "itn") === "itn" && (ratingSystem ?? "itn") === system,
    );
  const { oetv, glta, fun } = quellenIn(matches);
  return {
    oetv: oetv || rated("itn") || !!unread.oetv,
    glta: glta || rated("glta") || gltaLinked || !!unread.glta,
    fun,
  };
}

export type ScopeSummary = "leer" | "alle" | "verband" | "gemischt" | "nurFun";

export function zusammenfassung(scope: StatScope): ScopeSummary {
  const { oetv, glta, fun } = scope;
  // Must come first: with no chip on, the last line would answer "nurFun".
  if (keineAuswahl(scope)) return "leer";
  if (oetv && glta) return fun ? "alle" : "verband";
  // Exactly one of `oetv` and `glta` gives "gemischt", with or without fun; "nurFun" is what
  // remains.
  return oetv || glta ? "gemischt" : "nurFun";
}

/** The chosen sources that count in the shown world and have matches. What nobody knows about may have some. */
export const sichtbarerScope = (scope: StatScope, present: Partial<Presence> = {}): StatScope => ({
  oetv: scope.oetv && present.oetv !== false,
  glta: scope.glta && present.glta !== false,
  fun: funZaehlt(scope) && present.fun !== false,
});

/** Which record line a list shows. */
export function weltZeile(scope: StatScope, present: Presence): "oetv" | "glta" | "nurEigene" | "leer" {
  // The world "itn" has its matches under the chip `oetv`, so the name has to be translated before
  // the lookup.
  const source = weltVon(scope) === "glta" ? "glta" : "oetv";
  if (present[source]) return source;
  return funZaehlt(scope) && present.fun ? "nurEigene" : "leer";
}

/** The scope pinned to one world: the screen's, else the one that has matches. */
export function geltenderScope(scope: StatScope, present?: { oetv?: boolean; glta?: boolean }): StatScope {
  // A pinned world ends the matter before `present` is read. The result carries no `activeWorld`
  // itself.
  if (scope.activeWorld) return scopeFuerWelt(scope.activeWorld, scope.fun);
  const world = weltVon(scope);
  // Compares with `false` because `undefined` means unknown. ITN gives way only if `oetv` is known
  // to be empty and GLTA may have matches; with both empty it stays.
  const isOnlyGlta = present?.oetv === false && present.glta !== false;
  // GLTA gives way as soon as it is known to be empty, whatever is known about `oetv`.
  const isNoGlta = present?.glta === false;
  const switched = world === "glta" ? isNoGlta : isOnlyGlta;
  const other = world === "glta" ? "itn" : "glta";
  return scopeFuerWelt(switched ? other : world, scope.fun);
}

/** Which matches a figure counts: those the user chose, or all. */
export const KENNZAHLEN = {
  bilanz: "auswahl",
  siegquote: "auswahl",
  bilanzEinzel: "auswahl",
  bilanzDoppel: "auswahl",
  bilanzJeQuelle: "auswahl",
  saetze: "auswahl",
  spiele: "auswahl",
  serie: "auswahl",
  formkurve: "auswahl",
  besterSieg: "auswahl",
  angstgegner: "auswahl",
  gegnerbilanz: "auswahl",
  saisonbilanz: "auswahl",
  turniereOhneNiederlage: "auswahl",
  wertung: "auswahl",
  punktstatistik: "auswahl",
  aktivitaet: "auswahl",
  ersterSatz: "auswahl",
  entscheidungssatz: "auswahl",
  aufholjagden: "auswahl",
  anzahlTurniere: "auswahl",
  anzahlGegner: "auswahl",
  laender: "auswahl",
} as const satisfies Record<string, "auswahl" | "alles">;

/**
 * `Object.hasOwn` keeps inherited names such as "toString" out; an unknown key gives false, and
 * `nachKennzahl` then picks `all`.
 */
export const folgtAuswahl = (key: string): boolean =>
  Object.hasOwn(KENNZAHLEN, key) && KENNZAHLEN[key as keyof typeof KENNZAHLEN] === "auswahl";

export const nachKennzahl = <T>(key: string, chosen: T, all: T): T => (folgtAuswahl(key) ? chosen : all);
