import type { PGlite, Transaction } from "@electric-sql/pglite";
import type { Caller } from "../auth/caller";
import { asCaller } from "../auth/caller";
import type { Faults } from "../faults";
import type { Call, Reply } from "../http";
import { headerText } from "../http";
import type { Catalog, Column, Procedure, Relation } from "./catalog";
import { isDatabaseFailure, refusalOf, restError } from "./errors";
import { quoteName, type Source, tableSource } from "./source";
import { type Narrowing, noNarrowing, Parameters, StatementWriter } from "./sql";
import { parseGroup, parseNames, parseOrder, parseSelect, parseTest } from "./syntax";

// Draws and entry lists are read in one piece, and some callers ask for 8000 rows at once.
const MAX_ROWS = 10_000;
// Far deeper than any record of the app, and safe for the database's recursive JSON reader.
const MAX_JSON_DEPTH = 100;

interface Request {
  call: Call;
  caller: Caller;
  catalog: Catalog;
  prefer: string;
  select: string;
  narrowings: Map<string, Narrowing>;
}

interface Statement {
  sql: string;
  parameters: Parameters;
  readOnly: boolean;
}

interface Page {
  body: string;
  rows: number;
  total: number | null;
}

export class RestService {
  constructor(
    private readonly db: PGlite,
    private readonly catalog: Catalog,
    private readonly faults: Faults,
  ) {}

  async answer(call: Call, caller: Caller): Promise<Reply> {
    try {
      return await this.route(call, caller);
    } catch (error) {
      if (isDatabaseFailure(error)) throw refusalOf(error, caller.role !== "anon");
      throw error;
    }
  }

  private async route(call: Call, caller: Caller): Promise<Reply> {
    const [first = "", second, ...more] = call.path.split("/");
    const isProcedure = first === "rpc" && second !== undefined;
    const name = isProcedure ? second : first;
    if (more.length || !name || (second !== undefined && !isProcedure)) {
      throw restError(404, "PGRST125", "Invalid path specified in request URL");
    }
    const catalog = this.faults.without(this.catalog);
    const narrowings = readNarrowings(call, isProcedure ? parameterNames(catalog, name) : NO_NAMES);
    const { limit, offset } = narrowings.get("") ?? noNarrowing();
    const page = limit ? Math.floor(offset / limit) + 1 : 1;
    const writes = !isProcedure && !["GET", "HEAD"].includes(call.method);
    const request: Request = {
      call,
      caller,
      catalog,
      prefer: headerText(call.headers, "prefer"),
      select: call.query.get("select") ?? "",
      narrowings,
    };
    return this.faults.around({ name, writes, page }, () =>
      isProcedure ? this.callProcedure(request, name) : this.answerTable(request, name),
    );
  }

  private answerTable(request: Request, name: string): Promise<Reply> {
    const relation = request.catalog.relations.get(name);
    if (!relation) {
      throw restError(404, "PGRST205", `Could not find the table 'public.${name}' in the schema cache`);
    }
    switch (request.call.method) {
      case "GET":
      case "HEAD":
        return this.read(request, relation);
      case "POST":
        return this.insert(request, relation);
      case "PATCH":
        return this.update(request, relation);
      case "DELETE":
        return this.remove(request, relation);
      default:
        throw restError(405, "PGRST117", `Unsupported HTTP method: ${request.call.method}`);
    }
  }

  private read(request: Request, relation: Relation): Promise<Reply> {
    return this.answerRows(request, tableSource(relation, "t0"), new Parameters(), "", true, 200);
  }

  private async insert(request: Request, relation: Relation): Promise<Reply> {
    const { call, prefer } = request;
    const body = parseBody(await call.body());
    const rows = Array.isArray(body.value) ? body.value : [body.value];
    const columns = writtenColumns(relation, rows, call.query.get("columns"));
    if (Array.isArray(body.value) && !rows.length) return writeReply(request, 201, "[]");
    const parameters = new Parameters();
    const names = columns.map(({ name }) => quoteName(name)).join(", ");
    const records = Array.isArray(body.value) ? "json_to_recordset" : "json_to_record";
    const values = columns.length
      ? `(${names}) select ${names} from ${records}(${parameters.add(body.text)}::json) as _(${definitions(columns)})`
      : "default values";
    const conflict = conflictClause(prefer, relation, columns, call.query.get("on_conflict"));
    const sql = `insert into public.${quoteName(relation.name)} as t0 ${values} ${conflict}`;
    return this.write(request, relation, sql, parameters, 201);
  }

