import type { Href } from "expo-router";
import type { GltaFixture } from "@/federation/glta/fixtures";
import type { GltaDrawMatchRow, OetvDrawMatchRow, OetvTournamentRow } from "@/federation/types";
import { viennaDay, viennaMidnight, viennaToday } from "@/i18n/dates";
import type { AppWorld } from "@/session/types";
import type { MatchRow } from "@/store/types";
import { canRecordGlta, completeSides, gltaFixtureParams, gltaFixtureRef } from "./glta-fixture";
import { belegterTag, paarungAusAnsetzung } from "./match-origins";
import { existingRecording, type FixtureAnchor, laeuftNoch } from "./own-recording";
import { type Pairing, paarungAusAuslosung, paarungAusGlta } from "./pairing";

/** How many matches the sheet for adding one offers. */
export const PLUS_VORSCHLAEGE_MAX = 3;

/** A federation match that the user may want to record next. */
export interface FixtureSuggestion {
  id: string;
  welt: AppWorld;
  /** YYYY-MM-DD, as far as there is a day to show. */
  tag: string | null;
  /** The last day on which it may be played, as far as it is known. */
  bis: string | null;
  /** The opponents' names; empty while they are open. */
  gegner: string;
  turnier: string | null;
  /** What a recording would belong to. Null where the draw does not tell which match it is. */
  kontext: FixtureAnchor | null;
  /** A recording may start now. */
  startbar: boolean;
  /** Where the match is shown. */
  partie: Href;
  aktuell: Pairing | null;
}

export interface FixtureAction {
  art: "zurPartie" | "aufzeichnen" | "fortsetzen" | "oeffnen";
  ziel: Href;
}

export interface SuggestionLocalState {
  matches: readonly MatchRow[];
  loading: boolean;
  error: boolean;
}

export type ScheduledDrawMatch = Pick<
  OetvDrawMatchRow,
  | "tournament_id"
  | "match_key"
  | "scheduled"
  | "winner_side"
  | "side1_ids"
  | "side1_names"
  | "side2_ids"
  | "side2_names"
> & { turnier: Pick<OetvTournamentRow, "name" | "start_date" | "end_date"> | null };

export function itnVorschlag(
  row: ScheduledDrawMatch,
  ownId: string | null,
  today: string,
  dayOf: (time: string) => string | null = viennaDay,
): FixtureSuggestion | null {
  const { tournament_id: tid, match_key: key, turnier } = row;
  const day = row.scheduled ? dayOf(row.scheduled) : null;
  const last = day ?? (turnier?.end_date || turnier?.start_date)?.slice(0, 10);
  const sides = paarungAusAnsetzung(row, ownId);
  if (row.winner_side || (last && last < today) || !sides) return null;
  return {
    id: `oetv:${tid}:${key}`,
    welt: "itn",
    tag: belegterTag(day, turnier?.start_date ?? null, today),
    bis: last ?? null,
    gegner: sides.gegner,
    turnier: turnier?.name?.trim() || null,
    kontext: { world: "itn", tournamentId: tid, matchKey: key },
    startbar: completeSides(row.side1_names, row.side2_names),
    partie: { pathname: "/oetv/draw/[key]", params: { key, tid } },
    aktuell: paarungAusAuslosung(row),
  };
}

/** The draw match of a fixture, when the open ones with the user leave only one. */
function drawRowOf(
  { tournamentGuid, drawNo, round }: GltaFixture,
  rows: readonly GltaDrawMatchRow[],
): GltaDrawMatchRow | null {
  const [row, another] = rows;
  if (!row || another || !Number.isSafeInteger(row.match_idx)) return null;
  const same = row.tournament_guid === tournamentGuid && row.draw_no === drawNo && row.round === round;
  return same ? row : null;
}

/** `rows` are the open draw matches of the fixture's round with the user in them. */
export function gltaVorschlag(
  fixture: GltaFixture,
  rows: readonly GltaDrawMatchRow[],
  tournamentEnd: string | null,
  today: string,
): FixtureSuggestion {
  const { tournamentGuid: guid, drawNo, round } = fixture;
  const row = drawRowOf(fixture, rows);
  const ref = row && gltaFixtureRef(row);
  const played = row?.played_on?.slice(0, 10) ?? "";
  const day = played >= today ? played : null;
  const gegner = fixture.opponents.filter(Boolean).join(" / ");
  return {
    // A group may have several matches with the user in one round.
    id: `glta:${guid}:${drawNo}:${round}:${gegner}`,
    welt: "glta",
    tag: belegterTag(day, fixture.tag, today),
    bis: day || tournamentEnd?.slice(0, 10) || null,
    gegner,
    turnier: fixture.tournamentTitle?.trim() || null,
    kontext: ref && { world: "glta", ref },
    startbar: !!row && canRecordGlta(row, tournamentEnd, today),
    partie: ref
      ? { pathname: "/gltaworld/fixture", params: gltaFixtureParams(ref) }
      : { pathname: "/gltaworld/draw", params: { guid, no: String(drawNo) } },
    aktuell: row && paarungAusGlta(row),
  };
}

/** The first suggestions, each match once. */
export function ersteVorschlaege(
  suggestions: readonly (FixtureSuggestion | null)[],
  max = PLUS_VORSCHLAEGE_MAX,
): FixtureSuggestion[] {
  const different = new Map<string, FixtureSuggestion>();
  for (const suggestion of suggestions) {
    if (suggestion && !different.has(suggestion.id)) different.set(suggestion.id, suggestion);
  }
  return [...different.values()].slice(0, max);
}

/** How the setup's address names a match of a draw. */
export const anchorParams = (anchor: FixtureAnchor) =>
  anchor.world === "itn"
    ? { oetvTid: anchor.tournamentId, oetvKey: anchor.matchKey }
    : gltaFixtureParams(anchor.ref);

/** Where a match of a draw is prepared to be recorded. */
export const setupFor = (anchor: FixtureAnchor): Href => ({
  pathname: "/setup",
  params: anchorParams(anchor),
});

/** Where an own recording is shown: the live screen while it goes on, else its file. */
export const recordingHref = ({ id, status }: Pick<MatchRow, "id" | "status">): Href =>
  laeuftNoch(status)
    ? { pathname: "/live/[id]", params: { id } }
    : { pathname: "/match/[id]", params: { id } };

/** What a press on a suggestion does. While nobody knows the own recordings it only shows the match. */
export function aktionFuerVorschlag(
  { kontext, aktuell, startbar, partie }: FixtureSuggestion,
  { matches, loading, error }: SuggestionLocalState,
  owner: string | null,
): FixtureAction {
  const zurPartie: FixtureAction = { art: "zurPartie", ziel: partie };
  if (!kontext || !owner || loading || error) return zurPartie;
  const own = existingRecording(matches, kontext, owner, aktuell);
  if (own) {
    return { art: laeuftNoch(own.status) ? "fortsetzen" : "oeffnen", ziel: recordingHref(own) };
  }
  return startbar ? { art: "aufzeichnen", ziel: setupFor(kontext) } : zurPartie;
}

/** The start of the date's day in Vienna, for asking the backend about matches from today on. */
export const anspielzeitAb = (date: Date): string => viennaMidnight(viennaToday(date)).toISOString();

/**
 * Applies a route parameter once, however often the screen is drawn with it. `verbraucht` is handed in again the
 * next time.
 */
export function deeplinkEinmal(
  value: string | null | undefined,
  consumed: string | null,
): { anwenden: string | null; verbraucht: string | null } {
  if (!value) return { anwenden: null, verbraucht: null };
  return { anwenden: value === consumed ? null : value, verbraucht: value };
}
