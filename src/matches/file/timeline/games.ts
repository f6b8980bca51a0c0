import type { Translate } from "@/i18n/translate";
import type { TimelineEntry } from "../../evaluation/types";

/** The points of one game or tiebreak, in the order of the timeline. */
export interface GameGroup {
  key: string;
  setNo: number;
  gameNo: number;
  tiebreak: boolean;
  entries: TimelineEntry[];
}

export function gruppiereGames(entries: readonly TimelineEntry[]): GameGroup[] {
  const groups = new Map<string, GameGroup>();
  for (const entry of entries) {
    const { setNo, gameNo, tiebreak } = entry;
    const key = `${setNo}:${gameNo}`;
    const group = groups.get(key);
    if (group) group.entries.push(entry);
    else groups.set(key, { key, setNo, gameNo, tiebreak, entries: [entry] });
  }
  return [...groups.values()];
}

/** The keys of the games that are unfolded: the first one until somebody chose. */
export function offeneGames(chosen: readonly string[] | null, groups: readonly GameGroup[]): string[] {
  return chosen ? [...chosen] : groups.slice(0, 1).map(({ key }) => key);
}

export const umschalten = (open: readonly string[], key: string): string[] =>
  open.includes(key) ? open.filter((other) => other !== key) : [...open, key];

export const satzKopf = (setNo: number, matchTb: number | null, t: Translate): string =>
  setNo === matchTb ? t("matchDetail.matchTb") : t("matchDetail.set", { n: setNo });
