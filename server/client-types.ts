/*
 * Builds the text of a TypeScript module from a live database. `clientTypes` runs the two
 * catalogue queries beside `readCatalog`, lets view columns take nullability and allowed values
 * from the table columns behind them, then groups the public columns by relation. Small helpers
 * turn SQL types, checks and keys into type text, and the nested functions assemble them into
 * table, view and function entries. The output depends on the schema the database already has, so
 * that must be in place before the call.
 */
import type { PGlite } from "@electric-sql/pglite";
import { groupBy } from "@/common/group-by";
import { type ForeignKey, type Link, type Procedure, readCatalog } from "./rest/catalog";

interface ColumnRow {
  relation: string;
  isPublic: boolean;
  /** Numbers by which the rule of a view names the column. */
  origin: string;
  place: number;
  name: string;
  type: string;
  required: boolean;
  /**
   * True with a default or an identity, so an insert may leave the column out even when it is
   * `required`.
   */
  filled: boolean;
  check: string | null;
  /** How a view computes its rows, as the database stores it. */
  viewRule: string | null;
}

/**
 * Private relations are read too, because a public view may draw its columns from them. `origin`
 * is spelled exactly as the stored view rule spells it, so a match there can serve directly as a
 * map key. A null type modifier drops lengths, leaving names that `typeOf` can compare. Only a
 * check on this one column alone, in the list form, is picked up.
 */
const COLUMNS = `
  select c.relname as relation, c.relnamespace = 'public'::regnamespace as "isPublic",
    format(':resorigtbl %s :resorigcol %s', c.oid, a.attnum) as origin, a.attnum as place, a.attname as name,
    format_type(a.atttypid, null) as type, a.attnotnull as required, a.atthasdef or a.attidentity <> '' as filled,
    (select pg_get_constraintdef(k.oid) from pg_constraint k
      where k.conrelid = c.oid and k.contype = 'c' and k.conkey = array[a.attnum]
        and pg_get_constraintdef(k.oid) ~ '^CHECK \\(\\(\\w+ = ANY \\(ARRAY\\[' limit 1) as check,
    (select ev_action::text from pg_rewrite where ev_class = c.oid and c.relkind = 'v') as "viewRule"
  from pg_class c join pg_attribute a on a.attrelid = c.oid and a.attnum > 0 and not a.attisdropped
  where c.relnamespace in ('public'::regnamespace, 'private'::regnamespace) and c.relkind in ('r', 'v')
  order by c.relname, a.attnum`;

/**
 * The privilege test decides which procedures reach the client: `clientTypes` drops those whose
 * name is not in this result.
 */
const RESULTS = `
  select p.proname as name, format_type(p.prorettype, null) as type
  from pg_proc p
  where p.pronamespace = 'public'::regnamespace and has_function_privilege('authenticated', p.oid, 'execute')`;

const HEAD = `// Written by "npm run types" from server/schema/.

interface Table<Row, Optional extends keyof Row, Relationships> {
  Row: Row;
  Insert: Omit<Row, Optional> & Partial<Pick<Row, Optional>>;
  Update: Partial<Row>;
  Relationships: Relationships;
}

interface View<Row> {
  Row: Row;
  Relationships: [];
}
`;

const NUMBERS = new Set(["smallint", "integer", "bigint", "real", "double precision", "numeric"]);

/**
 * Arrays recurse on their element, so `integer[]` gives `number[]`. Types not named here, such as
 * dates and uuids, fall through to `string`.
 */
function typeOf(sqlType: string): string {
  if (sqlType.endsWith("[]")) return `${typeOf(sqlType.slice(0, -2))}[]`;
  if (NUMBERS.has(sqlType)) return "number";
  if (sqlType === "boolean") return "boolean";
  if (sqlType === "void") return "undefined";
  return sqlType.startsWith("json") ? "unknown" : "string";
}

/** The values that a check allows, as in `CHECK ((side = ANY (ARRAY['A'::text, 'B'::text])))`. */
function allowedValues(check: string): string {
  // For the check above, the slice is `'A'::text, 'B'::text`; removing casts and changing quotes
  // gives `"A" | "B"`. Unquoted numbers stay as they are.
  const list = check.slice(check.indexOf("[") + 1, check.indexOf("]"));
  return list
    .split(", ")
    .map((value) => value.replace(/::\w+$/, "").replace(/^'(.*)'$/, '"$1"'))
    .join(" | ");
}

/**
 * `unknown` already includes null, so a union would add nothing.
 */
const orNull = (type: string): string => (type === "unknown" ? type : `${type} | null`);

function columnType({ type, required, check }: ColumnRow): string {
  const known = check ? allowedValues(check) : typeOf(type);
  return required ? known : orNull(known);
}

/**
 * A view's column says nothing about null or allowed values. Where it is a table's column, taken over unchanged and not
 * through an outer join, it is as that one.
 */
