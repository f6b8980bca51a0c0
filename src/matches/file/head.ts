/*
 * Works out the head of a match as seen from a chosen upper side. First the recorded row and the
 * optional federation row are settled into one result, then the players of both sides are put
 * together from stored and official ratings. Winner, sets, chance and rating calculations follow
 * from these. A federation row brings the user's own calculation, and only without one is a
 * forecast tried for both sides.
 */
import { istKampflos, itnRechnung, itnWeight } from "@/federation/rating/itn";
import { partieErwartung } from "@/federation/rating/win-chance";
import type { OetvMatchRow } from "@/federation/types";
import { ITN_SLOTS } from "@/store/itn-slots";
import { isDoubles } from "@/store/local-matches";
import { otherSide } from "@/store/match-config";
import { isItnMatch } from "@/store/rating-systems";
import { seenFrom } from "@/store/seen-from";
import { namenDerSeite } from "@/store/side-names";
import type { MatchRow, Side } from "@/store/types";
import type { ScoreRow } from "@/ui/display";
import type { MatchHeaderPlayer, MatchHeaderSide } from "@/ui/match-header/types";
import { dossierZiel } from "@/ui/view-kit/navigation";
import { satzSpalten, siegerZeile } from "../card/card-model";
import { type FederationPlayer, prognoseRechnungen, verbandsWertungen } from "./sides";
import { statusLokal, zustandDerAkte } from "./status";
import type { MatchFileState, MatchFileStatus } from "./types";

/** What the head of a recorded match shows. */
export interface MatchHead {
  /**
   * Derived from the recorded match alone, while zustand also takes in a result that was reached
   * without play.
   */
  status: MatchFileStatus;
  zustand: MatchFileState;
  oben: MatchHeaderSide;
  unten: MatchHeaderSide;
  /**
   * Null when neither line is marked as the winner, as in an abandoned match or a walkover.
   */
  sieger: ScoreRow | null;
  /** The upper side's chance before the match. */
  siegchance: number | null;
  /** How much of a full match it counts for the ITN. */
  gewicht: number;
  /** The players' new ITN values are a forecast. */
  prognose: boolean;
}

interface Person {
  name: string;
  itn: number | null;
  sicher: boolean;
  /** The ÖTV's number, where its result names the player. */
  id: string | null;
}

/**
 * Names, official players, stored ratings and slots are matched by position: index 0 is the first
 * player of the side, index 1 the partner. The entries from verbandsWertungen must keep the order
 * of the names, because their index picks both the name and the slot.
 */
function personsOf(match: MatchRow, side: Side, official: readonly FederationPlayer[]): Person[] {
  const names = namenDerSeite(match, side);
  const slots = ITN_SLOTS.filter((slot) => slot.side === side);
  const stored = slots.map(({ itn }) => match[itn]);
  return verbandsWertungen(names, official, stored).map(({ itn, id }, i) => {
    // Undefined for a player without a slot and null where nothing was stored. Both count as
    // certain below; only a stored false does not.
    const secure = slots[i] && match[slots[i].secure];
    // Outside the ITN system the rating becomes null here, which also leaves partieErwartung
    // without values to compare.
    return { name: names[i]!, itn: isItnMatch(match) ? itn : null, sicher: secure ?? true, id };
  });
}

/** The players of the user's official result, the user's own side first. */
function officialPlayers(
  verband: OetvMatchRow,
  user: string | undefined,
): [FederationPlayer[], FederationPlayer[]] {
  // The row tells the match from the user's view and does not name the user, so the name comes
  // from the caller. The user's id can stay null, as their own entry gets no link.
  return [
    [
      { name: user ?? null, itn: verband.itn_before, id: null },
      { name: verband.double_partner, itn: verband.partner_itn, id: verband.partner_id },
    ],
    [
      { name: verband.opponent_name, itn: verband.opponent_itn, id: verband.opponent_id },
      {
        name: verband.opponent_double_partner,
        itn: verband.opponent_double_partner_itn,
        id: verband.opponent_double_partner_id,
      },
    ],
  ];
}

