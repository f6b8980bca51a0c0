/*
 * Turns a match of the tournament statistics into a match card and picks the page the card opens.
 * The general result card comes first; partieKarte then replaces its tournament line and its
 * target. A GLTA match leads to its fixture if it has an address for one, otherwise to a page fed
 * from the match's own fields.
 */
import type { Href } from "expo-router";
import { dotted } from "@/common/dotted";
import { gltaFixtureParams } from "@/draw-matches/glta-fixture";
import type { Translate } from "@/i18n/translate";
import type { MatchCardModel } from "@/matches/card/card-model";
import { ausErgebniszeile } from "@/matches/card/result-card";
import { fromTour, gltaAdresseAus } from "@/matches/history/my-match";
import { consolationKey } from "@/matches/round-labels";
import type { TourMatch } from "@/matches/tour-stats/types";
import type { OwnPlayerRef } from "@/matches/use-own-identity";
import { satzKette } from "@/ui/result-display";

/** The page of a GLTA match; null for a match of the ÖTV. */
export function gltaZiel(match: TourMatch, gltaName: string | null): Href | null {
  if (match.source !== "glta") return null;
  const fixture = gltaAdresseAus(match);
  if (fixture) return { pathname: "/gltaworld/fixture", params: gltaFixtureParams(fixture) };
  const params = {
    player: gltaName,
    opponents: match.opponents.join(" / "),
    partners: match.partner,
    tournament: match.eventName,
    tguid: match.eventKey,
    round: match.round?.toString(),
    draw: match.drawNo?.toString(),
    won: match.won ? "1" : "0",
    score: satzKette(match.setScores.map(({ own, opp }) => `${own}:${opp}`)),
  };
  // Falsy values drop out, so a missing partner or an empty score adds no parameter. That is why a
  // lost match says "0" as text: the number 0 would vanish here.
  return {
    pathname: "/gltaworld/match",
    params: Object.fromEntries(Object.entries(params).filter(([, value]) => value)),
  };
}

/** The card of a match in the tournament record. */
export function partieKarte(
  match: TourMatch,
  gltaName: string | null,
  ich: OwnPlayerRef,
  t: Translate,
): MatchCardModel {
  const card = ausErgebniszeile(fromTour(match), ich);
  const consolation = match.consolation && t(consolationKey("consolation", "glta"));
  return {
    ...card,
    turnier: dotted(card.turnier, consolation) || null,
    ziel: gltaZiel(match, gltaName) ?? card.ziel,
  };
}
