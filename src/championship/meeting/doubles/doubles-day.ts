import { groupBy } from "@/common/group-by";
import { personName } from "@/federation/person-name";
import type { BoardRow, ListRow, MeetingFormat, PlayerNr } from "../../league/rows";
import { type BoardPlayer, playersOf, spielart, withPositions } from "../../league/strength/boards";
import type { FrequentPair } from "../../league/strength/squad-analysis";
import type { LineupPlace } from "../lineup/lineups";
import { type DoublesPattern, gegnerAusMuster, musterFuer, standKlasse } from "./patterns";
import {
  type DoublesPair,
  type DoublesPlan,
  type DoublesPlanResult,
  type DoublesPlayer,
  doppelPlaene,
  paar,
} from "./plans";

/** A board that the federation knows, as our side sees it. */
export interface MatchLine {
  doppel: boolean;
  position: number;
  eigene: BoardPlayer[];
  fremde: BoardPlayer[];
  /** Null until it is decided. */
  gewonnen: boolean | null;
}

export const matchZeilen = (boards: readonly BoardRow[], heim: boolean): MatchLine[] =>
  withPositions(boards).map(({ board, position }) => {
    const players = (home: boolean) => playersOf(board, home).filter(({ id }) => id?.trim());
    return {
      doppel: spielart(board.game_type) === "double",
      position,
      eigene: players(heim),
      fremde: players(!heim),
      gewonnen: board.winner_side === null ? null : board.winner_side === (heim ? 1 : 2),
    };
  });

/** Puts players together from what their team's list knows of them. */
function playersFrom(list: readonly ListRow[]) {
  const listed = new Map(list.map((row) => [row.player_id, row]));
  return (playerId: PlayerNr, tagesPosition: number | null = null, name?: string | null): DoublesPlayer => {
    const row = listed.get(playerId);
    const known = (row && personName(row)) || name;
    return { playerId, name: known || playerId, itn: row?.fed_rank ?? null, tagesPosition };
  };
}

/** Who has which singles that day: as played, else as lined up, else by the list. */
function dayPlaces(
  lines: readonly MatchLine[],
  lineup: readonly LineupPlace[],
  list: readonly ListRow[],
  format: MeetingFormat | null,
): [PlayerNr, number | null][] {
  const played = lines.flatMap(({ doppel, position, eigene }) =>
    doppel ? [] : eigene.map(({ id }): [PlayerNr, number] => [id, position]),
  );
  if (played.length > 0) return played;
  const linedUp = lineup.filter(({ rolle }) => rolle === "einzel");
  if (linedUp.length > 0) return linedUp.map(({ player_id, position }) => [player_id, position]);
  return list
    .filter(({ rank }) => rank !== null)
    .sort((a, b) => a.rank! - b.rank!)
    .slice(0, format?.einzel ?? 0)
    .map(({ player_id }, i) => [player_id, i + 1]);
}

/** Our players for the doubles. */
export function unserFeld(
  lines: readonly MatchLine[],
  lineup: readonly LineupPlace[],
  list: readonly ListRow[],
  format: MeetingFormat | null,
): DoublesPlayer[] {
  const places = new Map(dayPlaces(lines, lineup, list, format));
  for (const { player_id, rolle } of lineup) {
    if (rolle !== "einzel" && !places.has(player_id)) places.set(player_id, null);
  }
  const player = playersFrom(list);
  // Whoever stands in for another team's player is not on the list.
  const names = new Map(lines.flatMap(({ eigene }) => eigene.map(({ id, name }) => [id, name])));
  return [...places].map(([id, place]) => player(id, place, names.get(id)));
}

/** The score before the doubles that are still open. */
export interface OpenDoubles {
  /** How many matches the score counts. */
  basis: number;
  offen: number;
  /** Our wins: as they are, or half of them until all is played. */
  standStart: number;
  isKnown: boolean;
  /** The sums of our players' places on the boards that are decided. */
  gespielteSummen: (number | null)[];
}

export function openDoubles(
  lines: readonly MatchLine[],
  { einzel, doppel }: MeetingFormat,
  squad: readonly DoublesPlayer[],
): OpenDoubles {
  const decided = lines.filter(({ gewonnen }) => gewonnen !== null);
  const decidedDoubles = decided.filter((line) => line.doppel).length;
  const basis = einzel + decidedDoubles;
  const isKnown = basis > 0 && decided.length >= basis;
  const sumOn = (board: number): number | null => {
    const line = lines.find((one) => one.doppel && one.position === board);
    const [a, b, more] = line?.eigene.map(({ id }) => squad.find(({ playerId }) => playerId === id)) ?? [];
    return a && b && !more ? paar(a, b).platzsumme : null;
  };
  return {
    basis,
    offen: Math.max(0, doppel - decidedDoubles),
    standStart: isKnown ? decided.filter(({ gewonnen }) => gewonnen).length : Math.floor(basis / 2),
    isKnown,
    gespielteSummen: Array.from({ length: decidedDoubles }, (_, i) => sumOn(i + 1)),
  };
}

