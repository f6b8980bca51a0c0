/*
 * Checks what the database lets each person read and write, by acting through real clients against
 * a backend started for this file. A test prepares rows as one account and then tries to reach
 * them as another or as a guest. Refusal has two faces: a forbidden write answers with an error
 * such as 42501, whereas an update or delete of rows that one may not touch succeeds with an empty
 * list. The backend, Anna, Ben and the guest are shared, so rows pile up from test to test and the
 * order of the tests matters.
 */
import { createHash } from "node:crypto";
import type { SupabaseClient } from "@supabase/supabase-js";
import { afterAll, beforeAll, expect, test } from "vitest";
import { type Backend, startBackend } from "./backend";
import { type Account, matchOf, newClient, signIn } from "./testing";

let backend: Backend;
let anna: Account;
let ben: Account;
/**
 * A client that never signs in. It has no id, which is why it is no Account.
 */
let guest: SupabaseClient;

// The backend has to run first, because signing in and making a client both need it.
beforeAll(async () => {
  backend = await startBackend();
  anna = await signIn(backend, "anna@example.org", "Anna");
  ben = await signIn(backend, "ben@example.org", "Ben");
  guest = newClient(backend);
});
afterAll(() => backend.close());

const now = () => new Date().toISOString();

/** Pushes a match of Anna's against a guest, as a device does. */
async function recordGuest(name: string): Promise<{ match: string; guest: string }> {
  // A guest is a player that Anna created, with no profile named.
  const player = { id: crypto.randomUUID(), display_name: name, created_by: anna.id };
  const match = matchOf(anna.id);
  // The awaits run one after the other. The last row names both the match and the player, so these
  // two are written before it.
  const written = [
    await anna.client.from("players").upsert(player, { onConflict: "id", ignoreDuplicates: true }),
    await anna.client.from("matches").upsert(match, { onConflict: "id" }),
    await anna.client.from("match_players").upsert({ match_id: match.id, player_id: player.id, side: "B" }),
  ];
  expect(written.map(({ error }) => error)).toEqual([null, null, null]);
  return { match: match.id, guest: player.id };
}

/**
 * Only the hash of the code is stored, while the claim functions are given the code itself. The
 * answer is handed back unchecked, for the test that expects a refusal.
 */
const codeFor = (player: string, code: string) =>
  anna.client.from("claim_tokens").insert({
    ghost_player_id: player,
    channel: "qr",
    token_hash: createHash("sha256").update(code).digest("hex"),
  });

async function invite(player: string, code: string): Promise<void> {
  expect((await codeFor(player, code)).error).toBeNull();
}

/**
 * Takes both accounts, since only the one who was asked can accept. Neither answer is checked
 * here, so a failure shows up later, in what the test expects of the friendship.
 */
async function befriend(from: Account, to: Account): Promise<void> {
  await from.client.from("friendships").insert({ requester_id: from.id, addressee_id: to.id });
  await to.client.from("friendships").update({ status: "accepted" }).eq("requester_id", from.id);
}

test("no table is open, and every view answers everybody", async () => {
  // Reads the catalogue instead of a list of names, so a new table or view is covered without
  // touching this test. The kind is "r" for a table and "v" for a view.
  const { rows } = await backend.db.query<{ name: string; kind: string; guarded: boolean }>(
    `select relname as name, relkind::text as kind, relrowsecurity as guarded from pg_class
      where relnamespace = 'public'::regnamespace and relkind in ('r', 'v')`,
  );
  expect(rows.filter((table) => table.kind === "r" && !table.guarded)).toEqual([]);
  for (const { name } of rows) {
    for (const client of [guest, anna.client]) {
      // An empty answer is fine; only an error counts, such as a missing right to select. The name
      // is compared along with it so that a failure tells which relation it was.
      const { error } = await client.from(name).select("*").limit(1);
      expect([name, error]).toEqual([name, null]);
    }
  }
});