/** The result from the upper side, as the federation has it or as it was recorded. */
function resultOf(match: MatchRow, oben: Side, verband: OetvMatchRow | null) {
  const { winner_side, score_summary } = match;
  // For side B a stored 4:6 becomes 6:4, so that the first number belongs to the upper side.
  const recorded = seenFrom(oben, score_summary);
  // An unset winner_side stays null, which means undecided; false means that the upper side lost.
  if (!verband) return { won: winner_side && winner_side === oben, result: recorded, score: recorded };
  const { has_won: won, result } = verband;
  // A row with neither winner nor result is still open. Only score, from which the sets are shown,
  // then falls back to the recording; won and result keep the federation's empty values, so the
  // recorded winner is not passed off as official.
  return { won, result, score: won === null && !result?.trim() ? recorded : result };
}

/** `verband` is the federation's result of the user's own recording; then the user's side is the upper one. */
export function headOfFile(match: MatchRow, oben: Side, verband: OetvMatchRow | null = null): MatchHead {
  const { won, result, score } = resultOf(match, oben, verband);
  const status = statusLokal(match);
  const sieger = siegerZeile(won, result);
  const saetze = satzSpalten(score);
  const gewicht = itnWeight(match);

  const [officialTop, officialBottom] = verband
    ? officialPlayers(verband, namenDerSeite(match, oben)[0])
    : [[], []];
  const topPlayers = personsOf(match, oben, officialTop);
  const bottomPlayers = personsOf(match, otherSide(oben), officialBottom);
  // A federation row rules the forecast out, even for players whose change it does not give.
  const prognose = verband ? null : prognoseRechnungen(topPlayers, bottomPlayers, sieger, gewicht);

  const player = (person: Person, row: ScoreRow, i: number): MatchHeaderPlayer => {
    // The id only serves to build the link and is kept out of what the header receives.
    const { id, ...shown } = person;
    // The user is the first player on the tracker's side. The partner in doubles is not, and
    // without a tracker_side nobody is.
    const du = match.tracker_side === (row === "oben" ? oben : otherSide(oben)) && i === 0;
    // The row's change applies to the user alone: 5.1 before and a delta of −0.09 give 5.010.
    // Other players end up with null here, because the forecast is off whenever this row exists.
    const official =
      verband && du && isItnMatch(match)
        ? itnRechnung({ fed_rank: verband.itn_before, fed_rank_delta: verband.itn_delta })
        : null;
    // The federation's number goes first as it is unambiguous. A name has to be encoded, since a
    // space or slash in it would break the path.
    const ziel = id ? dossierZiel(id) : (`/player/${encodeURIComponent(person.name)}` as const);
    return { ...shown, du, rechnung: official ?? prognose?.[row][i] ?? null, ziel: du ? null : ziel };
  };

  // A result without play goes ahead of the recorded status: a match stored as finished with
  // "w.o." is shown as a walkover.
  return {
    status,
    zustand: zustandDerAkte(istKampflos(result) ? "kampflos" : status),
    oben: { spieler: topPlayers.map((person, i) => player(person, "oben", i)), saetze: saetze.oben },
    unten: { spieler: bottomPlayers.map((person, i) => player(person, "unten", i)), saetze: saetze.unten },
    sieger,
    siegchance: partieErwartung({
      has_won: won,
      result,
      single: !isDoubles(match),
      itn_before: topPlayers[0]?.itn ?? null,
      partner_itn: topPlayers[1]?.itn ?? null,
      opponent_itn: bottomPlayers[0]?.itn ?? null,
      opponent_double_partner_itn: bottomPlayers[1]?.itn ?? null,
    }),
    gewicht,
    prognose: prognose !== null,
  };
}
