import type { Club } from "../../e2e/app";
import { personName } from "../../src/federation/person-name";

/** Whom an account played last: a name that no screen can show before it knows the account's matches. */
export async function lastOpponent(club: Club, accountId: string): Promise<string> {
  const { rows } = await club.backend.db.query<{ opponent_name: string }>(
    "select opponent_name from oetv_matches where user_id = $1 and single order by played_on desc limit 1",
    [accountId],
  );
  return personName(rows[0]?.opponent_name) ?? "";
}
