import { mean, sum } from "@/common/numbers";
import type { FormValue } from "@/federation/rating/form";
import { doppelChance, mannschaftsStaerke, winChance } from "@/federation/rating/win-chance";
import { matchesJeBegegnung, placesOf, siegSchwelle } from "../../league/competition";
import type { MeetingFormat, PlayerNr } from "../../league/rows";
import { verteilungFalten } from "../../league/strength/boards";

/** What the chances of a lineup depend on. */
export interface PlanPlayer {
  playerId: PlayerNr;
  itn: number | null;
  form?: Pick<FormValue, "wert" | "fg"> | null;
  /** The form in doubles. */
  dform?: number | null;
  birthyear?: number | null;
}

/** Below this a meeting counts as lost whoever plays. */
const HOPELESS = 0.15;
/** So likely a meeting should stay won when others get to play. */
const STILL_LIKELY = 0.6;
/** So many free places leave no choice. */
const TIGHT = 2;

const isKnown = (value: number | null | undefined): value is number => Number.isFinite(value);

/** Players in the order in which they line up. Who has no ITN cannot. */
export const gereiht = <Player extends PlanPlayer>(
  players: readonly Player[],
): (Player & { itn: number })[] =>
  players
    .filter((player): player is Player & { itn: number } => isKnown(player.itn))
    .sort((a, b) => a.itn - b.itn);

function singlesChance(mine: PlanPlayer | undefined, theirs: PlanPlayer | undefined): number | null {
  if (!mine || !theirs) return null;
  const chance = winChance({
    myItn: mine.itn,
    theirItn: theirs.itn,
    myGs: mine.form?.wert,
    theirGs: theirs.form?.wert,
    myBirthyear: mine.birthyear,
    theirBirthyear: theirs.birthyear,
  });
  return chance?.p ?? null;
}

const count = (length: number) => Array.from({ length }, (_, i) => i);

/** Our chance at each place of the singles. */
export function platzChancen(
  mine: readonly PlanPlayer[],
  theirs: readonly PlanPlayer[],
  format: MeetingFormat | null,
): (number | null)[] {
  const [ours, others] = [gereiht(mine), gereiht(theirs)];
  return count(format?.einzel ?? 0).map((i) => singlesChance(ours[i], others[i]));
}

/** The mean of what is known of a pair. */
function pairMean(pair: readonly PlanPlayer[], of: (player: PlanPlayer) => number | null | undefined) {
  const known = pair.map(of).filter(isKnown);
  return known.length > 0 ? mean(known) : null;
}

function doublesChance(mine: readonly PlanPlayer[], theirs: readonly PlanPlayer[]): number | null {
  const meanMine = mannschaftsStaerke(mine[0]?.itn, mine[1]?.itn);
  const meanTheirs = mannschaftsStaerke(theirs[0]?.itn, theirs[1]?.itn);
  if (meanMine === null || meanTheirs === null) return null;
  return doppelChance({
    meanMine,
    meanTheirs,
    dformMine: pairMean(mine, ({ dform }) => dform),
    dformTheirs: pairMean(theirs, ({ dform }) => dform),
    formMine: pairMean(mine, ({ form }) => form?.fg),
    formTheirs: pairMean(theirs, ({ form }) => form?.fg),
  });
}

/**
 * How likely a lineup wins the meeting. Doubles are taken as the strongest two, the next two and so on. Null when a
 * board has nobody, or nobody with an ITN.
 */
export function planChance(
  mine: readonly PlanPlayer[],
  theirs: readonly PlanPlayer[],
  format: MeetingFormat | null,
): number | null {
  const threshold = siegSchwelle(format);
  if (!format || !threshold || !matchesJeBegegnung(format)) return null;
  const [ours, others] = [gereiht(mine), gereiht(theirs)];
  if (Math.min(ours.length, others.length) < placesOf(format)) return null;
  const pair = (players: readonly PlanPlayer[], i: number) => players.slice(2 * i, 2 * i + 2);
  const boards = [
    ...count(format.einzel).map((i) => singlesChance(ours[i], others[i])),
    ...count(format.doppel).map((i) => doublesChance(pair(ours, i), pair(others, i))),
  ];
  const known = boards.filter((chance) => chance !== null);
  return known.length < boards.length ? null : sum(verteilungFalten(known).slice(threshold));
}

