/*
 * Builds a match card from a recorded match. It first settles whose view the card takes, then
 * derives the upper names, the sets and the winner from that one side, so that they agree. If no
 * side is known, side A goes on top and nobody is marked as the user.
 */
import { foldName } from "@/backend/fold-name";
import { spielerRoute } from "@/backend/identity";
import { istKampflos } from "@/federation/rating/itn";
import { ITN_SLOTS } from "@/store/itn-slots";
import { playedDay } from "@/store/local-matches";
import { otherSide } from "@/store/match-config";
import { isItnMatch } from "@/store/rating-systems";
import { seenFrom } from "@/store/seen-from";
import type { MatchRow, Side } from "@/store/types";
import {
  type CardPerson,
  endMark,
  type MatchCardModel,
  NOBODY,
  satzSpalten,
  siegerZeile,
} from "./card-model";

export type RecordingCardExtras = Partial<Pick<MatchCardModel, "turnier" | "fuss" | "warnung">>;

/**
 * An empty or missing name matches nobody. Both names are folded before they are compared.
 */
const sideWith = ({ players }: MatchRow, name: string | null | undefined): Side | null =>
  players.find(({ display_name }) => name && foldName(display_name) === foldName(name))?.side ?? null;

function peopleOn(match: MatchRow, side: Side, own: boolean): CardPerson[] {
  const people = match.players
    .filter((player) => player.side === side)
    .map(({ display_name: name }, index): CardPerson => {
      // The index counts within the side, not among all players, so the filter has to run first
      // and the order of the players matters.
      const slot = ITN_SLOTS.find((candidate) => candidate.side === side && candidate.index === index);
      const itn = slot && isItnMatch(match) ? match[slot.itn] : null;
      return own && index === 0 ? { name, itn, ich: true } : { name, itn, ziel: spielerRoute(name) };
    });
  return people.length ? people : NOBODY;
}

/** The card of a match recorded on this device. `name` is whose card it is when the user did not play. */
export function ausEigenerPartie(
  match: MatchRow,
  { turnier, fuss = null, warnung = null }: RecordingCardExtras = {},
  name?: string | null,
): MatchCardModel {
  const { id, winner_side: winner, score_summary: score } = match;
  const ownSide = match.tracker_side ?? sideWith(match, name);
  // For B on top, a stored 4:6 6:7(5) is turned round first, and the upper row gets 6 and 7.
  const top = ownSide ?? "A";
  const sets = satzSpalten(seenFrom(top, score));
  // Without a winner the comparison yields null and no row wins. A plain false would make the
  // lower row the winner of an unfinished match.
  return {
    datum: playedDay(match),
    turnier: turnier ?? match.oetv_tournament_name ?? match.tournament ?? null,
    itn: null,
    gestrichen: false,
    aufgabe: endMark(istKampflos(score), sets.aufgabe || match.status === "retired"),
    oben: { namen: peopleOn(match, top, ownSide !== null), saetze: sets.oben },
    unten: { namen: peopleOn(match, otherSide(top), false), saetze: sets.unten },
    sieger: siegerZeile(winner && winner === top, score),
    ziel: { pathname: "/match/[id]", params: { id } },
    fuss,
    warnung,
  };
}
