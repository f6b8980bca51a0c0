/*
 * Converts the rows of both federations into one match shape, told from the user's side, so that
 * the statistics need not know either row layout. ÖTV results are text that is split into sets,
 * while GLTA rows carry sets by draw side and have to be turned towards the player first. Both
 * paths then add up their sets in the same way. An ÖTV row always gives a match; a GLTA row may
 * give null.
 */
import { sum } from "@/common/numbers";
import type { GltaTournamentShort } from "@/federation/glta/cached-loaders";
import { gltaEigeneSeite, hasWinner, partieDatum } from "@/federation/glta/draw-matches";
import { istConsolationDraw } from "@/federation/glta/draws";
import { type GltaPerson, gltaPeople, isSamePerson } from "@/federation/glta/person";
import { istKampflos } from "@/federation/rating/itn";
import type { GltaDrawMatchRow, OetvMatchRow } from "@/federation/types";
import type { Language } from "@/i18n/language";
import { translate } from "@/i18n/translate";
import { ergebnisSaetze, istAufgabe } from "../history/set-text";
import type { SetGames, TourMatch } from "./types";

type SetFigures = Pick<TourMatch, "setsWon" | "setsLost" | "gamesWon" | "gamesLost" | "setScores">;

/** What the sets of a match add up to. */
export const setFigures = (setScores: SetGames[]): SetFigures => ({
  setsWon: setScores.filter(({ own, opp }) => own > opp).length,
  setsLost: setScores.filter(({ own, opp }) => own < opp).length,
  gamesWon: sum(setScores.map(({ own }) => own)),
  gamesLost: sum(setScores.map(({ opp }) => opp)),
  setScores,
});

/** Whatever is not a plain set is left out. */
export function parseSets(result: string | null | undefined): SetFigures {
  const sets = (result ?? "").split(/\s+/).flatMap((token) => {
    // A token that does not match gives an empty array, which leaves both numbers undefined.
    const [, own, opp] = /^(\d+)[:-](\d+)$/.exec(token) ?? [];
    // These are still strings, so "0" is truthy and a 6:0 set is kept.
    return own && opp ? [{ own: Number(own), opp: Number(opp) }] : [];
  });
  return setFigures(sets);
}

/** Whether a match says something about the player: it was played and is part of the rating. */
export const zaehlt = ({ walkover, discarded }: Pick<TourMatch, "walkover" | "discarded">): boolean =>
  !walkover && discarded !== true;

/** One of the account's own ÖTV matches. */
export function oetvToTourMatch(row: OetvMatchRow, lang: Language = "de"): TourMatch {
  const tournament = row.tournament?.trim();
  // This reader also takes sets with tiebreak points, such as "6:7(5)", which `parseSets` would
  // drop.
  const sets = setFigures(ergebnisSaetze(row.result).saetze);
  // Name, number and ITN are filtered as one entry, so the three lists made from it below stay
  // parallel when a name is missing.
  const opponents = [
    { name: row.opponent_name, id: row.opponent_id, itn: row.opponent_itn },
    {
      name: row.opponent_double_partner,
      id: row.opponent_double_partner_id,
      itn: row.opponent_double_partner_itn,
    },
  ].flatMap(({ name, id, itn }) => (name ? [{ name, id: id ?? null, itn: itn ?? null }] : []));
  // The spread has to come before `setsWon` and `setsLost`, so that counts stored in the row win
  // over those from the text; games and set scores still come from the text. For the key, `||`
  // after the trimmed name lets an empty one fall through to the day, which keeps matches without
  // a tournament apart by date.
  return {
    source: "oetv",
    eventKey: row.tournament_key ?? (tournament || `oetv:${row.played_on ?? ""}`),
    eventName: tournament || translate(lang, "common.noTournament"),
    date: row.played_on ?? "",
    single: row.single,
    won: row.has_won,
    ...sets,
    setsWon: row.sets_won ?? sets.setsWon,
    setsLost: row.sets_lost ?? sets.setsLost,
    result: row.result,
    opponents: opponents.map(({ name }) => name),
    opponentIds: opponents.map(({ id }) => id),
    opponentItns: opponents.map(({ itn }) => itn),
    opponentItn: row.opponent_itn ?? null,
    partner: row.double_partner || null,
    partnerId: row.partner_id ?? null,
    partnerItn: row.partner_itn ?? null,
    itnBefore: row.itn_before ?? null,
    itnDelta: row.itn_delta ?? null,
    itnAfter: row.itn_after ?? null,
    discarded: row.discarded ?? null,
    country: null,
    city: null,
    walkover: istKampflos(row.result),
    retired: istAufgabe(row.result),
    matchKey: row.match_key ?? null,
  };
}

/** The sets from one side. A set of which neither number is known was not played. */
function gltaSets({ sets }: Pick<GltaDrawMatchRow, "sets">, top: boolean): SetGames[] {
  return (sets ?? []).flatMap((set) => {
    // This has to come before the conversion, because `Number(null)` is 0 and an unplayed set
    // would turn into 0:0.
    if (set.top == null && set.bottom == null) return [];
    // A single null therefore counts as 0: 6 and null become 6:0. Text that is not a number gives
    // NaN and drops the set.
    const [own, opp] = [Number(set.top), Number(set.bottom)];
    if (Number.isNaN(own) || Number.isNaN(opp)) return [];
    return top ? { own, opp } : { own: opp, opp: own };
  });
}

/** A GLTA match from the view of one of its players; null for one that was not played against anybody. */
export function gltaToTourMatch(
  row: GltaDrawMatchRow,
  player: GltaPerson,
  tournament?: GltaTournamentShort | null,
  lang: Language = "de",
): TourMatch | null {
  const side = gltaEigeneSeite(row, player);
  // A bye is treated as having no opponents, which makes the next check return null even if the
  // row names a winner.
  const opponents = side?.gegner?.bye ? [] : gltaPeople(side?.gegner);
  if (!side || opponents.length === 0 || !hasWinner(row)) return null;
  const own = gltaPeople(side.self);
  // The first person on the user's side who is not the player; undefined in singles, which becomes
  // null below.
  const partner = own.find((held) => !isSamePerson(held, player));
  // Everything about ITN is null here, so rating figures have to cope with that. Singles are told
  // by the number of people on the user's own side. The tournament is optional: without it the
  // name is a translated default, and the date is empty if the row gives none either.
  return {
    source: "glta",
    eventKey: row.tournament_guid,
    eventName: tournament?.title || translate(lang, "common.gltaTournament"),
    date: partieDatum(row, tournament) ?? "",
    dateFrom: tournament?.date_from ?? null,
    dateTo: tournament?.date_to ?? null,
    single: own.length <= 1,
    won: side.self.won === true,
    ...setFigures(gltaSets(row, side.oben)),
    opponents: opponents.map(({ name }) => name),
    opponentIds: opponents.map(({ guid }) => guid),
    partner: partner?.name ?? null,
    partnerId: partner?.guid ?? null,
    opponentItn: null,
    itnBefore: null,
    itnDelta: null,
    itnAfter: null,
    discarded: null,
    country: tournament?.country ?? null,
    city: tournament?.city ?? null,
    walkover: istKampflos(row.status),
    retired: row.status?.toLowerCase().includes("retire"),
    matchKey: null,
    consolation: istConsolationDraw(row.draw_no),
    drawNo: row.draw_no,
    round: row.round,
    drawLabel: row.draw_label,
    matchIdx: row.match_idx,
  };
}