// A view without `security_invoker` reads its tables with the rights of its owner, so the row
// rules for the caller do not apply and the view has to filter by itself. `security_barrier` keeps
// a caller's own conditions from being run on rows before that filter has removed them.
test("views with their owner's rights cannot be written, or asked what they hide", async () => {
  // A view without options has null in `reloptions`, which coalesce turns into false.
  // `has_table_privilege` is true if the role holds any one of the three rights, and `bool_or`
  // joins the answers for both roles.
  const { rows } = await backend.db.query<{ name: string; guarded: boolean; writable: boolean }>(
    `select c.oid::regclass::text as name, coalesce(reloptions @> '{security_barrier=true}', false) as guarded,
        bool_or(has_table_privilege(role, c.oid, 'insert, update, delete')) as writable
      from pg_class c, unnest('{anon,authenticated}'::text[]) role
      where relnamespace in ('public'::regnamespace, 'private'::regnamespace) and relkind = 'v'
        and not coalesce(reloptions @> '{security_invoker=true}', false)
      group by c.oid`,
  );
  // Without this, a query that finds nothing would let the next check pass on an empty list.
  expect(rows.length).toBeGreaterThan(0);
  expect(rows.filter(({ guarded, writable }) => !guarded || writable)).toEqual([]);
});

test("private rows stay with their account", async () => {
  const backup = { match_id: crypto.randomUUID(), profile_id: anna.id, payload: { a: 1 }, updated_at: now() };
  const favourite = { profile_id: anna.id, ref_type: "oetv", ref_key: "NU1", created_at: now() };
  const { match } = await recordGuest("Gustav");
  const event = { id: crypto.randomUUID(), match_id: match, seq: 1, event_type: "ace", occurred_at: now() };
  // The rows must really be there, or the empty answers below would prove nothing.
  const written = [
    await anna.client.from("match_backups").upsert(backup),
    await anna.client.from("player_favorites").upsert(favourite),
    await anna.client.from("point_events").upsert(event),
  ];
  expect(written.map(({ error }) => error)).toEqual([null, null, null]);

  for (const client of [ben.client, guest]) {
    for (const table of ["match_backups", "player_favorites", "matches", "match_players", "point_events"]) {
      expect([table, (await client.from(table).select("*")).data]).toEqual([table, []]);
    }
    // The update names the right row and gets no error; it simply finds nothing that the caller
    // may change. The upserts further down also try to insert, and that is refused with 42501.
    expect(
      (await client.from("match_backups").update({ payload: {} }).eq("match_id", backup.match_id).select())
        .data,
    ).toEqual([]);
    expect((await client.from("matches").delete().eq("id", match).select()).data).toEqual([]);
    expect((await client.from("match_backups").upsert({ ...backup, payload: {} })).error?.code).toBe("42501");
    expect((await client.from("point_events").upsert(event)).error?.code).toBe("42501");
  }
  // Here Ben puts his own id on the backup of Anna's match, so the row claims to be his. That is
  // refused as well, and also with `ignoreDuplicates`, where one might expect a silent skip.
  const taken = { ...backup, profile_id: ben.id };
  expect((await ben.client.from("match_backups").upsert(taken)).error?.code).toBe("42501");
  const ignoring = ben.client.from("match_backups").upsert(taken, { ignoreDuplicates: true });
  expect((await ignoring).error?.code).toBe("42501");
  // The attempts above sent an empty payload or the same one under Ben's id, so finding the old
  // one under Anna's shows that nothing got through.
  expect(
    (await anna.client.from("match_backups").select("payload").eq("match_id", backup.match_id)).data,
  ).toEqual([{ payload: { a: 1 } }]);
});

