/*
 * Builds the text of a select, or the where clause of a write, from parsed request parts. `select`
 * and `embed` call each other: each embedded table becomes a lateral join around a select of its
 * own, addressed by a dotted path such as `matches.players`. Client values go into the shared
 * Parameters, while names are quoted and keywords are checked against fixed lists. One writer
 * serves one statement, because it counts aliases and remembers which paths were reached; the
 * check for unused filters depends on that memory and must come last.
 */
import type { Catalog } from "./catalog";
import { findConnection } from "./connections";
import { restError } from "./errors";
import { columnOf, quoteName, type Source, tableSource } from "./source";
import { type Condition, type Embed, type Field, type Order, parseList, type SelectItem } from "./syntax";

/** Values of a statement. Nothing a client sent becomes part of the statement's text. */
export class Parameters {
  readonly values: string[] = [];

  /**
   * The value is added before the length is read, so the first one is `$1`. Equal values are not
   * merged; each gets its own placeholder.
   */
  add(value: string): string {
    this.values.push(value);
    return `$${this.values.length}`;
  }
}

/** Filters, order and range of one table in a request: the main one, or an embedded one. */
export interface Narrowing {
  conditions: Condition[];
  order: Order[];
  limit: number | null;
  offset: number;
}

/**
 * A function rather than a constant, so that callers do not share the same arrays.
 */
export const noNarrowing = (): Narrowing => ({ conditions: [], order: [], limit: null, offset: 0 });

const COMPARISONS = new Map([
  ["eq", "="],
  ["neq", "<>"],
  ["gt", ">"],
  ["gte", ">="],
  ["lt", "<"],
  ["lte", "<="],
  ["like", "like"],
  ["ilike", "ilike"],
  ["match", "~"],
  ["imatch", "~*"],
  ["cs", "@>"],
  ["cd", "<@"],
  ["ov", "&&"],
]);

/**
 * The state after `is` is a keyword and cannot be a parameter, so it enters the text only if it is
 * listed here.
 */
const STATES = new Set(["null", "true", "false", "unknown"]);

/**
 * A cast is written into the text unquoted, which is why no other type name is accepted.
 */
const CASTS = new Set([
  "text",
  "int",
  "integer",
  "bigint",
  "numeric",
  "date",
  "timestamptz",
  "json",
  "jsonb",
]);

/** Writes the SQL of one request. */
export class StatementWriter {
  /**
   * Counts through the whole statement, nested selects included, so that no two embeds share an
   * alias: first `t1` and `e1`, then `t2` and `e2`.
   */
  private aliases = 0;
  private readonly narrowed = new Set<string>();

  constructor(
    private readonly catalog: Catalog,
    private readonly parameters: Parameters,
    private readonly narrowings: Map<string, Narrowing>,
  ) {}

  /** `path` names the embedded table that is read, as the request's parameters address it. */
  select(items: SelectItem[], source: Source, path: string, joined = ""): { rows: string; count: string } {
    const { conditions, order, limit, offset } = this.narrowings.get(path) ?? noNarrowing();
    this.narrowed.add(path);
    const columns: string[] = [];
    const joins: string[] = [];
    for (const item of items) {
      if (item.kind === "all") columns.push(...this.allColumns(source));
      else if (item.kind === "field") columns.push(this.outputField(item, source));
      else this.embed(item, source, path, columns, joins);
    }
    // For an embedded table, `joined` ties its rows to the outer row. It is empty for the main
    // table and is dropped here.
    const where = [joined, ...conditions.map((condition) => this.condition(condition, source))].filter(
      Boolean,
    );
    // Rows and count share this text and its placeholders. The count therefore respects filters
    // and inner joins but ignores order, limit and offset.
    const from = ` from ${source.sql} ${joins.join(" ")}${where.length ? ` where ${where.join(" and ")}` : ""}`;
    // A limit of 0 is kept and asks for no rows; only null means no limit.
    const rows = [
      `select ${columns.join(", ")}${from}`,
      order.length ? `order by ${order.map((key) => this.orderKey(key, source)).join(", ")}` : "",
      limit === null ? "" : `limit ${limit}`,
      offset ? `offset ${offset}` : "",
    ];
    return { rows: rows.join(" "), count: `select count(*)${from}` };
  }

  /** The filters that choose the rows of a write. */
  where(source: Source): string {
    // A write has no embeds, so the main path is the only one marked, and filters on another path
    // are refused. The result is empty when there are no conditions, which the caller must handle.
    this.narrowed.add("");
    this.refuseUnusedNarrowings();
    const { conditions } = this.narrowings.get("") ?? noNarrowing();
    return conditions.map((condition) => this.condition(condition, source)).join(" and ");
  }

  /** A filter that reaches no table would quietly let everything through. */
  refuseUnusedNarrowings(): void {
    for (const [path, { conditions }] of this.narrowings) {
      if (this.narrowed.has(path) || !conditions.length) continue;
      throw restError(400, "PGRST108", `'${path}' is not an embedded resource in this request`);
    }
  }

  private allColumns(source: Source): string[] {
    return [...source.columns.keys()].map((name) => `${source.alias}.${quoteName(name)}`);
  }

