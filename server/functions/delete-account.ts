import { json } from "../http";
import type { ServerFunction } from "./server-function";

/** Removes an account with everything personal. What others recorded against this player stays theirs. */
export const deleteAccount: ServerFunction = async ({ db, caller }) => {
  if (!caller.id) return json(401, { error: "not signed in" });
  await db.query("delete from storage.objects where starts_with(name, $1)", [`${caller.id}/`]);
  await db.query("select delete_account($1)", [caller.id]);
  return json(200, { deleted: true });
};
