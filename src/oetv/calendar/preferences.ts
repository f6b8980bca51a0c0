/*
 * Reads and changes the user's calendar and message choices, which are stored as columns of the
 * federation link. Two tables map the names used in the app to column names, and one generic
 * `read` and `write` serve both groups. Reading fills gaps from the defaults; writing sends just
 * the changed columns and then drops the remembered link, so that the next read sees the new
 * values.
 */
import { backend } from "@/backend/client";
import type { Database } from "@/backend/database";
import { inTurn } from "@/common/in-turn";
import { getMyOetvLink } from "@/federation/oetv/mirror";
import type { OetvLinkRow } from "@/federation/types";

/** The age classes whose tournaments the calendar shows. */
export interface ClassPrefs {
  adult: boolean;
  senior: boolean;
  youth: boolean;
  kids: boolean;
}

/** What the backend sends messages about. */
export interface AlertPrefs {
  newTournaments: boolean;
  deadlines: boolean;
}

export const DEFAULT_CLASS_PREFS: ClassPrefs = { adult: true, senior: false, youth: false, kids: false };
export const DEFAULT_ALERT_PREFS: AlertPrefs = { newTournaments: true, deadlines: true };

type LinkChange = Database["public"]["Tables"]["oetv_links"]["Update"];
/**
 * A choice added to the interface without a column here no longer compiles.
 */
type Columns<Prefs> = Record<keyof Prefs, keyof LinkChange>;

const CLASS_COLUMNS: Columns<ClassPrefs> = {
  adult: "show_class_adult",
  senior: "show_class_senior",
  youth: "show_class_youth",
  kids: "show_class_kids",
};
const ALERT_COLUMNS: Columns<AlertPrefs> = {
  newTournaments: "notify_new_tournaments",
  deadlines: "notify_deadlines",
};

// The choices are columns of the account's link to the federation, the only row that it can read or change.

/** Without a link, or when it cannot be read, the defaults hold. */
async function read<Prefs extends object>(columns: Columns<Prefs>, defaults: Prefs): Promise<Prefs> {
  const link = await getMyOetvLink().catch(() => null);
  const keys = Object.keys(columns) as (keyof Prefs)[];
  // `??` lets a stored `false` stand; a null column, or no link at all, takes the default.
  const stored = keys.map((key) => [key, link?.[columns[key] as keyof OetvLinkRow] ?? defaults[key]]);
  return Object.fromEntries(stored) as Prefs;
}

async function write<Prefs extends object>(columns: Columns<Prefs>, change: Partial<Prefs>): Promise<void> {
  const keys = Object.keys(change) as (keyof Prefs)[];
  // An empty change would otherwise become an update without columns.
  if (keys.length === 0) return;
  // `{ senior: true }` becomes `{ show_class_senior: true }`, so the other choices keep their
  // stored values.
  const patch: LinkChange = Object.fromEntries(keys.map((key) => [columns[key], change[key]]));
  await inTurn("oetv_links", async () => {
    // The filter names no account: it matches a row with any user, and relies on the account
    // reaching no row but its own.
    const { error } = await backend.from("oetv_links").update(patch).not("user_id", "is", null);
    // Stands before the throw, so that the link is read afresh after a failed update too.
    getMyOetvLink.verwerfen();
    if (error) throw error;
  });
}

export const getClassPrefs = (): Promise<ClassPrefs> => read(CLASS_COLUMNS, DEFAULT_CLASS_PREFS);
export const setClassPrefs = (change: Partial<ClassPrefs>): Promise<void> => write(CLASS_COLUMNS, change);
export const getAlertPrefs = (): Promise<AlertPrefs> => read(ALERT_COLUMNS, DEFAULT_ALERT_PREFS);
export const setAlertPrefs = (change: Partial<AlertPrefs>): Promise<void> => write(ALERT_COLUMNS, change);
