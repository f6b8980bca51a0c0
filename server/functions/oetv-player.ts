import { json } from "../http";
import type { ServerFunction } from "./server-function";

/** Asks the federation about players: finds them, refreshes them, and ties one to the account. */
export const oetvPlayer: ServerFunction = async ({ db, caller, body }) => {
  if (!caller.id) return json(401, { error: "not signed in" });
  const { rows } = await db.query<{ status: number; answer: unknown }>("select * from oetv_player($1, $2)", [
    caller.id,
    body,
  ]);
  const [reply] = rows;
  return json(reply?.status ?? 500, reply?.answer ?? null);
};