function withOrigin(column: ColumnRow, tableColumns: Map<string, ColumnRow>): ColumnRow {
  if (!column.viewRule) return column;
  // In a stored rule, `(b)` is an empty set: on a plain column reference it says that no outer
  // join can make the value null. Excluding braces keeps that group within the node that ends just
  // before `:resno`, so a computed expression does not borrow the mark of a column nested inside
  // it.
  const entry = `(\\(b\\) [^{}]*)?} :resno ${column.place} :resname ${column.name} :ressortgroupref \\d+ (:resorigtbl \\d+ :resorigcol \\d+)`;
  const found = [...column.viewRule.matchAll(new RegExp(entry, "g"))];
  // Subqueries have columns of their own, which may stand at the same place under the same name.
  const origins = new Set(found.map(([, unchanged, origin]) => (unchanged ? origin : undefined)));
  // All matches must agree. One unchanged match and one changed match give a set of two, and no
  // match gives an empty set; either way the column stays nullable and unrestricted.
  const [origin] = origins;
  const source = origins.size === 1 && origin ? tableColumns.get(origin) : undefined;
  return source ? { ...column, required: source.required, check: source.check } : column;
}

const fields = (entries: string[]): string => (entries.length ? `{ ${entries.join("; ")} }` : "never");

/**
 * A foreign key is one-to-one when its columns are the primary key in the same order: `id` against
 * `id` is true, `game` against `game,seat` is false, and so is a table without a key.
 */
function relationship(
  { name, columns, target, targetColumns }: ForeignKey,
  key: string[] | undefined,
): string {
  return fields([
    `foreignKeyName: "${name}"`,
    `columns: ${JSON.stringify(columns)}`,
    `isOneToOne: ${columns.join() === key?.join()}`,
    `referencedRelation: "${target}"`,
    `referencedColumns: ${JSON.stringify(targetColumns)}`,
  ]);
}

/**
 * Comparing with `<` ignores locale, so the order of the text doesn't vary with the machine's
 * language settings.
 */
const byName = (a: { name: string }, b: { name: string }): number => (a.name < b.name ? -1 : 1);

/** The types by which the client knows every table, view and procedure, as the text of a module. */
export async function clientTypes(db: PGlite): Promise<string> {
  const { relations, foreignKeys, links, procedures } = await readCatalog(db);
  const { rows } = await db.query<ColumnRow>(COLUMNS);
  // Filled before the public filter, so that views can find private columns.
  const tableColumns = new Map(rows.map((column) => [column.origin, column]));
  const columns = groupBy(
    rows.filter(({ isPublic }) => isPublic).map((column) => withOrigin(column, tableColumns)),
    ({ relation }) => relation,
  );
  const results = await db.query<{ name: string; type: string }>(RESULTS);
  const resultTypes = new Map(results.rows.map(({ name, type }) => [name, typeOf(type)]));
  const callable = procedures.filter(({ name }) => resultTypes.has(name));
  const isView = (name: string): boolean => Boolean(columns.get(name)?.[0]?.viewRule);
  const rowOf = (name: string): string =>
    `Database["public"]["${isView(name) ? "Views" : "Tables"}"]["${name}"]["Row"]`;

  function relation(name: string, own: ColumnRow[]): string[] {
    const row = own.map((column) => `        ${column.name}: ${columnType(column)};`);
    if (isView(name)) return [`      ${name}: View<{`, ...row, "      }>;"];
    // Nullable or filled columns may be omitted on insert; a required column without a default
    // must be given. With none to omit, `never` leaves the whole row mandatory.
    const optional = own
      .filter(({ required, filled }) => filled || !required)
      .map((column) => `"${column.name}"`);
    const keys = foreignKeys.filter(({ table }) => table === name).sort(byName);
    return [
      `      ${name}: Table<{`,
      ...row,
      `      }, ${optional.join(" | ") || "never"}, [`,
      ...keys.map((key) => `        ${relationship(key, relations.get(name)?.primaryKey)},`),
      "      ]>;",
    ];
  }

  function procedure({ name, parameters, columns: answer, table, returnsSet }: Procedure): string {
    const values = parameters.map((parameter) => {
      const type = orNull(typeOf(parameter.type));
      return `${parameter.name}${parameter.optional ? "?" : ""}: ${type}`;
    });
    const row = [...(answer?.values() ?? [])].map(
      (column) => `${column.name}: ${orNull(typeOf(column.type))}`,
    );
    // The order matters: a row type's name would pass through `typeOf` as `string`, so the table
    // and the listed columns are tried before the plain result type.
    const one = table ? rowOf(table) : answer ? fields(row) : resultTypes.get(name);
    return `      ${name}: { Args: ${fields(values)}; Returns: ${one}${returnsSet ? "[]" : ""} };`;
  }

  /** Functions that lead from a row to another one are asked for like a column; several may share a name. */
  function linksCalled(name: string, same: Link[]): string {
    // Links sharing a name become one union, since an object type cannot declare the same property
    // twice with different types.
    const one = same.map(
      ({ table, target, single }) =>
        `{ Args: { "": ${rowOf(table)} }; Returns: ${rowOf(target)}[]; ` +
        `SetofOptions: { from: "${table}"; to: "${target}"; isOneToOne: ${single}; isSetofReturn: true } }`,
    );
    return `      ${name}: ${one.join(" | ")};`;
  }

  const all = [...columns];
  return `${HEAD}
export interface Database {
  public: {
    Tables: {
${all.flatMap(([name, own]) => (isView(name) ? [] : relation(name, own))).join("\n")}
    };
    Views: {
${all.flatMap(([name, own]) => (isView(name) ? relation(name, own) : [])).join("\n")}
    };
    Functions: {
${callable.sort(byName).map(procedure).join("\n")}
${[...groupBy(links.sort(byName), ({ name }) => name)].map(([name, same]) => linksCalled(name, same)).join("\n")}
    };
  };
}
`;
}
