import type { ItnMovement } from "@/federation/oetv/itn-movements";
import { type ItnCalculation, itnRechnung } from "@/federation/rating/itn";
import { type ItnDayChain, istWirksam, tagesKette } from "@/federation/rating/itn-history";
import type { PlayerModelProfile } from "@/federation/rating/profiles";
import { partieErwartung } from "@/federation/rating/win-chance";
import type { OetvMatchRow, OetvPlayerMatchRow } from "@/federation/types";
import { satzSpalten, siegerZeile } from "@/matches/card/card-model";
import type { OetvMatchDetail } from "@/matches/file/oetv-match-detail";
import { ergebnisSaetze } from "@/matches/history/set-text";
import { setFigures } from "@/matches/tour-stats/tour-match";
import { OHNE_WERT, type ScoreRow } from "@/ui/display";
import type { MatchHeaderPlayer, MatchHeaderSide } from "@/ui/match-header/types";
import { dossierZiel } from "@/ui/view-kit/navigation";

/** A player as the federation lists him in a match. */
export interface ListedPlayer {
  name: string;
  id: string | null;
  itn: number | null;
  du?: boolean;
  /** What the match did to his ITN, where its row says so. */
  rechnung?: ItnCalculation | null;
}

/** A match from the federation's records, seen from the player on top. */
export interface ListedMatch {
  tag: string | null;
  bewerb: string | null;
  result: string | null;
  won: boolean | null;
  single: boolean | null;
  discarded: boolean;
  oben: ListedPlayer[];
  unten: ListedPlayer[];
  /** The chance that the ratings gave the upper side. */
  siegchance: number | null;
}

type Text = string | null | undefined;

const listed = (name: Text, id: Text, itn: number | null): ListedPlayer[] =>
  name?.trim() ? [{ name, id: id?.trim() || null, itn }] : [];

/** Where nobody knows the names there is still the ITN. */
const orNobody = (players: ListedPlayer[], itn: number | null): ListedPlayer[] =>
  players.length > 0 ? players : [{ name: OHNE_WERT, id: null, itn }];

/** One of the user's own matches. Until it is rated, the current ITN stands for the one before it. */
export function ownListedMatch(
  { match: row, ich }: Pick<OetvMatchDetail, "match" | "ich">,
  user: string,
  partnerItn: number | null,
  currentItn: number | null,
): ListedMatch {
  const itn = row.itn_before ?? currentItn;
  const rechnung = itnRechnung({ fed_rank: row.itn_before, fed_rank_delta: row.itn_delta });
  const opponents = [
    ...listed(row.opponent_name, row.opponent_id, row.opponent_itn),
    ...listed(row.opponent_double_partner, row.opponent_double_partner_id, row.opponent_double_partner_itn),
  ];
  return {
    tag: row.played_on,
    bewerb: row.tournament,
    result: row.result,
    won: row.has_won,
    single: row.single,
    discarded: row.discarded === true,
    oben: [
      { name: ich.name ?? user, id: ich.nu, itn, du: true, rechnung },
      ...listed(row.double_partner, row.partner_id, partnerItn),
    ],
    unten: orNobody(opponents, row.opponent_itn),
    siegchance: partieErwartung({ ...row, itn_before: itn }),
  };
}

/** A match from another player's records, which say less about the partner. */
export function playerListedMatch(row: OetvPlayerMatchRow, name: string): ListedMatch {
  const opponents = [
    ...listed(row.opponent_name, row.opponent_id, row.opponent_rank),
    ...listed(row.opponent_partner_name, row.opponent_partner_id, row.opponent_partner_rank),
  ];
  return {
    tag: row.played_on,
    bewerb: row.event,
    result: row.result,
    won: row.won,
    single: row.single,
    discarded: row.discarded === true,
    oben: [
      { name, id: row.player_id, itn: row.fed_rank, rechnung: itnRechnung(row) },
      ...listed(row.partner_name, null, row.partner_rank),
    ],
    unten: orNobody(opponents, row.opponent_rank),
    siegchance: partieErwartung({
      has_won: row.won,
      result: row.result,
      single: row.single,
      itn_before: row.fed_rank,
      partner_itn: row.partner_rank,
      opponent_itn: row.opponent_rank,
      opponent_double_partner_itn: row.opponent_partner_rank,
    }),
  };
}

/** What is known of the players beside the match, by their number. */
export interface PlayerExtras {
  profile: ReadonlyMap<string, PlayerModelProfile>;
  bewegungen: ReadonlyMap<string, ItnMovement>;
}

export interface ListedMatchHead {
  oben: MatchHeaderSide;
  unten: MatchHeaderSide;
  sieger: ScoreRow | null;
}

export function headOfListed(match: ListedMatch, { profile, bewegungen }: PlayerExtras): ListedMatchHead {
  const sets = satzSpalten(match.result);
  const player = ({ id, rechnung, ...shown }: ListedPlayer): MatchHeaderPlayer => {
    const move = id ? bewegungen.get(id) : null;
    return {
      ...shown,
      form: id ? profile.get(id)?.form : null,
      rechnung:
        rechnung ?? (move ? itnRechnung({ fed_rank: move.vorher, fed_rank_delta: move.delta }) : null),
      ziel: id && !shown.du ? dossierZiel(id) : null,
    };
  };
  return {
    oben: { spieler: match.oben.map(player), saetze: sets.oben },
    unten: { spieler: match.unten.map(player), saetze: sets.unten },
    sieger: siegerZeile(match.won, match.result),
  };
}

/** Sets and games, the upper side's first; null where the result has none. */
export function setsAndGames(result: string | null): { saetze: string | null; spiele: string | null } {
  const { setScores, setsWon, setsLost, gamesWon, gamesLost } = setFigures(ergebnisSaetze(result).saetze);
  return {
    saetze: setScores.length > 0 ? `${setsWon}:${setsLost}` : null,
    spiele: gamesWon + gamesLost > 0 ? `${gamesWon}:${gamesLost}` : null,
  };
}

/** Where a day of several matches is likely to end, while the federation has not combined them yet. */
export function provisionalDay(
  rows: readonly OetvMatchRow[],
): (Pick<ItnDayChain, "ende" | "delta"> & { partien: number }) | null {
  const chain = tagesKette([...rows]);
  if (!chain?.eingefroren) return null;
  const { ende, delta, schritte } = chain;
  return { ende, delta, partien: schritte.filter(({ zeile }) => istWirksam(zeile)).length };
}
