import { bewerbSchluessel } from "../../league/competition";
import type { PlayerNr } from "../../league/rows";
import { meineSpielerNummern } from "../../meeting/lineup/lineups";
import type { Wish } from "../squad/roles";
import {
  bereitschaften,
  bereitschaftenKapitaen,
  meineBereitschaftenImVerein,
  stand,
} from "../squad/wish-store";
import { stammAnderswo, type WishTally } from "../squad/wishes";
import type { SeasonPlanData } from "./load-plan";

/** How the squad wants to take part in the season, and the user with it. */
export interface PlanWishes {
  /** The user, if on the list. */
  playerId: PlayerNr | null;
  mine: Wish | null;
  /** What a captain entered for the user, who has not answered. */
  captains: Wish | null;
  /** Another team of the same competition for which the user plays regularly. */
  stammBei: string | null;
  tally: WishTally | null;
}

export async function loadWishes({ wir, saison, kader }: SeasonPlanData): Promise<PlanWishes> {
  const numbers = await meineSpielerNummern();
  const [own, entered, inClub, tally] = await Promise.all([
    bereitschaften(wir, saison),
    bereitschaftenKapitaen(wir, saison),
    meineBereitschaftenImVerein(wir.fed, wir.clubNr, saison, numbers),
    stand(wir, saison).catch(() => null),
  ]);
  const playerId = numbers.find((id) => kader.some((player) => player.playerId === id)) ?? null;
  const saidIn = (rows: typeof own) => rows.find(({ player_id }) => player_id === playerId)?.wunsch ?? null;
  return {
    playerId,
    mine: saidIn(own),
    captains: saidIn(entered),
    stammBei: stammAnderswo(wir.mannschaft, inClub, bewerbSchluessel),
    tally,
  };
}
