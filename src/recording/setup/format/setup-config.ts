import type { MatchRules } from "@/store/types";

/** The rules of a match as the setup edits them; they go into the new match as they are. */
export type SetupConfig = MatchRules;

export const DEFAULT_CFG: Readonly<SetupConfig> = {
  match_kind: "fun",
  best_of: 3,
  games_per_set: 6,
  tiebreak_at: null,
  tiebreak_points: 7,
  final_set_mode: "match_tiebreak",
  match_tiebreak_points: 10,
  scoring_mode: "ad",
  whistle_mode: false,
  whistle_countdown_min: 60,
  advanced_stats: true,
  first_server: "A",
};

// --- Formats to choose from ---

/** In the order in which they are offered and recognised. */
export const FORMAT_PRESETS = ["standard", "short", "matchtb"] as const;
export type FormatPreset = (typeof FORMAT_PRESETS)[number];

type FormatRules = Pick<
  SetupConfig,
  | "best_of"
  | "games_per_set"
  | "tiebreak_at"
  | "tiebreak_points"
  | "final_set_mode"
  | "match_tiebreak_points"
  | "scoring_mode"
  | "games_start"
  | "nur_tiebreaks"
  | "whistle_mode"
>;

/** What a new match starts with; it also takes back whatever a preset does not mention. */
export const regelBasis = (): FormatRules => ({
  best_of: DEFAULT_CFG.best_of,
  games_per_set: DEFAULT_CFG.games_per_set,
  tiebreak_at: DEFAULT_CFG.tiebreak_at,
  tiebreak_points: DEFAULT_CFG.tiebreak_points,
  final_set_mode: DEFAULT_CFG.final_set_mode,
  match_tiebreak_points: DEFAULT_CFG.match_tiebreak_points,
  scoring_mode: DEFAULT_CFG.scoring_mode,
  games_start: undefined,
  nur_tiebreaks: undefined,
  whistle_mode: DEFAULT_CFG.whistle_mode,
});

const PRESETS: Record<FormatPreset, Partial<FormatRules>> = {
  standard: { final_set_mode: "tiebreak" },
  short: { games_per_set: 4, tiebreak_at: 3, tiebreak_points: 5, scoring_mode: "no_ad" },
  matchtb: {},
};

/** What a preset changes in a config. The number of sets stays as chosen. */
export const presetPatch = (preset: FormatPreset, bestOf: number): FormatRules => ({
  ...regelBasis(),
  ...PRESETS[preset],
  best_of: bestOf,
});

/** Equal for two configs exactly when their sets are played by the same rules. */
export function regelSchluessel(config: FormatRules): string {
  const { games_per_set, tiebreak_at, tiebreak_points, final_set_mode, match_tiebreak_points } = config;
  return JSON.stringify([
    games_per_set,
    tiebreak_at ?? games_per_set,
    tiebreak_points,
    final_set_mode,
    final_set_mode === "match_tiebreak" ? (match_tiebreak_points ?? 10) : null,
    config.scoring_mode,
    config.games_start || null,
    config.nur_tiebreaks || null,
  ]);
}

export function presetFuer(config: FormatRules): FormatPreset | null {
  const key = regelSchluessel(config);
  return (
    FORMAT_PRESETS.find((preset) => regelSchluessel(presetPatch(preset, config.best_of)) === key) ?? null
  );
}

export const gewinnsaetze = (bestOf: number): number => Math.floor(bestOf / 2) + 1;

export type FormatLabel =
  | { art: "gewinnsaetze"; n: number }
  /** `bestOf` only where it is not the usual 3. */
  | { art: "kurz" | "matchtb"; bestOf: number | null }
  | { art: "eigen" };

export function formatBeschriftung(config: FormatRules): FormatLabel {
  const preset = presetFuer(config);
  if (!preset) return { art: "eigen" };
  if (preset === "standard") return { art: "gewinnsaetze", n: gewinnsaetze(config.best_of) };
  return {
    art: preset === "short" ? "kurz" : "matchtb",
    bestOf: config.best_of === 3 ? null : config.best_of,
  };
}

// --- Limits, and what one rule changes in another ---

/** The tiebreak's place after a change of the games per set. Short sets have it one game before their end. */
export function schwelleFuer(games: number, current: number | null): number | null {
  if (games < 6) return games - 1;
  return current === null || current === games ? current : games - 1;
}

export function gamesPatch(config: SetupConfig, games: number): Partial<SetupConfig> {
  const patch: Partial<SetupConfig> = {
    games_per_set: games,
    tiebreak_at: schwelleFuer(games, config.tiebreak_at),
  };
  if (config.games_start != null) patch.games_start = Math.min(config.games_start, games - 2);
  return patch;
}

/** Sets cannot start at or behind their tiebreak. */
export function withPlayableStart(config: SetupConfig): SetupConfig {
  if (config.games_start == null) return config;
  const last = Math.min(config.tiebreak_at ?? config.games_per_set, config.games_per_set) - 1;
  return { ...config, games_start: Math.max(0, Math.min(config.games_start, last)) };
}

/**
 * A single set has no other set whose place a match tiebreak could take. It is played, and should it come to a tiebreak,
 * that is the match tiebreak, as the federation announces it.
 */
export function withOnlySet(config: SetupConfig): SetupConfig {
  const { best_of, final_set_mode, match_tiebreak_points, nur_tiebreaks } = config;
  if (best_of !== 1 || final_set_mode !== "match_tiebreak" || nur_tiebreaks) return config;
  return { ...config, final_set_mode: "tiebreak", tiebreak_points: match_tiebreak_points ?? 10 };
}
