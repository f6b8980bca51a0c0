import { afterAll, afterEach, beforeAll, expect, test } from "vitest";
import type { MatchRules } from "@/store/types";
import { type Backend, startBackend } from "../../server/backend";
import { Phone } from "./test-phone";

const RULES: MatchRules = {
  match_kind: "fun",
  best_of: 3,
  games_per_set: 6,
  tiebreak_at: null,
  tiebreak_points: 7,
  final_set_mode: "tiebreak",
  match_tiebreak_points: null,
  scoring_mode: "ad",
  whistle_mode: false,
  whistle_countdown_min: null,
  advanced_stats: false,
  first_server: "A",
};

let backend: Backend;
let phones: Phone[] = [];

beforeAll(async () => {
  backend = await startBackend();
});
afterAll(() => backend.close());
afterEach(async () => {
  for (const phone of phones) await phone.throwAway();
  phones = [];
  backend.faults.clear();
});

async function newPhone(email?: string): Promise<Phone> {
  const phone = await Phone.start(backend);
  phones.push(phone);
  if (email) await phone.signIn(email);
  return phone;
}

test("x", async () => {
  const phone = await newPhone("anna@example.org");
  const { app } = phone;
  const match = await app.createMatch({
    config: RULES,
    trackerProfileId: null,
    trackerSide: "A",
    players: [
      { side: "A", display_name: "Anna", player_id: crypto.randomUUID(), is_guest: false },
      { side: "B", display_name: "Berta", player_id: crypto.randomUUID(), is_guest: true },
    ],
  });
  console.log(match);
  const t = performance.now();
  expect(await app.pushAll()).toEqual({ pushed: 1, failed: 0 });
  console.log(performance.now() - t);
  console.log(
    (await backend.db.query("select * from matches")).rows,
    (await backend.db.query("select * from point_events")).rows,
    (await backend.db.query("select * from match_backups")).rows,
  );
  const other = await newPhone("anna@example.org");
  const t2 = performance.now();
  const id = (await other.app.backend.auth.getUser()).data.user!.id;
  await other.app.reconcileLocalData(id);
  console.log(performance.now() - t2, await other.app.listAllMatches());
});