test("nobody gives himself an identity, a counter or an office", async () => {
  // Anna changes her own row here, so a refusal is about the column and not about the person.
  const change = (values: object) => anna.client.from("profiles").update(values).eq("id", anna.id);
  expect((await change({ oetv_player_id: "NU1" })).error?.code).toBe("42501");
  expect((await change({ glta_player_ref: "g1" })).error?.code).toBe("42501");
  // Giving up a link is allowed: null passes where "g1" was refused.
  expect((await change({ glta_player_ref: null, glta_player_name: null })).error).toBeNull();
  expect((await anna.client.from("profiles").update({ bio: "x" }).eq("id", ben.id).select()).data).toEqual(
    [],
  );
  // The post is her own, and the counter alone makes it fail. The counters are filled from likes
  // and comments, as the test of the posts shows.
  expect((await anna.client.from("posts").insert({ author_id: anna.id, like_count: 99 })).error?.code).toBe(
    "42501",
  );
  expect((await anna.client.from("administrators").insert({ profile_id: anna.id })).error?.code).toBe(
    "42501",
  );
  expect((await anna.client.rpc("admin_cockpit")).error?.code).toBe("42501");
  expect((await guest.rpc("heartbeat", { p_version: null, p_platform: "web" })).error?.code).toBe("42501");
  expect((await guest.from("profiles").select("*")).data).toEqual([]);
});

test("after a declined request only the one who declined can ask", async () => {
  const cem = await signIn(backend, "cem@example.org", "Cem");
  const dora = await signIn(backend, "dora@example.org", "Dora");
  // Returns just the code, so undefined means that the request was accepted.
  const ask = async (from: Account, to: Account) =>
    (await from.client.from("friendships").insert({ requester_id: from.id, addressee_id: to.id })).error
      ?.code;
  expect(await ask(cem, dora)).toBeUndefined();
  // Asking twice is no error, but it tells Dora only once, as the single notification shows.
  expect(await ask(cem, dora)).toBeUndefined();
  expect((await dora.client.from("notifications").select("kind")).data).toHaveLength(1);
  // While Cem's request is open, Dora cannot send one the other way. The hint of the same refusal
  // says why, so that an app can tell it from other cases of 42501.
  expect(await ask(dora, cem)).toBe("42501");
  const back = { requester_id: dora.id, addressee_id: cem.id };
  expect((await dora.client.from("friendships").insert(back)).error?.hint).toBe("askedYou");
  // Declining is stored as the status "blocked". From then on Cem is refused and Dora may ask. Her
  // request takes the place of the old row: Cem ends up with one friendship, asked by her and
  // pending.
  await dora.client.from("friendships").update({ status: "blocked" }).eq("requester_id", cem.id);
  expect(await ask(cem, dora)).toBe("42501");
  expect(await ask(dora, cem)).toBeUndefined();
  expect((await cem.client.from("friendships").select("requester_id, status")).data).toEqual([
    { requester_id: dora.id, status: "pending" },
  ]);
});

