import { compareText } from "@/common/compare-text";
import { dotted } from "@/common/dotted";
import { sum } from "@/common/numbers";
import { doppelChance, mannschaftsStaerke } from "@/federation/rating/win-chance";
import { OHNE_WERT } from "@/ui/display";
import { matchesJeBegegnung, siegSchwelle, type TextRef } from "../../league/competition";
import type { MeetingFormat, PlayerNr, Score } from "../../league/rows";
import { verteilungFalten } from "../../league/strength/boards";
import type { LineupRuleFinding } from "../lineup/lineup-rules";

/** The most players that plans are made of. */
export const MM_DOPPEL_HOECHSTENS = 10;
/** The most ways to fill the open boards that are compared. */
const MM_DOPPEL_KANDIDATEN = 20_000;
export const MM_DOPPEL_VORSCHLAEGE = 12;

export interface DoublesPlayer {
  playerId: PlayerNr;
  name: string;
  itn: number | null;
  /** The singles board that the player has that day. */
  tagesPosition: number | null;
}

export interface DoublesPair {
  spieler: readonly [DoublesPlayer, DoublesPlayer];
  platzsumme: number | null;
  itnMittel: number | null;
}

export const paar = (a: DoublesPlayer, b: DoublesPlayer): DoublesPair => ({
  spieler: [a, b],
  platzsumme: a.tagesPosition === null || b.tagesPosition === null ? null : a.tagesPosition + b.tagesPosition,
  itnMittel: mannschaftsStaerke(a.itn, b.itn),
});

// --- What the open doubles must bring ---

export interface DoublesTarget {
  /** The meeting can still be won, or only drawn, or it is decided and the margin is left. */
  art: "sieg" | "gleichstand" | "hoehe";
  /** How many of the open doubles that takes. */
  brauchen: number | null;
  offen: number;
  /** The open doubles are the last ones. */
  ersteBrettNr: number;
  stand: Score;
}

const isCount = (value: number): boolean => Number.isInteger(value) && value >= 0;

export function doppelZiel(
  format: MeetingFormat | null,
  stand: Score,
  offen = format?.doppel ?? 0,
): DoublesTarget | null {
  const [matches, threshold] = [matchesJeBegegnung(format), siegSchwelle(format)];
  if (!format || matches === null || threshold === null) return null;
  if (![offen, stand.eigene, stand.fremde].every(isCount) || offen > format.doppel) return null;
  const [toWin, toDraw] = [threshold - stand.eigene, matches / 2 - stand.eigene];
  const isInReach = (wins: number) => Number.isInteger(wins) && wins > 0 && wins <= offen;
  const target = { offen, ersteBrettNr: format.doppel - offen + 1, stand };
  if (isInReach(toWin)) return { art: "sieg", brauchen: toWin, ...target };
  if (isInReach(toDraw)) return { art: "gleichstand", brauchen: toDraw, ...target };
  return { art: "hoehe", brauchen: null, ...target };
}

// --- The order that the federation asks for ---

/** The first board with a lower sum than the one before it; -1 when there is none. What is unknown breaks no order. */
const firstFall = (sums: readonly (number | null)[]): number =>
  sums.findIndex((places, i) => places !== null && places < (sums[i - 1] ?? 0));

/** The players' singles places, added up for each pair, must not fall from one board to the next. */
export function pruefeDoppelReihung(
  pairs: readonly DoublesPair[],
  gespielteSummen: readonly (number | null)[] = [],
): LineupRuleFinding {
  const placeless = pairs
    .flatMap(({ spieler }) => spieler)
    .find(({ tagesPosition }) => tagesPosition === null);
  const finding = (bestanden: boolean | null, text: TextRef) =>
    ({ art: "doppelSumme", bestanden, text }) as const;
  if (placeless) {
    return finding(null, { schluessel: "mm.doppel.regel.ohnePlatzziffer", werte: { name: placeless.name } });
  }
  const sums = [...gespielteSummen, ...pairs.map(({ platzsumme }) => platzsumme)];
  const found = firstFall(sums);
  if (found < 0) {
    const summen = dotted(...sums.map((places) => String(places ?? OHNE_WERT)));
    return finding(true, { schluessel: "mm.doppel.regel.haelt", werte: { summen } });
  }
  return finding(false, {
    schluessel: "mm.doppel.regel.faellt",
    werte: { brett: found + 1, summe: sums[found] ?? 0, vorher: sums[found - 1] ?? 0 },
  });
}

