/*
 * Turns the rows of a loaded dossier into cards seen from one player, then into tournaments and
 * duels. gltaCardsOf makes the cards, cardsOf adds the division, and the exported functions sort,
 * group or count them. The player passed in decides whose wins they are: the dossier's own for
 * matchesOf, the user for duelsWith.
 */
import { compareText } from "@/common/compare-text";
import { dotted } from "@/common/dotted";
import { groupBy } from "@/common/group-by";
import type { Disziplin } from "@/federation/discipline";
import { isBetween, istEinzelDraw } from "@/federation/glta/draw-matches";
import { divisionAusDrawLabel, istConsolationDraw } from "@/federation/glta/draws";
import type { GltaPerson } from "@/federation/glta/person";
import { gltaDivisionInfo } from "@/federation/glta/points";
import type { GltaDrawMatchRow } from "@/federation/types";
import type { Translate } from "@/i18n/translate";
import type { MatchCardModel } from "@/matches/card/card-model";
import { ausGltaPartie } from "@/matches/card/glta-card";
import type { Balance } from "@/matches/dossier/figures";
import {
  bilanzAus,
  type GltaDossierMatch,
  gltaDuellBilanz,
  gltaPartie,
  neuesteZuerst,
} from "@/matches/dossier/glta-figures";
import { type GltaMatchLine, matchLine } from "@/matches/history/glta-match-line";
import { gltaRunde } from "@/matches/round-labels";
import type { GltaDossier } from "./load-glta-player";

/** A match with its card, seen from one player. */
export interface GltaCard extends GltaDossierMatch<GltaMatchLine> {
  karte: MatchCardModel;
}

export interface GltaTournamentGroup {
  guid: string;
  title: string;
  /**
   * The tournament's start or else its earliest match; null when neither is known.
   */
  date: string | null;
  /** As they were played. */
  partien: GltaCard[];
  einzel: Balance;
  doppel: Balance;
}

/** The matches that one player played against somebody, as cards. */
export function gltaCardsOf(
  rows: readonly GltaDrawMatchRow[],
  player: GltaPerson,
  tournaments: GltaDossier["tournaments"],
  t: Translate,
): GltaCard[] {
  return rows.flatMap((row) => {
    const tournament = tournaments.get(row.tournament_guid);
    const line = matchLine(row, player);
    const runde = gltaRunde(row.round, row.draw_rounds);
    // A consolation draw passes null as its round, so the card names the consolation instead.
    const karte = ausGltaPartie(row, tournament, player, {
      consolation: t("tournament.consolationGlta"),
      runde: istConsolationDraw(row.draw_no) ? null : t(runde.key, runde.params),
    });
    // A row that yields no line or no card for this player is left out, so the result can be
    // shorter than rows.
    return line && karte ? [{ ...gltaPartie(row, line, tournament), karte }] : [];
  });
}

/** The same cards, each with its draw's division. */
const cardsOf = (
  rows: readonly GltaDrawMatchRow[],
  player: GltaPerson,
  { tournaments }: GltaDossier,
  t: Translate,
): GltaCard[] =>
  gltaCardsOf(rows, player, tournaments, t).map((match) => {
    const { division } = divisionAusDrawLabel(match.m.draw_label);
    // Without a division in the label the suffix is falsy and the card's turnier stays as it was;
    // an empty result becomes null.
    const suffix = division && t("va.dossier.divisionPartie", { d: gltaDivisionInfo(division).label });
    const turnier = dotted(match.karte.turnier, suffix) || null;
    return { ...match, karte: { ...match.karte, turnier } };
  });

/**
 * The dossier is passed twice, first as the player whose view it is, then as the source of the
 * tournaments.
 */
export const matchesOf = (dossier: GltaDossier, t: Translate): GltaCard[] =>
  neuesteZuerst(cardsOf(dossier.matches, dossier, dossier, t));

/** The newest tournament first, those without a date last. */
export function tournamentsOf(
  partien: readonly GltaCard[],
  { tournaments }: GltaDossier,
  t: Translate,
): GltaTournamentGroup[] {
  // A missing start falls back to the earliest known match date: matches on 2026-05-03 and
  // 2026-05-02 give 2026-05-02. The matches are copied before sorting by draw, round and place, as
  // sort works in place. Comparing b with a puts the newest first, and the empty string for a
  // missing date comes last.
  return [...groupBy(partien, ({ m }) => m.tournament_guid)]
    .map(([guid, own]) => ({
      guid,
      title: own[0]?.turnier || t("gw.unknownTournament"),
      date: tournaments.get(guid)?.date_from ?? own.flatMap(({ datum }) => datum ?? []).sort()[0] ?? null,
      partien: [...own].sort(
        (a, b) => a.m.draw_no - b.m.draw_no || a.m.round - b.m.round || a.m.match_idx - b.m.match_idx,
      ),
      einzel: bilanzAus(own, "einzel"),
      doppel: bilanzAus(own, "doppel"),
    }))
    .sort((a, b) => compareText(b.date ?? "", a.date ?? ""));
}

/** The decided matches between the user and the player, with the user's record. */
export function duelsWith(dossier: GltaDossier, disziplin: Disziplin, t: Translate) {
  const { me, matches, h2h } = dossier;
  if (!me) return null;
  // h2h already holds the singles, so only doubles are picked from the matches, and just those
  // with the two on opposite sides.
  const doubles = matches.filter((row) => !istEinzelDraw(row) && isBetween(row, dossier, me));
  const rows = disziplin === "doppel" ? doubles : h2h;
  // The cards are made for me, not for the dossier's player: a match that the player won counts as
  // a loss here.
  return gltaDuellBilanz(neuesteZuerst(cardsOf(rows, me, dossier, t)));
}
