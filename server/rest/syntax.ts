/*
 * Parses the small languages of the query string (select lists, orders, filters, logic groups,
 * lists and names) into plain objects. A Scanner walks over the text once, and the read functions
 * take from it what they recognise, calling themselves for nested embeds and groups. `parseAll`
 * wraps them and insists that the whole text is used up. Depth is limited during reading, before
 * the recursion can go far. Whether columns, operators and casts exist is not decided here; the
 * parser only settles the form.
 */
import { restError } from "./errors";

/** A column, or a place inside a JSON column: `payload->match->>id`. */
export interface Field {
  name: string;
  /**
   * Steps from the column inwards, in order. One with `asText` can only be the last.
   */
  path: { key: string; asText: boolean }[];
}

export type SelectItem =
  { kind: "all" } | { kind: "field"; field: Field; alias: string | null; cast: string | null } | Embed;

export interface Embed {
  kind: "embed";
  target: string;
  alias: string | null;
  /** Foreign key (or column) that tells which of several relations is meant. */
  hint: string | null;
  inner: boolean;
  /**
   * Empty when the brackets were empty, which differs from a list holding `*`.
   */
  items: SelectItem[];
}

export type Condition =
  | { kind: "test"; field: Field; negated: boolean; operator: string; value: string }
  | { kind: "group"; join: "and" | "or"; negated: boolean; items: Condition[] };

export interface Order {
  field: Field;
  descending: boolean;
  /**
   * Null leaves the place of nulls to the database.
   */
  nulls: "first" | "last" | null;
}

// Deeper nesting is no question an app asks, and it would eat the stack of parser and database.
const MAX_DEPTH = 12;
// Every embedded table multiplies the rows of the one around it.
const MAX_EMBEDS = 3;
// PostgreSQL cuts longer names, which would make two of them one.
const MAX_NAME = 63;

class Scanner {
  at = 0;
  constructor(
    readonly text: string,
    readonly subject: string,
  ) {}

  get done(): boolean {
    return this.at >= this.text.length;
  }

  peek(token: string): boolean {
    return this.text.startsWith(token, this.at);
  }

  /**
   * On a mismatch the position stays where it was, so callers can try one token after another.
   */
  take(token: string): boolean {
    if (!this.peek(token)) return false;
    this.at += token.length;
    return true;
  }

  expect(token: string): void {
    if (!this.take(token)) throw this.failure(`"${token}"`);
  }

  blanks(): void {
    while (this.peek(" ")) this.at++;
  }

  /** Characters up to the first that the pattern (sticky) does not accept. */
  match(pattern: RegExp): string {
    // A sticky pattern matches only at `lastIndex`, so it has to be set before each use. No match
    // gives an empty text and moves nothing; the caller decides whether that is an error.
    pattern.lastIndex = this.at;
    const found = pattern.exec(this.text)?.[0] ?? "";
    this.at += found.length;
    return found;
  }

  /** The rest of a text that began with a double quote; `\"` and `\\` stand for themselves. */
  quoted(): string {
    this.expect('"');
    let value = "";
    while (!this.take('"')) {
      if (this.done) throw this.failure('closing "');
      // Skips the backslash, and the next line takes the character after it as it is, so `"a\"b"`
      // reads as `a"b`.
      if (this.peek("\\")) this.at++;
      value += this.text[this.at++] ?? "";
    }
    return value;
  }

  name(): string {
    // Unquoted names may hold blanks inside but lose those at the ends. Quoted names keep
    // everything.
    const name = this.peek('"') ? this.quoted() : this.match(/[\p{L}\p{N}_$ ]*/uy).trim();
    if (!name) throw this.failure("a name");
    if (name.length > MAX_NAME) throw this.failure(`a name of at most ${MAX_NAME} characters`);
    return name;
  }

  failure(expected: string): Error {
    const found = this.done ? "end of input" : `"${this.text.slice(this.at, this.at + 1)}"`;
    return restError(
      400,
      "PGRST100",
      `"failed to parse ${this.subject} (${this.text.slice(0, 200)})" (line 1, column ${this.at + 1})`,
      `unexpected ${found}, expecting ${expected}`,
    );
  }
}

