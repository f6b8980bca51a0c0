import type { MatchFormat } from "@/federation/match-format";
import type { Random } from "./random";

type Side = 0 | 1;
export type Games = [number, number];

export interface SetPlayed {
  games: Games;
  /** Points of the side that lost the set's tiebreak. */
  tiebreak?: number;
}

export interface Outcome {
  winner: Side;
  sets: SetPlayed[];
  end: "played" | "retired" | "walkover";
}

export const other = (side: Side): Side => (side === 0 ? 1 : 0);

/** Share of the games that one ITN point more wins. */
const GAME_SLOPE = 0.75;
/** Nobody plays as well as yesterday: this spreads results about as widely as the ratings expect. */
const DAY_FORM = 0.9;

/** How many matches end early: half of them by retirement, half before they began. */
const EARLY_ENDS = 0.03;

/** Plays a match between sides that are `edge` ITN points apart; a positive one favours the first. */
export function playMatch(random: Random, edge: number, mode: MatchFormat): Outcome {
  const today = edge + random.normal(0, DAY_FORM);
  const gameChance = 1 / (1 + Math.exp(-GAME_SLOPE * today));
  const takesGame = (): Side => (random.chance(gameChance) ? 0 : 1);
  const takesPoint = (): Side => (random.chance(0.5 + (gameChance - 0.5) / 3) ? 0 : 1);
  if (random.chance(EARLY_ENDS / 2)) return { winner: takesGame(), sets: [], end: "walkover" };

  const toWin = Math.ceil(mode.best_of / 2);
  const won: Games = [0, 0];
  const sets: SetPlayed[] = [];
  while (Math.max(...won) < toWin) {
    const isDecider = won[0] + won[1] === mode.best_of - 1 && mode.final_set_mode === "match_tiebreak";
    const set =
      mode.nur_tiebreaks || isDecider
        ? { games: tiebreak(takesPoint, mode.match_tiebreak_points) }
        : playSet(takesGame, takesPoint, mode);
    sets.push(set);
    won[set.games[0] > set.games[1] ? 0 : 1] += 1;
  }
  const winner = won[0] > won[1] ? 0 : 1;
  return random.chance(EARLY_ENDS / 2) ? giveUp(random, sets, winner) : { winner, sets, end: "played" };
}

/** The same, with a winner who is settled already. */
export function playMatchWonBy(winner: Side, ...match: Parameters<typeof playMatch>): Outcome {
  for (;;) {
    const outcome = playMatch(...match);
    if (outcome.winner === winner && outcome.end === "played") return outcome;
  }
}

function tiebreak(takesPoint: () => Side, to: number): Games {
  const points: Games = [0, 0];
  while (Math.max(...points) < to || Math.abs(points[0] - points[1]) < 2) points[takesPoint()] += 1;
  return points;
}

function playSet(takesGame: () => Side, takesPoint: () => Side, mode: MatchFormat): SetPlayed {
  const { games_per_set: to, tiebreak_at, games_start: start } = mode;
  const tiebreakAt = tiebreak_at ?? to;
  const games: Games = [start, start];
  while (Math.max(...games) < to || Math.abs(games[0] - games[1]) < 2) {
    if (games[0] === tiebreakAt && games[1] === tiebreakAt) {
      const points = tiebreak(takesPoint, 7);
      games[points[0] > points[1] ? 0 : 1] += 1;
      return { games, tiebreak: Math.min(...points) };
    }
    games[takesGame()] += 1;
  }
  return { games };
}

/** The loser stops early in the last set. */
function giveUp(random: Random, sets: SetPlayed[], winner: Side): Outcome {
  const begun: Games = [random.int(1, 3), random.int(0, 2)];
  return { winner, sets: [...sets.slice(0, -1), { games: begun }], end: "retired" };
}

/** The result as the federation writes it, seen from one side. */
export function resultText({ sets, end }: Outcome, from: Side = 0): string {
  if (end === "walkover") return "w.o.";
  const text = sets.map(({ games, tiebreak }) => {
    const score = `${games[from]}:${games[other(from)]}`;
    return tiebreak === undefined ? score : `${score}(${tiebreak})`;
  });
  return [...text, ...(end === "retired" ? ["ret."] : [])].join(" ");
}

/** Reads the sets of a result back. */
export const setsOf = (result: string): SetPlayed[] =>
  [...result.matchAll(/(\d+):(\d+)(?:\((\d+)\))?/g)].map(([, first, second, lost]) => ({
    games: [Number(first), Number(second)],
    ...(lost && { tiebreak: Number(lost) }),
  }));
