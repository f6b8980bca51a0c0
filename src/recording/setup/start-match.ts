/*
 * Takes a finished draft to a live match, or says why it stopped. `startMatch` checks the rules
 * first, then the draw as the server has it now, then the matches recorded already, and creates a
 * match only when none of these ends the start. Discarding the template and looking up the place
 * come after that, so a stop leaves existing matches alone. A draw that cannot be reached does not
 * hold up the start.
 */
import type { Href } from "expo-router";
import { inTime } from "@/backend/in-time";
import { canRecordGlta, parseGltaFixture } from "@/draw-matches/glta-fixture";
import { ladeTie } from "@/draw-matches/load-draw-tie";
import { loadGltaFixture } from "@/draw-matches/load-glta-fixture";
import { existingRecording, type FixtureAnchor, laeuftNoch } from "@/draw-matches/own-recording";
import { type Pairing, paarungAusGlta, vergleichePaarung } from "@/draw-matches/pairing";
import { validateConfig } from "@/engine/config";
import { heuteLokal } from "@/i18n/formats";
import type { TextKey } from "@/i18n/translate";
import { keepStorage } from "@/platform/keep-storage";
import { captureApproxLocation } from "@/recording/live/approx-location";
import { configFromRow } from "@/store/match-config";
import { createMatch } from "@/store/match-service";
import { getMatch, listMatches, updateMatch } from "@/store/matches";
import type { MatchRow } from "@/store/types";
import { discardMatch } from "@/sync/discard";
import { paarungAusTie } from "./match-binding";
import { liveConfig, type MatchDraft, newMatchInput } from "./match-draft";
import { aufschlagAusWahl } from "./setup-form";
import { leer, type SetupParams } from "./setup-params";

/** Where a start leads, or why it stopped. */
export type StartOutcome =
  | { art: "offen"; ziel: Href }
  /** The draw was changed; it has to be loaded again. */
  | { art: "geaendert" }
  | { art: "hinweis"; text: TextKey };

const UNAVAILABLE = { art: "hinweis", text: "navA.fixtureUnavailable" } as const;
const CHANGED = { art: "geaendert" } as const;

/** A court's connection may be there and never answer. The draw as loaded is good enough then. */
const CHECK_MS = 5_000;

/** Why these rules cannot be played, if they cannot. */
function ruleObstacle(draft: MatchDraft): TextKey | null {
  const config = liveConfig(draft);
  const { discipline, serve } = draft.form;
  if (config.match_kind === "itn" && config.whistle_mode) return "setup.itnWhistleBlocked";
  try {
    // The config is built the way it is read back from a stored row, with discipline and serve
    // added. `validateConfig` reports by throwing, and whatever it objects to becomes the same
    // general text.
    validateConfig(configFromRow({ ...config, discipline, ...aufschlagAusWahl(serve, discipline) }));
    return null;
  } catch {
    return "common.error";
  }
}

const isChanged = (before: Pairing, now: Pairing) => vergleichePaarung(before, now) === "geaendert";

/** Whether the draw still has this match, with these players. */
async function checkDraw({ quelle, tie, glta }: MatchDraft): Promise<StartOutcome | null> {
  if (quelle === "oetv") {
    if (!tie) return UNAVAILABLE;
    // An error and a timeout both end as null, and null lets the match start with the tie as
    // loaded.
    const fresh = await inTime(ladeTie(tie.tournamentId, tie.matchKey), CHECK_MS).catch(() => null);
    return fresh && isChanged(paarungAusTie(tie), paarungAusTie(fresh)) ? CHANGED : null;
  }
  if (quelle !== "glta") return null;
  if (!glta) return UNAVAILABLE;
  // No answer becomes undefined, to keep it apart from an answer without a fixture. The first lets
  // the match start, the second stops it; treated alike, either a court without connection would
  // block the start or a vanished fixture would pass.
  const fresh = await inTime(loadGltaFixture(glta.ref), CHECK_MS).catch(() => undefined);
  if (fresh === undefined) return null;
  if (!fresh) return UNAVAILABLE;
  const { match, tournament } = fresh;
  if (isChanged(paarungAusGlta(glta.fixture.match), paarungAusGlta(match))) return CHANGED;
  return canRecordGlta(match, tournament.date_to, heuteLokal()) ? null : UNAVAILABLE;
}

function anchorFrom(quelle: MatchDraft["quelle"], params: SetupParams): FixtureAnchor | null {
  if (quelle === "oetv" && !leer(params.oetvTid) && !leer(params.oetvKey)) {
    // An anchor calls the ÖTV's world "itn". The ids are trimmed because route parameters may
    // carry blanks.
    return { world: "itn", tournamentId: params.oetvTid!.trim(), matchKey: params.oetvKey!.trim() };
  }
  const ref = parseGltaFixture(params);
  return ref && { world: "glta", ref };
}

const pairingFrom = ({ tie, glta }: MatchDraft): Pairing | null =>
  tie ? paarungAusTie(tie) : glta ? paarungAusGlta(glta.fixture.match) : null;

/** The match's recording, where there is one already that is not just being set up again. */
async function findExisting(draft: MatchDraft, params: SetupParams): Promise<MatchRow | null> {
  const anchor = anchorFrom(draft.quelle, params);
  if (!anchor) return null;
  const found = existingRecording(await listMatches(), anchor, draft.konto, pairingFrom(draft));
  // A template for a draw match has to be that match's recording. Going on without one found would
  // later discard a match that has nothing to do with this draw.
  if (!found && params.vorlage) throw new Error("The template belongs to another match");
  // The template itself does not count while it is still running, as it is about to be replaced.
  // Once it is over it is returned like any other recording, and gets opened instead of replaced.
  return found && (found.id !== params.vorlage || !laeuftNoch(found.status)) ? found : null;
}

async function discardTemplate(id: string): Promise<void> {
  const template = await getMatch(id);
  if (template) await discardMatch(template);
}

async function saveLocation(id: string): Promise<void> {
  const place = await captureApproxLocation();
  // The change is applied to the row as stored by then, so what was recorded during the lookup is
  // kept. `synced: false` marks the row as changed since the last sync.
  if (place) await updateMatch(id, (stored) => ({ ...stored, location_name: place, synced: false }));
}

/** Creates the match and says where it is recorded. */
export async function startMatch(
  draft: MatchDraft,
  params: SetupParams,
  { trackLocation }: { trackLocation: boolean },
): Promise<StartOutcome> {
  const hindrance = ruleObstacle(draft);
  if (hindrance) return { art: "hinweis", text: hindrance };
  const stop = await checkDraw(draft);
  if (stop) return stop;
  const existing = await findExisting(draft, params);
  if (existing) {
    const pathname = laeuftNoch(existing.status) ? "/live/[id]" : "/match/[id]";
    return { art: "offen", ziel: { pathname, params: { id: existing.id } } };
  }
  keepStorage();
  const { id } = await createMatch(newMatchInput(draft));
  // Only now, with the new match stored: if creating it fails, the old one is still there. A
  // failed discard is ignored because the new match can be played regardless.
  if (params.vorlage) await discardTemplate(params.vorlage).catch(() => undefined);
  // Not awaited, so a slow or refused location never delays the way to the live screen.
  if (trackLocation) void saveLocation(id).catch(() => undefined);
  return { art: "offen", ziel: { pathname: "/live/[id]", params: { id } } };
}
