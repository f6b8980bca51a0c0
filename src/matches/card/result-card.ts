/*
 * Builds a match card from an entry of the user's history, whatever its source. The two sides are
 * put together separately but share the lookup of rating changes by player id. The source decides
 * which player pages are linked and whether the user's own rating appears.
 */
import type { Href } from "expo-router";
import { gltaFixtureParams } from "@/draw-matches/glta-fixture";
import { gehoertZuDisziplin } from "@/federation/discipline";
import { fmtItnDelta, itnRechnung } from "@/federation/rating/itn";
import { dossierZiel } from "@/ui/view-kit/navigation";
import { gegnerMitNummer, type MyMatch } from "../history/my-match";
import {
  type CardPerson,
  endMark,
  type MatchCardModel,
  NOBODY,
  satzSpalten,
  siegerZeile,
} from "./card-model";
import { gltaSpielerZiel } from "./glta-card";

/** How the players' ITN changed on the day of the match, by the ÖTV's numbers. */
export type ItnMoves = ReadonlyMap<string, { delta: number | null }>;

function moveOf(id: string | null | undefined, moves: ItnMoves | undefined): Partial<CardPerson> {
  const delta = id ? moves?.get(id)?.delta : null;
  // Only a missing change gives the empty object, which adds no keys when spread; a change of 0 is
  // still shown.
  return delta == null ? {} : { delta: fmtItnDelta(delta), deltaWert: delta };
}

const dossierOf = (id: string | null | undefined): Href | null => (id ? dossierZiel(id) : null);

function ownSide(match: MyMatch, ich: { name: string; itn: number | null }, moves?: ItnMoves): CardPerson[] {
  // The ITN from before the match goes first, and the present one fills in. Matches from other
  // sources show none for the user.
  const itn = match.source === "oetv" ? (match.itn?.before ?? ich.itn) : null;
  const side: CardPerson[] = [{ name: ich.name, itn, ich: true }];
  // A partner's name is not enough; the match must also count as doubles.
  if (match.partner && gehoertZuDisziplin(match, "doppel")) {
    const { partner: name, partnerId, partnerItn } = match;
    side.push({ name, itn: partnerItn, ziel: dossierOf(partnerId), ...moveOf(partnerId, moves) });
  }
  return side;
}

function otherSide(match: MyMatch, moves?: ItnMoves): CardPerson[] {
  // A GLTA opponent leads to the GLTA player page, with the event key for the way back; others
  // need an id for their dossier.
  const people = gegnerMitNummer(match).map(({ name, pid, itn }) => ({
    name,
    itn,
    ziel: match.source === "glta" ? gltaSpielerZiel({ name, guid: pid }, match.eventKey) : dossierOf(pid),
    ...moveOf(pid, moves),
  }));
  return people.length ? people : NOBODY;
}

function matchHref({ matchKey, eigeneAkteId, akteId, source, gltaFixture, eventKey }: MyMatch): Href | null {
  // The order sets the priority: official match, recording, GLTA fixture, GLTA tournament. An
  // official match with an own recording stays on the official page and passes the recording along
  // as akte.
  if (matchKey) {
    const akte = eigeneAkteId ? { akte: eigeneAkteId } : {};
    return { pathname: "/oetv/match/[key]", params: { key: matchKey, ...akte } };
  }
  if (akteId) return { pathname: "/match/[id]", params: { id: akteId } };
  if (source !== "glta") return null;
  if (gltaFixture) return { pathname: "/gltaworld/fixture", params: gltaFixtureParams(gltaFixture) };
  return eventKey ? { pathname: "/gltaworld/[guid]", params: { guid: eventKey } } : null;
}

/** The card of a match from the user's history. */
export function ausErgebniszeile(
  match: MyMatch,
  ich: { name: string; itn: number | null },
  moves?: ItnMoves,
): MatchCardModel {
  const { walkover, itn } = match;
  // A flagged walkover shows no sets, even if it has a result text.
  const sets = satzSpalten(walkover ? null : match.result);
  // On the tour a walkover counts as won, and has no sets.
  const isTourWalkover = match.source === "glta" && match.won !== null && !match.result && !match.retired;
  // For the winner a flagged walkover passes "w.o.", which leaves both rows without one. A tour
  // walkover passes its empty result instead and so keeps its winner.
  return {
    datum: match.playedOn,
    turnier: match.event,
    itn: itn ? itnRechnung({ fed_rank: itn.before, fed_rank_delta: itn.delta }) : null,
    gestrichen: !!itn?.discarded,
    aufgabe: endMark(walkover || isTourWalkover, match.retired || sets.aufgabe),
    oben: { namen: ownSide(match, ich, moves), saetze: sets.oben },
    unten: { namen: otherSide(match, moves), saetze: sets.unten },
    sieger: siegerZeile(match.won, walkover ? "w.o." : match.result),
    ziel: matchHref(match),
  };
}
