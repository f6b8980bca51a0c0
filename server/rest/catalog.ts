/*
 * Reads what the public schema of the PostgreSQL database holds and keeps it in maps and lists
 * where the request code looks names up. Three queries on the system tables run one after the
 * other, and their rows are then put into shape. The relations must be built before the functions
 * are sorted, because a procedure that returns rows of a table borrows the columns of that table.
 * Each function ends up either as a link for embedding or as a procedure to call, not as both.
 */
import type { PGlite } from "@electric-sql/pglite";

/**
 * The type is SQL text as `format_type` prints it, and `definitions` puts it into a statement
 * without quotes. It must therefore come from the database and not from a request.
 */
export interface Column {
  name: string;
  type: string;
}

export interface Relation {
  name: string;
  columns: Map<string, Column>;
  /**
   * Names stand in the order of the index, and the list is empty for views and for tables without
   * a key. `findConnection` compares the joined names with those of a foreign key, so another
   * order would turn a single row into a list.
   */
  primaryKey: string[];
}

/**
 * The two column lists belong together by position: `columns[0]` refers to `targetColumns[0]`.
 * Conditions for embedding are built from these pairs.
 */
export interface ForeignKey {
  name: string;
  table: string;
  columns: string[];
  target: string;
  targetColumns: string[];
}

/** A function that leads from a row of one table to rows of another, for rows that need no parent. */
export interface Link {
  name: string;
  table: string;
  target: string;
  single: boolean;
}

export interface Procedure {
  name: string;
  parameters: { name: string; type: string; optional: boolean }[];
  returnsSet: boolean;
  returnsNothing: boolean;
  /** Columns of the answer; null when it is one plain value. */
  columns: Map<string, Column> | null;
  /** The table whose rows are returned, if it is one. */
  table: string | null;
  /**
   * True for functions that PostgreSQL holds to be volatile. That is its default, so a function
   * that only reads counts too unless it is declared stable or immutable.
   */
  changesData: boolean;
}

export interface Catalog {
  relations: Map<string, Relation>;
  foreignKeys: ForeignKey[];
  links: Link[];
  procedures: Procedure[];
}

/**
 * Dropped columns stay in `pg_attribute` and system columns have numbers below 1, so both are
 * filtered out. Key columns are sorted by their place in the index: a key declared as (b, a) gives
 * b first, even if a is the earlier column of the table.
 */
const RELATIONS = `
  select c.relname as name,
    json_agg(json_build_object('name', a.attname, 'type', format_type(a.atttypid, a.atttypmod)) order by a.attnum) as columns,
    coalesce((
      select json_agg(k.attname order by array_position(i.indkey::int2[], k.attnum))
      from pg_index i join pg_attribute k on k.attrelid = c.oid and k.attnum = any (i.indkey::int2[])
      where i.indrelid = c.oid and i.indisprimary), '[]') as key
  from pg_class c join pg_attribute a on a.attrelid = c.oid and a.attnum > 0 and not a.attisdropped
  where c.relnamespace = 'public'::regnamespace and c.relkind in ('r', 'v', 'm', 'p')
  group by c.oid, c.relname`;

/**
 * Both lists are numbered before they are aggregated, which keeps the pairs intact: `conkey` {3,1}
 * with `confkey` {1,2} matches column 3 to 1 and column 1 to 2.
 */
const FOREIGN_KEYS = `
  select f.conname as name, t.relname as "table", r.relname as target,
    (select json_agg(a.attname order by n) from unnest(f.conkey) with ordinality u(k, n)
      join pg_attribute a on a.attrelid = f.conrelid and a.attnum = u.k) as columns,
    (select json_agg(a.attname order by n) from unnest(f.confkey) with ordinality u(k, n)
      join pg_attribute a on a.attrelid = f.confrelid and a.attnum = u.k) as "targetColumns"
  from pg_constraint f join pg_class t on t.oid = f.conrelid join pg_class r on r.oid = f.confrelid
  where f.contype = 'f' and t.relnamespace = 'public'::regnamespace and r.relnamespace = 'public'::regnamespace`;