test("posts are seen by visibility, and by the players of a card even while hidden", async () => {
  // The caption repeats the visibility, so the lists below can be read without looking up ids.
  const write = async (visibility: string, more = {}) => {
    const row = { author_id: anna.id, caption: visibility, visibility, ...more };
    const { data, error } = await anna.client.from("posts").insert(row).select("id, has_stats").single();
    expect(error).toBeNull();
    return data?.id as string;
  };
  // Only the id of the hidden post is needed later; the other three are found by what they show.
  const [hidden] = [
    await write("public", { hidden_at: now() }),
    await write("public"),
    await write("friends"),
    await write("private"),
  ];
  // A hidden post gets a suffix, which tells the two public ones apart. Sorting makes the result
  // independent of the order in which the rows arrive.
  const seen = async (client: SupabaseClient) =>
    (await client.from("posts").select("caption, hidden_at")).data
      ?.map((post) => post.caption + (post.hidden_at ? " hidden" : ""))
      .sort();

  expect(await seen(guest)).toEqual(["public"]);
  expect(await seen(ben.client)).toEqual(["public"]);
  await ben.client.from("friendships").insert({ requester_id: ben.id, addressee_id: anna.id });
  // Ben tries to accept his own request. No row changes, and the posts for friends stay out of his
  // sight until Anna accepts.
  expect(
    (await ben.client.from("friendships").update({ status: "accepted" }).eq("requester_id", ben.id).select())
      .data,
  ).toEqual([]);
  expect(await seen(ben.client)).toEqual(["public"]);
  await anna.client
    .from("friendships")
    .update({ status: "accepted", responded_at: now() })
    .eq("requester_id", ben.id);
  expect(await seen(ben.client)).toEqual(["friends", "public"]);
  // Being a player on the card opens the hidden post to Ben. For the private one the same step has
  // no effect, so his list stays as it was.
  await anna.client.from("post_side_members").insert({ post_id: hidden, profile_id: ben.id });
  expect(await seen(ben.client)).toEqual(["friends", "public", "public hidden"]);
  const { data: own } = await anna.client.from("posts").select("id").eq("visibility", "private").single();
  await anna.client.from("post_side_members").insert({ post_id: own?.id, profile_id: ben.id });
  expect(await seen(ben.client)).toEqual(["friends", "public", "public hidden"]);

  // Whoever can see the hidden post as its player may also like it and comment on it; the guest
  // may not.
  const like = { post_id: hidden, profile_id: ben.id };
  expect((await ben.client.from("post_likes").insert(like)).error).toBeNull();
  expect((await guest.from("post_likes").insert(like)).error?.code).toBe("42501");
  const mentions = [{ i: 0, n: 5, p: anna.id }];
  await ben.client
    .from("post_comments")
    .insert({ post_id: hidden, author_id: ben.id, body: "@Anna!", mentions });
  const { data: counted } = await anna.client
    .from("posts")
    .select("like_count, comment_count")
    .eq("id", hidden);
  expect(counted).toEqual([{ like_count: 1, comment_count: 1 }]);
  // Anna's whole list is compared, so an earlier test that notifies her would break this one. The
  // comment also names her in its mentions, yet it brings one row and not two.
  const { data: told } = await anna.client.from("notifications").select("kind, data").order("created_at");
  expect(told?.map(({ kind, data }) => [kind, data.actor_name, data.event])).toEqual([
    ["friend_request", "Ben", undefined],
    ["match_shared", "Ben", "like"],
    ["match_shared", "Ben", "comment"],
  ]);
});

test("a blocked player of a card has no more part in it, and nobody reads what they wrote", async () => {
  const [ina, leo, uma] = [
    await signIn(backend, "ina@example.org", "Ina"),
    await signIn(backend, "leo@example.org", "Leo"),
    await signIn(backend, "uma@example.org", "Uma"),
  ];
  await befriend(ina, leo);
  // The card is public, so Leo's losing sight of it later can only come from the block.
  const card = { id: crypto.randomUUID(), author_id: ina.id, visibility: "public" };
  await ina.client.from("posts").insert(card);
  await ina.client.from("post_side_members").insert({ post_id: card.id, profile_id: leo.id });
  const say = ({ id, client }: Account, table: "post_comments" | "post_contributions") =>
    client.from(table).insert({ post_id: card.id, author_id: id, body: "Na ja" });
  expect((await say(leo, "post_comments")).error).toBeNull();
  expect((await say(leo, "post_contributions")).error).toBeNull();
  expect((await say(uma, "post_comments")).error).toBeNull();
  // Counts rows per table, and only those by these three people, because posts of earlier tests
  // are visible too. Before the block Uma gets 1 card, 2 comments from Leo and herself, and 1
  // contribution from Leo.
  const readBy = async ({ client }: { client: SupabaseClient }) => {
    const tables = ["posts", "post_comments", "post_contributions"];
    const answers = await Promise.all(tables.map((table) => client.from(table).select("author_id")));
    return answers.map(
      ({ data }) => data?.filter(({ author_id }) => [ina.id, leo.id, uma.id].includes(author_id)).length,
    );
  };
  expect(await readBy(uma)).toEqual([1, 2, 1]);

  await ina.client.from("user_blocks").insert({ blocker_id: ina.id, blocked_id: leo.id });
  // Leo's comment and his contribution are gone for everyone asked, even for Uma and the guest,
  // who have blocked nobody. That leaves 1 card, Uma's comment and no contribution.
  for (const reader of [ina, uma, { client: guest }]) expect(await readBy(reader)).toEqual([1, 1, 0]);
  expect((await leo.client.from("posts").select("id").eq("id", card.id)).data).toEqual([]);
  expect((await say(leo, "post_comments")).error?.hint).toBe("postGone");
  // Leo's contribution was written before the block, but he cannot change it any more either.
  const note = { post_id: card.id, author_id: leo.id, body: "Doch" };
  const again = leo.client.from("post_contributions").update(note).eq("author_id", leo.id);
  expect((await again).error?.code).toBe("42501");
});

