import type { FixtureAnchor } from "@/draw-matches/own-recording";
import { type Pairing, paarungAusAuslosung, paarungAusGlta } from "@/draw-matches/pairing";
import { derivePersonStats } from "@/engine/person-stats";
import { reduce } from "@/engine/replay";
import { formatScore } from "@/engine/score-text";
import { deriveStats } from "@/engine/stats";
import type { MatchStats, PersonStats } from "@/engine/types";
import { drawMatchByKey } from "@/federation/draw-matches";
import {
  aufzeichnungAusZeile,
  type RecordingSummary,
  waehleAufzeichnung,
} from "@/federation/recording-summary";
import { recordingsFor } from "@/federation/recordings";
import type { GltaDrawMatchRow, OetvDrawMatchRow, OetvMatchRecordingRow } from "@/federation/types";
import { eventStaende, getEvents, hatEvents } from "@/store/events";
import { LogMissingError } from "@/store/logs/packed-logs";
import { configFromRow } from "@/store/match-config";
import { getMatch, listMatches } from "@/store/matches";
import type { GltaFixtureRef, MatchRow, StoredEventRow } from "@/store/types";
import { auswertungen } from "../evaluation/evaluations";
import { momentumAusVerlauf } from "../evaluation/momentum";
import { matchTiebreakSatzNr } from "../evaluation/set-scope";
import { buildVerlauf } from "../evaluation/timeline";
import type { MomentumCurve, TimelineEntry } from "../evaluation/types";
import { erfasstePunkte } from "./completeness";
import { loadOwnOfficialMatch } from "./official-match";
import {
  akteHinweisPasst,
  eigeneLokaleZeile,
  type OfficialMatch,
  ohneFruehereAufzeichnungen,
} from "./own-record";

/** What the points of one recording say. */
export interface LocalRecordEvaluation {
  zeile: MatchRow;
  stats: MatchStats;
  /** Doubles with known first servers only. */
  persons: PersonStats | null;
  punkte: number;
  /** The match has points, but the backend alone has them so far. */
  pointsFollow: boolean;
  /** The score that the points lead to; null without a log. */
  nachgespielterStand: string | null;
  /** The last point first. */
  timeline: TimelineEntry[];
  momentum: MomentumCurve;
  /** The number of the set that was a match tiebreak. */
  matchTb: number | null;
}

/** Null stands for a log that the backend alone has. Fails for one that makes no sense. */
export function evaluationOf(match: MatchRow, stored: StoredEventRow[] | null): LocalRecordEvaluation {
  const log = stored ?? [];
  const config = configFromRow(match);
  const events = log.map(({ event }) => event);
  const stats = deriveStats(config, events);
  const { timeline } = buildVerlauf(config, log);
  return {
    zeile: match,
    stats,
    persons: derivePersonStats(config, events),
    punkte: erfasstePunkte(stats),
    pointsFollow: stored === null,
    nachgespielterStand: events.length > 0 ? formatScore(config, reduce(config, events)) : null,
    timeline,
    momentum: momentumAusVerlauf(timeline),
    matchTb: matchTiebreakSatzNr(match),
  };
}

/** Fails when the log cannot be read or makes no sense. */
export async function werteLokaleAus(match: MatchRow): Promise<LocalRecordEvaluation> {
  const log = await getEvents(match.id).catch((error) => {
    if (error instanceof LogMissingError) return null;
    throw error;
  });
  return evaluationOf(match, log);
}

// --- The recordings of a federation match ---

export interface MatchFileResolution {
  /** The user's own recording on this device. */
  lokal: LocalRecordEvaluation | null;
  /** The user's own published recording, where this device has none. */
  veroeffentlicht: RecordingSummary | null;
  /** The newest recording by somebody else. */
  fremde: OetvMatchRecordingRow | null;
}

export const KEIN_AKTE_STAND: MatchFileResolution = { lokal: null, veroeffentlicht: null, fremde: null };

export interface ResolutionRequest {
  anker: FixtureAnchor | null;
  /** The id of the recording that a link names. */
  hinweis: string | null;
  verband: OfficialMatch;
  /** The signed-in account. */
  uid: string | null;
}

interface PublishedRecordings {
  rows: OetvMatchRecordingRow[];
  drawn: Pairing | null;
}

