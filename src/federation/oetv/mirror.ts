import { backend } from "@/backend/client";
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
export const listOetvMatches = memo("listOetvMatches", loadMatches, MINUTE_MS, areAsBefore);

/** The backend's fingerprint of all own matches; null when it cannot be asked. */
async function askFingerprint(): Promise<string | null> {
  const { data, error } = await backend.rpc("oetv_match_fingerprint");
  return error ? null : data;
}

/** What it was just before these were read. */
const fingerprints = new WeakMap<OetvMatchRow[], Promise<string | null>>();

/** Whether the backend still has these matches: a long career is half a megabyte, this question a line. */
async function areAsBefore(rows: OetvMatchRow[]): Promise<boolean> {
  const [before, now] = await Promise.all([fingerprints.get(rows), askFingerprint()]);
  return !!now && now === before;
}

async function loadMatches(): Promise<OetvMatchRow[]> {
  // Asked first: a change that comes in between is then read once more. Nobody waits for the answer; should the rows
  // overtake it in the very moment of an import, the old ones stay until the next change, start or pull-to-refresh.
  const fingerprint = askFingerprint();
  const rows = await alleSeiten((from, to) =>
    backend
      .from("oetv_matches")
      .select("*")
      .order("played_on", { ascending: false })
      .order("match_key")
      .range(from, to)
      .overrideTypes<StoredMatch[], { merge: false }>(),
  );
  const matches = asBefore(await mapInSlices(rows, withNames));
  fingerprints.set(matches, fingerprint);
  return matches;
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
