import type { Database } from "./database";

type Tables = Database["public"]["Tables"];
type Views = Database["public"]["Views"];
type Rows = { [Name in keyof Tables]: Tables[Name]["Row"] } & { [Name in keyof Views]: Views[Name]["Row"] };

/**
 * A row as the backend returns it. `Known` says more than the schema of some of its columns: whose number a text is, or
 * what stands in a JSON value. A column that isn't there doesn't compile.
 */
export type RowOf<
  Name extends keyof Rows,
  Known extends { [Column in keyof Known]: Column extends keyof Rows[Name] ? unknown : never } = object,
> = Omit<Rows[Name], keyof Known> & Known;
