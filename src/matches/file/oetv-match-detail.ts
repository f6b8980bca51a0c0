/*
 * Loads one ÖTV match by its key and gathers what belongs to it: the user's matches of that day,
 * the user's identity, the tournament, its draw PDFs and the fitting row of the draw. The match
 * knows its tournament only by name, so that has to be found first, and its id then leads to the
 * PDFs and the draw. What cannot be found around the match becomes empty or null. Separate queries
 * fetch a match of another player and a player's name.
 */
import { backend } from "@/backend/client";
import { arrayOf, searchPattern } from "@/backend/filters";
import { foldName } from "@/backend/fold-name";
import { nurAktuelle } from "@/federation/draw-matches";
import { loadOetvMatchesOn, oetvMatchByKey } from "@/federation/oetv/mirror";
import type {
  OetvCompetitionRow,
  OetvDrawMatchRow,
  OetvMatchRow,
  OetvPlayerMatchRow,
  OetvTournamentRow,
} from "@/federation/types";
import { isRunningOn } from "../dossier/match-links";
import {
  type DrawChoice,
  factsFrom,
  loadOetvIdentity,
  NO_DRAW,
  type OetvIdentity,
  waehleAuslosungsZeile,
} from "./official-match";

type DrawPdf = Pick<OetvCompetitionRow, "competition_id" | "name" | "draw_pdf_url">;
type FoundTournament = Pick<OetvTournamentRow, "tournament_id" | "name" | "start_date" | "end_date">;

/** One of the user's ÖTV matches with what the tournament says about it. */
export interface OetvMatchDetail extends DrawChoice {
  match: OetvMatchRow;
  /** The user's matches of that day. */
  tag: OetvMatchRow[];
  /**
   * Null when no tournament, or more than one, fits the name and day. Then there are no PDFs and
   * the choice is NO_DRAW.
   */
  tournamentId: string | null;
  tournamentName: string | null;
  pdfs: DrawPdf[];
  ich: OetvIdentity;
}

// A full answer is not all there is; a match picked from it could be the wrong one.
const TOURNAMENTS_MAX = 20;
const DRAW_ROWS_MAX = 1000;

async function findTournaments(pattern: string): Promise<FoundTournament[]> {
  const { data } = await backend
    .from("oetv_tournaments")
    .select("tournament_id, name, start_date, end_date")
    .regexIMatch("name", pattern)
    .order("tournament_id")
    .limit(TOURNAMENTS_MAX);
  // With a limit of 20, an answer of 19 rows is used and one of 20 is dropped, since it may have
  // been cut off. A failed query has no data and gives an empty list as well.
  return data && data.length < TOURNAMENTS_MAX ? data : [];
}

/** Many tournaments have the same name every year; then the day of the match tells which one is meant. */
function onlyOne(found: readonly FoundTournament[], day: string | null): FoundTournament | null {
  // The day is asked only when there are several. A single hit is taken whatever its dates, and
  // several hits without a day give null.
  const meant = found.length > 1 && day ? found.filter((one) => isRunningOn(one, day)) : found;
  return meant.length === 1 ? meant[0]! : null;
}

/** Matches name their tournament in the calendar's words, sometimes without the sponsor. */
async function findTournament(name: string, day: string | null): Promise<FoundTournament | null> {
  const wanted = foldName(name);
  // The anchored pattern only narrows the search; the comparison of the folded names decides.
  const exact = (await findTournaments(`^${searchPattern(name)}$`)).filter(
    (row) => foldName(row.name) === wanted,
  );
  // Once the exact name exists, the wider search is left out even if the day does not single out
  // one tournament. It could only add tournaments with other names.
  if (exact.length > 0) return onlyOne(exact, day);
  // Without the anchors, "Stadt Open" also finds "Sponsor Stadt Open". The folded name must still
  // contain the wanted one in full.
  const similar = await findTournaments(searchPattern(name));
  return onlyOne(
    similar.filter((row) => foldName(row.name).includes(wanted)),
    day,
  );
}

