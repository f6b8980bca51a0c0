/*
 * Reads and writes which sources of matches count, kept as three columns on the account's profile.
 * A failed profile request comes back as a value, not as a rejection, and names the account it
 * concerns, so a caller can tie a retry to that account.
 */
import { eigeneKontoId } from "@/backend/account";
import { backend } from "@/backend/client";
import { ladeMeinProfil } from "@/backend/my-profile";
import type { StatScope } from "../types";

export type ProfileScope =
  | { art: "keinKonto" }
  | { art: "wert"; konto: string; scope: StatScope }
  /** The profile gave no answer. */
  | { art: "stumm"; konto: string | null };

/** The scope that the account keeps on its profile. */
export async function getStatScope(): Promise<ProfileScope> {
  const konto = await eigeneKontoId();
  if (!konto) return { art: "keinKonto" };
  try {
    const row = await ladeMeinProfil(konto, ["stat_scope_oetv", "stat_scope_glta", "stat_scope_fun"]);
    // A missing row counts as no answer, so callers are not handed a scope that no profile holds.
    if (!row) return { art: "stumm", konto };
    // Only an explicit false switches a source off: null, false, null reads as true, false, true.
    const scope = {
      oetv: row.stat_scope_oetv !== false,
      glta: row.stat_scope_glta !== false,
      fun: row.stat_scope_fun !== false,
    };
    return { art: "wert", konto, scope };
  } catch {
    return { art: "stumm", konto };
  }
}

export interface ScopeWrite {
  gespeichert: boolean;
  konto: string | null;
}

export async function setStatScope({ oetv, glta, fun }: StatScope): Promise<ScopeWrite> {
  const konto = await eigeneKontoId();
  if (!konto) return { gespeichert: false, konto };
  try {
    const row = { stat_scope_oetv: oetv, stat_scope_glta: glta, stat_scope_fun: fun };
    const { error } = await backend.from("profiles").update(row).eq("id", konto);
    return { gespeichert: !error, konto };
  } catch {
    return { gespeichert: false, konto };
  }
}
