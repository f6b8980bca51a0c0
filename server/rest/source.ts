import type { Column, Relation } from "./catalog";
import { restError } from "./errors";

/** Rows to select from, under an alias. */
export interface Source {
  sql: string;
  alias: string;
  name: string;
  columns: Map<string, Column>;
  /** The table whose rows these are; embeds start from it. */
  table: string | null;
  /** Expression for a whole row, as functions take it. */
  wholeRow: string;
}

export const quoteName = (name: string): string => `"${name.replaceAll('"', '""')}"`;

export const tableSource = (relation: Relation, alias: string): Source => ({
  sql: `public.${quoteName(relation.name)} as ${alias}`,
  alias,
  name: relation.name,
  columns: relation.columns,
  table: relation.name,
  wholeRow: alias,
});

export function columnOf(source: Pick<Source, "name" | "columns">, name: string): Column {
  const column = source.columns.get(name);
  if (!column) throw restError(400, "42703", `column ${source.name}.${name} does not exist`);
  return column;
}