export interface OpposingPairs {
  /** By board: the published ones, else the pairs that they send most. */
  gegner: (DoublesPair | null)[];
  /** The published ones alone. */
  gegnerEcht: (DoublesPair | null)[];
}

const pairMaker = (list: readonly ListRow[]) => {
  const player = playersFrom(list);
  return ([a, b]: readonly PlayerNr[], names: readonly (string | null)[]): DoublesPair | null =>
    a && b ? paar(player(a, null, names[0]), player(b, null, names[1])) : null;
};

export function opposingPairs(
  lines: readonly MatchLine[],
  doubles: number,
  frequent: readonly FrequentPair[],
  list: readonly ListRow[],
): OpposingPairs {
  const makePair = pairMaker(list);
  const published = Array.from({ length: doubles }, (_, i) =>
    lines.find(({ doppel, position }) => doppel && position === i + 1),
  );
  const gegnerEcht = published.map((line) => {
    const players = line?.fremde ?? [];
    return makePair(
      players.map(({ id }) => id),
      players.map(({ name }) => name),
    );
  });
  const usual = gegnerAusMuster(gegnerEcht, { paare: frequent }, makePair, doubles);
  return { gegner: published.map((line, i) => (line ? gegnerEcht[i]! : usual[i]!)), gegnerEcht };
}

/** What the doubles of one meeting are planned with. */
export interface DoublesDay extends OpenDoubles, OpposingPairs {
  format: MeetingFormat;
  kader: DoublesPlayer[];
  muster: DoublesPattern[];
  fremdeListe: ListRow[];
}

export interface DoublesAdvice extends DoublesPlanResult {
  /** How the opponents lined up in this standing, if they ever did. */
  muster: DoublesPattern | null;
}

/** What to do if we have won so many of the matches before the open doubles. */
export function adviceFor(day: DoublesDay, eigene: number): DoublesAdvice {
  const { format, kader, gegnerEcht, offen, gespielteSummen, fremdeListe } = day;
  const fremde = Math.max(0, day.basis - eigene);
  // The patterns tell what they did when they were ahead, which is when we are behind.
  const found = musterFuer(day.muster, standKlasse(fremde, eigene));
  const muster = found?.paare.length ? found : null;
  const gegner = muster
    ? gegnerAusMuster(gegnerEcht, muster, pairMaker(fremdeListe), format.doppel)
    : day.gegner;
  const plans = doppelPlaene({
    format,
    spieler: kader,
    gegner,
    stand: { eigene, fremde },
    offeneDoppel: offen,
    gespielteSummen,
  });
  return { ...plans, muster };
}

/** A lineup with a plan's doubles. Players of the plan's squad who are not in it join it. */
export function withDoubles(
  lineup: readonly LineupPlace[],
  squad: readonly DoublesPlayer[],
  { bretter }: Pick<DoublesPlan, "bretter">,
): LineupPlace[] {
  const boardOf = new Map(
    bretter.flatMap((board) => board.paar.spieler.map((one) => [one.playerId, board.nr])),
  );
  const linedUp = new Set(lineup.map(({ player_id }) => player_id));
  return [
    ...lineup.map(({ player_id, rolle, position }) => ({ player_id, rolle, position })),
    ...squad
      .filter(({ playerId }) => !linedUp.has(playerId))
      .map(({ playerId, tagesPosition }) => ({
        player_id: playerId,
        rolle: tagesPosition === null ? ("doppel" as const) : ("einzel" as const),
        position: tagesPosition,
      })),
  ].map((place) => ({ ...place, doppel_brett: boardOf.get(place.player_id) ?? null }));
}

/** The names of the pairs that a lineup has, board by board. Who is not in the squad that day is left out. */
export function pairsIn(lineup: readonly LineupPlace[], squad: readonly DoublesPlayer[]): string[][] {
  const nameOf = new Map(squad.map(({ playerId, name }) => [playerId, name]));
  const boards = groupBy(
    lineup.filter(({ doppel_brett }) => doppel_brett !== null),
    ({ doppel_brett }) => doppel_brett!,
  );
  return [...boards]
    .sort(([a], [b]) => a - b)
    .map(([, pair]) => pair.flatMap(({ player_id }) => nameOf.get(player_id) ?? []))
    .filter((names) => names.length > 0);
}