// --- Plans ---

export interface PlannedBoard {
  nr: number;
  paar: DoublesPair;
  gegner: DoublesPair | null;
  /** Our chance on this board. */
  p: number | null;
}

export interface DoublesPlan {
  bretter: PlannedBoard[];
  /** The chance to reach the target, where there is one. */
  zielChance: number | null;
  /** How many doubles it wins on average. */
  erwartet: number;
  regel: LineupRuleFinding;
  /** Who sits out. */
  draussen: DoublesPlayer[];
}

export interface DoublesPlanRequest {
  format: MeetingFormat | null;
  spieler: readonly DoublesPlayer[];
  /** By board, as far as they are known or expected. */
  gegner: readonly (DoublesPair | null)[];
  stand: Score;
  offeneDoppel: number;
  /** Of the doubles that are decided. */
  gespielteSummen?: readonly (number | null)[];
}

export interface DoublesPlanResult {
  ziel: DoublesTarget | null;
  /** The best ones first. */
  plaene: DoublesPlan[];
  verfuegbar: number;
  /** How many players the plans are made of. */
  betrachtet: number;
}

const pairsAmong = (players: number): number => (players * (players - 1)) / 2;

/** In how many ways so many players fill the open boards. */
const waysToFill = (players: number, open: number): number =>
  open === 0 ? 1 : pairsAmong(players) * waysToFill(players - 2, open - 1);

function feldGroesse(open: number): number {
  let size = 2 * open;
  while (size < MM_DOPPEL_HOECHSTENS && waysToFill(size + 1, open) <= MM_DOPPEL_KANDIDATEN) size += 1;
  return size;
}

const LAST = Number.MAX_SAFE_INTEGER;

const vorauswahl = (players: readonly DoublesPlayer[], size: number): DoublesPlayer[] =>
  [...players]
    .sort(
      (a, b) =>
        (a.tagesPosition ?? LAST) - (b.tagesPosition ?? LAST) ||
        (a.itn ?? LAST) - (b.itn ?? LAST) ||
        compareText(a.playerId, b.playerId),
    )
    .slice(0, size);

const brettChance = (own: DoublesPair, other: DoublesPair | null): number | null =>
  own.itnMittel === null || other?.itnMittel == null
    ? null
    : doppelChance({ meanMine: own.itnMittel, meanTheirs: other.itnMittel });

/** What counts for a board of which nothing is known. */
const EVEN = 0.5;

export function doppelPlaene({
  format,
  spieler,
  gegner,
  stand,
  offeneDoppel,
  gespielteSummen = [],
}: DoublesPlanRequest): DoublesPlanResult {
  const ziel = doppelZiel(format, stand, offeneDoppel);
  const verfuegbar = spieler.length;
  if (!ziel || ziel.offen === 0 || verfuegbar < 2 * ziel.offen) {
    return { ziel, plaene: [], verfuegbar, betrachtet: 0 };
  }
  const field = vorauswahl(spieler, feldGroesse(ziel.offen));
  const decided = ziel.ersteBrettNr - 1;
  const opponents = Array.from({ length: ziel.offen }, (_, board) => gegner[decided + board] ?? null);
  const playedSums = gespielteSummen.slice(0, decided);
  const plaene = bestLineups(field, ziel, opponents, playedSums).map((pairs): DoublesPlan => {
    const bretter = pairs.map((own, board) => {
      const other = opponents[board] ?? null;
      return { nr: ziel.ersteBrettNr + board, paar: own, gegner: other, p: brettChance(own, other) };
    });
    const chances = bretter.map(({ p }) => p ?? EVEN);
    const chosen = new Set(pairs.flatMap((own) => own.spieler));
    return {
      bretter,
      zielChance: ziel.brauchen === null ? null : sum(verteilungFalten(chances).slice(ziel.brauchen)),
      erwartet: sum(chances),
      regel: pruefeDoppelReihung(pairs, playedSums),
      draussen: spieler.filter((player) => !chosen.has(player)),
    };
  });
  return { ziel, plaene, verfuegbar, betrachtet: field.length };
}

