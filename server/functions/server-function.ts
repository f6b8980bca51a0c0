import type { PGlite } from "@electric-sql/pglite";
import type { Caller } from "../auth/caller";
import type { Reply } from "../http";

/** What a server function is given. The database is open to it without any access rules. */
export interface FunctionCall {
  db: PGlite;
  caller: Caller;
  body: Record<string, unknown>;
}

export type ServerFunction = (call: FunctionCall) => Promise<Reply>;
