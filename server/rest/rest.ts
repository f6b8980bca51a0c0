/*
 * Turns an HTTP call into at most one SQL statement, and the result into a reply. The path names a
 * table or, behind `rpc/`, a procedure; `route` reads the filters once and hands them on with the
 * caller in one request object. Table reads, writes that return rows and procedures that return
 * rows all end in `read`, which builds the select, while other writes and plain values go straight
 * to `run`. The parts of one statement share a single Parameters object, so their placeholders
 * cannot clash. Database failures rise to `answer`, which throws them on as refusals.
 */
import type { PGlite, Results } from "@electric-sql/pglite";
import { asCaller, type Caller } from "../auth/caller";
import type { Faults } from "../faults";
import { type Call, headerText, MAX_BYTES, type Reply } from "../http";
import { parseBody } from "./body";
import type { Catalog, Relation } from "./catalog";
import { isDatabaseFailure, refusalOf, restError } from "./errors";
import { argumentsIn, findProcedure, invocation, parameterNames } from "./procedures";
import { type RestRequest, readNarrowings } from "./request";
import { type Source, tableSource } from "./source";
import { noNarrowing, Parameters, StatementWriter } from "./sql";
import { parseSelect } from "./syntax";
import { deleteFrom, insertInto, updateOf, type Write } from "./writes";

// Draws and entry lists are read in one piece, and some callers ask for 8000 rows at once.
const MAX_ROWS = 10_000;

const JSON_TYPE = "application/json; charset=utf-8";

/** The database reads every value itself, so that a wrong one is refused with the database's own code. */
const AS_SENT = new Proxy<Record<number, (value: unknown) => string>>({}, { get: () => String });

/** Rows to answer with. */
interface Reading {
  source: Source;
  parameters: Parameters;
  /**
   * False for table writes and for a procedure called by POST, which may change data.
   */
  readOnly: boolean;
  status: number;
  /** A write that goes before, and whose rows are the source. */
  write?: string;
  /** A procedure that returns one row answers with that row, not with a list. */
  isOneRow?: boolean;
}

/**
 * The one row that the statement in `read` yields: the rows as JSON text, their number, and the
 * total before limit and offset, which stays null unless the client asked for a count.
 */
interface Page {
  body: string;
  rows: number;
  total: number | null;
}

