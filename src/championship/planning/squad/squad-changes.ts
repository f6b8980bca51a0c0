/*
 * Turns a captain's change into an updated set of decisions and into the writes that store it.
 * withChange returns new objects and leaves its input alone, so pending changes can be laid one
 * after another over the loaded state. saveChange passes single changes through latestWrites,
 * keyed by team, kind and player, whereas saveSuggestions goes straight to the store with all its
 * roles in one call.
 */
import { latestWrites } from "@/loading/latest-writes";
import type { PlayerNr } from "../../league/rows";
import type { TeamRow } from "../../league/teams";
import { alsPlanMannschaft } from "../opponents/plan-keys";
import { ausPlanNehmen } from "../opponents/plan-store";
import type { SquadDecisions } from "./load-squad";
import { rollenSetzenMehrere, rolleSetzen } from "./role-store";
import type { Role, Wish } from "./roles";
import { wunschFuerSpielerSetzen } from "./wish-store";

/** A captain gives a player a role, or enters a wish that the player has told. */
export type SquadChange = { playerId: PlayerNr } & (
  | { rolle: Role; wunsch?: undefined }
  | { wunsch: Wish; rolle?: undefined }
);

/**
 * A role and a wish for the same player get different keys, such as "role NU2" and "wish NU2", so
 * neither replaces the other.
 */
export const keyOfChange = ({ playerId, rolle }: SquadChange): string =>
  `${rolle ? "role" : "wish"} ${playerId}`;

/** The decisions as they are with a change. */
export function withChange(
  decisions: SquadDecisions,
  { playerId, rolle, wunsch }: SquadChange,
): SquadDecisions {
  const { gesetzt, wuensche } = decisions;
  const { fed, club_nr, name } = decisions.team;
  if (wunsch) {
    return { ...decisions, wuensche: new Map(wuensche).set(playerId, { wunsch, vomKapitaen: true }) };
  }
  const before = gesetzt.find(({ player_id }) => player_id === playerId);
  // The note is carried over because saving a role leaves the stored one as it is; without this it
  // would vanish from the screen until the next load.
  const role = {
    ...{ fed, club_nr, mannschaft: name, player_id: playerId, rolle },
    notiz: before?.notiz ?? null,
    gesetzt_am: new Date().toISOString(),
  };
  // Taking out the earlier row keeps one row per player. If there was none, before is undefined
  // and nothing is filtered out.
  return { ...decisions, gesetzt: [...gesetzt.filter((row) => row !== before), role] };
}

interface TeamChange extends Pick<SquadDecisions, "team" | "saison"> {
  change: SquadChange;
}

const writes = latestWrites<TeamChange>(async (_, { team, saison, change }) => {
  const { playerId, rolle, wunsch } = change;
  const planTeam = alsPlanMannschaft(team);
  // The role is stored before the plan is touched, so a failure further down leaves it in place.
  if (rolle) await rolleSetzen(planTeam, playerId, rolle, undefined, team.team_id);
  // Wishes and plans belong to a season, a role does not: without a season only the role is
  // stored.
  if (!saison) return;
  if (wunsch) await wunschFuerSpielerSetzen(planTeam, saison, playerId, wunsch);
  // Whoever rests can't be planned.
  if (rolle === "ruhend") await ausPlanNehmen(planTeam, saison, playerId);
});

/** Of several changes for a player the last one counts. */
export const saveChange = (change: TeamChange): Promise<void> =>
  writes.set(`${change.team.team_id} ${keyOfChange(change.change)}`, change);

export const saveSuggestions = (
  team: TeamRow,
  suggested: readonly { playerId: PlayerNr; rolle: Role }[],
): Promise<void> => rollenSetzenMehrere(alsPlanMannschaft(team), suggested, team.team_id);
