/*
 * Tests the backend client and the modules around it against a stubbed `fetch`, without a network.
 * `beforeEach` resets the module registry, and each test then calls `load`, so caches and
 * remembered gaps of the backend start empty. The default stub writes each request to `calls` and
 * replies with what `answer` returns for its path; tests set `answer` to shape the backend. Tests
 * about silence, lost answers or expired sessions put in a `fetch` of their own, often with fake
 * timers.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from "vitest";

/**
 * What is left out becomes status 200 and a body of null.
 */
type Answer = { status?: number; body?: unknown };
/**
 * The path comes without its query, so comparisons of `calls` say nothing about columns or
 * filters.
 */
type Call = { path: string; body: unknown };

let calls: Call[] = [];
let answer: (path: string) => Answer = () => ({});

// What the caches remember lasts as long as the process, so every test loads the modules anew.
async function load() {
  // Imported together after the reset, so all of them share one new client. A spy on `backend`
  // therefore also reaches the caches.
  const [client, memos, fallback, identity, profile, account] = await Promise.all([
    import("./client"),
    import("./memo"),
    import("./fallback"),
    import("./identity"),
    import("./my-profile"),
    import("./account"),
  ]);
  return { ...client, ...memos, ...fallback, ...identity, ...profile, ...account };
}

