import type { Caller } from "../auth/caller";
import { type Call, headerText } from "../http";
import type { Catalog } from "./catalog";
import { restError } from "./errors";
import { type Narrowing, noNarrowing } from "./sql";
import { parseGroup, parseOrder, parseTest } from "./syntax";

export interface RestRequest {
  call: Call;
  caller: Caller;
  catalog: Catalog;
  /** Wishes such as `return=representation`. */
  prefer: string;
  /** Filters, order and range of each table that is read; the main one is "". */
  narrowings: Map<string, Narrowing>;
}

const RESERVED = new Set(["select", "columns", "on_conflict"]);

/**
 * Sorts the address's parameters by the table they narrow: `order` the main one, `players.order` an embedded one.
 * Procedures called by GET have their arguments among them; those are skipped.
 */
export function readNarrowings({ query, headers }: Call, skipped: Set<string>): Map<string, Narrowing> {
  const main = noNarrowing();
  const narrowings = new Map([["", main]]);
  for (const [key, value] of query) {
    if (RESERVED.has(key) || skipped.has(key)) continue;
    const [, path = "", not, name = ""] = /^(?:(.+?)\.)??(not\.)?([^.]+)$/s.exec(key) ?? [];
    const narrowing = narrowings.get(path) ?? noNarrowing();
    narrowings.set(path, narrowing);
    if (name === "order") narrowing.order = value ? parseOrder(value) : [];
    else if (name === "limit") narrowing.limit = wholeNumber(name, value);
    else if (name === "offset") narrowing.offset = wholeNumber(name, value);
    else if (name === "and" || name === "or") narrowing.conditions.push(parseGroup(name, !!not, value));
    else narrowing.conditions.push(parseTest(name, value));
  }
  const range = /^(\d{1,9})-(\d{1,9})$/.exec(headerText(headers, "range"));
  if (range && !query.has("limit") && !query.has("offset")) {
    main.offset = Number(range[1]);
    main.limit = Math.max(0, Number(range[2]) - main.offset + 1);
  }
  return narrowings;
}

function wholeNumber(name: string, value: string): number {
  if (/^\d{1,9}$/.test(value)) return Number(value);
  throw restError(400, "PGRST100", `"failed to parse ${name} parameter (${value.slice(0, 50)})"`);
}
