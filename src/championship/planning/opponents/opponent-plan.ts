import { placesOf } from "../../league/competition";
import type { MeetingFormat, PlayerNr } from "../../league/rows";
import { besteAufstellung, planChance, platzChancen, reihungsPlatz, wechselHebel } from "./lineup-chance";
import {
  byItn,
  type PlanOverviewRow,
  type PlayerWithForm,
  planbarerKader,
  type SeasonPlanPlayer,
} from "./season-plan";

/** Somebody who could still play, and what that would change. */
export interface Candidate {
  spieler: SeasonPlanPlayer;
  /** The place in the lineup. */
  nummer: number | null;
  /** Whom the player would replace, once the lineup is full. */
  statt: SeasonPlanPlayer | null;
  /** Of the lineup with this player. */
  chance: number | null;
  istBeste: boolean;
  /** The plan with this player; null when it cannot take one. */
  danach: PlayerNr[] | null;
}

/** The own side of a planned meeting. */
export interface OpponentPlan {
  /** In the order of the lineup. */
  geplant: SeasonPlanPlayer[];
  istVoll: boolean;
  beste: SeasonPlanPlayer[] | null;
  /** The best ones are planned already. */
  istBeste: boolean;
  gegnerkader: PlayerWithForm[];
  /** Our chance at each place of the singles. */
  platzChancen: (number | null)[];
  kandidaten: Candidate[];
}

export function opponentPlan(
  { geplant: ids, gegnerkader }: Pick<PlanOverviewRow, "geplant" | "gegnerkader">,
  squad: readonly SeasonPlanPlayer[],
  format: MeetingFormat | null,
): OpponentPlan {
  const isPlanned = ({ playerId }: SeasonPlanPlayer) => ids.includes(playerId);
  const available = planbarerKader(squad);
  const geplant = squad.filter(isPlanned).sort(byItn);
  const others = available.filter((player) => !isPlanned(player)).sort(byItn);
  const istVoll = geplant.length >= placesOf(format);
  const levers = istVoll ? wechselHebel(geplant, others, gegnerkader, format) : [];
  const beste = besteAufstellung(available, format);

  const candidateOf = (spieler: SeasonPlanPlayer): Candidate => {
    const lever = levers.find(({ rein }) => rein === spieler.playerId);
    const canJoin = spieler.itn !== null && (!istVoll || lever !== undefined);
    return {
      spieler,
      nummer: reihungsPlatz(geplant, spieler),
      statt: geplant.find(({ playerId }) => playerId === lever?.raus) ?? null,
      chance: istVoll ? (lever?.chance ?? null) : planChance([...geplant, spieler], gegnerkader, format),
      istBeste: !!beste?.includes(spieler),
      danach: canJoin ? [...ids.filter((id) => id !== lever?.raus), spieler.playerId] : null,
    };
  };
  return {
    geplant,
    istVoll,
    beste,
    istBeste: beste?.length === geplant.length && beste.every(isPlanned),
    gegnerkader: [...gegnerkader].sort(byItn),
    platzChancen: platzChancen(geplant, gegnerkader, format),
    kandidaten: others.map(candidateOf),
  };
}
