/*
 * Loads a team's season plan, keeps it in step with lineups as they are saved, and turns what
 * captains and players do into writes. `useSeasonPlan` holds the plan as read and patches it after
 * a save for the same team and season. `useShownPlan` lays the unsaved lineups over it, so a
 * change is visible before its write has ended. `usePlanActions` sends lineups through one `save`,
 * which reports failures and may reload; a wish takes its own way through `useWish`, with its own
 * load and pending answer.
 */
import { useEffect, useState, useSyncExternalStore } from "react";
import { isConnectionFailure } from "@/backend/failure-text";
import { latestWrites } from "@/loading/latest-writes";
import { type Load, useLoad } from "@/loading/use-load";
import { usePendingWrites } from "@/loading/use-pending-writes";
import type { PlanTeamRef, PlayerNr, TeamId } from "../../league/rows";
import { loadLineupSeason } from "../../league/seasons/load-lineup-season";
import { teamInSeason } from "../../league/seasons/zones";
import { mannschaft, meineMannschaften } from "../../league/teams";
import type { Wish } from "../squad/roles";
import { wunschSetzen } from "../squad/wish-store";
import { planDatenLaden, type SeasonPlanData } from "./load-plan";
import { beginWishes, loadWishes, type PlanWishes } from "./load-wishes";
import type { PlanFailure, TappedAt } from "./plan-failure";
import { alsPlanMannschaft, mannschaftsSchluessel, type PlanMap } from "./plan-keys";
import { isOvertaken } from "./plan-store";
import { isOfSeason, onLineupSaved, saveLineup, unsavedLineups, withLineups } from "./plan-writes";
import { opponentsAhead, planVorschlag } from "./season-plan";

/** Whichever of a team's seasons was asked for, there is one to plan. */
async function loadSeasonPlan(teamId: TeamId): Promise<SeasonPlanData | null> {
  const mine = await meineMannschaften();
  // A team outside the user's own is looked up by itself, so its plan can be opened too.
  const team = mine.find(({ team_id }) => team_id === teamId) ?? (await mannschaft(teamId));
  if (!team) return null;
  const season = await loadLineupSeason(team, mine);
  if (!season) return null;
  const planned = teamInSeason(team, mine, season);
  // Not awaited, so the plan's data is requested without waiting for the wishes.
  beginWishes(alsPlanMannschaft(planned), season);
  return planDatenLaden(planned.team_id, season, mine);
}

/** A team's plan for the season that it plays or that comes next; null when there is none to make. */
export function useSeasonPlan(teamId: TeamId | null, isOpen: boolean): Load<SeasonPlanData | null> {
  const load = useLoad(
    isOpen ? ["mm.plan", teamId] : null,
    async () => (teamId ? loadSeasonPlan(teamId) : null),
    // Roles may have changed on the screen that was opened from here.
    "focus",
  );
  const { change } = load;
  // A saved lineup goes straight into the loaded plan, so it stays visible once it is no longer
  // among the unsaved ones. One for another team or season leaves the data as it is.
  useEffect(
    () =>
      onLineupSaved((lineup) =>
        change((data) =>
          data && isOfSeason(lineup, { team: data.wir, saison: data.saison })
            ? { ...data, plan: withLineups(data.plan, [lineup]) }
            : data,
        ),
      ),
    [change],
  );
  return load;
}

export interface PlanActions {
  isWriting: boolean;
  setLineup: (opponent: PlanTeamRef, players: readonly PlayerNr[], at: TappedAt) => void;
  propose: () => void;
  deleteLapsed: () => void;
  /** Undefined until they are read, null when they cannot be. */
  wishes: PlanWishes | null | undefined;
  setWish: (wish: Wish) => void;
}

/** The plan with what is being saved just now. */
export function useShownPlan(data: SeasonPlanData): PlanMap {
  // React compares what `current` returns between renders, so it has to return the same array for
  // as long as nothing has changed.
  const { subscribe, current } = unsavedLineups;
  const unsaved = useSyncExternalStore(subscribe, current, current);
  const season = { team: data.wir, saison: data.saison };
  return withLineups(
    data.plan,
    unsaved.filter((lineup) => isOfSeason(lineup, season)),
  );
}

type Lineup = readonly [opponent: PlanTeamRef, players: readonly PlayerNr[]];

