/*
 * Checks what the database refuses, hides or keeps quiet about when members write posts, matches,
 * comments and friendships directly through their clients. Anna and Ben are shared by several
 * tests, and what one test stores remains for the next, so the exact lists and counts below hold
 * only in this order. Tests that need a clean list of notifications sign in people of their own.
 */
import { afterAll, beforeAll, expect, test } from "vitest";
import { type Backend, startBackend } from "./backend";
import { type Account, endOtherwise, matchOf, newClient, signIn } from "./testing";

let backend: Backend;
let anna: Account;
let ben: Account;

beforeAll(async () => {
  backend = await startBackend();
  anna = await signIn(backend, "anna@example.org", "Anna");
  ben = await signIn(backend, "ben@example.org", "Ben");
});
afterAll(() => backend.close());

test("nothing that harms its readers is stored", async () => {
  const table = (name: string) => ben.client.from(name);
  // One character more than the limit, so that the refusal shows exactly where it lies.
  const long = (length: number) => "x".repeat(length + 1);
  const post = (values: object) =>
    table("posts").insert({ author_id: ben.id, visibility: "public", ...values });
  // The longest caption allowed, 2000 characters, still goes in. Its row also serves the update
  // and the comments below.
  const { data: own } = await post({ caption: "x".repeat(2000) })
    .select("id")
    .single();
  const comment = { post_id: own?.id, author_id: ben.id, body: "hi" };
  const match = matchOf(ben.id);
  const recording = { tournament_id: "t", match_key: "k", recorded_by: ben.id };
  // `values` comes last, so that an attempt can replace the sound `updated_at`.
  const recorded = (values: object) =>
    table("oetv_match_recordings").insert({ ...recording, updated_at: new Date().toISOString(), ...values });
  const profile = (values: object) => table("profiles").update(values).eq("id", ben.id);
  // Two full days ahead, 48 hours from now.
  const tomorrow = new Date(Date.now() + 2 * 86_400_000).toISOString();

  // The requests are only built here; a query is sent when it is awaited. Each key says what is
  // wrong with its attempt.
  const attempts = {
    "a post without a list of mentions": post({ mentions: {} }),
    "a post that mentions nobody in particular": post({ mentions: [{ i: 0, n: 1 }] }),
    "a post on top for good": post({ created_at: "infinity" }),
    "a post of the day after tomorrow": post({ created_at: tomorrow }),
    "a caption without end": post({ caption: long(2000) }),
    "an opponent without end": post({ opponent_name: long(500) }),
    "statistics without end": post({ stats_snapshot: { v: 1, nameA: long(100_000) } }),
    "a post that is changed to a longer one": table("posts")
      .update({ caption: long(2000) })
      .eq("id", own?.id),
    "a comment without a list of mentions": table("post_comments").insert({ ...comment, mentions: {} }),
    "a score that is a number": table("matches").insert({ ...match, score_summary: { text: 5 } }),
    "a match that began never": table("matches").insert({ ...match, started_at: "-infinity" }),
    "a recording that is a text": recorded({ payload: "x" }),
    "a recording that is live for good": recorded({ live: true, updated_at: "infinity" }),
    "a tournament named by an object": ben.client.rpc("create_shared_tournament", {
      p_id: crypto.randomUUID(),
      p_structure: { name: {}, events: [] },
    }),
    "a name without end": profile({ display_name: long(100) }),
    "a club without end": profile({ home_club: long(80) }),
    "a court without end": table("courts").insert({ name: long(80), created_by: ben.id }),
  };
  // 23514 is PostgreSQL's code for a violated check. The empty object means that no attempt ended
  // in another way, be it success or a different error.
  expect(await endOtherwise("23514", attempts)).toEqual({});
  // Comments stand in the order in which they came.
  const dated = table("post_comments").insert({ ...comment, created_at: "infinity" });
  // 42501 is a missing privilege: here the refusal concerns the right to write, not the value.
  expect((await dated).error?.code).toBe("42501");
});

test("a post opens a match only if its author recorded or played it", async () => {
  const guest = newClient(backend);
  const match = matchOf(anna.id);
  expect((await anna.client.from("matches").insert(match)).error).toBeNull();
  const show = ({ client, id }: Account) =>
    client.from("posts").insert({ author_id: id, visibility: "public", match_id: match.id });
  // Counts whatever matches a signed-out visitor can read. The first test's matches were refused,
  // so this one alone can appear.
  const seen = async () => (await guest.from("matches").select("id")).data?.length;
  const play = async ({ id }: Account) => {
    // Read past the access rules, straight from the database, to find the player that belongs to
    // the account.
    const { rows } = await backend.db.query<{ id: string }>("select id from players where profile_id = $1", [
      id,
    ]);
    return anna.client
      .from("match_players")
      .insert({ match_id: match.id, player_id: rows[0]?.id, side: "B" });
  };
  // Ben's post comes first and opens nothing. Once he is entered as a player, the same post opens
  // the match without being written again.
  await show(ben);
  expect(await seen()).toBe(0);
  await play(ben);
  expect(await seen()).toBe(1);
  // Ben's post has to go, or the match would stay visible through it and Anna's post would prove
  // nothing.
  await ben.client.from("posts").delete().eq("author_id", ben.id);
  await show(anna);
  expect(await seen()).toBe(1);
});

