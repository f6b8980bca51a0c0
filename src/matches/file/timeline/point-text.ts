/*
 * Builds the one-line description of a point from its action, the player who hit the shot and the
 * details known so far. Missing parts are dropped rather than shown as gaps.
 */
import { dotted } from "@/common/dotted";
import type { PlayerSlot } from "@/engine/types";
import type { TextKey, Translate } from "@/i18n/translate";
import type { TimelineEntry } from "../../evaluation/types";
import { directionLabel, shotLabel } from "../../shot-labels";

/**
 * An action without an entry here falls back to the general "point" text, which names the winner
 * of the point.
 */
const ACTION: Partial<Record<TimelineEntry["action"], TextKey>> = {
  ace: "live.ace",
  winner: "live.winner",
  double_fault: "live.doubleFault",
  forced_error: "live.forcedError",
  unforced_error: "live.unforcedError",
};

export interface PointWords {
  t: Translate;
  nameP: (player: PlayerSlot) => string;
  doppel: boolean;
  /** The names of a side's players. */
  mitglieder?: (player: PlayerSlot) => readonly string[];
}

/** Winner · Anna (Vorhand · Volley) */
export function punktText(entry: TimelineEntry, { t, nameP, doppel, mitglieder }: PointWords): string {
  const { actor, action, person, wing, stroke, subtype } = entry;
  const label = ACTION[action];
  const what = label ? t(label) : t("live.point", { name: nameP(entry.winner) });
  // Stays empty in singles, without a known person, or when the list has no name at that index;
  // the side's name then takes its place.
  const member = doppel && actor && person !== undefined ? mitglieder?.(actor)[person] : null;
  const who = actor && (member || nameP(actor));
  const details = [
    wing && t(shotLabel(wing)),
    stroke && t(shotLabel(stroke)),
    subtype && subtype !== "unspecified" && t(directionLabel(subtype)),
  ].filter(Boolean);
  const text = dotted(what, who);
  return details.length > 0 ? `${text} (${dotted(...details)})` : text;
}
