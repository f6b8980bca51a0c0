/*
 * Works out the finishes that are still possible for an event with GLTA points and what each would
 * bring. `eventScenarios` picks one of three builders by format and finals; they take the progress
 * from the helpers of `event-progress` and leave the event as it is. As results come in, finishes
 * that are out of reach drop from the list.
 */
import { GLTA_BASE_POINTS, gltaTournamentPoints } from "@/federation/glta/points";
import type { TournamentEvent } from "@/store/tournament";
import type { GltaDivision, TournamentRoundCode } from "@/store/types";
import {
  consolationEligible,
  drawSizeOf,
  eventPointsSoFar,
  finishForLossIn,
  isGroupRound,
  koProgress,
  koRounds,
  rrPoints,
  rrState,
} from "../event-progress";

/** What happens in a scenario. */
export type ScenarioKind =
  | { type: "ko_win_all" }
  | { type: "ko_lose_next"; round: TournamentRoundCode }
  | { type: "consolation_win" }
  /** `winner`: of the group, or of the tournament where finals follow. */
  | { type: "rr_finish"; wins: number; winner: boolean };

/** A finish that the event can still end in, with the GLTA points it brings. */
export interface EventScenario {
  /**
   * Has to be unique within one list, as the rows are keyed by it: "rr-2" and "rr-2-tw" have the
   * same wins.
   */
  key: string;
  kind: ScenarioKind;
  points: number;
}

export function eventScenarios(event: TournamentEvent): EventScenario[] {
  const division = event.rating_system === "glta" ? event.glta_division : null;
  if (!division) return [];
  if (event.format !== "round_robin") return knockoutScenarios(event, division);
  const scenarios = event.rr_has_finals ? finalsScenarios(event, division) : groupScenarios(event, division);
  // Sorting in place is fine here, as both builders return a new array on each call. Knock-outs
  // keep the order they are built in.
  return scenarios.sort((a, b) => b.points - a.points);
}

function knockoutScenarios(event: TournamentEvent, division: GltaDivision): EventScenario[] {
  const drawSize = drawSizeOf(event);
  const base = GLTA_BASE_POINTS[division];
  const { wins, lostIn, champion } = koProgress(event);
  const win = (key: string): EventScenario => ({
    key,
    kind: { type: "ko_win_all" },
    points: gltaTournamentPoints(division, drawSize, "winner"),
  });
  const loss = (key: string, round: TournamentRoundCode): EventScenario => ({
    key,
    kind: { type: "ko_lose_next", round },
    points: gltaTournamentPoints(division, drawSize, finishForLossIn(round)!),
  });
  // Adds the base once to the points of the loss that led into the consolation draw, at a base of
  // 100 for instance 0 + 100 after a loss in R32.
  const consolation = (key: string, { points }: EventScenario): EventScenario => ({
    key,
    kind: { type: "consolation_win" },
    points: points + base,
  });

  if (champion) return [win("won")];
  if (lostIn) {
    const out = loss("out", lostIn);
    if (!consolationEligible(event)) return [out];
    if (event.consolation === "won") return [out, consolation("cons-won", out)];
    // A missing value or "playing" leaves the consolation title open; "none" rules it out.
    return event.consolation && event.consolation !== "playing" ? [out] : [out, consolation("cons", out)];
  }
  // One win in a draw of 32 drops R32 and leaves R16, QF, SF and F; turned round, the loss in the
  // final comes first.
  const ahead = koRounds(drawSize).slice(wins.length).reverse();
  const losses = ahead.map((round) => loss(`lose-${round}`, round));
  // After the reversal the last entry is the loss in the opening round. Once a match is won, the
  // way into the consolation draw is no longer offered.
  const first = wins.length === 0 && event.has_consolation ? losses.at(-1) : undefined;
  return [win("win-all"), ...losses, ...(first ? [consolation(`${first.key}-cons`, first)] : [])];
}

/** How many group matches are still to be played. */
const groupMatchesLeft = (event: TournamentEvent): number =>
  Math.max(0, rrState(event).total - event.results.filter(({ round }) => isGroupRound(round)).length);

function groupScenarios(event: TournamentEvent, division: GltaDivision): EventScenario[] {
  const { total, groupWins, groupWinner } = rrState(event);
  const left = groupMatchesLeft(event);
  const finish = (wins: number, winner: boolean, mark = ""): EventScenario => ({
    key: `rr-${wins}${mark}`,
    kind: { type: "rr_finish", wins, winner },
    points: rrPoints(GLTA_BASE_POINTS[division], { wins, winner }),
  });
  // One entry per number of wins that can still be reached: with 1 win and 1 match left these are
  // 1 and 2. Only a full set of wins counts as winning the group here.
  const scenarios = Array.from({ length: left + 1 }, (_, i) => {
    const wins = groupWins + i;
    return wins === total ? finish(wins, true, "-w") : finish(wins, false);
  });
  const best = groupWins + left;
  // With one loss the table can still put the user first.
  const canLeadTable = best > 0 && best === total - 1 && groupWinner !== false;
  return canLeadTable ? [...scenarios, finish(best, true, "-tw")] : scenarios;
}

function finalsScenarios(event: TournamentEvent, division: GltaDivision): EventScenario[] {
  const { groupWins, elimWins, elimRounds, sf, f } = rrState(event);
  const finish = (key: string, wins: number, winner: boolean, points: number): EventScenario => ({
    key,
    kind: { type: "rr_finish", wins, winner },
    points,
  });
  // The finals are over for the user, so a single entry with the points so far remains.
  if (f || (sf && !sf.won) || event.rr_finals_out) {
    const key = f ? (f.won ? "rr-champ" : "rr-finalist") : "rr-groupout";
    return [finish(key, groupWins, f?.won === true, eventPointsSoFar(event))];
  }
  const base = GLTA_BASE_POINTS[division];
  const wins = groupWins + groupMatchesLeft(event);
  // Wins in the finals on the way to the title. After a won SF that is 1 + 1 = 2, so with 2 group
  // wins and a base of 100 the title brings 200 + 200 + 200 = 600. The finalist has one win less.
  const ahead = elimWins + (sf ? 1 : elimRounds);
  return [
    finish("rr-champ", wins, true, rrPoints(base, { wins, elimWins: ahead, winner: true })),
    finish("rr-finalist", wins, false, rrPoints(base, { wins, elimWins: ahead - 1, finalist: true })),
    finish("rr-groupout", groupWins, false, rrPoints(base, { wins: groupWins, elimWins })),
  ];
}
