/*
 * Writes one knock-out draw as rows in the form the tour publishes. drawRows makes a row for each
 * tie, takes scores from the outcomes where there are any, and then adds the byes, which byesOf
 * infers from gaps in the first round.
 */
import type { GltaDrawMatchRow, GltaDrawSide } from "@/federation/types";
import { dayAfter, TODAY } from "../days";
import type { Tie } from "../knock-out";
import type { Outcome } from "../match-play";
import type { TourPlayer } from "./players";

export type Entrant = TourPlayer[];

/** Row of a draw as the tour publishes it; the folded names are the backend's own. */
export type DrawRow = Omit<GltaDrawMatchRow, "namen_gefaltet">;

/**
 * Entrants and ties are compared by reference: `seeds` must hold the very arrays used in `ties`,
 * and `outcomes` the very tie objects, or seeds and scores are not found.
 */
export interface DrawSheet {
  guid: string;
  start: string;
  drawNo: number;
  label: string;
  seeds: readonly Entrant[];
  ties: readonly Tie<Entrant>[];
  /** Missing for matches to come. */
  outcomes: ReadonlyMap<Tie<Entrant>, Outcome>;
}

/** Where an event does not name its draws, equal labels belong together. */
export const eventNamesDraw = (drawNo: number): boolean => drawNo % 3 > 0;

/** One round a day; what does not fit is played on the last. */
export const dayOfRound = (start: string, round: number): string => dayAfter(start, Math.min(round - 1, 3));

const STATUS = { played: "", walkover: "Walkover", retired: "Retired" } as const;

/** Typed by people. */
const CLOCKS = ["9:30", "11:00 AM", "2:30 PM", "not before 5 pm", "16:00"];

const BYE: GltaDrawSide = {
  names: [],
  player_ids: [],
  nationalities: [],
  seed: null,
  won: false,
  bye: true,
};

export function drawRows(sheet: DrawSheet): DrawRow[] {
  const { guid, start, drawNo, label, seeds, ties, outcomes } = sheet;
  const common = {
    tournament_guid: guid,
    draw_no: drawNo,
    draw_label: eventNamesDraw(drawNo) ? label.replace("'", "&#39;") : label,
    superseded_at: null,
  };
  const sideOf = (entrant: Entrant | null, won = false): GltaDrawSide => ({
    names: entrant?.map(({ name }) => name) ?? [],
    player_ids: entrant?.map(({ guid }) => guid) ?? [],
    nationalities: entrant?.map(({ nation }) => nation) ?? [],
    seed: entrant && seeds.includes(entrant) ? seeds.indexOf(entrant) + 1 : null,
    won,
    bye: false,
  });
  const matches = ties.map((tie): DrawRow => {
    // The winner is tested for null before the sides are compared, because in an undecided tie an
    // unknown side is null as well and would otherwise count as having won.
    const { round, nr, sides, winner } = tie;
    const outcome = outcomes.get(tie);
    // Rounds after the fourth share its day. A match without an outcome shows this day only if it
    // is today.
    const day = dayOfRound(start, round);
    return {
      ...common,
      round,
      match_idx: nr - 1,
      side_top: sideOf(sides[0], winner !== null && sides[0] === winner),
      side_bottom: sideOf(sides[1], winner !== null && sides[1] === winner),
      sets: (outcome?.sets ?? []).map(({ games: [top, bottom] }) => ({
        top,
        bottom,
        won_by: top > bottom ? "top" : "bottom",
      })),
      status: outcome ? STATUS[outcome.end] : "",
      played_on: outcome || day === TODAY ? day : null,
      start_time: CLOCKS[(nr + round) % CLOCKS.length] ?? null,
      court: `Court ${nr}`,
    };
  });
  const unplayed = { sets: [], status: "", played_on: null, start_time: null, court: null };
  const byes = byesOf(ties).map(
    ({ nr, entrant }): DrawRow => ({
      ...{ ...common, ...unplayed, round: 1, match_idx: nr - 1 },
      side_top: sideOf(entrant),
      side_bottom: BYE,
    }),
  );
  return [...matches, ...byes];
}

/** Who went straight to the second round, with the place in the first that stayed free. */
function byesOf(ties: readonly Tie<Entrant>[]): { nr: number; entrant: Entrant }[] {
  // First-round places that have a tie. An entrant in round two whose place is missing here had no
  // opponent before.
  const taken = new Set(ties.filter(({ round }) => round === 1).map(({ nr }) => nr));
  return ties
    .filter(({ round }) => round === 2)
    .flatMap(({ nr, sides }) =>
      sides.flatMap((entrant, index) => {
        // Two neighbouring first-round places feed one second-round tie: number 3 draws on places
        // 5 and 6, its top side on 5.
        const place = nr * 2 - 1 + index;
        return entrant && !taken.has(place) ? [{ nr: place, entrant }] : [];
      }),
    );
}