/**
 * Waits on a real timer so that promises already under way can finish. Under fake timers it would
 * hang until the clock is moved.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve, 5));

beforeEach(() => {
  vi.resetModules();
  calls = [];
  answer = () => ({});
  vi.stubGlobal("fetch", async (request: string, options: RequestInit) => {
    const path = new URL(request).pathname;
    calls.push({ path, body: options.body ? JSON.parse(String(options.body)) : null });
    const { status = 200, body = null } = answer(path);
    return new Response(JSON.stringify(body), { status, headers: { "content-type": "application/json" } });
  });
});

afterEach(() => {
  // Puts back stubbed globals only. Spies and fake timers have to be undone by the tests that set
  // them.
  vi.unstubAllGlobals();
});

test("nobody signed in: no id, no error, no request", async () => {
  const { leseKonto, eigeneKontoId } = await load();
  expect(await leseKonto()).toEqual({ id: null, error: null });
  expect(await eigeneKontoId()).toBeNull();
  expect(calls).toEqual([]);
});

test("an answer that breaks off in the middle does not hold up its reader for ever", async () => {
  const { backend } = await load();
  vi.useFakeTimers();
  vi.stubGlobal("fetch", async (_request: string, { signal }: RequestInit) => {
    // Sends the beginning of a JSON array and then neither more data nor an end. Only the abort
    // signal can finish this stream, so the test passes only if the time limit also covers reading
    // the body.
    const halfAnAnswer = (stream: ReadableStreamDefaultController) => {
      stream.enqueue(new TextEncoder().encode('[{"id":'));
      signal?.addEventListener("abort", () => stream.error(signal.reason));
    };
    return new Response(new ReadableStream({ start: halfAnAnswer }));
  });
  // A query sends nothing until its `then` is called. `Promise.resolve` sees to that, so the
  // request is under way before the clock moves.
  const asked = Promise.resolve(backend.from("players").select("id"));
  await vi.advanceTimersByTimeAsync(200_000);
  vi.useRealTimers();
  expect((await asked).error?.message).toContain("AbortError");
});

test("a silent backend is given up after a minute, whatever the device calls that", async () => {
  const { backend } = await load();
  vi.useFakeTimers();
  const ask = vi.fn((_request: string, { signal }: RequestInit) => {
    // Rejects with a text that does not mention an abort. The expected "AbortError: offline" must
    // therefore come from the client and not from the device.
    const aborted = (_: unknown, reject: (error: Error) => void) =>
      signal?.addEventListener("abort", () => reject(new Error("fetch failed: Canceled")));
    return new Promise<Response>(aborted);
  });
  vi.stubGlobal("fetch", ask);
  const asked = [
    backend.from("players").select("id"),
    backend.from("profiles").update({ bio: "" }).eq("id", "a"),
  ];
  const answers = Promise.all(asked);
  await vi.advanceTimersByTimeAsync(61_000);
  vi.useRealTimers();
  expect((await answers).map(({ error }) => error?.message)).toEqual(Array(2).fill("AbortError: offline"));
  // One call for the read and one for the update: after the time limit neither is sent a second
  // time.
  expect(ask).toHaveBeenCalledTimes(2);
});

describe("with a session that has run out", () => {
  // The default expiry, in seconds, lies in the past, so such a session needs renewing. The
  // refresh token carries the name of the access token, so "renews-old" in the log shows which
  // session was renewed.
  const sessionOf = (id: string, token: string, expires_at = 1_700_000_000) => ({
    access_token: token,
    refresh_token: `renews-${token}`,
    token_type: "bearer",
    expires_at,
    user: { id },
  });
  // Never settles: a backend that takes the request and says nothing.
  const DEAD = new Promise<Response>(() => undefined);

  /** A backend that takes new tokens only, and renews none before `renew` is called. */
  async function start() {
    // Imported after the reset and before `load`, so the client finds this session in the same
    // store when it starts.
    const { keyValue } = await import("@/platform/key-value");
    const keep = (session: object) => keyValue.set("lb.session", JSON.stringify(session));
    await keep(sessionOf("ida", "old"));
    const asked: string[] = [];
    let renew = () => {};
    // The renewal hangs on this promise. Its `resolve` is handed out as `renew`, so each test
    // decides when the new token arrives.
    const renewal = new Promise<void>((resolve) => {
      renew = resolve;
    });
    let isSilent = true;
    vi.useFakeTimers();
    // Logs the refresh token for requests to "/auth/" and the access token for all others, so
    // `asked` shows in one list who asked with what. The old token is refused with 400 by storage
    // and with 401 elsewhere, and the client has to recognise both.
    vi.stubGlobal("fetch", async (request: string, { headers, body }: RequestInit) => {
      if (request.includes("/auth/")) {
        asked.push(JSON.parse(String(body)).refresh_token);
        await renewal;
        return Response.json({ ...sessionOf("ida", "new"), expires_in: 3600 });
      }
      const token = String(new Headers(headers).get("Authorization")).replace("Bearer ", "");
      asked.push(token);
      if (isSilent) return DEAD;
      return token === "old"
        ? Response.json({ code: "PGRST303" }, { status: request.includes("/storage/") ? 400 : 401 })
        : Response.json([{ token }]);
    });
    const { backend, askService } = await load();
    const ask = () => Promise.resolve(backend.from("players").select("id"));
    return { ask, askService, asked, keep, renew, speak: () => (isSilent = false) };
  }

  afterEach(() => {
    vi.useRealTimers();
  });

  test("requests wait some seconds for a new token, and once it is late not at all", async () => {
    const { ask, asked } = await start();
    void ask();
    // At 3.9 seconds only the renewal has gone out; at 4.1 the request has followed with the old
    // token, so the wait ends between the two. The second request is sent without moving the
    // clock, because the renewal is already known to be late.
    await vi.advanceTimersByTimeAsync(3_900);
    expect(asked).toEqual(["renews-old"]);
    await vi.advanceTimersByTimeAsync(200);
    expect(asked).toEqual(["renews-old", "old"]);
    void ask();
    await vi.advanceTimersByTimeAsync(0);
    expect(asked).toEqual(["renews-old", "old", "old"]);
  });

  test("what was refused meanwhile is asked again once it is renewed, with one renewal for all", async () => {
    const { ask, askService, asked, renew, speak } = await start();
    speak();
    const picture = askService("storage/v1/object/a.jpg", { method: "POST" });
    const answers = Promise.all([ask(), ask()]);
    // Long enough for all three requests to give up waiting, go out with the old token and be
    // refused.
    await vi.advanceTimersByTimeAsync(10_000);
    renew();
    const rows = [{ token: "new" }];
    expect(await answers).toMatchObject([{ data: rows }, { data: rows }]);
    expect((await picture).status).toBe(200);
    // Seven entries: one renewal, three refused requests and the same three again with the new
    // token.
    expect(asked).toEqual(["renews-old", ...Array(3).fill("old"), ...Array(3).fill("new")]);
  });

  test("it is not asked again as somebody who has signed in since", async () => {
    const { ask, asked, keep, renew, speak } = await start();
    speak();
    const answer = ask();
    await vi.advanceTimersByTimeAsync(10_000);
    // Another account signs in while the renewal is still open. Its session is valid for an hour
    // and needs no renewal itself.
    await keep(sessionOf("eva", "evas", Date.now() / 1000 + 3600));
    renew();
    expect((await answer).error?.code).toBe("PGRST303");
    // No third entry: the refused request keeps its error and is not repeated under the other
    // account. Only the next request, below, carries the new token.
    expect(asked).toEqual(["renews-old", "old"]);
    expect((await ask()).data).toEqual([{ token: "evas" }]);
  });
});

test("an answer without a word is a failed read, but a write may be answered so", async () => {
  const { backend } = await load();
  vi.stubGlobal("fetch", async () => new Response(""));
  const likes = () => backend.from("post_likes");
  const like = { post_id: "p", profile_id: "a" };
  // The first three expect data back, the second of them although it writes, so an empty answer is
  // an error for them. The last asks for no rows, and for it the same answer is a success.
  const answers = [
    likes().select("post_id"),
    likes().upsert(like).select("post_id").maybeSingle(),
    backend.rpc("resolve_player_identity", { p_name: "Ida" }),
    likes().upsert(like),
  ];
  const errors = await Promise.all(answers.map(async (answer) => (await answer).error?.code));
  expect(errors).toEqual(["", "", "", undefined]);
});

