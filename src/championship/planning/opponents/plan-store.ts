import { backend } from "@/backend/client";
import { alleSeiten } from "@/backend/pages";
import type { PlanTeamRef, PlayerNr } from "../../league/rows";
import type { PlanRow } from "./plan-keys";

const plans = () => backend.from("mm_saisonplan");

type Key = Partial<Omit<PlanRow, "player_id">>;

// In the order in which the players were put in.
const readPlans = (key: Key, players?: readonly PlayerNr[]): Promise<PlanRow[]> =>
  alleSeiten((from, to) => {
    const rows = plans()
      .select("fed, club_nr, mannschaft, saison, gegner_club_nr, gegner_mannschaft, player_id")
      .match(key);
    return (players ? rows.in("player_id", players) : rows).order("id").range(from, to);
  });

export const planDerMannschaft = (team: PlanTeamRef, saison: string): Promise<PlanRow[]> =>
  readPlans({ fed: team.fed, club_nr: team.clubNr, mannschaft: team.mannschaft, saison });

/** What all teams of a club plan. */
export const plaeneDesVereins = (fed: string, clubNr: string, saison: string): Promise<PlanRow[]> =>
  readPlans({ fed, club_nr: clubNr, saison });

/** Where these players are planned, whoever plans them. */
export const meinePlaene = async (players: readonly PlayerNr[], saison: string): Promise<PlanRow[]> =>
  players.length > 0 ? readPlans({ saison }, players) : [];

/**
 * Replaces the plan against one opponent. One that is refused leaves the old one in place, as happens when the players are
 * not those that were `seen` any more.
 */
export async function aufstellungSetzen(
  team: PlanTeamRef,
  season: string,
  opponent: PlanTeamRef,
  players: readonly PlayerNr[],
  seen?: readonly PlayerNr[],
): Promise<void> {
  const { error } = await backend.rpc("mm_saisonplan_ersetzen", {
    p_fed: team.fed,
    p_club_nr: team.clubNr,
    p_mannschaft: team.mannschaft,
    p_saison: season,
    p_gegner_club_nr: opponent.clubNr,
    p_gegner_mannschaft: opponent.mannschaft,
    p_spieler: [...players],
    ...(seen ? { p_gesehen: [...seen] } : {}),
  });
  if (error) throw error;
}

/** Whether another captain has planned something else since. */
export const isOvertaken = (error: unknown): boolean =>
  (error as { hint?: unknown } | null)?.hint === "planChanged";

export const aufstellungLeeren = (team: PlanTeamRef, season: string, opponent: PlanTeamRef): Promise<void> =>
  aufstellungSetzen(team, season, opponent, []);

/** Takes a player out of the plans against every opponent. */
export async function ausPlanNehmen(team: PlanTeamRef, saison: string, playerId: PlayerNr): Promise<void> {
  const { error } = await plans().delete().match({
    fed: team.fed,
    club_nr: team.clubNr,
    mannschaft: team.mannschaft,
    saison,
    player_id: playerId,
  });
  if (error) throw error;
}
