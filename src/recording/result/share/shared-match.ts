import { dotted } from "@/common/dotted";
import { fmtDayMonth } from "@/i18n/formats";
import type { Language } from "@/i18n/language";
import type { Translate } from "@/i18n/translate";
import { playedDay } from "@/store/local-matches";
import { matchSystemLabel } from "@/store/rating-systems";
import type { MatchRow, Side } from "@/store/types";
import { parseScoreSummary } from "@/ui/score/score-summary";

/** One set of one side. */
export interface SharedSet {
  games: string;
  /** Its points in the tiebreak, where the score names them. */
  tiebreak: string | null;
  isLost: boolean;
}

export interface SharedSide {
  side: Side;
  names: string[];
  sets: SharedSet[];
  isWinner: boolean;
  isLoser: boolean;
}

const namesOf = ({ players }: MatchRow, side: Side): string[] =>
  players.flatMap((player) => (player.side === side && player.display_name.trim()) || []);

/** Both sides as pictures of a match show them, side A first. */
export function sharedSides(match: MatchRow): SharedSide[] {
  const { cols } = parseScoreSummary(match.score_summary);
  const { winner_side: winner } = match;
  return (["A", "B"] as const).map((side) => ({
    side,
    names: namesOf(match, side),
    sets: cols.map((col) => ({
      games: side === "A" ? col.a : col.b,
      tiebreak: side === "A" ? col.supA : col.supB,
      isLost: col.winner !== null && col.winner !== side,
    })),
    isWinner: winner === side,
    isLoser: winner !== null && winner !== side,
  }));
}

export const sharedDay = (match: MatchRow, lang: Language): string => fmtDayMonth(playedDay(match), lang);

/** What was at stake, and that somebody gave up. */
export function sharedKind(match: MatchRow, t: Translate): string {
  const { retired } = parseScoreSummary(match.score_summary);
  return dotted(matchSystemLabel(match) ?? t("setup.fun"), retired && t("result.retired"));
}

const initialed = (name: string): string => {
  const [first = "", ...rest] = name.split(/\s+/);
  return rest.length > 0 ? `${[...first][0]}. ${rest.join(" ")}` : name;
};

/** Names are fitted to the usual small phone, so that the picture is the same on all larger ones. */
export const fittedWidth = (screen: number): number => Math.min(screen, 360);

/** About how wide a bold capital letter is, as a share of its size. */
const LETTER = 0.64;

const longestOf = (sides: readonly SharedSide[]): number =>
  Math.max(1, ...sides.flatMap(({ names }) => names.map((name) => name.length)));

/**
 * The sides as they fit a place of some width, and the size for their names. If one name is too long, every first name
 * shrinks to its initial, and then all of them a little: a surname that is cut off tells less.
 */
export function fitNames(
  sides: readonly SharedSide[],
  width: number,
  [smallest, largest]: readonly [number, number],
): { sides: SharedSide[]; size: number } {
  const sizeFor = (fitted: readonly SharedSide[]) => width / (longestOf(fitted) * LETTER);
  const fitted =
    sizeFor(sides) < largest
      ? sides.map((side) => ({ ...side, names: side.names.map(initialed) }))
      : [...sides];
  return { sides: fitted, size: Math.max(smallest, Math.min(largest, sizeFor(fitted))) };
}