async function auslosungFuer(tournamentId: string, { nu }: OetvIdentity): Promise<OetvDrawMatchRow[]> {
  // A function, because each request needs a query of its own: both sides are asked at the same
  // time with different filters.
  const rows = () => backend.from("oetv_draw_matches").select("*").eq("tournament_id", tournamentId);
  const read = async (query: ReturnType<typeof rows>): Promise<OetvDrawMatchRow[]> =>
    (await query.order("match_key").limit(DRAW_ROWS_MAX)).data ?? [];
  if (nu) {
    // The operator "cs" means contains: the list of ids on that side must include the user's
    // number. The user may stand on either side, hence one request for each.
    const sides = ["side1_ids", "side2_ids"].map((side) => read(rows().filter(side, "cs", arrayOf([nu]))));
    const own = (await Promise.all(sides)).flat();
    // No hit by number does not mean that the user is not in the draw, so the search goes on with
    // all rows, from which waehleAuslosungsZeile then chooses by the facts of the match.
    if (own.length > 0) return nurAktuelle(own);
  }
  const all = await read(rows());
  // An answer that reaches the limit may lack the right row, so it counts as no draw at all.
  return all.length < DRAW_ROWS_MAX ? nurAktuelle(all) : [];
}

/**
 * When the kind of match or the name is unknown, the PDF is kept. Otherwise a name with "doppel"
 * or "mixed" counts as doubles and others as singles: "Herren Doppel" is dropped for single = true
 * and kept for single = false.
 */
export function pdfPasstZurDisziplin(name: string | null, single: boolean | null): boolean {
  const competition = name?.trim().toLowerCase();
  if (single === null || !competition) return true;
  return single !== /doppel|mixed/.test(competition);
}

async function loadDrawPdfs(tournamentId: string, single: boolean | null): Promise<DrawPdf[]> {
  const { data } = await backend
    .from("oetv_competitions")
    .select("competition_id, name, draw_pdf_url")
    .eq("tournament_id", tournamentId)
    .not("draw_pdf_url", "is", null);
  return (data ?? []).filter(({ name }) => pdfPasstZurDisziplin(name, single));
}

async function loadDay(match: OetvMatchRow): Promise<OetvMatchRow[]> {
  // The day is an extra, so a missing date or a failed request leaves just the match itself. The
  // list therefore has at least one entry.
  const rows = match.played_on ? await loadOetvMatchesOn([match.played_on]).catch(() => []) : [];
  return rows.length > 0 ? rows : [match];
}

/** Null when the account has no such match; fails when that cannot be told. Everything else may be missing. */
export async function loadOetvMatchDetail(matchKey: string): Promise<OetvMatchDetail | null> {
  // Not awaited here, so that it runs while the match is being read; its result is collected
  // further down.
  const identity = loadOetvIdentity();
  const match = await oetvMatchByKey(matchKey);
  if (!match) return null;
  const name = match.tournament?.trim();
  const [tag, ich, tournament] = await Promise.all([
    loadDay(match),
    identity,
    name ? findTournament(name, match.played_on) : null,
  ]);
  if (!tournament) {
    return { match, tag, ich, tournamentId: null, tournamentName: null, pdfs: [], ...NO_DRAW };
  }
  const { tournament_id: tournamentId, name: tournamentName } = tournament;
  // This second round has to wait for the first: both requests need the tournament's id, and the
  // draw also needs the user's identity.
  const [pdfs, draws] = await Promise.all([
    loadDrawPdfs(tournamentId, match.single),
    auslosungFuer(tournamentId, ich),
  ]);
  const choice = waehleAuslosungsZeile(draws, factsFrom(match), ich);
  return { match, tag, ich, tournamentId, tournamentName, pdfs, ...choice };
}

/** A match of any player. Null when there is none; fails when that cannot be told. */
export async function loadOetvPlayerMatchDetail(
  matchKey: string,
  playerId: string,
): Promise<{ match: OetvPlayerMatchRow } | null> {
  // maybeSingle reports no error when no row fits, which keeps "there is none" apart from a failed
  // request. More than one row would be an error.
  const { data, error } = await backend
    .from("oetv_player_matches")
    .select("*")
    .eq("player_id", playerId)
    .eq("match_key", matchKey)
    .maybeSingle();
  if (error) throw error;
  return data && { match: data };
}

export async function ladeSpielerName(playerId: string): Promise<string | null> {
  const { data } = await backend
    .from("oetv_player_stats")
    .select("firstname, lastname")
    .eq("player_id", playerId)
    .maybeSingle<{ firstname: string | null; lastname: string | null }>();
  // A missing part is dropped before joining, so a last name alone has no space in front. When
  // nothing is left, or the request failed, the result is null.
  return [data?.firstname, data?.lastname].filter(Boolean).join(" ").trim() || null;
}