test("what is done and undone at will is told once a day, and friends alone are tagged", async () => {
  const { data: post } = await anna.client
    .from("posts")
    .insert({ author_id: anna.id, visibility: "public" })
    .select("id")
    .single();
  // The same pair of columns fits likes, tags and side members, so one object serves for all
  // three.
  const like = { post_id: post?.id, profile_id: ben.id };
  const request = { requester_id: ben.id, addressee_id: anna.id };
  const kinds = async ({ client }: Account) =>
    (await client.from("notifications").select("kind").order("created_at")).data?.map(({ kind }) => kind);
  const tag = () => anna.client.from("post_tags").upsert(like, { ignoreDuplicates: true });
  const answer = (status: string) => anna.client.from("friendships").update({ status }).match(request);

  // Ben has not asked yet, so there is no friendship and neither way of naming him is allowed.
  expect((await tag()).error?.code).toBe("42501");
  expect((await anna.client.from("post_side_members").insert(like)).error?.code).toBe("42501");
  const rename = (name: string) =>
    ben.client.from("profiles").update({ display_name: name }).eq("id", ben.id);
  const ask = () => ben.client.from("friendships").insert(request).throwOnError();
  const block = { blocker_id: ben.id, blocked_id: anna.id };
  await ask();
  // Blocking, unblocking and a new name lie between the two requests, and still Anna may be told
  // of only one.
  await ben.client.from("user_blocks").insert(block).throwOnError();
  await ben.client.from("user_blocks").delete().match(block).throwOnError();
  await rename("Benedikt");
  await ask();
  // Goes through everything twice under different names, so that a changed display name does not
  // make an old event look new.
  for (const name of ["Ben", "Benno"]) {
    await rename(name);
    await ben.client.from("post_likes").insert(like);
    await ben.client.from("post_likes").delete().match(like);
    await answer("accepted");
    expect((await tag()).error).toBeNull();
    await anna.client.from("post_tags").delete().match(like);
    await answer("blocked");
  }
  // Two requests and two likes leave one entry each; two acceptances and two tags do the same for
  // Ben below.
  expect(await kinds(anna)).toEqual(["friend_request", "match_shared"]);
  expect(await kinds(ben)).toEqual(["friend_accepted", "participation_invite"]);
});

test("every comment and mention is told, unless the last one still waits to be read", async () => {
  const account = (name: string) => signIn(backend, `${name}@example.org`, name);
  const [olga, paul, rosa] = [await account("olga"), await account("paul"), await account("rosa")];
  await backend.db.query(
    "insert into friendships (requester_id, addressee_id, status) select $1, unnest($2::uuid[]), 'accepted'",
    [paul.id, [olga.id, rosa.id]],
  );
  const post = { id: crypto.randomUUID(), author_id: olga.id, visibility: "public" };
  await olga.client.from("posts").insert(post).throwOnError();
  // Olga is both the post's author and mentioned in the comment. She hears of it as a comment
  // only, Rosa as a mention.
  const mentions = [olga, rosa].map(({ id }) => ({ i: 0, n: 5, p: id }));
  const comment = { post_id: post.id, author_id: paul.id, body: "Kannst du um 17 Uhr?", mentions };
  const like = { post_id: post.id, profile_id: paul.id };
  // Prefers the event in the data to the kind, and sorts, so that the order of arrival plays no
  // part. Friend requests are left out.
  const told = async ({ client }: Account) => {
    const { data } = await client
      .from("notifications")
      .select("kind, data->>event")
      .neq("kind", "friend_request");
    return data?.map(({ kind, event }) => event ?? kind).sort();
  };
  // `times` is also the number of entries expected: two comments in a round add one, as the first
  // is still unread when the second comes.
  for (const times of [1, 2]) {
    for (let i = 0; i < 2; i++) await paul.client.from("post_comments").insert(comment).throwOnError();
    // The like is told in the first round only. Reading the entry does not make it due again.
    await paul.client.from("post_likes").insert(like).throwOnError();
    await paul.client.from("post_likes").delete().match(like).throwOnError();
    expect(await told(olga)).toEqual([...Array(times).fill("comment"), "like"]);
    expect(await told(rosa)).toEqual(Array(times).fill("mention"));
    // Marks everything as read; otherwise the next round's comments would add nothing.
    await backend.db.exec("update notifications set read_at = now()");
  }
});

