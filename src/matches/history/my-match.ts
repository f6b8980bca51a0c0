import { istKampflos } from "@/federation/rating/itn";
import { awaitsRating, ratedChange } from "@/federation/rating/pending-itn";
import { partieErwartung } from "@/federation/rating/win-chance";
import type { MatchSource } from "@/session/types";
import { isDoubles, isFinished, playedDay } from "@/store/local-matches";
import { seenFrom } from "@/store/seen-from";
import type { GltaFixtureRef, MatchRow, RatingSystemId } from "@/store/types";
import type { TourMatch } from "../tour-stats/types";
import { ergebnisSaetze } from "./set-text";

/** The user's own ITN in one match. */
export interface ItnMove {
  before: number | null;
  /** Null while the match is not rated. */
  delta: number | null;
  after: number | null;
  /** The federation left the result out of the rating. */
  discarded: boolean;
}

/** One match of the user's history, from a federation or recorded on this device. */
export interface MyMatch {
  source: MatchSource;
  /** YYYY-MM-DD, or an empty text. */
  playedOn: string;
  event: string | null;
  /** Null on old ÖTV rows, which are singles. */
  single: boolean | null;
  won: boolean | null;
  opponents: string[];
  partner: string | null;
  /** The sets from the user's side, "6:4 3:6". */
  result: string | null;
  walkover: boolean;
  /** The ÖTV's key of the match. */
  matchKey: string | null;
  /** The place in a GLTA draw. */
  gltaFixture?: GltaFixtureRef | null;

  // Federation matches only.
  /** Somebody gave up. A recording says so in its result. */
  retired?: boolean;
  /** The chance that the ratings gave the user before the match. */
  erwartung?: number | null;
  eventKey?: string;
  /** First and last day of a GLTA tournament. */
  eventFrom?: string | null;
  eventTo?: string | null;
  ort?: string | null;
  consolation?: boolean | null;
  /** The federation's numbers, parallel to `opponents`. */
  opponentIds?: (string | null)[];
  opponentItns?: (number | null)[];
  partnerId?: string | null;
  partnerItn?: number | null;
  opponentItn?: number | null;
  itn?: ItnMove;
  /** The user's own recording of this very match. */
  eigeneAkteId?: string;

  // Recordings on this device only.
  ratingSystem?: RatingSystemId;
  kind?: "itn" | "fun";
  /** The match's id once the backend has it. */
  localId?: string | null;
  /** The match's id. */
  akteId?: string;
  /** It was begun from its match in an ÖTV draw. */
  isDrawn?: boolean;
  /** It belongs to one of the user's own tournaments, which no federation rates. */
  isOwnTournament?: boolean;
}

/** What a federation match says nothing about counts as rated. */
export const kindOf = ({ kind }: Pick<MyMatch, "kind">): "itn" | "fun" => kind ?? "itn";

// --- Federation matches ---

const isPlace = (...numbers: unknown[]) => numbers.every(Number.isSafeInteger);

/** The place of a GLTA match in its draw, where it is fully known. */
export function gltaAdresseAus({
  source,
  eventKey,
  drawNo,
  round,
  matchIdx,
}: TourMatch): GltaFixtureRef | null {
  const tournamentGuid = eventKey.trim();
  if (source !== "glta" || !tournamentGuid || !isPlace(drawNo, round, matchIdx)) return null;
  return { tournamentGuid, drawNo: drawNo!, round: round!, matchIdx: matchIdx! };
}

function itnOf({
  source,
  date,
  itnBefore: before,
  itnAfter: after,
  itnDelta,
  discarded,
}: TourMatch): ItnMove | undefined {
  const row = { played_on: date, fed_rank: before, itn_after: after, fed_rank_delta: itnDelta };
  const delta = ratedChange(row);
  if (source !== "oetv" || (delta === null && !awaitsRating(row))) return undefined;
  return { before, delta, after, discarded: discarded === true };
}

const PLAIN_SETS = /^[1-9]?\d:[1-9]?\d( [1-9]?\d:[1-9]?\d)*$/;

/** The ÖTV's text also has the sets that ended in a tiebreak or were one; the figures leave those out. */
function resultOf({ source, result, setScores }: TourMatch): string | null {
  // Most results are written like this already, and a career has thousands.
  if (source === "oetv" && result && PLAIN_SETS.test(result)) return result;
  const sets = source === "oetv" ? ergebnisSaetze(result).saetze : setScores;
  return sets.map(({ own, opp }) => `${own}:${opp}`).join(" ") || null;
}

export function fromTour(match: TourMatch): MyMatch {
  const glta = match.source === "glta";
  const itn = itnOf(match);
  return {
    source: match.source,
    playedOn: match.date,
    event: match.eventName,
    eventKey: match.eventKey,
    eventFrom: glta ? (match.dateFrom ?? null) : null,
    eventTo: glta ? (match.dateTo ?? null) : null,
    ort: match.city ?? match.country,
    single: match.single,
    won: match.won,
    opponents: match.opponents,
    opponentIds: match.opponentIds,
    opponentItns: match.opponentItns,
    opponentItn: match.opponentItn,
    partner: match.partner,
    partnerId: match.partnerId ?? null,
    partnerItn: match.partnerItn ?? null,
    result: resultOf(match),
    walkover: match.walkover,
    retired: match.retired,
    matchKey: match.matchKey,
    consolation: match.consolation ?? null,
    gltaFixture: gltaAdresseAus(match),
    erwartung: partieErwartung({
      has_won: match.won,
      result: match.walkover ? "w.o." : null,
      single: match.single,
      itn_before: match.itnBefore,
      opponent_itn: match.opponentItn,
      partner_itn: match.partnerItn,
      opponent_double_partner_itn: match.opponentItns?.[1],
    }),
    ...(itn && { itn }),
  };
}

// --- Recordings on this device ---

/** Null for a match that is not decided, or that the user did not play. */
export function fromLocalRow(row: MatchRow): MyMatch | null {
  const side = row.tracker_side;
  if (!isFinished(row) || !side || !row.winner_side) return null;
  const namesOf = (own: boolean) =>
    row.players.filter((player) => (player.side === side) === own).map(({ display_name }) => display_name);
  const ratingSystem = row.rating_system ?? (row.match_kind === "itn" ? "itn" : undefined);
  return {
    source: "local",
    playedOn: playedDay(row),
    event: row.oetv_tournament_name ?? row.tournament ?? null,
    single: !isDoubles(row),
    won: row.winner_side === side,
    opponents: namesOf(false).filter(Boolean),
    partner: isDoubles(row) ? namesOf(true)[1] || null : null,
    result: seenFrom(side, row.score_summary),
    walkover: istKampflos(row.score_summary),
    matchKey: null,
    ...(ratingSystem && { ratingSystem }),
    kind: row.match_kind,
    localId: row.synced ? row.id : null,
    akteId: row.id,
    isDrawn: !!row.oetv_match_key,
    isOwnTournament: !!row.tournament_id,
    gltaFixture: row.glta_fixture ?? null,
  };
}

// --- Opponents ---

export interface KnownOpponent {
  name: string;
  /** The federation's number of the player. */
  pid: string | null;
  itn: number | null;
}

export function gegnerMitNummer({ opponents, opponentIds, opponentItns }: MyMatch): KnownOpponent[] {
  return opponents.flatMap((given, i) => {
    const name = given.trim();
    return name ? { name, pid: opponentIds?.[i] ?? null, itn: opponentItns?.[i] ?? null } : [];
  });
}
