/*
 * Checks whether a set of match rules can be played. The rules are tested in a fixed order and the
 * first fault ends the search; its text becomes the message of the error raised.
 */
import { EngineError } from "./errors";
import type { EngineConfig } from "./types";

export const tiebreakAtOf = (config: EngineConfig): number => config.tiebreakAt ?? config.gamesPerSet;

/**
 * Written as a negation so that NaN counts as outside: every comparison with NaN is false.
 */
const outside = (value: number, min: number, max: number): boolean => !(value >= min && value <= max);

function configFault(config: EngineConfig): string | undefined {
  const { gamesPerSet, tiebreakAt, gamesStart, tiebreakTo, finalSet } = config;
  const threshold = tiebreakAtOf(config);

  if (outside(gamesPerSet, 2, 19)) return `gamesPerSet ${gamesPerSet} außerhalb 2..19`;
  // With six games per set, the tiebreak may come at 6 or at 5.
  if (tiebreakAt !== undefined && tiebreakAt !== gamesPerSet && tiebreakAt !== gamesPerSet - 1) {
    return `tiebreakAt ${tiebreakAt} muss ${gamesPerSet} oder ${gamesPerSet - 1} sein`;
  }
  if (gamesStart !== undefined) {
    if (!Number.isInteger(gamesStart) || outside(gamesStart, 0, gamesPerSet - 1)) {
      return `gamesStart ${gamesStart} muss zwischen 0 und ${gamesPerSet - 1} liegen`;
    }
    // The range above is not enough: with six games and tiebreakAt 5, a start at 5 is within 0 to
    // 5 but already at the threshold.
    if (gamesStart >= threshold) {
      return `gamesStart ${gamesStart} muss unter der Tiebreak-Schwelle ${threshold} liegen`;
    }
  }
  if (outside(tiebreakTo, 2, 21)) return `tiebreakTo ${tiebreakTo} außerhalb 2..21`;
  if (finalSet.kind === "match_tiebreak" && outside(finalSet.to, 2, 21)) {
    return `finalSet.to ${finalSet.to} außerhalb 2..21`;
  }
  if (config.matchType === "itn" && config.timeMode) return "ITN-Match + Zeitmodus ist nicht erlaubt";
}

/** Raises "INVALID_CONFIG" for rules that cannot be played. */
export function validateConfig(config: EngineConfig): void {
  const fault = configFault(config);
  if (fault) throw new EngineError("INVALID_CONFIG", fault);
}
