/*
 * Finds the server function that a path names, checks the method and reads the JSON body before
 * running it. A request that fails on the way gets its error reply here.
 */
import type { PGlite } from "@electric-sql/pglite";
import type { Caller } from "../auth/caller";
import { type Call, json, MAX_BYTES, type Reply } from "../http";
import { deleteAccount } from "./delete-account";
import { oetvPlayer } from "./oetv-player";
import type { ServerFunction } from "./server-function";

/** Address of each server function, below `/functions/v1/`. */
const FUNCTIONS: Record<string, ServerFunction> = {
  "delete-account": deleteAccount,
  "oetv-player": oetvPlayer,
};

export async function callFunction(db: PGlite, call: Call, caller: Caller): Promise<Reply> {
  // A plain lookup would also find inherited members, such as `constructor`.
  const run = Object.hasOwn(FUNCTIONS, call.path) ? FUNCTIONS[call.path] : undefined;
  if (!run) return json(404, { code: "NOT_FOUND", message: "Requested function was not found" });
  if (call.method !== "POST") return json(405, { error: "method not allowed" });
  const text = (await call.body(MAX_BYTES.form)).toString("utf8");
  let body: unknown;
  try {
    body = JSON.parse(text || "{}");
  } catch {
    return json(400, { error: "the body is no JSON" });
  }
  // A function can rely on an object: `[1]`, `5` or `null` arrive as `{}`.
  const isObject = typeof body === "object" && body !== null && !Array.isArray(body);
  return run({ db, caller, body: isObject ? (body as Record<string, unknown>) : {} });
}
