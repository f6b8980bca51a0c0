/*
 * Works out how likely a team is to win a meeting. Both seasons become estimated line-ups, which
 * are matched place by place into one chance per board. Folding those gives the likelihood of each
 * number of wins, from which the win, the draw and the ranked scores are read.
 */
import { doppelChance, itnSiegchance, mannschaftsStaerke } from "@/federation/rating/win-chance";
import { matchesJeBegegnung, siegSchwelle } from "../competition";
import type { MeetingFormat, Score } from "../rows";
import { verteilungFalten } from "./boards";
import { aufstellung, type LineupEstimate } from "./lineup-estimate";
import { kaderAnalyse, type SquadPlayer, type TeamSeason } from "./squad-analysis";

/** How a meeting may end, seen from the own team. */
export interface MeetingChance {
  chance: number;
  wahrscheinlichsterAusgang: Score;
  /** All other scores, the likeliest first. */
  weitere: (Score & { p: number })[];
  /** Some of it rests on a guess. */
  geschaetzt: boolean;
  /** Null where there is no draw. */
  gleichstand: number | null;
  matches: number;
  /** Of each board, singles first. */
  jeMatch: number[];
  aufstellungEigene: LineupEstimate;
  aufstellungFremde: LineupEstimate;
}

type Rated = Pick<SquadPlayer, "itn">;
type Single = Rated | null | undefined;
type Pair = readonly Rated[] | null | undefined;

export const singlesChance = (own: Single, other: Single): number | null =>
  own?.itn == null || other?.itn == null ? null : itnSiegchance(own.itn, other.itn);

/**
 * A pair with a player missing has no strength, and its board then counts as unknown.
 */
const strengthOf = (pair: Pair): number | null =>
  pair?.[0] && pair[1] ? mannschaftsStaerke(pair[0].itn, pair[1].itn) : null;

export function doublesChance(own: Pair, other: Pair): number | null {
  const [meanMine, meanTheirs] = [strengthOf(own), strengthOf(other)];
  return meanMine === null || meanTheirs === null ? null : doppelChance({ meanMine, meanTheirs });
}

/** Null without a format, and when no player's rating is known. */
export function begegnungsChance(
  own: TeamSeason,
  other: TeamSeason,
  format: MeetingFormat | null,
): MeetingChance | null {
  const matches = matchesJeBegegnung(format);
  const threshold = siegSchwelle(format);
  if (!format || !matches || !threshold) return null;
  const mine = aufstellung(kaderAnalyse(own), own.liste, format);
  const theirs = aufstellung(kaderAnalyse(other), other.liste, format);
  // `aufstellung` fills both line-ups to the format's counts, nulls included, so the same index
  // means the same board on both sides.
  const boards = [
    ...mine.einzel.map((player, i) => singlesChance(player, theirs.einzel[i])),
    ...mine.doppel.map((pair, i) => doublesChance(pair, theirs.doppel[i])),
  ];
  if (boards.every((chance) => chance === null)) return null;

  // An unknown board counts as even rather than being left out, because the number of entries
  // decides how many wins are possible.
  const jeMatch = boards.map((chance) => chance ?? 0.5);
  const spread = verteilungFalten(jeMatch);
  // The index in the spread is the number of own wins. Equal likelihoods put more own wins first,
  // and `p` is taken off the likeliest score. The cast holds because the spread has at least one
  // entry.
  const [{ p: _, ...likeliest }, ...weitere] = spread
    .map((p, eigene) => ({ eigene, fremde: matches - eigene, p }))
    .sort((a, b) => b.p - a.p || b.eigene - a.eigene) as [
    Score & { p: number },
    ...(Score & { p: number })[],
  ];
  // With 4 boards and a threshold of 3, the chance adds entries 3 and 4, and entry 2 is the draw.
  return {
    chance: spread.slice(threshold).reduce((sum, p) => sum + p, 0),
    wahrscheinlichsterAusgang: likeliest,
    weitere,
    geschaetzt: mine.geschaetzt || theirs.geschaetzt || boards.includes(null),
    gleichstand: matches % 2 === 0 ? spread[matches / 2]! : null,
    matches,
    jeMatch,
    aufstellungEigene: mine,
    aufstellungFremde: theirs,
  };
}