test("a block ends the requests between two people, and no friendship", async () => {
  const [vera, wim, xaver, yara, zoe] = [
    await signIn(backend, "vera@example.org", "Vera"),
    await signIn(backend, "wim@example.org", "Wim"),
    await signIn(backend, "xaver@example.org", "Xaver"),
    await signIn(backend, "yara@example.org", "Yara"),
    await signIn(backend, "zoe@example.org", "Zoe"),
  ];
  const ask = (from: Account, to: Account) =>
    from.client.from("friendships").insert({ requester_id: from.id, addressee_id: to.id }).throwOnError();
  // Four relations at the start: Vera has asked Wim, Xaver has asked both Vera and Wim, and Vera
  // and Yara are friends.
  await ask(vera, wim);
  await ask(xaver, vera);
  await ask(xaver, wim);
  await befriend(vera, yara);
  const blocks = [wim, xaver, yara].map(({ id }) => ({ blocker_id: vera.id, blocked_id: id }));
  await vera.client.from("user_blocks").insert(blocks).throwOnError();
  // Of the three people Vera blocked, Yara alone is left, since an accepted friendship survives.
  // Wim still has Xaver's request, in which Vera plays no part.
  const { data: left } = await vera.client.from("friendships").select("addressee_id");
  expect(left).toEqual([{ addressee_id: yara.id }]);
  expect((await wim.client.from("friendships").select("requester_id")).data).toEqual([
    { requester_id: xaver.id },
  ]);
  const again = vera.client.from("friendships").insert({ requester_id: vera.id, addressee_id: wim.id });
  expect((await again).error?.hint).toBe("youBlocked");

  // Whoever declined can't change their mind after that.
  const answer = (status: string) => zoe.client.from("friendships").update({ status });
  await ask(vera, zoe);
  await answer("blocked").eq("requester_id", vera.id).throwOnError();
  await vera.client.from("user_blocks").insert({ blocker_id: vera.id, blocked_id: zoe.id }).throwOnError();
  expect((await answer("accepted").eq("requester_id", vera.id)).error?.code).toBe("42501");
});

test("whoever asks in another one's name hears nothing of those two", async () => {
  const names = ["Adam", "Bea", "Carla", "Dirk", "Spion"];
  const people = await Promise.all(names.map((name) => signIn(backend, `${name}@example.org`, name)));
  const [adam, bea, carla, dirk, spy] = people as [Account, Account, Account, Account, Account];
  await befriend(adam, bea);
  await carla.client.from("friendships").insert({ requester_id: carla.id, addressee_id: adam.id });
  await dirk.client.from("user_blocks").insert({ blocker_id: dirk.id, blocked_id: adam.id });
  // Three people in both directions make six pairs: a friendship, an open request and a block,
  // each tried from either side.
  const pairs = [bea, carla, dirk].flatMap((other) => [
    { requester_id: adam.id, addressee_id: other.id },
    { requester_id: other.id, addressee_id: adam.id },
  ]);
  const strangers = { requester_id: bea.id, addressee_id: carla.id };
  const answerTo = async (pair: object) => (await spy.client.from("friendships").insert(pair)).error;
  // The answer for two people without any relation is the measure. The whole error is compared,
  // not just its code, because a differing message or hint would tell the asker how the two stand.
  const refusal = await answerTo(strangers);
  expect(refusal?.code).toBe("42501");
  for (const pair of pairs) expect(await answerTo(pair)).toEqual(refusal);
});

