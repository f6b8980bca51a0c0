/*
 * Builds a match card from a federation row about any player, who takes the upper side. The result
 * text supplies the sets and the end mark, while names and ratings come from the row.
 */
import { istKampflos, itnRechnung } from "@/federation/rating/itn";
import type { OetvPlayerMatchRow } from "@/federation/types";
import { dossierZiel } from "@/ui/view-kit/navigation";
import { verweisSchluessel } from "../dossier/match-links";
import {
  type CardPerson,
  endMark,
  type MatchCardModel,
  NOBODY,
  satzSpalten,
  siegerZeile,
} from "./card-model";

/**
 * A list of none or one, so that a side can be put together by spreading. A name without an id is
 * shown but leads nowhere.
 */
const opponent = (name: string | null, itn: number | null, id: string | null): CardPerson[] =>
  name ? [{ name, itn, ziel: id ? dossierZiel(id) : null }] : [];

/** The card of a match of any ÖTV player. `tournaments` gives the ids of the tournaments behind the matches. */
export function ausVerbandszeile(
  row: OetvPlayerMatchRow,
  player: { name: string; itn: number | null },
  tournaments?: ReadonlyMap<string, string>,
): MatchCardModel {
  const { result, match_key: key, player_id: pid } = row;
  const sets = satzSpalten(result);
  const link = verweisSchluessel(row.event, row.played_on);
  // The map is keyed by event and day, as in Maiturnier|2025-05-03. Without a key, a map or an
  // entry the tournament is shown without a link.
  const tournamentId = link && tournaments?.get(link);
  // The rating in the row goes before the one passed in, which only fills a gap.
  const own: CardPerson[] = [{ name: player.name, itn: row.fed_rank ?? player.itn, ich: true }];
  if (row.partner_name) own.push({ name: row.partner_name, itn: row.partner_rank });
  const first = opponent(row.opponent_name, row.opponent_rank, row.opponent_id);
  const second = opponent(row.opponent_partner_name, row.opponent_partner_rank, row.opponent_partner_id);
  // The dash stands in for the first opponent only; a missing second one adds no line.
  return {
    datum: row.played_on,
    turnier: row.event,
    turnierZiel: tournamentId ? { pathname: "/oetv/[id]", params: { id: tournamentId } } : null,
    itn: itnRechnung(row),
    gestrichen: row.discarded === true,
    aufgabe: endMark(istKampflos(result), sets.aufgabe),
    oben: { namen: own, saetze: sets.oben },
    unten: { namen: [...(first.length ? first : NOBODY), ...second], saetze: sets.unten },
    sieger: siegerZeile(row.won, result),
    ziel: key && pid ? { pathname: "/oetv/match/[key]", params: { key, pid } } : null,
  };
}