  private outputField(item: Extract<SelectItem, { kind: "field" }>, source: Source): string {
    const { field, alias, cast } = item;
    if (cast && !CASTS.has(cast)) throw restError(400, "42704", `type "${cast}" does not exist`);
    // Without an alias the last key gives the name: `payload->match->>id` comes out as `id`.
    const name = alias ?? field.path.at(-1)?.key ?? field.name;
    return `${this.field(field, source)}${cast ? `::${cast}` : ""} as ${quoteName(name)}`;
  }

  private field(field: Field, source: Source): string {
    const { type } = columnOf(source, field.name);
    const column = `${source.alias}.${quoteName(field.name)}`;
    if (!field.path.length) return column;
    // Arrows work on JSON only, so a column of another type, such as an array, is converted first.
    const start = type.startsWith("json") ? column : `to_jsonb(${column})`;
    const steps = field.path.map(({ key, asText }) => {
      // Up to nine digits fit an int and address a place in an array, where -1 is the last.
      // Anything else is a key: `payload->0->>name` becomes `-> $1::int ->> $2::text`.
      const type = /^-?\d{1,9}$/.test(key) ? "int" : "text";
      return `${asText ? "->>" : "->"} ${this.parameters.add(key)}::${type}`;
    });
    return `(${start} ${steps.join(" ")})`;
  }

  private orderKey({ field, descending, nulls }: Order, source: Source): string {
    return `${this.field(field, source)}${descending ? " desc" : ""}${nulls ? ` nulls ${nulls}` : ""}`;
  }

  private condition(condition: Condition, source: Source): string {
    const not = condition.negated ? "not " : "";
    if (condition.kind === "group") {
      const parts = condition.items.map((item) => this.condition(item, source));
      // The brackets keep `or` from mixing with the `and` around it and make `not` cover the whole
      // group.
      return `${not}(${parts.join(` ${condition.join} `)})`;
    }
    const { operator, value } = condition;
    const field = this.field(condition.field, source);
    if (operator === "is") {
      const state = value.toLowerCase();
      if (!STATES.has(state))
        throw restError(400, "PGRST100", `"failed to parse filter (is.${value.slice(0, 100)})"`);
      return `${not}(${field} is ${state})`;
    }
    // The list travels as one array parameter: `(1,2)` becomes `{"1","2"}`. An empty list matches
    // no row.
    if (operator === "in")
      return `${not}(${field} = any (${this.parameters.add(arrayText(parseList(value).map(shallow)))}))`;
    const comparison = COMPARISONS.get(operator);
    if (!comparison)
      throw restError(400, "PGRST100", `"failed to parse filter": unknown operator "${operator}"`);
    // An asterisk saves an address from writing the percent sign, and nothing escapes it.
    const operand = comparison.endsWith("like") ? value.replaceAll("*", "%") : value;
    return `${not}(${field} ${comparison} ${this.parameters.add(shallow(operand))})`;
  }

  private embed(item: Embed, source: Source, path: string, columns: string[], joins: string[]): void {
    const connection = findConnection(this.catalog, item, source);
    const inside = `t${++this.aliases}`;
    const outside = `e${this.aliases}`;
    const name = item.alias ?? item.target;
    // Columns and name come from the target table, but the from clause comes from the connection.
    const target = { ...tableSource(connection.target, inside), sql: connection.from(inside) };
    // Empty brackets, as in `players!inner()`, still join and can drop outer rows, but add no
    // column to the output.
    const items: SelectItem[] = item.items.length ? item.items : [{ kind: "all" }];
    const { rows } = this.select(items, target, path ? `${path}.${name}` : name, connection.on(inside));
    // `json_agg` over no rows is null. An inner embed uses that to drop the outer row; otherwise
    // the null is shown as `[]` for a list.
    const value = connection.single ? "row_to_json(_row.*)" : "json_agg(_row.*)";
    const limited = connection.single ? " limit 1" : "";
    joins.push(
      `${item.inner ? "join" : "left join"} lateral (select ${value} as value from (${rows}) _row${limited}) ${outside}`,
      item.inner ? `on ${outside}.value is not null` : "on true",
    );
    if (!item.items.length) return;
    const output = connection.single ? `${outside}.value` : `coalesce(${outside}.value, '[]')`;
    columns.push(`${output} as ${quoteName(name)}`);
  }
}

// Brackets of JSON and wildcards of patterns: the database goes one level deeper at each, and its stack is small.
const MAX_LEVELS = 100;

function shallow(value: string): string {
  // Counting the opening signs bounds the depth without parsing. It also refuses a flat value with
  // 101 of them.
  if ((value.match(/[[{%]/g)?.length ?? 0) <= MAX_LEVELS) return value;
  throw restError(400, "PGRST100", `"failed to parse filter (${value.slice(0, 100)})": nested too deeply`);
}

/** PostgreSQL's own notation of a list; it takes the type of the column it is compared with. */
const arrayText = (values: string[]): string =>
  `{${values.map((value) => `"${value.replaceAll(/["\\]/g, "\\$&")}"`).join(",")}}`;