test("a report keeps the text that its author deletes", async () => {
  const post = { id: crypto.randomUUID(), author_id: anna.id, visibility: "public", caption: "Du Flasche!" };
  const comment = { id: crypto.randomUUID(), post_id: post.id, author_id: anna.id, body: "Verlierer!" };
  await anna.client.from("posts").insert(post).throwOnError();
  await anna.client.from("post_comments").insert(comment).throwOnError();
  // The reports carry only an id and a reason. The text found at the end must therefore have been
  // copied by the database when the report came in.
  for (const reported of [{ post_id: post.id }, { comment_id: comment.id }]) {
    const report = { reporter_profile_id: ben.id, reported_profile_id: anna.id, reason: "offensive" };
    await ben.client
      .from("abuse_reports")
      .insert({ ...report, ...reported })
      .throwOnError();
  }
  await anna.client.from("posts").delete().eq("id", post.id).throwOnError();
  // Asks the database directly, past the row rules. The list is the whole table, so another test
  // that files a report before this one would change it.
  const { rows } = await backend.db.query("select reported_text from abuse_reports order by reported_text");
  expect(rows).toEqual([{ reported_text: "Du Flasche!" }, { reported_text: "Verlierer!" }]);
});

test("a guest's matches go to whoever proves to be that guest", async () => {
  // The two names differ in capitals, an accent and a double space, and still count as one guest
  // of Anna's. The preview for the second therefore speaks of 2 matches.
  const first = await recordGuest("Ben Berger");
  const second = await recordGuest("ben  bérger");
  // An unknown code gives an empty list and not an error, unlike an expired one in a request.
  expect((await ben.client.rpc("preview_claim", { p_token: "NOTHING000" })).data).toEqual([]);
  await invite(second.guest, "EXPIRED000");
  // This ends every unused code, so it has to run before the next invitation is made.
  await backend.db.exec("update claim_tokens set expires_at = now() where used_at is null");
  expect((await ben.client.rpc("request_claim", { p_token: "EXPIRED000" })).error?.code).toBe("P0001");

  await invite(second.guest, "AB12CD34EF");
  // The code was stored in capitals and is asked for in small letters, so the lookup must not
  // depend on case.
  const { data: preview } = await ben.client.rpc("preview_claim", { p_token: "ab12cd34ef" });
  expect(preview).toEqual([
    { ghost_name: "ben  bérger", tracker_name: "Anna", match_count: 2, ghost_player_id: second.guest },
  ]);
  // The second time because the first answer was lost on the way.
  for (let i = 0; i < 2; i++) {
    const { data: asked } = await ben.client.rpc("request_claim", { p_token: "AB12CD34EF" });
    expect(asked).toEqual([{ status: "pending_tracker_confirmation" }]);
  }

  // The name of the foreign key tells which link to `profiles` is meant: the one to the person who
  // claims.
  const { data: pending } = await anna.client
    .from("claim_requests")
    .select("id, players!inner(display_name), profiles!claim_requests_claiming_profile_id_fkey(display_name)")
    .eq("status", "pending_tracker_confirmation");
  expect(pending).toMatchObject([
    { players: { display_name: "ben  bérger" }, profiles: { display_name: "Ben" } },
  ]);
  const request = { p_request_id: pending?.[0]?.id };
  // Ben cannot confirm his own request; that is up to Anna. Her confirming twice is no error, and
  // his asking once more only reports that it is done.
  expect((await ben.client.rpc("confirm_claim", request)).error?.code).toBe("P0001");
  for (let i = 0; i < 2; i++) expect((await anna.client.rpc("confirm_claim", request)).error).toBeNull();
  const { data: late } = await ben.client.rpc("request_claim", { p_token: "AB12CD34EF" });
  expect(late).toEqual([{ status: "confirmed" }]);
  // The code was for the second guest, yet the first one is taken too, because both were the same
  // person.
  expect((await codeFor(first.guest, "TOOLATE000")).error?.hint).toBe("guestTaken");

  const { data: matches } = await ben.client.from("matches").select("id");
  expect(matches?.map((match) => match.id).sort()).toEqual([first.match, second.match].sort());
  // Both matches are Ben's now, but each keeps its own player: the second guest's id is found in
  // the second match only, not moved into the first.
  const { data: own } = await ben.client
    .from("match_players")
    .select("match_id")
    .eq("player_id", second.guest);
  expect(own).toEqual([{ match_id: second.match }]);
});