/** Only ÖTV draws carry recordings. Those of players who no longer meet there are left out. */
async function loadPublished(anker: FixtureAnchor | null): Promise<PublishedRecordings> {
  if (anker?.world !== "itn") return { rows: [], drawn: null };
  const { tournamentId, matchKey } = anker;
  const [rows, draw] = await Promise.all([
    recordingsFor(tournamentId, matchKey, "voll").catch(() => []),
    drawMatchByKey(tournamentId, matchKey).catch(() => null),
  ]);
  const drawn = draw && paarungAusAuslosung(draw);
  return { rows: ohneFruehereAufzeichnungen(rows, drawn), drawn };
}

/** All recordings of a federation match that the user may look at. Never fails: what cannot be read is missing. */
export async function ladeEigeneZurVerbandspartie({
  anker,
  hinweis,
  verband,
  uid,
}: ResolutionRequest): Promise<MatchFileResolution> {
  const [matches, hinted, { rows, drawn }] = await Promise.all([
    anker && uid ? listMatches().catch(() => []) : [],
    hinweis && uid ? getMatch(hinweis).catch(() => null) : null,
    loadPublished(anker),
  ]);
  const own =
    eigeneLokaleZeile(matches, anker, uid, drawn) ?? (akteHinweisPasst(hinted, uid, verband) ? hinted : null);
  const lokal = own && (await werteLokaleAus(own).catch(() => null));
  const published = uid && !lokal ? waehleAufzeichnung(rows, { nur: uid }) : null;
  return {
    lokal,
    veroeffentlicht: published && aufzeichnungAusZeile(published),
    fremde: waehleAufzeichnung(rows, { ausser: uid }),
  };
}

// --- The way from a draw match to the user's own files ---

export interface FixtureRecordingLink {
  lokal: { id: string; punkte: number } | null;
  /** The key of the user's own ÖTV match. */
  verbandKey: string | null;
}

export const KEINE_AKTE_ZUR_PARTIE: FixtureRecordingLink = { lokal: null, verbandKey: null };

async function findLocalFile(anker: FixtureAnchor, uid: string, drawn: Pairing) {
  const match = eigeneLokaleZeile(await listMatches().catch(() => []), anker, uid, drawn);
  if (!match) return null;
  const evaluation = await werteLokaleAus(match).catch(() => null);
  return { id: match.id, punkte: evaluation?.punkte ?? 0 };
}

export async function ladeAkteZurAuslosung(
  draw: OetvDrawMatchRow,
  uid: string | null,
): Promise<FixtureRecordingLink> {
  if (!uid) return KEINE_AKTE_ZUR_PARTIE;
  const anker = { world: "itn", tournamentId: draw.tournament_id, matchKey: draw.match_key } as const;
  const [lokal, official] = await Promise.all([
    findLocalFile(anker, uid, paarungAusAuslosung(draw)),
    loadOwnOfficialMatch(draw).catch(() => null),
  ]);
  return { lokal, verbandKey: official?.match_key ?? null };
}

export async function ladeAkteZurGltaPartie(
  ref: GltaFixtureRef,
  draw: Pick<GltaDrawMatchRow, "side_top" | "side_bottom">,
  uid: string | null,
): Promise<FixtureRecordingLink> {
  if (!uid) return KEINE_AKTE_ZUR_PARTIE;
  return { lokal: await findLocalFile({ world: "glta", ref }, uid, paarungAusGlta(draw)), verbandKey: null };
}

/** A shorter log may hold nothing but faults, points that were taken back and an end. */
const SURELY_PLAYED = 20;

/** Which of these matches have recorded points to look at. */
export async function lokaleMitPunkten(ids: readonly string[]): Promise<Set<string>> {
  if (ids.length === 0) return new Set();
  const recorded = await hatEvents([...ids]);
  const staende = await eventStaende([...recorded]);
  const short = new Set([...staende].flatMap(([id, { anzahl }]) => (anzahl < SURELY_PLAYED ? [id] : [])));
  const evaluations = await auswertungen((await listMatches()).filter(({ id }) => short.has(id)));
  for (const id of short) if (erfasstePunkte(evaluations.get(id)?.stats) === 0) recorded.delete(id);
  return recorded;
}
