import { foldName } from "@/backend/fold-name";
import type { MatchStats } from "@/engine/types";
import { itnRechnung } from "@/federation/rating/itn";
import { type ItnOutlookEntry, itnAusblick, type OutlookPlayer } from "@/federation/rating/itn-history";
import { seenFrom } from "@/store/seen-from";
import { type StatsSnapshot, snapshotOf } from "@/store/stats-snapshot";
import type { MatchRow, Side } from "@/store/types";
import type { PlayerForecast } from "./types";

/** The user stands on top. */
export const obenSeite = ({ tracker_side }: Pick<MatchRow, "tracker_side">): Side => tracker_side ?? "A";

/** The score from the user's side. */
export const standEigen = (match: Pick<MatchRow, "tracker_side" | "score_summary">): string | null =>
  seenFrom(match.tracker_side, match.score_summary);

/** The statistics of the user's own recording, with the user first. */
export const schnappschussEigen = (
  stats: MatchStats,
  match: Pick<MatchRow, "players" | "advanced_stats" | "tracker_side">,
  finalTiebreakSetNo: number | null,
): StatsSnapshot => snapshotOf(stats, match, obenSeite(match), finalTiebreakSetNo);

/** What the match does to each player's ITN; null while nobody has won or a rating is missing. */
export function prognoseRechnungen(
  oben: readonly OutlookPlayer[],
  unten: readonly OutlookPlayer[],
  sieger: "oben" | "unten" | null,
  gewicht?: number,
): PlayerForecast | null {
  const ausblick = sieger && itnAusblick(oben, unten, gewicht);
  if (!ausblick) return null;
  const steps = sieger === "oben" ? ausblick.obenGewinnt : ausblick.untenGewinnt;
  const side = (seite: ItnOutlookEntry["seite"], players: readonly OutlookPlayer[]) =>
    players.map(({ itn }, index) => {
      const step = steps.find((entry) => entry.seite === seite && entry.index === index);
      return step ? itnRechnung({ fed_rank: itn, fed_rank_delta: step.delta }) : null;
    });
  return { oben: side("oben", oben), unten: side("unten", unten) };
}

export interface FederationPlayer {
  name: string | null;
  itn: number | null;
  id: string | null;
}

/** The federation's rating of each name, else the one that the match itself has for that place. */
export function verbandsWertungen(
  names: readonly string[],
  players: readonly FederationPlayer[],
  fallback: readonly (number | null | undefined)[],
): { itn: number | null; id: string | null }[] {
  return names.map((name, i) => {
    const known = players.find((player) => player.name && foldName(player.name) === foldName(name));
    return { itn: known?.itn ?? fallback[i] ?? null, id: known?.id ?? null };
  });
}