test("shared tournaments open with a code, to members only", async () => {
  const id = crypto.randomUUID();
  await anna.client.rpc("create_shared_tournament", { p_id: id, p_structure: { name: "Clubcup" } });
  const { data: code } = await anna.client.rpc("rotate_tournament_invite", { p_tid: id });
  expect(code).toMatch(/^[A-Z0-9]{8}$/);
  // Until he joins, Ben can neither make a code nor see the tournament. A wrong code gives null
  // and no error.
  expect((await ben.client.rpc("rotate_tournament_invite", { p_tid: id })).error?.code).toBe("42501");
  expect((await ben.client.from("shared_tournaments").select("rev")).data).toEqual([]);
  expect((await ben.client.rpc("join_shared_tournament", { p_code: "WRONG123" })).data).toBeNull();
  const { data: joined } = await ben.client.rpc("join_shared_tournament", { p_code: code });
  expect(joined).toEqual({ tournament_id: id, structure: { name: "Clubcup" }, rev: 1, results: [] });

  const result = {
    id: crypto.randomUUID(),
    tournament_id: id,
    event_id: id,
    round: "F",
    recorded_by: ben.id,
    recorded_at: now(),
  };
  expect((await ben.client.from("shared_tournament_results").insert(result)).error).toBeNull();
  // Sending the same result again is reported as a duplicate key, so a device that repeats itself
  // has to expect 23505.
  expect((await ben.client.from("shared_tournament_results").insert(result)).error?.code).toBe("23505");
  // Not even Anna, who created the tournament, can remove a result that Ben recorded. He in turn
  // cannot delete the tournament.
  expect(
    (await anna.client.from("shared_tournament_results").delete().eq("id", result.id).select()).data,
  ).toEqual([]);
  expect((await ben.client.from("shared_tournaments").delete().eq("id", id).select()).data).toEqual([]);
});