/**
 * What captains and players do with a plan. All of it shows at once and is saved behind the scenes; `setFailure` hears
 * what could not be saved.
 */
export function usePlanActions(
  data: SeasonPlanData,
  reload: () => unknown,
  setFailure: (failure: PlanFailure | null) => void,
): PlanActions {
  // `asRead` goes along with each lineup as the state of the plan that the change was based on; a
  // write can then be refused as overtaken.
  const { wir, saison, kapitaen, planAsRead: asRead } = data;
  const [isDeleting, setDeleting] = useState(false);
  const own = useWish(data);

  /** False when something could not be stored. */
  const save = async (lineups: readonly Lineup[], at: TappedAt): Promise<boolean> => {
    if (!kapitaen) return false;
    setFailure(null);
    // Waits for all the writes even if one fails. With three lineups and one refusal the other two
    // still run to their end, and a single message is shown for the lot.
    const results = await Promise.allSettled(
      lineups.map(([gegner, spieler]) => saveLineup({ team: wir, saison, gegner, spieler, asRead })),
    );
    const failures = results.flatMap((result) => (result.status === "rejected" ? [result.reason] : []));
    if (failures.length === 0) return true;
    setFailure({ at, text: failures.some(isOvertaken) ? "refusal.planChanged" : "mm.plan.fehler" });
    // Without a connection the plan could not be read either, and would leave the screen.
    if (!failures.some(isConnectionFailure)) await reload();
    return false;
  };

  return {
    isWriting: isDeleting || own.isWriting,
    setLineup: (opponent, players, at) => void save([[opponent, players]], at),
    propose: () => {
      // Opponents without a meeting left are not proposed for, so their stored lineups stay.
      const ahead = opponentsAhead(data.gegner);
      const proposal = planVorschlag(data.kader, ahead, data.format);
      const lineups = ahead.map(
        ({ mannschaft }): Lineup => [mannschaft, proposal.get(mannschaftsSchluessel(mannschaft)) ?? []],
      );
      // An empty lineup is what `deleteLapsed` sends to remove one. Without this filter, a squad
      // too small for any proposal would clear the lineups that are already there.
      void save(
        lineups.filter(([, players]) => players.length > 0),
        "propose",
      );
    },
    deleteLapsed: async () => {
      setDeleting(true);
      const lapsed = (data.uebernahme?.verfallen ?? []).map(({ gegner }): Lineup => [gegner, []]);
      // After a failure `save` has already reloaded where that makes sense, so the reload here is
      // for success alone.
      if (await save(lapsed, "lapsed")) await reload();
      setDeleting(false);
    },
    wishes: own.wishes,
    setWish: async (wish) => {
      setFailure(null);
      if (!(await own.setWish(wish))) setFailure({ at: "wish", text: "mm.bereit.fehler" });
    },
  };
}

interface OwnWish extends Pick<SeasonPlanData, "wir" | "saison"> {
  player: PlayerNr;
  wish: Wish;
}

/**
 * One writer for the whole module, so writes from several mounted hooks meet in the same place,
 * told apart by team and season.
 */
const wishWrites = latestWrites<OwnWish>((_, { wir, saison, player, wish }) =>
  wunschSetzen(wir, saison, player, wish),
);

function useWish(data: SeasonPlanData) {
  const { wir, saison } = data;
  const key = ["mm.plan.wishes", mannschaftsSchluessel(wir), saison];
  const { data: loaded, failed, change } = useLoad(key, () => loadWishes(data));
  const { pending, write } = usePendingWrites<Wish>();
  const mine = pending.get("own");
  // The answer being saved covers the loaded one. Wishes that were read once stay even if a later
  // load fails; null is for a failure with nothing to show.
  return {
    wishes: loaded ? { ...loaded, ...(mine ? { mine } : {}) } : failed ? null : undefined,
    isWriting: mine !== undefined,
    setWish: async (wish: Wish): Promise<boolean> => {
      const player = loaded?.playerId;
      // Without a player there is nothing to store, and true keeps the caller from reporting a
      // failure.
      if (!player) return true;
      // The loaded answer is changed after the write has succeeded. If the write fails, the
      // earlier answer is still there to go back to.
      return write("own", wish, async () => {
        await wishWrites.set(JSON.stringify(key), { wir, saison, player, wish });
        change((before) => ({ ...before, mine: wish }));
      });
    },
  };
}