function readField(scan: Scanner): Field {
  const field: Field = { name: scan.name(), path: [] };
  while (scan.peek("->")) {
    // The longer arrow is tried first; otherwise `->>id` would be read as `->` with the key `>id`.
    const asText = scan.take("->>");
    if (!asText) scan.expect("->");
    // An unquoted key ends at a hyphen, where the next arrow may begin, at a colon, where a cast
    // may, and at a dot, where an operator or direction may. A negative index such as `-1` is the
    // exception; other keys with these signs need quotes.
    const key = scan.peek('"') ? scan.quoted() : scan.match(/[^-:,()."]+|-\d+/y);
    if (!key) throw scan.failure("a key");
    if (field.path.length === MAX_DEPTH) throw scan.failure("less nesting");
    field.path.push({ key, asText });
    // `->>` yields text, which has nothing further to step into.
    if (asText) break;
  }
  return field;
}

function parseAll<T>(text: string, subject: string, read: (scan: Scanner) => T): T {
  const scan = new Scanner(text, subject);
  const result = read(scan);
  scan.blanks();
  // Without this check, anything after the last part understood would be dropped in silence.
  if (!scan.done) throw scan.failure("end of input");
  return result;
}

const parseField = (text: string): Field => parseAll(text, "filter", readField);

export function parseSelect(text: string): SelectItem[] {
  if (!text.trim()) return [{ kind: "all" }];
  return parseAll(text, "select parameter", (scan) => readSelect(scan, 0));
}

function readSelect(scan: Scanner, depth: number): SelectItem[] {
  // In `a(b(c(d)))` the item `d` is read at depth 3, the last one allowed. Siblings do not add
  // depth.
  if (depth > MAX_EMBEDS) throw scan.failure("less nesting");
  const items: SelectItem[] = [];
  do {
    scan.blanks();
    items.push(readSelectItem(scan, depth));
    scan.blanks();
  } while (scan.take(","));
  return items;
}

function readSelectItem(scan: Scanner, depth: number): SelectItem {
  if (scan.take("*")) return { kind: "all" };
  let field = readField(scan);
  let alias: string | null = null;
  // Only the colon shows that the field just read was an alias. A double colon begins a cast and
  // must not be taken for it.
  if (scan.peek(":") && !scan.peek("::")) {
    scan.expect(":");
    scan.blanks();
    alias = field.name;
    field = readField(scan);
  }
  const hints: string[] = [];
  while (scan.take("!")) hints.push(scan.name());
  if (scan.take("(")) {
    scan.blanks();
    const items = scan.peek(")") ? [] : readSelect(scan, depth + 1);
    scan.expect(")");
    // Hints may come in any order: `players!inner!host_id(name)` is an inner join by `host_id`.
    // `left` is accepted but changes nothing, being the default.
    const relation = hints.find((hint) => hint !== "inner" && hint !== "left") ?? null;
    return {
      kind: "embed",
      target: field.name,
      alias,
      hint: relation,
      inner: hints.includes("inner"),
      items,
    };
  }
  // Hints make sense only for an embedded table, so brackets must follow.
  if (hints.length) throw scan.failure('"("');
  return { kind: "field", field, alias, cast: scan.take("::") ? scan.name() : null };
}

export function parseOrder(text: string): Order[] {
  return parseAll(text, "order", (scan) => {
    const orders: Order[] = [];
    do {
      scan.blanks();
      const order: Order = { field: readField(scan), descending: false, nulls: null };
      // Direction comes before the place of nulls, as in `name.desc.nullslast`. An explicit `.asc`
      // is read and dropped, since ascending is the default.
      if (scan.take(".desc")) order.descending = true;
      else scan.take(".asc");
      if (scan.take(".nullsfirst")) order.nulls = "first";
      else if (scan.take(".nullslast")) order.nulls = "last";
      orders.push(order);
    } while (scan.take(","));
    return orders;
  });
}

/** A filter of its own, as in `name=not.eq.Anna`: the whole rest is the value, whatever it holds. */
export function parseTest(column: string, text: string): Condition {
  // Only the first dots divide: `not.eq.1.5` gives the operator `eq` and the value `1.5`. The `s`
  // flag lets a value contain line breaks, and `eq.` gives an empty value.
  const [, not = "", operator = "", value = ""] = /^(not\.)?([a-z]+)\.(.*)$/s.exec(text) ?? [];
  if (!operator) {
    throw restError(400, "PGRST100", `"failed to parse filter (${text.slice(0, 200)})" (line 1, column 1)`);
  }
  return { kind: "test", field: parseField(column), negated: not !== "", operator, value };
}

/** A group such as `(a.eq.1,and(b.is.null,c.cs.{x}))`. */
export const parseGroup = (join: "and" | "or", negated: boolean, text: string): Condition =>
  parseAll(text, "logic tree", (scan) => ({
    kind: "group",
    join,
    negated,
    items: readGroupItems(scan, 0),
  }));

function readGroupItems(scan: Scanner, depth: number): Condition[] {
  if (depth > MAX_DEPTH) throw scan.failure("less nesting");
  scan.blanks();
  scan.expect("(");
  const items: Condition[] = [];
  do {
    scan.blanks();
    items.push(readGroupItem(scan, depth));
    scan.blanks();
  } while (scan.take(","));
  scan.expect(")");
  return items;
}

function readGroupItem(scan: Scanner, depth: number): Condition {
  // The bracket is looked at but not taken, so a column named `or`, as in `or.eq.1`, is still read
  // as a field.
  const group = scan.match(/(not\.)?(and|or)(?=\()/y);
  if (group) {
    const join = group.endsWith("and") ? "and" : "or";
    return {
      kind: "group",
      join,
      negated: group.startsWith("not."),
      items: readGroupItems(scan, depth + 1),
    };
  }
  const field = readField(scan);
  scan.expect(".");
  const negated = scan.take("not.");
  const operator = scan.match(/[a-z]+/y);
  scan.expect(".");
  return { kind: "test", field, negated, operator, value: readGroupValue(scan, operator) };
}

/**
 * Operators whose value may be a list or an array, with the brackets that enclose it.
 */
const BRACKETS = new Map([
  ["in", "()"],
  ["cs", "{}"],
  ["cd", "{}"],
  ["ov", "{}"],
]);

/** Inside a group a value ends at the next comma or bracket, unless it is quoted, a list or an array. */
function readGroupValue(scan: Scanner, operator: string): string {
  if (scan.peek('"')) return scan.quoted();
  const [open, close] = BRACKETS.get(operator) ?? [];
  if (!open || !close || !scan.peek(open)) return scan.match(/[^,)]*/y);
  const start = scan.at;
  let depth = 0;
  // Counts brackets until the outermost closes, so `{{1,2},{3}}` is one value. Quoted parts are
  // skipped whole, since brackets inside them do not count.
  do {
    if (scan.done) throw scan.failure(`"${close}"`);
    if (scan.take(open)) depth++;
    else if (scan.take(close)) depth--;
    else if (scan.peek('"')) scan.quoted();
    else scan.at++;
  } while (depth > 0);
  // The raw text is kept, with brackets, quotes and escapes, because `parseList` or the database
  // reads it again.
  return scan.text.slice(start, scan.at);
}

/** The members of `(a,"b,c")`. */
export function parseList(text: string): string[] {
  return parseAll(text, "list", (scan) => {
    scan.expect("(");
    const values: string[] = [];
    if (scan.take(")")) return values;
    // Unquoted members keep their blanks, and `(a,)` has an empty second member.
    do values.push(scan.peek('"') ? scan.quoted() : scan.match(/[^,)]*/y));
    while (scan.take(","));
    scan.expect(")");
    return values;
  });
}

/** Column names as in `a,"b"`. */
export function parseNames(text: string): string[] {
  return parseAll(text, "columns", (scan) => {
    const names: string[] = [];
    do {
      scan.blanks();
      names.push(scan.name());
    } while (scan.take(","));
    return names;
  });
}