test("a deleted account leaves others their matches, and nothing else", async () => {
  // Ben is an administrator just while Clara signs up, so that he is told of the new account.
  // Afterwards he loses the office again, to be an ordinary account for the rest.
  await backend.db.query("insert into administrators values ($1)", [ben.id]);
  const clara = await signIn(backend, "clara@example.org");
  await backend.db.exec("delete from administrators");
  await clara.client.from("profiles").update({ display_name: "Clara" }).eq("id", clara.id).throwOnError();
  await clara.client
    .from("friendships")
    .insert({ requester_id: clara.id, addressee_id: ben.id })
    .throwOnError();
  await invite((await recordGuest("Greta")).guest, "FORCLARA00");
  await clara.client.rpc("request_claim", { p_token: "FORCLARA00" }).throwOnError();
  const star = {
    profile_id: ben.id,
    ref_type: "user",
    ref_key: clara.id,
    display_name: "Clara",
    created_at: now(),
  };
  await ben.client.from("player_favorites").insert(star).throwOnError();
  // Casts whole rows to text and searches them, so her name is found in whichever column it
  // stands. The union drops duplicates and leaves one entry for each kind of place.
  const named = async () => {
    const { rows } = await backend.db.query<{ place: string }>(
      `select kind as place from notifications n where n::text ilike '%clara%'
        union select ref_type from player_favorites f where f::text ilike '%clara%' order by place`,
    );
    return rows.map(({ place }) => place);
  };
  expect(await named()).toEqual(["admin_neues_konto", "claim_request", "friend_request", "user"]);
  // Guests that were merged into another player are left out, since `single` fails unless exactly
  // one row comes back.
  const { data: player } = await ben.client
    .from("players")
    .select("id")
    .eq("profile_id", ben.id)
    .is("merged_into", null)
    .single();
  // Ben plays in the first match and nobody is entered in the second. The first outlives the
  // account, with its tracker set to null.
  const [shared, alone] = [matchOf(clara.id), matchOf(clara.id)];
  await clara.client.from("matches").insert([shared, alone]);
  await clara.client.from("match_players").insert({ match_id: shared.id, player_id: player?.id, side: "A" });
  await clara.client.storage
    .from("match-photos")
    .upload(`${clara.id}/x.png`, new Uint8Array(3), { contentType: "image/png" });

  expect((await guest.functions.invoke("delete-account")).error?.context.status).toBe(401);
  expect((await clara.client.functions.invoke("delete-account")).data).toEqual({ deleted: true });
  expect(await named()).toEqual([]);
  expect((await clara.client.auth.getUser()).error?.name).toBe("AuthSessionMissingError");
  const { data: left } = await ben.client
    .from("matches")
    .select("id, tracker_profile_id")
    .in("id", [shared.id, alone.id]);
  expect(left).toEqual([{ id: shared.id, tracker_profile_id: null }]);
  // Selects no columns, but a leftover file would still come back as an empty row, so the empty
  // list means that her folder is gone.
  const { rows } = await backend.db.query("select from storage.objects where name like $1", [`${clara.id}%`]);
  expect(rows).toEqual([]);
});

test("pictures are written and removed only under the own folder, and never replaced", async () => {
  const photos = ({ client }: { client: SupabaseClient }) => client.storage.from("match-photos");
  const picture = new Blob([new Uint8Array([137, 80, 78, 71])], { type: "image/png" });
  // The blank in the name makes sure that the public address is encoded properly and leads back to
  // the file.
  const path = `${anna.id}/a b.png`;
  expect((await photos(anna).upload(path, picture)).error).toBeNull();
  expect((await photos(anna).upload(path, picture)).error).toMatchObject({ statusCode: "409" });
  expect((await photos(ben).upload(`${anna.id}/b.png`, picture)).error).toMatchObject({ statusCode: "403" });
  // The folder is her own here, so it is the type of the file that is refused.
  expect(
    (await photos(anna).upload(`${anna.id}/x.png`, "<script>", { contentType: "text/html" })).error,
  ).not.toBeNull();
  const header = "89504e470d0a1a0a0000000d4948445200002ee000002ee0";
  // The upload is tiny, so 413 answers the size that the picture's header states and not the
  // length of the file.
  const huge = new Blob([Buffer.from(header, "hex")], { type: "image/png" });
  expect((await photos(anna).upload(`${anna.id}/huge.png`, huge)).error).toMatchObject({ statusCode: "413" });
  // Removing somebody else's picture gives an empty list and no error. Anna's own call then names
  // two files and gets one back, as the missing one is passed over.
  expect((await photos(ben).remove([path])).data).toEqual([]);
  const address = photos(anna).getPublicUrl(path).data.publicUrl;
  expect((await fetch(address)).headers.get("content-type")).toBe("image/png");
  expect((await photos(anna).remove([path, `${anna.id}/missing.png`])).data).toHaveLength(1);
  expect((await fetch(address)).ok).toBe(false);
});
