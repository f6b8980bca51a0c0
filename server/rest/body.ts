import type { Column, Relation } from "./catalog";
import { restError } from "./errors";
import { quoteName } from "./source";
import { parseNames } from "./syntax";

type Row = Record<string, unknown>;

/** What a client sent. The database reads the text itself; the value only tells which columns it holds. */
export interface Body {
  text: string;
  rows: Row[];
  isList: boolean;
}

// Far deeper than any record of the app, and safe for the database's recursive JSON reader.
const MAX_DEPTH = 100;

export function parseBody(bytes: Buffer): Body {
  const text = bytes.toString("utf8") || "{}";
  const value = parseJson(text);
  const isList = Array.isArray(value);
  const rows: unknown[] = isList ? value : [value];
  if (!rows.every(isRow)) throw restError(400, "PGRST102", "The body must be an object or a list of objects");
  if (isDeeperThan(MAX_DEPTH, value)) throw restError(400, "PGRST102", "The body is nested too deeply");
  return { text, rows, isList };
}

function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    throw restError(400, "PGRST102", "Empty or invalid json");
  }
}

const isRow = (value: unknown): value is Row =>
  typeof value === "object" && value !== null && !Array.isArray(value);

const isDeeperThan = (levels: number, value: unknown): boolean =>
  typeof value === "object" &&
  value !== null &&
  (levels === 0 || Object.values(value).some((inner) => isDeeperThan(levels - 1, inner)));

/** The columns a write changes: those it names, else those that its rows have. */
export function columnsOf({ rows }: Body, relation: Relation, named: string | null): Column[] {
  const names = named ? parseNames(named) : Object.keys(rows[0] ?? {});
  const keys = (row: Row) => Object.keys(row).sort().join("\n");
  if (!named && rows.some((row) => keys(row) !== keys(rows[0] ?? {}))) {
    throw restError(400, "PGRST102", "All object keys must match");
  }
  return names.map((name) => {
    const column = relation.columns.get(name);
    if (column) return column;
    const message = `Could not find the '${name}' column of '${relation.name}' in the schema cache`;
    throw restError(400, "PGRST204", message);
  });
}

/** How the database reads the body's rows: `"id" uuid, "name" text`. */
export const definitions = (columns: Column[]): string =>
  columns.map(({ name, type }) => `${quoteName(name)} ${type}`).join(", ");