// Arguments that carry a whole row mark a link; trigger functions cannot be called at all.
const FUNCTIONS = `
  select p.proname as name, p.proretset as "returnsSet", p.prorows as rows, p.provolatile = 'v' as "changesData",
    p.prorettype = 'void'::regtype as "returnsNothing",
    (select relname from pg_class where oid = rt.typrelid) as "table",
    (select c.relname from pg_type t join pg_class c on c.oid = t.typrelid
      where p.pronargs = 1 and t.oid = p.proargtypes[0] and c.relnamespace = 'public'::regnamespace) as "rowOf",
    p.pronargdefaults as optional,
    (select json_agg(json_build_object('name', coalesce(p.proargnames[n], ''), 'type', format_type(a, null),
        'mode', coalesce(p.proargmodes[n]::text, 'i')) order by n)
      from unnest(coalesce(p.proallargtypes, p.proargtypes::oid[])) with ordinality u(a, n)) as arguments
  from pg_proc p join pg_type rt on rt.oid = p.prorettype
  where p.pronamespace = 'public'::regnamespace and p.prokind = 'f'
    and p.prorettype not in ('trigger'::regtype, 'event_trigger'::regtype)
    and not exists (select from pg_depend d where d.objid = p.oid and d.deptype = 'e')`;

interface FunctionRow {
  name: string;
  returnsSet: boolean;
  rows: number;
  changesData: boolean;
  returnsNothing: boolean;
  table: string | null;
  rowOf: string | null;
  optional: number;
  /**
   * Null for a function without arguments, since `json_agg` over no rows gives null.
   */
  arguments: { name: string; type: string; mode: string }[] | null;
}

const byName = (columns: Column[]) => new Map(columns.map((column) => [column.name, column]));

/** What the database offers to the outside. Every name in a request is looked up here. */
export async function readCatalog(db: PGlite): Promise<Catalog> {
  const tables = await db.query<{ name: string; columns: Column[]; key: string[] }>(RELATIONS);
  const keys = await db.query<ForeignKey>(FOREIGN_KEYS);
  const functions = await db.query<FunctionRow>(FUNCTIONS);
  const relations = new Map(
    tables.rows.map(({ name, columns, key }) => [name, { name, columns: byName(columns), primaryKey: key }]),
  );
  const links: Link[] = [];
  const procedures: Procedure[] = [];
  for (const row of functions.rows) {
    // Both sides are needed for a link. A function that takes a row but returns plain text has no
    // table to embed and stays a procedure.
    if (row.rowOf && row.table) {
      links.push({ name: row.name, table: row.rowOf, target: row.table, single: row.rows === 1 });
    } else {
      procedures.push(procedureOf(row, relations));
    }
  }
  return { relations, foreignKeys: keys.rows, links, procedures };
}

function procedureOf(row: FunctionRow, relations: Map<string, Relation>): Procedure {
  const all = row.arguments ?? [];
  const inputs = all.filter(({ mode }) => mode === "i" || mode === "b");
  // An argument of mode `b` goes in and comes out, so it stands in both lists.
  const outputs = all.filter(({ mode }) => mode !== "i");
  // PostgreSQL allows defaults only at the end of the inputs, so a count is enough: with three
  // inputs and one default, the first two are required and index 2 is optional.
  const required = inputs.length - row.optional;
  return {
    name: row.name,
    parameters: inputs.map(({ name, type }, index) => ({ name, type, optional: index >= required })),
    returnsSet: row.returnsSet,
    returnsNothing: row.returnsNothing,
    columns: row.table
      ? (relations.get(row.table)?.columns ?? null)
      : outputs.length
        ? byName(outputs)
        : null,
    table: row.table,
    changesData: row.changesData,
  };
}
