import { setTimeout as wait } from "node:timers/promises";
import { Refusal } from "./http";
import type { Catalog, Relation } from "./rest/catalog";

/**
 * What goes wrong with one table, view, procedure (`profiles`, `mein_profil_links`), server function
 * (`functions/oetv-player`) or service (`rest`, `auth`, `storage`, `functions`).
 */
export interface Fault {
  /** Answers as if it did not exist. Works for a single column too: `oetv_draw_matches.superseded_at`. */
  missing?: boolean;
  /** HTTP status of a failure; 500 unless told otherwise. */
  status?: number;
  code?: string;
  message?: string;
  details?: string;
  hint?: string;
  /** Waits this long before anything else happens. */
  delayMs?: number;
  /** Breaks the connection: before the request is carried out, or after it, so that only the answer is lost. */
  cut?: "before" | "after";
  /** Only reads, or only writes. */
  on?: "read" | "write";
  /** Only from this page on; the first is 1. */
  fromPage?: number;
  /** Only so many times, then it works again. */
  times?: number;
}

interface Use {
  name: string;
  writes: boolean;
  page?: number;
}

/** The connection ends without an answer. */
export class ConnectionCut extends Error {}

/** Failures that tests switch on. */
export class Faults {
  private readonly faults = new Map<string, Fault>();

  set(name: string, fault: Fault): void {
    this.faults.set(name, { ...fault });
  }

  clear(name?: string): void {
    if (name) this.faults.delete(name);
    else this.faults.clear();
  }

  /** Carries out a request, or lets it fail as a test asked for. */
  async around<T>(use: Use, work: () => Promise<T>): Promise<T> {
    const fault = this.find(use);
    if (!fault) return work();
    if (fault.delayMs) await wait(fault.delayMs);
    if (fault.cut === "before") throw new ConnectionCut();
    if (fault.status || fault.code || fault.message) throw failure(fault);
    const result = await work();
    if (fault.cut === "after") throw new ConnectionCut();
    return result;
  }

  /** The catalogue without what is said to be missing. */
  without(catalog: Catalog): Catalog {
    const missing = [...this.faults].filter(([, fault]) => fault.missing).map(([name]) => name);
    if (!missing.length) return catalog;
    const relations = new Map<string, Relation>();
    for (const [name, relation] of catalog.relations) {
      if (missing.includes(name)) continue;
      const columns = [...relation.columns].filter(([column]) => !missing.includes(`${name}.${column}`));
      relations.set(name, { ...relation, columns: new Map(columns) });
    }
    const procedures = catalog.procedures.filter(({ name }) => !missing.includes(name));
    return { ...catalog, relations, procedures };
  }

  private find({ name, writes, page = 1 }: Use): Fault | null {
    const fault = this.faults.get(name);
    if (!fault || fault.missing) return null;
    if (fault.on && (fault.on === "write") !== writes) return null;
    if (page < (fault.fromPage ?? 1)) return null;
    if (fault.times !== undefined && fault.times-- <= 0) return null;
    return fault;
  }
}

function failure({
  status = 500,
  code = "XX000",
  message = "Switched to fail",
  details,
  hint,
}: Fault): Refusal {
  const explained = { details: details ?? null, hint: hint ?? null };
  return new Refusal(status, { code, error_code: code, message, msg: message, ...explained });
}
