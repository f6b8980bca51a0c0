import type { PGlite } from "@electric-sql/pglite";
import type { Reply } from "../http";
import { json } from "../http";
import type { ServerFunction } from "./server-function";

const MAX_HITS = 100;

/** Asks the federation about players: finds them, refreshes them, and ties one to the account. */
export const oetvPlayer: ServerFunction = async ({ db, caller, body }) => {
  if (!caller.id) return json(401, { error: "not signed in" });
  const text = (key: string) => (typeof body[key] === "string" ? body[key].trim() : "");
  const playerId = text("playerId");
  if (body.refresh === true) return refresh(db, caller.id);
  if (playerId && text("licenceNr")) return link(db, caller.id, playerId, text("licenceNr"));
  if (playerId) return check(db, playerId);
  if (text("lastname") || text("firstname")) return search(db, text("lastname"), text("firstname"));
  return json(400, { error: "nothing asked" });
};

/** Names are found by their beginnings, so that a few letters are enough. */
async function search(db: PGlite, lastname: string, firstname: string): Promise<Reply> {
  const { rows } = await db.query(
    `select player_id as "playerId", firstname, lastname, club_name, fed_nickname, fed_rank::float, birthyear as birth_year
      from oetv_player_stats
      where starts_with(fold(lastname), fold($1)) and starts_with(fold(firstname), fold($2))
      order by lastname, firstname, player_id limit ${MAX_HITS}`,
    [lastname, firstname],
  );
  return json(200, { players: rows });
}

async function check(db: PGlite, playerId: string): Promise<Reply> {
  const { rows } = await db.query<{ reached: boolean }>(
    `select exists (select from oetv_licences l where l.player_id = s.player_id) as reached
      from oetv_player_stats s where player_id = $1`,
    [playerId],
  );
  const [player] = rows;
  if (!player) return json(404, { error: "no such player" });
  if (!player.reached) return json(200, { source: "mirror" });
  await db.query("update oetv_player_stats set synced_at = now() where player_id = $1", [playerId]);
  return json(200, { source: "portal" });
}

async function refresh(db: PGlite, account: string): Promise<Reply> {
  const { rows } = await db.query<{ matches: number }>(
    "select private.refill_oetv_account(user_id) as matches from oetv_links where user_id = $1 and nu_intern_nr is not null",
    [account],
  );
  if (!rows[0]) return json(404, { error: "not linked" });
  return json(200, { refreshed: true, matches: rows[0].matches });
}

async function link(db: PGlite, account: string, playerId: string, licenceNr: string): Promise<Reply> {
  const tries = await db.query<{ left: boolean }>(
    "select private.may_try('oetv:' || $1) and private.may_try('oetv:' || $2) as left",
    [account, playerId],
  );
  if (!tries.rows[0]?.left) return json(429, { error: "too many attempts" });
  const { rows } = await db.query<{ name: string; club: string; federation: string; proven: boolean }>(
    `select concat_ws(' ', s.firstname, s.lastname) as name, s.club_name as club, s.fed_nickname as federation,
      coalesce(l.licence_nr = $2, false) as proven
      from oetv_player_stats s left join oetv_licences l using (player_id) where s.player_id = $1`,
    [playerId, licenceNr],
  );
  const [player] = rows;
  if (!player) return json(404, { error: "no such player" });
  if (!player.proven) return json(403, { error: "the licence belongs to somebody else" });
  await db.query("select private.link_oetv($1, $2)", [account, playerId]);
  const { name, club, federation } = player;
  return json(200, { linked: true, name, club, federation });
}
