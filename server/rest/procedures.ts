/*
 * Finds the procedure that a request means and writes the SQL that calls it. Arguments come as a
 * JSON object, from the body or gathered from the address, and their names both select the
 * procedure and decide which parameters are passed.
 */
import { type Body, definitions } from "./body";
import type { Catalog, Procedure } from "./catalog";
import { restError } from "./errors";
import { quoteName } from "./source";
import type { Parameters } from "./sql";

export const parameterNames = ({ procedures }: Catalog, name: string): Set<string> =>
  new Set(procedures.filter((one) => one.name === name).flatMap((one) => one.parameters.map((p) => p.name)));

/** In a GET request the arguments of a procedure stand among the filters. */
export function argumentsIn(query: URLSearchParams, names: Set<string>): Body {
  // A name given twice keeps its last value. Values remain strings here.
  const row = Object.fromEntries([...query].filter(([key]) => names.has(key)));
  return { text: JSON.stringify(row), rows: [row], isList: false };
}

/** Procedures are told apart by the names of their arguments. */
export function findProcedure(catalog: Catalog, name: string, given: string[]): Procedure {
  // Each given name must be known and each required parameter given. With parameters a and an
  // optional b, the names [a] and [a, b] fit, while [b] and [a, c] do not.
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

/** What to select from to call a procedure with the arguments in the body. */
export function invocation({ name, parameters: all }: Procedure, body: Body, parameters: Parameters): string {
  const given = all.filter((parameter) => parameter.name in (body.rows[0] ?? {}));
  // Arguments are passed by name, so those left out fall back to their defaults.
  const inputs = given.map((one) => `${quoteName(one.name)} := _args.${quoteName(one.name)}`).join(", ");
  const call = `public.${quoteName(name)}(${inputs})`;
  if (!given.length) return call;
  return `json_to_record(${parameters.add(body.text)}::json) as _args(${definitions(given)}), lateral ${call}`;
}