/** A pair that could play, with what is asked about it thousands of times. */
interface Candidate {
  pair: DoublesPair;
  ids: string;
  /** Both players, as bits of the field. */
  players: number;
  /** On each open board. */
  chances: number[];
}

interface Ranked {
  pairs: DoublesPair[];
  /** The chance to reach the target. */
  reach: number;
  wins: number;
}

const isBetter = (reach: number, wins: number, than: Ranked): boolean =>
  reach > than.reach || (reach === than.reach && wins > than.wins);

/**
 * The best lineups for the open boards. Three boards can be filled in 18,900 ways and every tap of the stepper asks
 * anew: each pair's chances are computed once, the boards are filled one by one, and what cannot get among the best is
 * left before its last board is tried.
 */
function bestLineups(
  field: readonly DoublesPlayer[],
  { offen, brauchen }: DoublesTarget,
  opponents: readonly (DoublesPair | null)[],
  playedSums: readonly (number | null)[],
): DoublesPair[][] {
  const candidates = field.flatMap((a, i) =>
    field.slice(i + 1).map((b, k): Candidate => {
      const pair = paar(a, b);
      return {
        pair,
        ids: `${a.playerId}+${b.playerId}`,
        players: (1 << i) | (1 << (i + 1 + k)),
        chances: opponents.map((other) => brettChance(pair, other) ?? EVEN),
      };
    }),
  );
  const lastBoard = offen - 1;
  const strongest = Math.max(...candidates.map(({ chances }) => chances[lastBoard]!));
  // Equal lineups come in the order of their ids, joined by "|". The first of them stay.
  const inOrder = (end: string) => [...candidates].sort((a, b) => compareText(a.ids + end, b.ids + end));
  const [before, atEnd] = [inOrder("|"), inOrder("")];
  const placeless = field.reduce(
    (bits, { tagesPosition }, i) => (tagesPosition === null ? bits | (1 << i) : bits),
    0,
  );
  const best: Ranked[] = [];

  const fillFrom = (chosen: readonly Candidate[]): void => {
    const isLast = chosen.length === lastBoard;
    const chances = chosen.map((candidate, board) => candidate.chances[board]!);
    const wins = sum(chances);
    const spread = verteilungFalten(chances);
    // The chance to reach the target when the last board is lost, and when it is won.
    const ifLost = brauchen === null ? 0 : sum(spread.slice(brauchen));
    const ifWon = brauchen === null ? 0 : sum(spread.slice(brauchen - 1));
    const reachWith = (chance: number) => ifLost * (1 - chance) + ifWon * chance;
    const isAmongBest = (chance: number) =>
      best.length < MM_DOPPEL_VORSCHLAEGE || isBetter(reachWith(chance), wins + chance, best.at(-1)!);
    if (isLast && !isAmongBest(strongest)) return;

    const taken = chosen.reduce((bits, { players }) => bits | players, 0);
    const sums = [...playedSums, ...chosen.map(({ pair }) => pair.platzsumme)];
    const hasFallen = firstFall(sums) >= 0;
    const lastSum = sums.at(-1) ?? 0;
    for (const next of isLast ? atEnd : before) {
      const { pair, players } = next;
      const chance = next.chances[lastBoard]!;
      if (players & taken || (isLast && !isAmongBest(chance))) continue;
      // With a player who has no place, now or on a later board, the order cannot be checked.
      const isFree = (isLast ? taken | players : -1) & placeless;
      if (!isFree && (hasFallen || (pair.platzsumme ?? lastSum) < lastSum)) continue;
      if (!isLast) {
        fillFrom([...chosen, next]);
        continue;
      }
      const lineup = {
        pairs: [...chosen.map((one) => one.pair), pair],
        reach: reachWith(chance),
        wins: wins + chance,
      };
      const place = best.findIndex((other) => isBetter(lineup.reach, lineup.wins, other));
      best.splice(place < 0 ? best.length : place, 0, lineup);
      best.length = Math.min(best.length, MM_DOPPEL_VORSCHLAEGE);
    }
  };
  fillFrom([]);
  return best.map(({ pairs }) => pairs);
}