/** Where a player would line up among others. Equals go first. */
export const reihungsPlatz = (players: readonly PlanPlayer[], me: PlanPlayer): number | null =>
  isKnown(me.itn)
    ? 1 + gereiht(players).filter(({ playerId, itn }) => playerId !== me.playerId && itn <= me.itn!).length
    : null;

/** The strongest players that a meeting takes. */
export function besteAufstellung<Player extends PlanPlayer>(
  players: readonly Player[],
  format: MeetingFormat | null,
): Player[] | null {
  const best = gereiht(players).slice(0, placesOf(format));
  return format && best.length === placesOf(format) ? best : null;
}

/** One player for another. */
export interface SwapLever {
  rein: PlayerNr;
  raus: PlayerNr;
  /** Of the lineup after it. */
  chance: number;
}

/** What each player who is not in the lineup would bring at best, the most useful first. */
export function wechselHebel(
  lineup: readonly PlanPlayer[],
  candidates: readonly PlanPlayer[],
  theirs: readonly PlanPlayer[],
  format: MeetingFormat | null,
): SwapLever[] {
  const bestSwapFor = (candidate: PlanPlayer): SwapLever[] => {
    let best: SwapLever | null = null;
    for (const { playerId: raus } of lineup) {
      const after = [...lineup.filter(({ playerId }) => playerId !== raus), candidate];
      const chance = planChance(after, theirs, format);
      if (chance !== null && chance > (best?.chance ?? -1)) best = { rein: candidate.playerId, raus, chance };
    }
    return best ? [best] : [];
  };
  // Candidates come by ITN, and so do equal levers.
  return gereiht(candidates)
    .flatMap(bestSwapFor)
    .sort((a, b) => b.chance - a.chance);
}

/**
 * How many places of the best lineup can go to others, who come in the order of `queue`, while the meeting stays likely
 * won. All of them when it is lost anyway.
 */
export function freiePlaetze(
  squad: readonly PlanPlayer[],
  queue: readonly PlayerNr[],
  theirs: readonly PlanPlayer[],
  format: MeetingFormat | null,
  target = STILL_LIKELY,
  floor = HOPELESS,
): number {
  const best = besteAufstellung(squad, format);
  const bestChance = best && planChance(best, theirs, format);
  if (!best || bestChance === null) return 0;
  if (bestChance < floor) return best.length;

  const placeInQueue = new Map(queue.map((id, place) => [id, place]));
  const turnOf = ({ playerId }: PlanPlayer) => placeInQueue.get(playerId) ?? queue.length;
  const reserves = gereiht(squad)
    .slice(best.length)
    .sort((a, b) => turnOf(a) - turnOf(b));
  // The weakest leave first.
  const lineupWith = (free: number) => [...best.slice(0, best.length - free), ...reserves.slice(0, free)];
  let free = 0;
  while (free < Math.min(best.length, reserves.length)) {
    const chance = planChance(lineupWith(free + 1), theirs, format);
    if (chance === null || chance < target) break;
    free += 1;
  }
  return free;
}

export type PlanLight = "unbekannt" | "chancenlos" | "eng" | "sicher";

export function planAmpel(
  free: number,
  bestChance: number | null,
  places: number,
  tight = TIGHT,
  floor = HOPELESS,
): PlanLight {
  if (bestChance === null || places <= 0) return "unbekannt";
  if (bestChance < floor) return "chancenlos";
  return free <= tight ? "eng" : "sicher";
}
