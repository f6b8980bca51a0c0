/*
 * Loads what is played today in the tournaments that concern the user. loadPlannedDay gathers the
 * tournament ids, fetches rows and names side by side and lets baueTurnierTag group them.
 * loadTournamentDay runs that through read and afterwards takes out the open matches that the user
 * has already recorded.
 */
import { backend } from "@/backend/client";
import { inList } from "@/backend/filters";
import { tagPlus } from "@/common/days";
import { stillToPlay } from "@/draw-matches/load-next-match";
import { currentRows } from "@/federation/draw-matches";
import { gemeldeteTurnierIds } from "@/federation/oetv/entries";
import { getMyOetvLink } from "@/federation/oetv/mirror";
import { viennaMidnight, viennaToday } from "@/i18n/dates";
import type { Read } from "@/loading/last-known";
import { listFavoriteTournamentIds } from "@/oetv/calendar/watch-list";
import { baueTurnierTag, type DayCompetition, type DayDrawRow, type TournamentDay } from "./tournament-day";

/**
 * Upper limit for one query over all the tournaments together, not per tournament.
 */
const ROWS_MAX = 400;
/**
 * Has to cover the fields of DayDrawRow, since overrideTypes sets the row type without checking it
 * against the selected columns.
 */
const COLUMNS =
  "tournament_id, match_key, competition, round_info, scheduled, side1_ids, side1_names, side2_ids, side2_names, result, winner_side";

export interface TournamentDayLoad {
  tage: TournamentDay[];
  /** Whether the user follows or entered any tournament. */
  turniere: boolean;
}

/**
 * The range includes today's midnight in Vienna and excludes tomorrow's, so a match set for 0:00
 * tomorrow stays out. Expects at least one id; loadPlannedDay returns before this call when there
 * is none.
 */
async function loadTodaysMatches(tournamentIds: readonly string[]): Promise<DayDrawRow[]> {
  const today = viennaToday();
  const tomorrow = tagPlus(today, 1) ?? "";
  return currentRows(
    (columns) =>
      backend
        .from("oetv_draw_matches")
        .select(columns)
        .filter("tournament_id", "in", inList(tournamentIds))
        .gte("scheduled", viennaMidnight(today).toISOString())
        .lt("scheduled", viennaMidnight(tomorrow).toISOString())
        .limit(ROWS_MAX)
        .overrideTypes<DayDrawRow[], { merge: false }>(),
    COLUMNS,
  );
}

async function turnierNamen(tournamentIds: readonly string[]): Promise<Map<string, string>> {
  const { data } = await backend
    .from("oetv_tournaments")
    .select("tournament_id, name")
    .filter("tournament_id", "in", inList(tournamentIds));
  // Without data the map is empty, and loadPlannedDay then uses an empty name instead of giving up
  // the whole day.
  return new Map((data ?? []).map((row) => [row.tournament_id, row.name ?? ""]));
}

/** Today's matches in the tournaments that the user entered or follows, the entered ones first. */
async function loadPlannedDay(): Promise<TournamentDayLoad> {
  // Stays null without a linked ÖTV player. Followed tournaments still load then, but no match
  // counts as the user's own.
  const nu = (await getMyOetvLink())?.nu_intern_nr ?? null;
  const [entered, followed] = await Promise.all([gemeldeteTurnierIds(nu), listFavoriteTournamentIds()]);
  // A Set keeps the order of first insertion: entered [a, b] and followed [b, c] give [a, b, c].
  // baueTurnierTag keeps this order.
  const ids = [...new Set([...entered, ...followed])];
  // Lets the widget tell "no tournaments at all" from "nothing on today", which returns an empty
  // tage with turniere true.
  if (ids.length === 0) return { tage: [], turniere: false };
  const [zeilen, names] = await Promise.all([loadTodaysMatches(ids), turnierNamen(ids)]);
  const turniere = ids.map((tournamentId) => ({ tournamentId, name: names.get(tournamentId) ?? "" }));
  return { tage: baueTurnierTag({ zeilen, turniere, meineNu: nu }), turniere: true };
}

/** The same without the matches that the user has recorded to their end. */
export async function loadTournamentDay(read: Read): Promise<TournamentDayLoad> {
  // Only the planned day goes through read. The check for recorded matches stays outside, so it
  // runs again on every call, even if read answers with a day it has kept.
  const { tage, turniere } = await read(["tournamentDay"], loadPlannedDay);
  // dayMatch sets paarung on the user's own matches alone, so the other matches map to null and
  // give stillToPlay no pairing to look for.
  const unrecorded = (tournamentId: string, { offene }: DayCompetition) =>
    stillToPlay(offene, ({ key: matchKey, paarung: aktuell }) =>
      aktuell ? { kontext: { world: "itn", tournamentId, matchKey }, aktuell } : null,
    );
  // Builds new objects instead of changing tage, because read may hand out the same day again.
  // Only offene is replaced; fertig and meine stay as baueTurnierTag made them.
  const days = tage.map(async ({ bewerbe, ...day }) => {
    const open = bewerbe.map(async (bewerb) => ({
      ...bewerb,
      offene: await unrecorded(day.tournamentId, bewerb),
    }));
    return { ...day, bewerbe: await Promise.all(open) };
  });
  return { tage: await Promise.all(days), turniere };
}
