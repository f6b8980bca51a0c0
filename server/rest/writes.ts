/*
 * Builds the insert, update and delete statements for one table. The request body is passed as a
 * single JSON parameter, which the database unpacks into typed columns. Updates and deletes take
 * their conditions from a StatementWriter that shares the same parameters, so the body of an
 * update is `$1` and its filters follow. Each statement names its table `t0` and ends so that a
 * returning clause can be appended.
 */
import { type Body, columnsOf, definitions } from "./body";
import type { Column, Relation } from "./catalog";
import { restError } from "./errors";
import type { RestRequest } from "./request";
import { quoteName, tableSource } from "./source";
import { Parameters, StatementWriter } from "./sql";
import { parseNames } from "./syntax";

/** A statement that writes `t0`, or null when there is nothing to write. */
export interface Write {
  sql: string;
  parameters: Parameters;
}

export function insertInto(relation: Relation, body: Body, { call, prefer }: RestRequest): Write | null {
  // A column missing from a JSON record is read as null, so a request for defaults is refused
  // rather than answered with nulls.
  if (prefer.includes("missing=default")) {
    throw restError(400, "PGRST122", "Columns that some rows leave out become null, not their default");
  }
  if (!body.rows.length) return null;
  const columns = columnsOf(body, relation, call.query.get("columns"));
  const parameters = new Parameters();
  const names = columns.map(({ name }) => quoteName(name)).join(", ");
  // The function must fit the shape of the body, which is passed on as unparsed text.
  const records = body.isList ? "json_to_recordset" : "json_to_record";
  const values = columns.length
    ? `(${names}) select ${names} from ${records}(${parameters.add(body.text)}::json) as _(${definitions(columns)})`
    : "default values";
  const conflict = onConflict(relation, columns, prefer, call.query.get("on_conflict"));
  return { sql: `insert into public.${quoteName(relation.name)} as t0 ${values} ${conflict}`, parameters };
}

export function updateOf(relation: Relation, body: Body, request: RestRequest): Write | null {
  if (body.isList) throw restError(400, "PGRST102", "An update takes one object");
  const columns = columnsOf(body, relation, request.call.query.get("columns"));
  // With no columns the set list would be empty, which is not valid SQL.
  if (!columns.length) return null;
  const parameters = new Parameters();
  const record = `json_to_record(${parameters.add(body.text)}::json) as _(${definitions(columns)})`;
  const changes = columns.map(({ name }) => `${quoteName(name)} = _.${quoteName(name)}`).join(", ");
  const where = filters("UPDATE", relation, request, parameters);
  return {
    sql: `update public.${quoteName(relation.name)} as t0 set ${changes} from ${record} ${where}`,
    parameters,
  };
}

export function deleteFrom(relation: Relation, request: RestRequest): Write {
  const parameters = new Parameters();
  const where = filters("DELETE", relation, request, parameters);
  return { sql: `delete from public.${quoteName(relation.name)} as t0 ${where}`, parameters };
}

/** The hosted backend refuses to change a whole table at once. */
function filters(verb: string, relation: Relation, request: RestRequest, parameters: Parameters): string {
  const writer = new StatementWriter(request.catalog, parameters, request.narrowings);
  const where = writer.where(tableSource(relation, "t0"));
  // An empty text means that the request carried no main filter.
  if (!where) throw restError(400, "21000", `${verb} requires a WHERE clause`);
  return `where ${where}`;
}

function onConflict(relation: Relation, columns: Column[], prefer: string, target: string | null): string {
  const resolution = /resolution=(merge|ignore)-duplicates/.exec(prefer)?.[1];
  // Without `on_conflict`, the primary key decides what counts as a duplicate.
  const keys = target ? parseNames(target) : relation.primaryKey;
  // With no resolution asked for, or no key to compare, a duplicate remains an ordinary database
  // error.
  if (!resolution || !keys.length) return "";
  for (const key of keys) {
    if (!relation.columns.has(key)) throw restError(400, "42703", `column "${key}" does not exist`);
  }
  const changes = columns.map(({ name }) => `${quoteName(name)} = excluded.${quoteName(name)}`).join(", ");
  // Merging needs at least one column to set; without any, the existing row is left as it is.
  const action = resolution === "merge" && changes ? `do update set ${changes}` : "do nothing";
  return `on conflict (${keys.map(quoteName).join(", ")}) ${action}`;
}
