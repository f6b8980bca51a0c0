/*
 * Fetches the administrators' figures in one backend call and turns parts of them into short texts
 * and one yes-or-no answer. The helpers are pure: the present moment, the translator and the
 * language come in as arguments, so the panels and the tests get the same result from the same
 * row. Texts with several parts go through `dotted`, which skips the parts that are null, false, 0
 * or empty; that is why many arguments have the form `condition && text`.
 */
import { backend } from "@/backend/client";
import type { ImportRun } from "@/championship/league/mirror-status";
import { dotted } from "@/common/dotted";
import { fmtDate } from "@/i18n/formats";
import type { Language } from "@/i18n/language";
import type { TextKey, Translate } from "@/i18n/translate";

export interface AdminAccountRow {
  id: string;
  name: string | null;
  online: boolean;
  herzschlag: string | null;
  oetv_name: string | null;
  oetv: string | null;
  oetv_verein: string | null;
  glta_name: string | null;
  glta: string | null;
  plattform: string | null;
  version: string | null;
  anbieter: string | null;
  email: string | null;
  angelegt: string;
  anmeldung: string | null;
  posts: number;
}

export interface PushStatus {
  geraete: number;
  ok: number;
  /**
   * Read for its truthiness alone when the panel picks its colour, so a count and a plain true
   * work alike.
   */
  fehler: number | boolean | null;
  /** Devices without a receipt yet. */
  offen: number;
  /**
   * Each reason with its count, shown as "Abgemeldet (2)".
   */
  gruende: { grund: string; n: number }[];
}

export interface AdminCockpitData {
  summen: Record<string, number>;
  /**
   * May be absent or null as a whole, and `zuletzt` may be null within it; both count as stalled.
   */
  waechter?: { zuletzt: string | null; lauf?: string | null } | null;
  pushstand?: PushStatus | null;
  verbandswuensche?: { verband: string; n: number }[] | null;
  konten: AdminAccountRow[];
  stand: string;
}

/** The counters in the order in which they are shown. */
export const COUNTERS = [
  ["online", "admin.online"],
  ["heute", "admin.heute"],
  ["aktiv7", "admin.aktiv7"],
  ["konten", "admin.konten"],
  ["neu7", "admin.neu7"],
  ["meldungen24h", "admin.meldungen"],
  ["oetv", "admin.oetv"],
  ["glta", "admin.glta"],
  ["push", "admin.push"],
  ["matches", "admin.matches"],
  ["posts", "admin.posts"],
  ["test", "admin.test"],
] as const satisfies [string, TextKey][];

/** The state of the running service. The backend refuses it to everybody but administrators. */
export async function loadAdminFigures(): Promise<AdminCockpitData> {
  const { data, error } = await backend.rpc("admin_cockpit");
  // The client hands the error back as a value. Throwing it lets the caller treat a refusal like
  // any other failed load.
  if (error) throw error;
  return data as AdminCockpitData;
}

const MINUTE_MS = 60_000;
const STALLED_AFTER_MS = 15 * MINUTE_MS;

/** How long ago something was. */
export function her(time: string | null | undefined, now: number, t: Translate): string {
  if (!time) return "—";
  // Negative when the time lies ahead of `now`, as with clocks that differ; the first limit
  // catches that too.
  const seconds = (now - Date.parse(time)) / 1000;
  // The limit is 90 and not 60 seconds, so the minutes start at "vor 1 Min": 90 / 60 = 1.5,
  // rounded down to 1. Rounding down also keeps 3599 seconds at 59 minutes instead of 60.
  if (seconds < 90) return t("admin.geradeEben");
  if (seconds < 3600) return t("admin.vorMin", { n: Math.floor(seconds / 60) });
  if (seconds < 86_400) return t("admin.vorStd", { n: Math.floor(seconds / 3600) });
  return t("admin.vorTagen", { n: Math.floor(seconds / 86_400) });
}

/** Which players the account is linked to. */
export function verknuepfung(row: AdminAccountRow): string {
  const { oetv_name, oetv, oetv_verein, glta_name, glta } = row;
  // `||` rather than `??`, so that an empty name falls back as well.
  const oetvPlayer = oetv_name || oetv;
  const gltaPlayer = glta_name ? `GLTA ${glta_name}` : glta && "GLTA";
  // The club stands beside a name only; with the bare `oetv` value it is dropped.
  return dotted(oetvPlayer && `ÖTV ${oetvPlayer}`, oetv_name && oetv_verein, gltaPlayer);
}

export function waechterSteht({ waechter }: AdminCockpitData, now: number): boolean {
  // Exactly 15 minutes still counts as running; a watcher without any time counts as stalled.
  return !waechter?.zuletzt || now - Date.parse(waechter.zuletzt) > STALLED_AFTER_MS;
}

export function pushText({ gruende, offen }: PushStatus, t: Translate): string {
  // Known reasons win over open devices, so the open ones go unmentioned while there is a reason.
  if (gruende.length > 0) return dotted(...gruende.map(({ grund, n }) => `${grund} (${n})`));
  return offen ? t("admin.pushOffen", { n: offen }) : t("admin.pushSauber");
}

export function runText(run: ImportRun, t: Translate, lang: Language): string {
  // Missing sizes are shown as 0, though only a run with an end uses them.
  const size = { v: run.vereine ?? 0, m: run.mannschaften ?? 0, s: run.dauer_s ?? 0 };
  return dotted(
    fmtDate(run.gestartet, lang),
    run.dry && t("admin.spiegelTrocken"),
    run.beendet ? t("admin.spiegelZeile", size) : t("admin.spiegelAbbruch"),
    run.leer && t("admin.spiegelLeer", { n: run.leer }),
    run.fehler,
  );
}
