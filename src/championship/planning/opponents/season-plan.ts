import type { FormValue } from "@/federation/rating/form";
import { placesOf } from "../../league/competition";
import type { MeetingFormat, PlanTeamRef, PlayerNr, Score } from "../../league/rows";
import type { FrequentPair } from "../../league/strength/squad-analysis";
import type { Role } from "../squad/roles";
import {
  besteAufstellung,
  freiePlaetze,
  type PlanLight,
  type PlanPlayer,
  planAmpel,
  planChance,
} from "./lineup-chance";
import type { ListOrderCheck } from "./opposing-squad";
import { mannschaftsSchluessel, type PlanMap } from "./plan-keys";

export interface PlayerWithForm extends PlanPlayer {
  form?: FormValue | null;
}

/** A player of the own squad. */
export interface SeasonPlanPlayer extends PlayerWithForm {
  name: string;
  kuerzel: string;
  /** Boards played in the season that the plan goes by. */
  einsaetze: number;
  rolle: Role;
}

export interface PlanOpponent {
  mannschaft: PlanTeamRef;
  titel: string;
  /** Who plays for them most, and those players' names. */
  kader: PlayerWithForm[];
  namen: ReadonlyMap<PlayerNr, string>;
  /** Last season's meeting with us. */
  vorjahr: Score | null;
  reihung: ListOrderCheck | null;
  /** The most frequent first. */
  doppelPaare: FrequentPair[];
  /** There is no meeting with them left to plan. */
  isMet: boolean;
}

export const opponentsAhead = (opponents: readonly PlanOpponent[]): PlanOpponent[] =>
  opponents.filter((opponent) => !opponent.isMet);

/** Two letters for a name. */
export function kuerzel(name: string): string {
  const pieces = name.split(/\s+/).filter(Boolean);
  const letters =
    pieces.length > 1 ? [pieces[0], pieces.at(-1)].map((piece) => [...piece!][0]) : [...(pieces[0] ?? "?")];
  return letters.slice(0, 2).join("").toUpperCase();
}

/** Who rests is never planned. */
export const planbarerKader = (squad: readonly SeasonPlanPlayer[]): SeasonPlanPlayer[] =>
  squad.filter(({ rolle }) => rolle !== "ruhend");

/** Against how many opponents each player is planned. */
type Counts = ReadonlyMap<PlayerNr, number>;

function countsIn(plan: PlanMap): Counts {
  const counts = new Map<PlayerNr, number>();
  for (const players of plan.values()) {
    for (const id of new Set(players)) counts.set(id, (counts.get(id) ?? 0) + 1);
  }
  return counts;
}

/** Who should get the next free place: those who are planned and were used least. */
export function warteschlange(squad: readonly SeasonPlanPlayer[], planned: Counts): PlayerNr[] {
  const countOf = ({ playerId }: SeasonPlanPlayer) => planned.get(playerId) ?? 0;
  return planbarerKader(squad)
    .sort(
      (a, b) => countOf(a) - countOf(b) || a.einsaetze - b.einsaetze || a.playerId.localeCompare(b.playerId),
    )
    .map(({ playerId }) => playerId);
}

/** How the plan stands against one opponent. */
export interface PlanOverviewRow {
  gegner: PlanTeamRef;
  titel: string;
  gegnerkader: PlayerWithForm[];
  vorjahr: Score | null;
  ampel: PlanLight;
  /** Places of the best lineup that can go to others. */
  frei: number;
  geplant: readonly PlayerNr[];
  chance: number | null;
  besteChance: number | null;
}

export function planUebersicht(
  squad: readonly SeasonPlanPlayer[],
  opponents: readonly PlanOpponent[],
  plan: PlanMap,
  format: MeetingFormat | null,
): PlanOverviewRow[] {
  const available = planbarerKader(squad);
  const queue = warteschlange(squad, countsIn(plan));
  const best = besteAufstellung(available, format);
  return opponents.map(({ mannschaft, titel, kader, vorjahr }) => {
    const geplant = plan.get(mannschaftsSchluessel(mannschaft)) ?? [];
    const frei = freiePlaetze(available, queue, kader, format);
    const besteChance = best && planChance(best, kader, format);
    return {
      gegner: mannschaft,
      titel,
      gegnerkader: kader,
      vorjahr,
      ampel: planAmpel(frei, besteChance, best?.length ?? 0),
      frei,
      geplant,
      chance: planChance(
        squad.filter(({ playerId }) => geplant.includes(playerId)),
        kader,
        format,
      ),
      besteChance,
    };
  });
}

const NO_ITN = 99;

export const byItn = (a: PlanPlayer, b: PlanPlayer): number => (a.itn ?? NO_ITN) - (b.itn ?? NO_ITN);

/** Who plays how often, the most planned first. */
export function verteilungImPlan(
  squad: readonly SeasonPlanPlayer[],
  plan: PlanMap,
): { spieler: SeasonPlanPlayer; anzahl: number }[] {
  const counts = countsIn(plan);
  return planbarerKader(squad)
    .map((spieler) => ({ spieler, anzahl: counts.get(spieler.playerId) ?? 0 }))
    .sort((a, b) => b.anzahl - a.anzahl || byItn(a.spieler, b.spieler));
}

/**
 * A whole season's lineups. The tightest meetings get the best players first; places that a meeting can spare go to
 * those who have had the fewest.
 */
export function planVorschlag(
  squad: readonly SeasonPlanPlayer[],
  opponents: readonly PlanOpponent[],
  format: MeetingFormat | null,
): PlanMap {
  const available = planbarerKader(squad);
  const needed = placesOf(format);
  const plan = new Map<string, PlayerNr[]>();
  if (!format || available.length < needed) return plan;

  const best = (besteAufstellung(available, format) ?? []).map(({ playerId }) => playerId);
  const freeAgainst = ({ kader }: PlanOpponent, queue: readonly PlayerNr[]) =>
    freiePlaetze(available, queue, kader, format);
  const firstQueue = warteschlange(squad, new Map());
  const tightestFirst = opponents
    .map((opponent) => ({ opponent, free: freeAgainst(opponent, firstQueue) }))
    .sort((a, b) => a.free - b.free);
  for (const { opponent } of tightestFirst) {
    const queue = warteschlange(squad, countsIn(plan));
    const strongest = best.slice(0, needed - freeAgainst(opponent, queue));
    const lineup = [...new Set([...strongest, ...queue])].slice(0, needed);
    plan.set(mannschaftsSchluessel(opponent.mannschaft), lineup);
  }
  return plan;
}