test("a write whose answer gets lost is sent again, unless that would add a second row", async () => {
  const { backend } = await load();
  // The stub from `beforeEach` is kept and called first, so a request is counted in `calls` even
  // though its answer is then lost.
  const ask = fetch;
  let isLost = true;
  vi.stubGlobal("fetch", async (...request: Parameters<typeof fetch>) => {
    const response = await ask(...request);
    if (isLost) throw new TypeError("Failed to fetch");
    return response;
  });
  const likes = () => backend.from("post_likes");
  const like = { post_id: "p", profile_id: "a" };
  // Repeating any of the first four is accepted, while a repeated insert could add another row.
  const writes = [
    () => likes().upsert(like),
    () => likes().delete().match(like),
    () => backend.from("profiles").update({ bio: "" }).eq("id", "a"),
    () => backend.rpc("heartbeat", { p_platform: "", p_version: "" }),
    () => likes().insert(like),
  ];
  vi.useFakeTimers();
  const outcomes: unknown[] = [];
  // For each write, answers are lost for half a second and then get through for another second,
  // which leaves time for one repetition. The outcome pairs the number of requests with whether
  // the write succeeded: `[2, true]` for the repeated ones, `[1, false]` for the insert.
  for (const write of writes) {
    calls = [];
    isLost = true;
    const answered = Promise.resolve<{ error: unknown }>(write());
    await vi.advanceTimersByTimeAsync(500);
    isLost = false;
    await vi.advanceTimersByTimeAsync(1_000);
    outcomes.push([calls.length, (await answered).error === null]);
  }
  vi.useRealTimers();
  expect(outcomes).toEqual([
    [2, true],
    [2, true],
    [2, true],
    [2, true],
    [1, false],
  ]);
});

test("readers share one load until its lifetime has passed or it failed", async () => {
  const { memo, leereAlleMemos } = await load();
  const now = vi.spyOn(Date, "now").mockReturnValue(1_000_000);
  // Returns the number of its own calls, so each value tells which load it came from.
  const loader = vi.fn(async () => loader.mock.calls.length);
  const read = memo("zahl", loader, 60_000);
  await read();
  await settled();
  leereAlleMemos();

  // The first load was dropped by `leereAlleMemos`, so both readers share the second. It was made
  // at 1,000,000 and still holds at 1,059,999; at exactly 60,000 milliseconds of age it has
  // expired, and the third load runs.
  expect(await Promise.all([read(), read()])).toEqual([2, 2]);
  now.mockReturnValue(1_059_999);
  expect(await read()).toBe(2);
  now.mockReturnValue(1_060_000);
  expect(await read()).toBe(3);

  read.verwerfen();
  // The fourth load fails. The next read gives 5 and not the same error, so a failure is not kept.
  loader.mockRejectedValueOnce(new Error("weg"));
  await expect(read()).rejects.toThrow("weg");
  expect(await read()).toBe(5);
  now.mockRestore();
});

test("a loader that drops itself hands its result out once", async () => {
  const { memo } = await load();
  let runs = 0;
  const read = memo(
    "einmal",
    async () => {
      await settled();
      // Drops the entry while its own load is still running. The two readers already waiting both
      // get 1, but nothing is kept, so the next read loads again and gets 2.
      read.verwerfen();
      return ++runs;
    },
    60_000,
  );
  expect(await Promise.all([read(), read()])).toEqual([1, 1]);
  expect(await read()).toBe(2);
});

test("another account gets no cached data of the last one", async () => {
  const { backend, memo } = await load();
  // Collects the callbacks that the code registers, so the test can report sign-ins itself through
  // `events[0]`.
  const events: ((event: string, session: { user: { id: string } } | null) => void)[] = [];
  vi.spyOn(backend.auth, "onAuthStateChange").mockImplementation((callback) => {
    events.push(callback as never);
    return { data: { subscription: {} } } as never;
  });
  const loader = vi.fn(async () => 1);
  const read = memo("eigenes", loader, 60_000);
  const signIn = (id: string | null) => events[0]?.("SIGNED_IN", id ? { user: { id } } : null);

  await read();
  // A change from nobody to "a" empties the cache, hearing of "a" again does not, and signing out
  // does: two loads, still two, then three.
  signIn("a");
  await read();
  expect(loader).toHaveBeenCalledTimes(2);
  signIn("a");
  await read();
  expect(loader).toHaveBeenCalledTimes(2);
  signIn(null);
  await read();
  expect(loader).toHaveBeenCalledTimes(3);
  // Four reads, but only one subscription.
  expect(events).toHaveLength(1);
});