  private async update(request: Request, relation: Relation): Promise<Reply> {
    const body = parseBody(await request.call.body());
    if (Array.isArray(body.value)) throw restError(400, "PGRST102", "An update takes one object");
    const columns = writtenColumns(relation, [body.value], request.call.query.get("columns"));
    if (!columns.length) return writeReply(request, 200, "[]");
    const parameters = new Parameters();
    const source = tableSource(relation, "t0");
    const record = `json_to_record(${parameters.add(body.text)}::json) as _(${definitions(columns)})`;
    const changes = columns.map(({ name }) => `${quoteName(name)} = _.${quoteName(name)}`).join(", ");
    const where = filtered("UPDATE", writerOf(request, parameters).where(source));
    return this.write(
      request,
      relation,
      `update ${source.sql} set ${changes} from ${record} ${where}`,
      parameters,
      200,
    );
  }

  private remove(request: Request, relation: Relation): Promise<Reply> {
    const parameters = new Parameters();
    const source = tableSource(relation, "t0");
    const where = filtered("DELETE", writerOf(request, parameters).where(source));
    return this.write(request, relation, `delete from ${source.sql} ${where}`, parameters, 200);
  }

  /** Runs a write and answers with nothing, or with the written rows. */
  private async write(
    request: Request,
    relation: Relation,
    sql: string,
    parameters: Parameters,
    status: number,
  ): Promise<Reply> {
    if (!request.prefer.includes("return=representation")) {
      const affected = await this.run(
        request,
        { sql, parameters, readOnly: false },
        (result) => result.affectedRows,
      );
      return writeReply(request, status, "", affected ?? 0);
    }
    // The filters chose the rows to write; a written row may no longer match them.
    const narrowings = new Map(request.narrowings);
    narrowings.set("", { ...(narrowings.get("") ?? noNarrowing()), conditions: [] });
    const source: Source = {
      ...tableSource(relation, "t0"),
      sql: "(select (_whole).*, _whole from _written) as t0",
      wholeRow: "t0._whole",
    };
    const written = `with _written as (${sql} returning t0 as _whole)`;
    return this.answerRows({ ...request, narrowings }, source, parameters, written, false, status);
  }

  private async callProcedure(request: Request, name: string): Promise<Reply> {
    const { call, catalog } = request;
    const reads = call.method === "GET" || call.method === "HEAD";
    if (!reads && call.method !== "POST") {
      throw restError(405, "PGRST101", "Cannot use the PATCH method on RPC".replace("PATCH", call.method));
    }
    const body = reads
      ? argumentsIn(call.query, parameterNames(catalog, name))
      : parseBody(await call.body());
    if (Array.isArray(body.value)) throw restError(400, "PGRST102", "A procedure takes one object");
    const procedure = findProcedure(catalog, name, Object.keys(body.value));
    const parameters = new Parameters();
    const given = procedure.parameters.filter((parameter) => parameter.name in body.value);
    const inputs = given.map((one) => `${quoteName(one.name)} := _args.${quoteName(one.name)}`).join(", ");
    const args = given.length
      ? `json_to_record(${parameters.add(body.text)}::json) as _args(${definitions(given)}), lateral `
      : "";
    const invocation = `${args}public.${quoteName(name)}(${inputs})`;
    if (procedure.columns) {
      const source: Source = {
        sql: `${invocation} as t0`,
        alias: "t0",
        name,
        columns: procedure.columns,
        table: procedure.table,
        wholeRow: "t0",
      };
      return this.answerRows(request, source, parameters, "", reads, 200, !procedure.returnsSet);
    }
    const value = procedure.returnsSet ? "coalesce(json_agg(t0.value), '[]')" : "to_json(t0.value)";
    const sql = procedure.returnsNothing
      ? `select null as body from ${invocation} as t0(value)`
      : `select ${value}::text as body from ${invocation} as t0(value)`;
    const text = await this.run(request, { sql, parameters, readOnly: reads }, (result) => {
      return (result.rows[0] as { body: string | null } | undefined)?.body ?? null;
    });
    if (procedure.returnsNothing) return { status: 204 };
    return jsonText(200, text ?? "null");
  }

