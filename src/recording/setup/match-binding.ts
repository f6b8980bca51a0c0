/*
 * Translates between the place a match was set up from and the rest of the app. One direction
 * writes the fields that tie a new match to its draw or tournament, the other finds the screen to
 * go back to. Both try the possible origins one after another and end in a neutral answer, an
 * empty binding or the match center.
 */
import type { Href } from "expo-router";
import type { DrawTie } from "@/draw-matches/draw-tie";
import { gltaFixtureParams } from "@/draw-matches/glta-fixture";
import { type Pairing, paarungAusAuslosung } from "@/draw-matches/pairing";
import { featureAktiv } from "@/session/prefs";
import type { GltaFixtureRef, MatchBinding, TournamentRoundCode } from "@/store/types";
import type { SetupParams } from "./setup-params";
import type { SourceKind } from "./setup-source";

export interface BindingInput {
  quelle: SourceKind;
  tie: DrawTie | null;
  glta: { ref: GltaFixtureRef; turnierTitel: string | null } | null;
  bewerb: {
    tournamentId: string;
    turnierName: string | null;
    eventId: string;
    round: TournamentRoundCode;
  } | null;
}

/** What the new match belongs to. */
export function bindungFuer({ quelle, tie, glta, bewerb }: BindingInput): MatchBinding {
  // The chosen source decides, not the data at hand: a tie that is still loaded while quelle is
  // "glta" leaves no oetv fields in the match. A source whose data is null falls through to the
  // empty binding.
  if (quelle === "oetv" && tie) {
    return {
      oetv_tournament_id: tie.tournamentId,
      oetv_match_key: tie.matchKey,
      oetv_tournament_name: tie.tournamentName,
      oetv_competition: tie.competition,
      oetv_round: tie.roundInfo,
      tournament: tie.tournamentName,
    };
  }
  if (quelle === "glta" && glta) return { glta_fixture: glta.ref, tournament: glta.turnierTitel };
  if (quelle === "turnier" && bewerb) {
    return {
      tournament_id: bewerb.tournamentId,
      tournament_event_id: bewerb.eventId,
      tournament_round: bewerb.round,
      tournament: bewerb.turnierName,
    };
  }
  return {};
}

export interface BackTarget extends Pick<SetupParams, "oetvTid" | "oetvKey"> {
  glta: GltaFixtureRef | null;
  /** An own tournament. */
  bewerbId?: string;
}

/** Where back leads when the setup is the first screen. */
export function rueckZiel(
  { oetvTid, oetvKey, glta, bewerbId }: BackTarget,
  ownTournaments = featureAktiv("eigeneTurniere"),
): Href {
  const tid = oetvTid?.trim();
  const key = oetvKey?.trim();
  // An oetv match needs both parts. A tid of blanks trims to an empty string and counts as absent,
  // so the next origin gets its turn.
  if (tid && key) return { pathname: "/oetv/draw/[key]", params: { key, tid } };
  if (glta) return { pathname: "/gltaworld/fixture", params: gltaFixtureParams(glta) };
  const id = bewerbId?.trim();
  if (id && ownTournaments) return { pathname: "/tournament/[id]", params: { id } };
  return "/(tabs)/match-center";
}

export const paarungAusTie = ({ sideA, sideB }: Pick<DrawTie, "sideA" | "sideB">): Pairing =>
  paarungAusAuslosung({
    side1_ids: sideA.ids,
    side1_names: sideA.names,
    side2_ids: sideB.ids,
    side2_names: sideB.names,
  });
