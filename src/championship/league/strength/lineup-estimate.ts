/*
 * Guesses a team's singles and doubles from its season so far, and fills the gaps from its list.
 * Singles go place by place and doubles pair by pair, each with its own record of who is taken.
 * Both fall back on the same list order, and a fallback marks the estimate as guessed.
 */
import type { ListRow, MeetingFormat, PlayerNr } from "../rows";
import { ausListenSpieler, type SquadAnalysis, type SquadPlayer } from "./squad-analysis";

/** From so many meetings on, a season tells who plays. */
export const MM_RUNDEN_MINDESTENS = 3;

export interface LineupEstimate {
  einzel: (SquadPlayer | null)[];
  doppel: ([SquadPlayer, SquadPlayer] | null)[];
  /** Some of it is not from the season so far. */
  geschaetzt: boolean;
}

const NO_ITN = 99;
const LAST = Number.MAX_SAFE_INTEGER;

/** Among those who play this place most, the one who does so most. */
export function haeufigsterAufPosition(squad: readonly SquadPlayer[], position: number): SquadPlayer | null {
  const candidates = squad.filter(({ haeufigstePosition }) => haeufigstePosition === position);
  return (
    candidates.sort(
      (a, b) =>
        b.einzel - a.einzel ||
        b.einsaetze - a.einsaetze ||
        (a.itn ?? NO_ITN) - (b.itn ?? NO_ITN) ||
        (a.listenplatz ?? LAST) - (b.listenplatz ?? LAST),
    )[0] ?? null
  );
}

const places = (count: number) => Array.from({ length: count }, (_, i) => i + 1);

/** Who will probably play. The same players may play singles and doubles. */
export function aufstellung(
  { kader, runden, doppelPaare }: SquadAnalysis,
  list: readonly ListRow[],
  format: MeetingFormat,
): LineupEstimate {
  const listOrder = [...list].sort((a, b) => (a.rank ?? LAST) - (b.rank ?? LAST)).map(ausListenSpieler);
  // After 2 meetings the squad's history is left out and the list alone decides; after 3 it
  // counts.
  const history = runden >= MM_RUNDEN_MINDESTENS ? kader : [];
  let geschaetzt = history.length === 0;

  const inSingles = new Set<PlayerNr>();
  const einzel = places(format.einzel).map((position) => {
    const usual = haeufigsterAufPosition(history, position);
    const isFree = ({ playerId }: SquadPlayer) => !inSingles.has(playerId);
    const isUsual = usual !== null && isFree(usual);
    if (!isUsual) geschaetzt = true;
    // The first free player of the list may be the usual one for a lower place. That place then
    // finds them taken and turns to the list as well.
    const player = isUsual ? usual : (listOrder.find(isFree) ?? null);
    if (player) inSingles.add(player.playerId);
    return player;
  });

  const inDoubles = new Set<PlayerNr>();
  const doppel: LineupEstimate["doppel"] = [];
  const squad = new Map(history.map((player) => [player.playerId, player]));
  for (const { ids } of history.length > 0 ? doppelPaare : []) {
    const [a, b] = [squad.get(ids[0]), squad.get(ids[1])];
    if (doppel.length >= format.doppel) break;
    // Pairs are taken in the given order, so an earlier pair blocks a later one that shares a
    // player.
    if (!a || !b || ids.some((id) => inDoubles.has(id))) continue;
    doppel.push([a, b]);
    for (const id of ids) inDoubles.add(id);
  }
  const free = listOrder.filter(({ playerId }) => !inDoubles.has(playerId));
  while (doppel.length < format.doppel) {
    geschaetzt = true;
    // With one player left `b` is undefined and the pair becomes null, yet the push still brings
    // the loop to its end.
    const [a, b] = free.splice(0, 2);
    doppel.push(a && b ? [a, b] : null);
  }
  return { einzel, doppel, geschaetzt };
}