test("friends of whom one has blocked the other are not named, and everybody else is", async () => {
  const account = (name: string) => signIn(backend, `${name}@example.org`, name);
  const [hugo, ida] = [await account("hugo"), await account("ida")];
  const [jan, kai] = [await account("jan"), await account("kai")];
  const friends = [ida, jan, kai].map(({ id }) => id);
  await backend.db.query(
    "insert into friendships (requester_id, addressee_id, status) select $1, unnest($2::uuid[]), 'accepted'",
    [hugo.id, friends],
  );
  const blocks = (who: Account, whom: Account) => ({ blocker_id: who.id, blocked_id: whom.id });
  // One block in each direction: Hugo has blocked Ida, and Jan has blocked Hugo. Both must have
  // the same effect.
  await hugo.client.from("user_blocks").insert(blocks(hugo, ida)).throwOnError();
  await jan.client.from("user_blocks").insert(blocks(jan, hugo)).throwOnError();
  const post = { id: crypto.randomUUID(), author_id: hugo.id, visibility: "public" };
  await hugo.client.from("posts").insert(post).throwOnError();
  for (const table of ["post_tags", "post_side_members"]) {
    const rows = friends.map((profile_id) => ({ post_id: post.id, profile_id }));
    // All three go in with one request, which must not fail because of the blocked two. Reading
    // back then yields Kai alone.
    await hugo.client.from(table).insert(rows).throwOnError();
    const { data } = await hugo.client.from(table).select("profile_id").eq("post_id", post.id);
    expect(data).toEqual([{ profile_id: kai.id }]);
  }
});

test("nobody is told of a post that they cannot open", async () => {
  const eva = await signIn(backend, "eva@example.org", "Eva");
  const finn = await signIn(backend, "finn@example.org", "Finn");
  const gil = await signIn(backend, "gil@example.org", "Gil");
  // Gil knows Finn, but not Eva.
  await backend.db.query(
    "insert into friendships (requester_id, addressee_id, status) values ($1, $2, 'accepted'), ($2, $3, 'accepted')",
    [eva.id, finn.id, gil.id],
  );
  const naming = (...people: Account[]) => people.map(({ id }) => ({ i: 0, n: 5, p: id }));
  // Finn is both mentioned and tagged. The results are not looked at, since only what he is told
  // counts here.
  const write = async (visibility: string) => {
    const post = { id: crypto.randomUUID(), author_id: eva.id, visibility, mentions: naming(finn) };
    await eva.client.from("posts").insert(post);
    await eva.client.from("post_tags").insert({ post_id: post.id, profile_id: finn.id });
    return post.id;
  };
  const told = async ({ client }: Account) => {
    const { data } = await client.from("notifications").select("kind, data").neq("kind", "friend_request");
    return data?.map(({ kind, data }) => [kind, data.post_id]);
  };
  await write("private");
  expect(await told(finn)).toEqual([]);
  const shown = await write("friends");
  // Mention and tag of the same post come to a single entry, and the private post before it left
  // none.
  expect(await told(finn)).toEqual([["mention", shown]]);
  const comment = { post_id: shown, author_id: finn.id, body: "@gil!", mentions: naming(gil) };
  // The comment itself is stored. Only the message to Gil is dropped, because a post for Eva's
  // friends is closed to him.
  expect((await finn.client.from("post_comments").insert(comment)).error).toBeNull();
  expect(await told(gil)).toEqual([]);
});

test("whoever reacts to a post that was closed to them or deleted hears why that failed", async () => {
  const post = { id: crypto.randomUUID(), author_id: anna.id, visibility: "public" };
  const own = () => anna.client.from("posts");
  // Likes and comments at the same time and returns both hints; `undefined` stands for a reaction
  // that went through.
  const react = async () => {
    const on = { post_id: post.id };
    const reactions = [
      ben.client.from("post_likes").insert({ ...on, profile_id: ben.id }),
      ben.client.from("post_comments").insert({ ...on, author_id: ben.id, body: "hi" }),
    ];
    return (await Promise.all(reactions)).map(({ error }) => error?.hint);
  };
  await own().insert(post);
  expect(await react()).toEqual([undefined, undefined]);
  // Takes the first like back, so that the next one is a new row again and can fail only because
  // of the post.
  await ben.client.from("post_likes").delete().eq("post_id", post.id);
  await own().update({ visibility: "private" }).eq("id", post.id);
  expect(await react()).toEqual(["postGone", "postGone"]);
  await own().delete().eq("id", post.id);
  // A deleted post gives the same hint as one that was made private.
  expect(await react()).toEqual(["postGone", "postGone"]);
});
