import { backend } from "@/backend/client";
import type { RowOf } from "@/backend/row-of";
import { tageZwischen, tagPlus } from "@/common/days";
import type { SeasonDate } from "../rows";

/** A federation's coming dates. */
export async function naechsteTermine(fed: string): Promise<SeasonDate[]> {
  const { data, error } = await backend
    .rpc("mm_naechster_termin", { p_fed: fed })
    .overrideTypes<SeasonDate[], { merge: false }>();
  if (error) throw error;
  return data;
}

/**
 * Until when a federation takes entries for a season. A late entry is free until `nachmeldefrist`, then costs
 * `nachmeldegebuehr` euros, and has to be made `vorlauf_tage` days before the first match.
 */
export type EntryDeadline = Pick<
  RowOf<"mm_fristen">,
  "fed" | "saison" | "meldeschluss" | "nachmeldefrist" | "nachmeldegebuehr" | "vorlauf_tage"
>;

/** Null when nobody has entered it yet. */
export async function frist(fed: string, season: string): Promise<EntryDeadline | null> {
  const { data, error } = await backend
    .from("mm_fristen")
    .select("fed, saison, meldeschluss, nachmeldefrist, nachmeldegebuehr, vorlauf_tage")
    .match({ fed, saison: season })
    .maybeSingle<EntryDeadline>();
  if (error) throw error;
  return data;
}

export interface DeadlineEntry {
  p_fed: string;
  p_saison: string;
  p_meldeschluss: string;
  p_nachmeldefrist: string | null;
  /** Who says so, in words. */
  p_quelle: string;
}

/** Holds for all of the federation's clubs. */
export async function fristSetzen(entry: DeadlineEntry): Promise<void> {
  const { error } = await backend.rpc("mm_frist_setzen", entry);
  if (error) throw error;
}

// --- Dates as people type them ---

const two = (digits: string): string => digits.padStart(2, "0");

/** 1.2.2026 and 2026-2-1 as 2026-02-01; null for what is no date. */
export function datumAusEingabe(typed: string): string | null {
  const text = typed.trim();
  const german = /^(?<day>\d{1,2})\.(?<month>\d{1,2})\.(?<year>\d{4})\.?$/.exec(text);
  const iso = /^(?<year>\d{4})-(?<month>\d{1,2})-(?<day>\d{1,2})$/.exec(text);
  const { year, month, day } = (german ?? iso)?.groups ?? {};
  if (!year || !month || !day || Number(year) < 2000 || Number(year) > 2100) return null;
  const date = `${year}-${two(month)}-${two(day)}`;
  // Some engines read 31 April as 1 May.
  return tagPlus(date, 0) === date ? date : null;
}

export function datumFuerEingabe(date: string | null): string {
  const [, year, month, day] = /^(\d{4})-(\d\d)-(\d\d)/.exec(date ?? "") ?? [];
  return year ? `${day}.${month}.${year}` : "";
}

// --- Where today stands ---

/** Open, late but free, late for a fee, or nobody knows. */
export interface EntryDeadlineStage {
  stufe: "offen" | "nachmeldung" | "spaet" | "unbekannt";
  /** The next deadline, and the days left until it. */
  naechster: string | null;
  tage: number | null;
  gebuehr: number | null;
  vorlaufTage: number | null;
}

export function fristLage(deadline: EntryDeadline | null, now = new Date()): EntryDeadlineStage {
  const { meldeschluss = null, nachmeldefrist = null } = deadline ?? {};
  const today = now.toISOString();
  const [untilClose, untilLate] = [tageZwischen(today, meldeschluss), tageZwischen(today, nachmeldefrist)];
  const terms = {
    gebuehr: deadline?.nachmeldegebuehr ?? null,
    vorlaufTage: deadline?.vorlauf_tage ?? null,
  };
  if (untilClose !== null && untilClose >= 0) {
    return { stufe: "offen", naechster: meldeschluss, tage: untilClose, ...terms };
  }
  if (untilLate !== null && untilLate >= 0) {
    return { stufe: "nachmeldung", naechster: nachmeldefrist, tage: untilLate, ...terms };
  }
  const stufe = untilClose === null && untilLate === null ? "unbekannt" : "spaet";
  return { stufe, naechster: null, tage: null, ...terms };
}
