import { sum } from "@/common/numbers";
import { round3 } from "@/federation/rating/itn";
import { doppelChance, mannschaftsStaerke } from "@/federation/rating/win-chance";
import type { PlayerNr } from "../../league/rows";
import type { FrequentPair, MeetingLineup } from "../../league/strength/squad-analysis";
import { gereiht, type PlanPlayer } from "./lineup-chance";

// Where an opponent is strong, and what that means for our lineup.

/** So many ITN points between the front and the back half make a squad thin behind. */
const TIEFE_SPANNE = 0.8;

export interface SquadDepth {
  /** The mean ITN of the front and of the back half. */
  spitze: number | null;
  ende: number | null;
  spanne: number | null;
  urteil: "vornDicht" | "dicht" | "unbekannt";
}

const mean = (players: readonly { itn: number }[]): number =>
  sum(players.map(({ itn }) => itn)) / players.length;

/** Looks at the `size` strongest players. */
export function kaderTiefe(players: readonly PlanPlayer[], size: number): SquadDepth {
  const best = gereiht(players).slice(0, Math.max(1, size));
  if (best.length < 2) {
    return { spitze: best[0]?.itn ?? null, ende: null, spanne: null, urteil: "unbekannt" };
  }
  const half = Math.ceil(best.length / 2);
  const [spitze, ende] = [mean(best.slice(0, half)), mean(best.slice(half))];
  const spanne = round3(ende - spitze);
  return { spitze, ende, spanne, urteil: spanne >= TIEFE_SPANNE ? "vornDicht" : "dicht" };
}

/** The places of the singles, from 1, where we are at least as likely to win. */
export const chancenLage = (chances: readonly (number | null)[]): number[] =>
  chances.flatMap((chance, i) => (chance !== null && chance >= 0.5 ? i + 1 : []));

export interface ListOrderCheck {
  /** Meetings that can be judged, and those of them in which somebody played above his list place. */
  runden: number;
  auffaellig: number;
}

/** Whether a team lined up in the order of its list. Without all list places, the ITN is what counts. */
export function reihungsPruefung(
  meetings: readonly Pick<MeetingLineup, "plaetze">[],
  listPlaces: ReadonlyMap<PlayerNr, number | null>,
  itns: ReadonlyMap<PlayerNr, number | null>,
): ListOrderCheck {
  const isKnown = (value: number | null | undefined) => value != null;
  const judged = meetings.flatMap(({ plaetze }) => {
    const ids = plaetze
      .filter(({ belegt }) => belegt)
      .sort((a, b) => a.position - b.position)
      .map(({ playerId }) => playerId);
    const values = [listPlaces, itns]
      .map((source) => ids.map((id) => source.get(id)))
      .find((all) => all.every(isKnown)) as number[] | undefined;
    return ids.length < 2 || !values ? [] : [values.some((value, i) => value < (values[i - 1] ?? value))];
  });
  return { runden: judged.length, auffaellig: judged.filter(Boolean).length };
}

export interface DoublesPreviewRow<Player = PlanPlayer> {
  /** From 1. */
  brett: number;
  unser: [Player, Player];
  gegner: FrequentPair | null;
  chance: number | null;
}

/** Our strongest two against the strongest of their usual pairs, and so on. */
export function doppelVorschau<Player extends PlanPlayer>(
  lineup: readonly Player[],
  theirPairs: readonly FrequentPair[],
  doubles: number,
): DoublesPreviewRow<Player>[] {
  const ranked = gereiht(lineup);
  const opponents = theirPairs
    .filter(({ itnMittel }) => itnMittel !== null)
    .sort((a, b) => b.anzahl - a.anzahl)
    .slice(0, doubles)
    .sort((a, b) => a.itnMittel! - b.itnMittel!);
  return Array.from({ length: Math.min(doubles, Math.floor(ranked.length / 2)) }, (_, i) => {
    const [one, other] = [ranked[2 * i]!, ranked[2 * i + 1]!];
    const gegner = opponents[i] ?? null;
    return {
      brett: i + 1,
      unser: [one, other],
      gegner,
      chance:
        gegner &&
        doppelChance({
          meanMine: mean([one, other]),
          meanTheirs: gegner.itnMittel!,
          // Half a pair's form says nothing, just as with its strength.
          dformMine: mannschaftsStaerke(one.dform, other.dform),
        }),
    };
  });
}
