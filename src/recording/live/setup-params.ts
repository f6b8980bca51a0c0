import { gltaFixtureParams } from "@/draw-matches/glta-fixture";
import type { MatchRow } from "@/store/types";

type Params = Record<string, string>;

/** What a match is bound to, as the setup's address names it. */
function bindings(match: MatchRow): Params[] {
  const { oetv_tournament_id, oetv_match_key, glta_fixture } = match;
  const { tournament_id, tournament_event_id, tournament_round } = match;
  const found: Params[] = [];
  if (oetv_tournament_id && oetv_match_key)
    found.push({ oetvTid: oetv_tournament_id, oetvKey: oetv_match_key });
  if (glta_fixture) found.push(gltaFixtureParams(glta_fixture));
  if (tournament_id && tournament_event_id && tournament_round) {
    found.push({ tournamentId: tournament_id, eventId: tournament_event_id, round: tournament_round });
  }
  return found;
}

/** Sets the same match up again, with other settings. */
export const setupAgain = (match: MatchRow): Params =>
  Object.assign({ vorlage: match.id }, ...bindings(match));

/** Sets up a new match for the same occasion. */
export const setupAnew = (match: MatchRow): Params => bindings(match)[0] ?? {};
