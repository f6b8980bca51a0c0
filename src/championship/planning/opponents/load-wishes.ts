import { bewerbSchluessel } from "../../league/competition";
import type { PlanTeamRef, PlayerNr } from "../../league/rows";
import { meineMannschaften } from "../../league/teams";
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
import { mannschaftsSchluessel } from "./plan-keys";
import { withoutEnteredElsewhere } from "./played-plans";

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

async function readWishes(wir: PlanTeamRef, saison: string) {
  const numbers = await meineSpielerNummern();
  const rows = await Promise.all([
    bereitschaften(wir, saison),
    bereitschaftenKapitaen(wir, saison),
    meineBereitschaftenImVerein(wir.fed, wir.clubNr, saison, numbers).then(async (wishes) =>
      withoutEnteredElsewhere(wishes, await meineMannschaften()),
    ),
    stand(wir, saison).catch(() => null),
  ]);
  return { numbers, rows };
}

const BEGUN_FOR_MS = 10_000;
let begun: { of: string; at: number; answer: ReturnType<typeof readWishes> } | null = null;

const nameOf = (wir: PlanTeamRef, saison: string): string => `${mannschaftsSchluessel(wir)} ${saison}`;

/** Asks for the wishes together with the plan: the card that shows them is there only once the plan is. */
export function beginWishes(wir: PlanTeamRef, saison: string): void {
  const answer = readWishes(wir, saison);
  answer.catch(() => undefined);
  begun = { of: nameOf(wir, saison), at: Date.now(), answer };
}

export async function loadWishes({ wir, saison, kader }: SeasonPlanData): Promise<PlanWishes> {
  const isBegun = begun?.of === nameOf(wir, saison) && Date.now() - begun.at < BEGUN_FOR_MS;
  const answer = isBegun ? begun!.answer : readWishes(wir, saison);
  begun = null;
  const { numbers, rows } = await answer;
  const [own, entered, inClub, tally] = rows;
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