test("a procedure the backend lacks is asked for once, any other failure is thrown", async () => {
  const { rpcOderRueckfall } = await load();
  const ask = (name: string) =>
    rpcOderRueckfall(name as "is_admin", { p: 1 } as never, String, () => "rueckfall");
  // PGRST202 is PostgREST's code for a function it cannot find. Only that leads to the fallback;
  // the 500 stands for all other failures.
  answer = (path) =>
    path.endsWith("neu")
      ? { status: 404, body: { code: "PGRST202" } }
      : { status: 500, body: { code: "XX" } };

  expect(await ask("neu")).toBe("rueckfall");
  expect(await ask("neu")).toBe("rueckfall");
  // Two questions, one request: the gap is remembered, and the second goes straight to the
  // fallback.
  expect(calls).toEqual([{ path: "/rest/v1/rpc/neu", body: { p: 1 } }]);
  await expect(ask("alt")).rejects.toMatchObject({ code: "XX" });
});

test("a missing view gives way to its table, a refused one does not", async () => {
  const { backend, ausSichtOderTabelle } = await load();
  const ask = (view: string) =>
    ausSichtOderTabelle(view, "players", (name) => backend.from(name).select("id"));
  // 42P01 is PostgreSQL's code for a table that does not exist, 42501 the one for insufficient
  // privilege.
  answer = (path) => {
    if (path.endsWith("fehlt")) return { status: 404, body: { code: "42P01" } };
    if (path.endsWith("verboten")) return { status: 403, body: { code: "42501" } };
    return { body: [{ id: 1 }] };
  };

  expect((await ask("fehlt")).data).toEqual([{ id: 1 }]);
  await ask("fehlt");
  // The first question tries the view and then the table; the second goes to the table at once.
  // The refused view below adds just one request, which makes four, so its table was not asked.
  expect(calls.map((call) => call.path)).toEqual(["fehlt", "players", "players"].map((n) => `/rest/v1/${n}`));
  expect((await ask("verboten")).error).toMatchObject({ code: "42501" });
  expect(calls).toHaveLength(4);
});

test("the own profile comes with exactly the asked columns, from the procedure or the table", async () => {
  const { ladeMeinProfil } = await load();
  // The answer has one column too many and one too few. `id` must be dropped and `home_widgets`
  // filled with null.
  answer = () => ({ body: [{ glta_seed: { singles: [1] }, id: "x" }] });
  expect(await ladeMeinProfil("ich", ["glta_seed", "home_widgets"])).toEqual({
    glta_seed: { singles: [1] },
    home_widgets: null,
  });
  answer = () => ({ body: [] });
  expect(await ladeMeinProfil("ich", ["glta_seed"])).toBeNull();

  // Now the procedure is absent, and the row has to come from the table with the same shape.
  answer = (path) =>
    path.includes("/rpc/")
      ? { status: 404, body: { code: "PGRST202" } }
      : { body: [{ glta_player_name: "Ida", glta_player_ref: null }] };
  expect(await ladeMeinProfil("ich", ["glta_player_ref", "glta_player_name"])).toEqual({
    glta_player_ref: null,
    glta_player_name: "Ida",
  });
});

test("one request answers for all spellings of a name, known or not", async () => {
  const { resolvePlayer, spielerRoute } = await load();
  answer = () => ({ body: [] });
  // A lookup in advance, so that whatever the first one sets off is over before `calls` is emptied
  // and counting begins.
  await resolvePlayer("Vorab");
  await settled();
  calls = [];

  // A name of nothing but spaces gives five empty fields without a request.
  const unknown = await resolvePlayer("  ");
  expect(Object.values(unknown)).toEqual([null, null, null, null, null]);
  expect(calls).toEqual([]);

  answer = () => ({ body: [{ profile_id: "p1", display_name: "René Groß" }] });
  // Asked with a leading space and accents, then in plain lower case: both find the same player
  // through one request, which carries the first spelling unchanged.
  expect(await resolvePlayer(" René Groß")).toMatchObject({ profileId: "p1", gltaGuid: null });
  expect(await resolvePlayer("rene gross")).toMatchObject({ profileId: "p1" });
  expect(calls).toEqual([{ path: "/rest/v1/rpc/resolve_player_identity", body: { p_name: " René Groß" } }]);

  // The route trims the name and encodes it for the path. A name with a slash gets no route, and
  // neither does null.
  expect(spielerRoute(" René Groß ")).toBe("/player/Ren%C3%A9%20Gro%C3%9F");
  expect(spielerRoute("A / B")).toBeNull();
  expect(spielerRoute(null)).toBeNull();
});
