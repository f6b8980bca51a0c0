import { beforeEach, expect, test, vi } from "vitest";
import {
  abonniere,
  gemessenerFetch,
  messungZuruecksetzen,
  PUFFER_MAX,
  pfadVon,
  Ring,
  rundreisen,
  schirmBilanz,
  schirmVonPfad,
  setzeSchirm,
  spanne,
  spannen,
  spanneStart,
} from "./measure";

beforeEach(messungZuruecksetzen);

test("a full ring drops its oldest entry", () => {
  const ring = new Ring<number>(PUFFER_MAX);
  // Pushes 1 to 501 into 500 places, so 1 is overwritten and 2 is the oldest left.
  for (let n = 1; n <= PUFFER_MAX + 1; n++) ring.push(n);
  expect(ring.eintraege().at(0)).toBe(2);
  expect(ring.eintraege().at(-1)).toBe(PUFFER_MAX + 1);
});

test.each([
  ["https://x.test/rest/v1/matches?id=eq.1#top", "/rest/v1/matches"],
  ["https://x.test", "/"],
  ["/rest/v1/matches?id=1", "/rest/v1/matches"],
  [new URL("https://x.test/a?b"), "/a"],
  [{ url: 1 }, "?"],
])("the path of %s is %s", (anfrage, pfad) => {
  expect(pfadVon(anfrage)).toBe(pfad);
});

test("route paths name their screen", () => {
  expect(schirmVonPfad("/")).toBe("index");
  expect(schirmVonPfad("/match/7/")).toBe("match/7");
});

test("a request counts for the screen on which it began", async () => {
  let antworte = (_antwort: Response) => {};
  // The wrapper calls `send` before its first await, so `antworte` is already the new promise's
  // resolver when `holen` returns.
  const holen = gemessenerFetch(() => new Promise((resolve) => (antworte = resolve)));
  const erste = holen("https://x.test/a");
  antworte(new Response("", { headers: { "content-length": "12" } }));
  await erste;
  expect(schirmBilanz()).toMatchObject({ rundreisen: 1, bytes: 12 });

  const zweite = holen("https://x.test/auth/v1/user");
  // The request began on "start", so its late answer reaches the list of requests but not the
  // balance of "feed".
  setzeSchirm("feed");
  antworte(new Response("", { status: 404, headers: { "content-length": "-1" } }));
  await zweite;
  expect(schirmBilanz()).toMatchObject({ schirm: "feed", rundreisen: 0, authRundreisen: 0 });
  expect(rundreisen().at(-1)).toMatchObject({ schirm: "start", status: 404, bytes: null });
});

test("a failed request and a failed span are noted and still fail", async () => {
  const fehler = new Error("weg");
  const scheitern = () => Promise.reject(fehler);
  await expect(gemessenerFetch(scheitern)("/a")).rejects.toBe(fehler);
  await expect(spanne("laden", scheitern)).rejects.toBe(fehler);
  expect(rundreisen()).toMatchObject([{ status: 0, pfad: "/a" }]);
  expect(spannen()).toMatchObject([{ name: "laden" }]);
});

test("a span ends once, and a broken listener does not silence the others", () => {
  const gemeldet = vi.fn();
  // Listeners run in the order they were added, so the throwing one comes first on purpose.
  abonniere(() => {
    throw new Error("kaputt");
  });
  abonniere(gemeldet);
  const ende = spanneStart("einmal");
  ende();
  ende();
  expect(spannen()).toHaveLength(1);
  expect(gemeldet).toHaveBeenCalledTimes(1);
});