  private async answerRows(
    request: Request,
    source: Source,
    parameters: Parameters,
    prefix: string,
    readOnly: boolean,
    status: number,
    oneObject = false,
  ): Promise<Reply> {
    const top = request.narrowings.get("") ?? noNarrowing();
    const limit = Math.min(top.limit ?? MAX_ROWS, MAX_ROWS);
    request.narrowings.set("", { ...top, limit });
    const writer = writerOf(request, parameters);
    const { rows, count } = writer.select(parseSelect(request.select), source, "");
    writer.refuseUnusedNarrowings();
    const counted = /count=(exact|planned|estimated)/.test(request.prefer);
    const needsRows = request.call.method !== "HEAD";
    const sql = `${prefix} select ${needsRows ? "coalesce(json_agg(_page.*), '[]')::text" : "''"} as body,
      count(*)::int as rows, ${counted ? `(${count})::int` : "null::int"} as total from (${rows}) as _page`;
    const page = await this.run(request, { sql, parameters, readOnly }, (result) => result.rows[0] as Page);
    const wantsObject = headerText(request.call.headers, "accept").includes("vnd.pgrst.object");
    if (wantsObject && page.rows !== 1) {
      const details = `The result contains ${page.rows} rows`;
      throw restError(406, "PGRST116", "Cannot coerce the result to a single JSON object", details);
    }
    const range = page.rows ? `${top.offset}-${top.offset + page.rows - 1}` : "*";
    const partial = status === 200 && page.total !== null && page.rows < page.total;
    return {
      ...jsonText(
        partial ? 206 : status,
        wantsObject || oneObject ? page.body.slice(1, -1) || "null" : page.body,
      ),
      headers: { "content-type": JSON_TYPE, "content-range": `${range}/${page.total ?? "*"}` },
    };
  }

  private async run<T>(
    { caller }: Request,
    { sql, parameters, readOnly }: Statement,
    read: (result: Awaited<ReturnType<Transaction["query"]>>) => T,
  ): Promise<T> {
    return asCaller(this.db, caller, { readOnly }, async (tx) => {
      return read(await tx.query(sql, parameters.values, { serializers: AS_SENT }));
    });
  }
}

const JSON_TYPE = "application/json; charset=utf-8";

const jsonText = (status: number, body: string): Reply => ({
  status,
  headers: { "content-type": JSON_TYPE },
  body,
});

/** The database reads every value itself, so that a wrong one is refused with the database's own code. */
const AS_SENT = new Proxy<Record<number, (value: unknown) => string>>({}, { get: () => String });

const writerOf = ({ catalog, narrowings }: Request, parameters: Parameters): StatementWriter =>
  new StatementWriter(catalog, parameters, narrowings);

function writeReply({ call, prefer }: Request, status: number, body: string, affected = 0): Reply {
  const total = /count=/.test(prefer) ? affected : "*";
  const headers = { "content-range": `*/${total}` };
  if (prefer.includes("return=representation")) {
    return { status, headers: { ...headers, "content-type": JSON_TYPE }, body };
  }
  return { status: call.method === "POST" ? status : 204, headers };
}

const RESERVED = new Set(["select", "columns", "on_conflict"]);
const NO_NAMES = new Set<string>();

/** Sorts the address's parameters by the table they narrow: `order` the main one, `players.order` an embedded one. */
function readNarrowings({ query, headers }: Call, skipped: Set<string>): Map<string, Narrowing> {
  const narrowings = new Map<string, Narrowing>([["", noNarrowing()]]);
  for (const [key, value] of query) {
    if (RESERVED.has(key) || skipped.has(key)) continue;
    const [, path = "", not = "", name = ""] = /^(?:(.+?)\.)??(not\.)?([^.]+)$/s.exec(key) ?? [];
    const narrowing = narrowings.get(path) ?? noNarrowing();
    narrowings.set(path, narrowing);
    if (name === "order") narrowing.order = value ? parseOrder(value) : [];
    else if (name === "limit") narrowing.limit = wholeNumber(name, value);
    else if (name === "offset") narrowing.offset = wholeNumber(name, value);
    else if (name === "and" || name === "or") narrowing.conditions.push(parseGroup(name, not !== "", value));
    else narrowing.conditions.push(parseTest(name, value));
  }
  const range = /^(\d{1,9})-(\d{0,9})$/.exec(headerText(headers, "range"));
  const main = narrowings.get("");
  if (range && main && !query.has("limit") && !query.has("offset")) {
    main.offset = Number(range[1]);
    if (range[2]) main.limit = Math.max(0, Number(range[2]) - main.offset + 1);
  }
  return narrowings;
}

