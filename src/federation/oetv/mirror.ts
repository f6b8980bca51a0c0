import { backend } from "@/backend/client";
import type { Database } from "@/backend/database";
import { memo } from "@/backend/memo";
import { requireUser } from "@/backend/own-user";
import { alleSeiten } from "@/backend/pages";
import { Listeners } from "@/common/listeners";
import { mapInSlices } from "@/common/slices";
import { type PersonNameField, personName } from "../person-name";
import { type ItnCurvePoint, itnKurve } from "../rating/itn-history";
import type { OetvLinkRow, OetvMatchRow, OetvRegistrationRow, OetvStandingRow } from "../types";

// The account's own federation data. The backend gives each account its own rows only, so no read names it.

const MINUTE_MS = 60_000;
/** More matches than anybody plays on one day. */
export const DAY_MATCHES_MAX = 50;

type NameColumn = "opponent_name" | "opponent_double_partner" | "double_partner";
type StoredMatch = Omit<OetvMatchRow, NameColumn> & Record<NameColumn, PersonNameField | null>;

/** The federation player behind the account, or null. */
export const getMyOetvLink = memo(
  "getMyOetvLink",
  async (): Promise<OetvLinkRow | null> => {
    const { data, error } = await backend.from("oetv_links").select("*").maybeSingle();
    if (error) throw error;
    return data;
  },
  5 * MINUTE_MS,
);

/** The newest official standing. */
export const getOetvStanding = memo(
  "getOetvStanding",
  async (): Promise<OetvStandingRow | null> => {
    const { data, error } = await backend
      .from("oetv_standings")
      .select("*")
      .order("captured_on", { ascending: false })
      .limit(1)
      .maybeSingle();
    if (error) throw error;
    return data;
  },
  MINUTE_MS,
);

/** All own federation matches, newest first. */
export const listOetvMatches = memo("listOetvMatches", loadMatches, MINUTE_MS, areAllThere);

type Totals = Database["public"]["Functions"]["oetv_match_totals"]["Returns"][number];

/** What the backend adds up over all own matches. Whatever the federation changes in a career moves one of these. */
function totalsOf(rows: readonly OetvMatchRow[]): Totals {
  const sum = (figure: (row: OetvMatchRow) => number | null) =>
    rows.reduce((total, row) => total + (figure(row) ?? 0), 0);
  const thousandths = (itn: number | null) => itn && Math.round(itn * 1000);
  return {
    matches: rows.length,
    won: sum((row) => Number(row.has_won)),
    sets: sum((row) => (row.sets_won ?? 0) + (row.sets_lost ?? 0)),
    discarded: sum((row) => Number(row.discarded)),
    rated: sum((row) => Number(row.itn_after !== null)),
    itn: sum((row) => thousandths(row.itn_after)),
  };
}

/** Whether the backend has no other matches than these: a long career is half a megabyte, this question a line. */
async function areAllThere(rows: OetvMatchRow[]): Promise<boolean> {
  const { data, error } = await backend.rpc("oetv_match_totals").single();
  const known = totalsOf(rows);
  return !error && (Object.keys(known) as (keyof Totals)[]).every((key) => known[key] === data[key]);
}

async function loadMatches(): Promise<OetvMatchRow[]> {
  const rows = await alleSeiten((from, to) =>
    backend
      .from("oetv_matches")
      .select("*")
      .order("played_on", { ascending: false })
      .order("match_key")
      .range(from, to)
      .overrideTypes<StoredMatch[], { merge: false }>(),
  );
  return asBefore(await mapInSlices(rows, withNames));
}

/** Hears when the backend may have fetched other rows, so that nothing worked out from the old ones stays. */
export const ownRowsRenewed = new Listeners();

export function discardOwnRows(): void {
  for (const loader of [getMyOetvLink, getOetvStanding, listOetvMatches]) loader.verwerfen();
  ownRowsRenewed.tell();
}

let lastRows: OetvMatchRow[] = [];

/** The rows of the last answer, if this one says the same: whatever was worked out from them still holds. */
function asBefore(rows: OetvMatchRow[]): OetvMatchRow[] {
  const columns = Object.keys(rows[0] ?? {}) as (keyof OetvMatchRow)[];
  const isSame = (row: OetvMatchRow, i: number) =>
    columns.every((column) => row[column] === lastRows[i]![column]);
  if (rows.length !== lastRows.length || !rows.every(isSame)) lastRows = rows;
  return lastRows;
}

const withNames = (row: StoredMatch): OetvMatchRow => ({
  ...row,
  opponent_name: personName(row.opponent_name),
  opponent_double_partner: personName(row.opponent_double_partner),
  double_partner: personName(row.double_partner),
});

/** One own match; null when there is none with this key. */
export async function oetvMatchByKey(matchKey: string): Promise<OetvMatchRow | null> {
  const { data, error } = await backend
    .from("oetv_matches")
    .select("*")
    .eq("match_key", matchKey)
    .maybeSingle<StoredMatch>();
  if (error) throw error;
  return data && withNames(data);
}

/** The own matches of these days, at most `DAY_MATCHES_MAX`. */
export async function loadOetvMatchesOn(tage: readonly string[]): Promise<OetvMatchRow[]> {
  const { data, error } = await backend
    .from("oetv_matches")
    .select("*")
    .in("played_on", tage)
    .order("match_key")
    .limit(DAY_MATCHES_MAX)
    .overrideTypes<StoredMatch[], { merge: false }>();
  if (error) throw error;
  return data.map(withNames);
}

/** The account's own tournament entries, earliest first. */
export async function listOetvRegistrations(): Promise<OetvRegistrationRow[]> {
  const { data, error } = await backend.from("oetv_registrations").select("*").order("start_date");
  if (error) throw error;
  return data;
}

/** The own ITN over time, oldest point first. */
export async function oetvItnHistory(): Promise<ItnCurvePoint[]> {
  const key = (row: OetvMatchRow) => `${row.played_on ?? ""}|${row.match_key}`;
  const rated = (await listOetvMatches()).filter((row) => row.itn_after != null);
  return itnKurve(rated.sort((a, b) => (key(a) < key(b) ? -1 : 1)));
}

export async function unlinkOetv(): Promise<void> {
  const account = await requireUser();
  const { error } = await backend.from("oetv_links").delete().eq("user_id", account);
  // Without an answer the link may be gone all the same.
  discardOwnRows();
  if (error) throw error;
}