/** Tables, views and procedures over HTTP, as the hosted backend's client speaks to them. */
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

  private route(call: Call, caller: Caller): Promise<Reply> {
    // `rpc/join` gives the procedure `join`, and `players` gives a table. A path with any further
    // slash does not match, leaves the name empty and ends as a 404.
    const [, rpc, name = ""] = /^(rpc\/)?([^/]+)$/.exec(call.path) ?? [];
    if (!name) throw restError(404, "PGRST125", "Invalid path specified in request URL");
    const catalog = this.faults.without(this.catalog);
    // On a GET, a procedure's arguments share the query string with the filters, so its parameter
    // names go along.
    const narrowings = readNarrowings(call, rpc ? parameterNames(catalog, name) : new Set());
    const request = { call, caller, catalog, narrowings, prefer: headerText(call.headers, "prefer") };
    const { limit, offset } = narrowings.get("") ?? noNarrowing();
    // With limit 20, offset 40 is page 3. A limit that is missing or 0 counts as page 1, which
    // also avoids a division by zero.
    const page = limit ? Math.floor(offset / limit) + 1 : 1;
    // A procedure does not count as a write here, even when it is called by POST.
    const writes = !rpc && !isRead(call);
    return this.faults.around({ name, writes, page }, () =>
      rpc ? this.callProcedure(request, name) : this.answerTable(request, name),
    );
  }

  private async answerTable(request: RestRequest, name: string): Promise<Reply> {
    const { call, catalog } = request;
    const relation = catalog.relations.get(name);
    if (!relation) {
      throw restError(404, "PGRST205", `Could not find the table 'public.${name}' in the schema cache`);
    }
    switch (call.method) {
      case "GET":
      case "HEAD":
        return this.read(request, {
          source: tableSource(relation, "t0"),
          parameters: new Parameters(),
          readOnly: true,
          status: 200,
        });
      case "POST":
        return this.write(request, relation, insertInto(relation, await readRows(call), request));
      case "PATCH":
        return this.write(request, relation, updateOf(relation, await readRows(call), request));
      case "DELETE":
        return this.write(request, relation, deleteFrom(relation, request));
      default:
        throw restError(405, "PGRST117", `Unsupported HTTP method: ${call.method}`);
    }
  }

  /** Runs a write and answers with nothing, or with the written rows. */
  private async write(request: RestRequest, relation: Relation, write: Write | null): Promise<Reply> {
    const { call, prefer, narrowings } = request;
    const status = call.method === "POST" ? 201 : 200;
    const silentStatus = call.method === "POST" ? 201 : 204;
    const returnsRows = prefer.includes("return=representation");
    // A null write means an empty list of rows or no columns to set. The client still gets a
    // success, and no statement is run.
    if (!write) return returnsRows ? jsonReply(status, "[]") : { status: silentStatus };
    const { sql, parameters } = write;
    if (!returnsRows) {
      const count = await this.run(request, sql, parameters, false, (result) => result.affectedRows ?? 0);
      const total = prefer.includes("count=") ? count : "*";
      return { status: silentStatus, headers: { "content-range": `*/${total}` } };
    }
    // The filters chose the rows to write; a written row may no longer match them.
    const main = { ...(narrowings.get("") ?? noNarrowing()), conditions: [] };
    // The write's parameters are carried on, so after `$1` and `$2` in the write the select
    // continues with `$3`. Order, limit and offset stay in force but shape only the answer, not
    // which rows are written. Each written row comes back as one composite value, which is spread
    // into columns and also kept whole for functions that take a row.
    return this.read(
      { ...request, narrowings: new Map(narrowings).set("", main) },
      {
        source: {
          ...tableSource(relation, "t0"),
          sql: "(select (_whole).*, _whole from _written) as t0",
          wholeRow: "t0._whole",
        },
        parameters,
        readOnly: false,
        status,
        write: `with _written as (${sql} returning t0 as _whole)`,
      },
    );
  }

  private async callProcedure(request: RestRequest, name: string): Promise<Reply> {
    const { call, catalog } = request;
    const readOnly = isRead(call);
    if (!readOnly && call.method !== "POST") {
      throw restError(405, "PGRST101", `Cannot use the ${call.method} method on RPC`);
    }
    const body = readOnly
      ? argumentsIn(call.query, parameterNames(catalog, name))
      : parseBody(await call.body(MAX_BYTES.procedure));
    if (body.isList) throw restError(400, "PGRST102", "A procedure takes one object");
    // The procedure is looked up by its name and the names of the arguments sent; an empty body
    // stands for no arguments.
    const procedure = findProcedure(catalog, name, Object.keys(body.rows[0] ?? {}));
    const { columns, table, returnsSet, returnsNothing } = procedure;
    const parameters = new Parameters();
    // The arguments take the first placeholders; filters that `read` adds later are numbered after
    // them.
    const from = invocation(procedure, body, parameters);
    // A result with known columns is treated like a table, so select, filters and order work on
    // it.
    if (columns) {
      const source: Source = { sql: `${from} as t0`, alias: "t0", name, columns, table, wholeRow: "t0" };
      return this.read(request, { source, parameters, readOnly, status: 200, isOneRow: !returnsSet });
    }
    // A set of 1 and 2 becomes `[1, 2]` and an empty set `[]`. A single null stays an SQL null
    // here and becomes the JSON text `null` below.
    const value = returnsSet ? "coalesce(json_agg(t0.value), '[]')" : "to_json(t0.value)";
    // A procedure that returns nothing must still stand in the from clause, because that is what
    // calls it.
    const sql = `select ${returnsNothing ? "null" : value}::text as body from ${from} as t0(value)`;
    const text = await this.run(request, sql, parameters, readOnly, (result) => result.rows[0]?.body);
    return returnsNothing ? { status: 204 } : jsonReply(200, text ?? "null");
  }

  private async read(request: RestRequest, reading: Reading): Promise<Reply> {
    const { call, catalog, prefer, narrowings } = request;
    const { source, parameters, readOnly, status, write = "", isOneRow } = reading;
    const main = narrowings.get("") ?? noNarrowing();
    // The cap holds for the main rows: no limit or 50000 becomes 10000, while 20 stays 20. Limits
    // of embedded tables pass unchanged.
    const limited = { ...main, limit: Math.min(main.limit ?? MAX_ROWS, MAX_ROWS) };
    const writer = new StatementWriter(catalog, parameters, new Map(narrowings).set("", limited));
    const { rows, count } = writer.select(parseSelect(call.query.get("select") ?? ""), source, "");
    // This has to follow `select`, which notes the tables it reaches.
    writer.refuseUnusedNarrowings();
    const body = call.method === "HEAD" ? "''" : "coalesce(json_agg(_page.*), '[]')::text";
    const total = prefer.includes("count=") ? `(${count})::int` : "null::int";
    // Aggregates without grouping yield exactly one row even when the page is empty, so the
    // callback below can rely on a first row.
    const sql = `${write} select ${body} as body, count(*)::int as rows, ${total} as total from (${rows}) as _page`;

    const wantsObject = headerText(call.headers, "accept").includes("vnd.pgrst.object");
    const page = await this.run(request, sql, parameters, readOnly, (result) => {
      const [page] = result.rows as unknown as [Page];
      // Still inside the transaction: a write of more or fewer rows than one is taken back.
      if (wantsObject && page.rows !== 1) {
        const details = `The result contains ${page.rows} rows`;
        throw restError(406, "PGRST116", "Cannot coerce the result to a single JSON object", details);
      }
      return page;
    });
    // Twenty rows from offset 40 give `40-59`; an empty page has no range and gives `*`.
    const range = page.rows ? `${main.offset}-${main.offset + page.rows - 1}` : "*";
    // 20 rows of a total of 57 are answered with 206. Without a requested count the total is null
    // and the status stays, as does the 201 of an insert.
    const isPart = status === 200 && page.total !== null && page.rows < page.total;
    // Cutting the outer brackets turns a list of one row into that row. An empty list leaves
    // nothing, which becomes `null`.
    const text = wantsObject || isOneRow ? page.body.slice(1, -1) || "null" : page.body;
    return jsonReply(isPart ? 206 : status, text, { "content-range": `${range}/${page.total ?? "*"}` });
  }

  private run<T>(
    { caller }: RestRequest,
    sql: string,
    { values }: Parameters,
    readOnly: boolean,
    use: (result: Results<{ body?: string | null }>) => T,
  ): Promise<T> {
    // `use` runs inside the transaction callback, so an error thrown there fails the transaction
    // as a failed query would.
    return asCaller(this.db, caller, { readOnly }, async (tx) =>
      use(await tx.query(sql, values, { serializers: AS_SENT })),
    );
  }
}

const readRows = async (call: Call) => parseBody(await call.body(MAX_BYTES.rows));

const isRead = ({ method }: Call): boolean => method === "GET" || method === "HEAD";

const jsonReply = (status: number, body: string, headers: Record<string, string> = {}): Reply => ({
  status,
  headers: { "content-type": JSON_TYPE, ...headers },
  body,
});