function wholeNumber(name: string, value: string): number {
  if (!/^\d{1,9}$/.test(value))
    throw restError(400, "PGRST100", `"failed to parse ${name} parameter (${value.slice(0, 50)})"`);
  return Number(value);
}

type Body = { text: string; value: Record<string, unknown> | Record<string, unknown>[] };

function parseBody(bytes: Buffer): Body {
  const text = bytes.toString("utf8") || "{}";
  let value: unknown;
  try {
    value = JSON.parse(text);
  } catch {
    throw restError(400, "PGRST102", "Empty or invalid json");
  }
  const isObject = (one: unknown) => typeof one === "object" && one !== null && !Array.isArray(one);
  if (!(Array.isArray(value) ? value.every(isObject) : isObject(value))) {
    throw restError(400, "PGRST102", "The body must be an object or a list of objects");
  }
  if (isDeeperThan(MAX_JSON_DEPTH, value)) throw restError(400, "PGRST102", "The body is nested too deeply");
  return { text, value: value as Body["value"] };
}

const isDeeperThan = (levels: number, value: unknown): boolean =>
  typeof value === "object" &&
  value !== null &&
  (levels === 0 || Object.values(value).some((inner) => isDeeperThan(levels - 1, inner)));

const definitions = (columns: Column[]): string =>
  columns.map(({ name, type }) => `${quoteName(name)} ${type}`).join(", ");

function writtenColumns(
  relation: Relation,
  rows: Record<string, unknown>[],
  chosen: string | null,
): Column[] {
  const names = chosen ? parseNames(chosen) : Object.keys(rows[0] ?? {});
  if (!chosen && rows.some((row) => Object.keys(row).sort().join("\n") !== [...names].sort().join("\n"))) {
    throw restError(400, "PGRST102", "All object keys must match");
  }
  return names.map((name) => {
    const column = relation.columns.get(name);
    if (column) return column;
    const message = `Could not find the '${name}' column of '${relation.name}' in the schema cache`;
    throw restError(400, "PGRST204", message);
  });
}

function conflictClause(
  prefer: string,
  relation: Relation,
  columns: Column[],
  target: string | null,
): string {
  const resolution = /resolution=(merge|ignore)-duplicates/.exec(prefer)?.[1];
  if (!resolution) return "";
  const keys = target ? parseNames(target) : relation.primaryKey;
  for (const key of keys) {
    if (!relation.columns.has(key)) throw restError(400, "42703", `column "${key}" does not exist`);
  }
  const where = keys.length ? `(${keys.map(quoteName).join(", ")})` : "";
  if (resolution === "ignore" || !columns.length) return `on conflict ${where} do nothing`;
  const changes = columns.map(({ name }) => `${quoteName(name)} = excluded.${quoteName(name)}`);
  return where ? `on conflict ${where} do update set ${changes.join(", ")}` : "";
}

/** The hosted backend refuses to change a whole table at once. */
function filtered(verb: string, where: string): string {
  if (!where) throw restError(400, "21000", `${verb} requires a WHERE clause`);
  return `where ${where}`;
}

function findProcedure(catalog: Catalog, name: string, given: string[]): Procedure {
  const found = catalog.procedures.find(
    (one) =>
      one.name === name &&
      given.every((key) => one.parameters.some((parameter) => parameter.name === key)) &&
      one.parameters.every((parameter) => parameter.optional || given.includes(parameter.name)),
  );
  if (found) return found;
  const call = `public.${name}${given.length ? `(${given.join(", ")})` : " without parameters"}`;
  throw restError(
    404,
    "PGRST202",
    `Could not find the function ${call} in the schema cache`,
    `Searched for the function ${call}, but no matches were found in the schema cache.`,
  );
}

const parameterNames = ({ procedures }: Catalog, name: string): Set<string> =>
  new Set(procedures.filter((one) => one.name === name).flatMap((one) => one.parameters.map((p) => p.name)));

/** In a GET request the arguments of a procedure stand among the filters. */
function argumentsIn(query: URLSearchParams, names: Set<string>): Body {
  const value = Object.fromEntries([...query].filter(([key]) => names.has(key)));
  return { text: JSON.stringify(value), value };
}
