import type { Href } from "expo-router";
import { backend } from "@/backend/client";
import { quoteValue } from "@/backend/filters";
import { memo } from "@/backend/memo";
import { currentRows, FRISCHE_SPALTEN } from "@/federation/draw-matches";
import { seitenUeberschneidungFilter } from "@/federation/finals";
import { ladeGltaDraws, ladeGltaTurniere, turnierKarte } from "@/federation/glta/cached-loaders";
import { gltaEigeneSeite } from "@/federation/glta/draw-matches";
import { type GltaFixture, istOffeneAnsetzung, sortierteGltaAnsetzungen } from "@/federation/glta/fixtures";
import { getMyGltaPerson } from "@/federation/glta/link";
import type { GltaPerson } from "@/federation/glta/person";
import { getMyOetvLink } from "@/federation/oetv/mirror";
import type { GltaDrawMatchRow } from "@/federation/types";
import { viennaToday } from "@/i18n/dates";
import { heuteLokal } from "@/i18n/formats";
import { orLastKnown } from "@/loading/last-known";
import type { AppWorld } from "@/session/types";
import { listMatches } from "@/store/matches";
import { sortierteAnsetzungen } from "./fixture-order";
import { paarungAusAnsetzung } from "./match-origins";
import { isRecordedToEnd } from "./own-recording";
import {
  anspielzeitAb,
  ersteVorschlaege,
  type FixtureSuggestion,
  gltaVorschlag,
  itnVorschlag,
  type ScheduledDrawMatch,
} from "./suggestions";

/** The user's next federation match. */
export interface NextMatchSummary extends Pick<FixtureSuggestion, "kontext" | "aktuell"> {
  /** YYYY-MM-DD, as far as there is a day to show. */
  tag: string | null;
  ich: string;
  /** Empty while the opponent is open. */
  gegner: string;
  ziel: Href;
}

/** What one federation has planned for the user. */
export interface Outlook {
  naechstes: NextMatchSummary | null;
  /** What to record next. */
  vorschlaege: FixtureSuggestion[];
}

export const NOTHING_PLANNED: Outlook = { naechstes: null, vorschlaege: [] };

const ROWS_MAX = 50;
const COLUMNS = `tournament_id, match_key, competition, round_info, scheduled, ${FRISCHE_SPALTEN}, side1_ids, side1_names, side2_ids, side2_names`;

const alsNaechstes = (
  ich: string,
  { tag, gegner, partie, kontext, aktuell }: FixtureSuggestion,
): NextMatchSummary => ({ tag, ich, gegner, ziel: partie, kontext, aktuell });

/** Leaves out what the user has recorded to its end, though the federation may not know the result yet. */
export async function stillToPlay<Match>(
  matches: readonly Match[],
  suggestionOf: (match: Match) => Pick<FixtureSuggestion, "kontext" | "aktuell"> | null,
): Promise<Match[]> {
  const recorded = await listMatches().catch(() => []);
  return matches.filter((match) => {
    const { kontext = null, aktuell = null } = suggestionOf(match) ?? {};
    return !kontext || !isRecordedToEnd(recorded, kontext, aktuell);
  });
}

// --- ÖTV ---

/** The unplayed draw matches of the player with this number, next one first, with these columns of their tournaments. */
export async function ansetzungenVon<Row extends ScheduledDrawMatch>(
  nu: string,
  tournamentColumns = "name, start_date, end_date",
): Promise<Row[]> {
  const today = quoteValue(anspielzeitAb(new Date()));
  const query = (columns: string) =>
    backend
      .from("oetv_draw_matches")
      .select(columns)
      .or(seitenUeberschneidungFilter([nu]))
      .is("winner_side", null)
      .or(`scheduled.gte.${today},scheduled.is.null`)
      .order("scheduled", { nullsFirst: false })
      .limit(ROWS_MAX)
      .overrideTypes<Row[], { merge: false }>();
  const rows = await currentRows<Row>(query, `${COLUMNS}, turnier:oetv_tournaments(${tournamentColumns})`);
  return sortierteAnsetzungen(rows, viennaToday());
}

async function loadItn(): Promise<Outlook> {
  const nu = (await getMyOetvLink())?.nu_intern_nr;
  if (!nu) return NOTHING_PLANNED;
  const today = viennaToday();
  const rows = await ansetzungenVon(nu);
  const suggestionOf = (row: ScheduledDrawMatch) => itnVorschlag(row, nu, today);
  const [first] = await stillToPlay(rows, suggestionOf);
  const next = first && suggestionOf(first);
  return {
    naechstes: next ? alsNaechstes(paarungAusAnsetzung(first, nu)?.ich ?? "", next) : null,
    vorschlaege: ersteVorschlaege(rows.map(suggestionOf)),
  };
}

// --- GLTA ---

const isMatchOf =
  ({ tournamentGuid, drawNo, round }: GltaFixture, person: GltaPerson) =>
  (row: GltaDrawMatchRow): boolean =>
    row.tournament_guid === tournamentGuid &&
    row.draw_no === drawNo &&
    row.round === round &&
    istOffeneAnsetzung(row) &&
    !!gltaEigeneSeite(row, person);

export interface SuggestedGltaFixture {
  fixture: GltaFixture;
  vorschlag: FixtureSuggestion;
}

/** The unplayed GLTA matches of a player, next one first. */
export async function loadGltaFixturesOf(person: GltaPerson): Promise<SuggestedGltaFixture[]> {
  const today = heuteLokal();
  const [draws, tournaments] = await Promise.all([ladeGltaDraws(person), ladeGltaTurniere()]);
  const byGuid = turnierKarte(tournaments);
  return sortierteGltaAnsetzungen(draws, byGuid, person, today).map((fixture) => {
    const end = byGuid.get(fixture.tournamentGuid)?.date_to ?? null;
    const rows = draws.filter(isMatchOf(fixture, person));
    return { fixture, vorschlag: gltaVorschlag(fixture, rows, end, today) };
  });
}

async function loadGlta(): Promise<Outlook> {
  const me = await getMyGltaPerson();
  if (!me) return NOTHING_PLANNED;
  const suggestions = (await loadGltaFixturesOf(me)).map(({ vorschlag }) => vorschlag);
  const [next] = await stillToPlay(suggestions, (suggestion) => suggestion);
  return { naechstes: next ? alsNaechstes(me.name, next) : null, vorschlaege: ersteVorschlaege(suggestions) };
}

const FRISCH_MS = 60_000;

/** Fails when the federation cannot be asked. */
export const loadOutlook: Record<AppWorld, () => Promise<Outlook>> = {
  itn: memo("ladeAusblick.itn", loadItn, FRISCH_MS),
  glta: memo("ladeAusblick.glta", loadGlta, FRISCH_MS),
};

/** The same, or what was known of it while the federation cannot be asked. */
export async function loadKnownOutlook(world: AppWorld): Promise<Outlook> {
  const outlook = await orLastKnown(["outlook", world], loadOutlook[world]);
  // The match may have been played since then.
  const [naechstes = null] = await stillToPlay(outlook.naechstes ? [outlook.naechstes] : [], (next) => next);
  return { ...outlook, naechstes };
}
