/*
 * Checks how long the cache keeps a dossier, which one it drops when full, and that signing out
 * empties it. The tests share one module-level cache, and the first two pass the time as a number,
 * so that expiry needs no waiting.
 */
import { afterAll, expect, test } from "vitest";
import { startSignedIn } from "@/backend/test-backend";

const { server, backend } = await startSignedIn();
const { DOSSIER_CACHE_MAX, DOSSIER_CACHE_MS, dossierAusCache, merkeDossier } = await import(
  "./dossier-cache"
);
afterAll(() => server.close());

test("a dossier is known for ten minutes, in its own world", () => {
  merkeDossier("itn", " NU1 ", "Ada", 0);
  merkeDossier("itn", " ", "nobody", 0);
  expect(dossierAusCache("itn", "NU1", DOSSIER_CACHE_MS)).toBe("Ada");
  expect(dossierAusCache("glta", "NU1", 0)).toBeNull();
  expect(dossierAusCache("itn", "", 0)).toBeNull();
  // One millisecond past the limit the entry is not just refused but deleted, so the next read
  // finds nothing even at time 0.
  expect(dossierAusCache("itn", "NU1", DOSSIER_CACHE_MS + 1)).toBeNull();
  expect(dossierAusCache("itn", "NU1", 0)).toBeNull();
});

test("the one stored longest ago makes room, however lately it was read", () => {
  // The value is i + 1 because a falsy dossier such as 0 is not stored.
  for (let i = 0; i < DOSSIER_CACHE_MAX; i += 1) merkeDossier("glta", `${i}`, i + 1, 0);
  // Storing 0 again moves it behind 19, which leaves 1 as the oldest.
  merkeDossier("glta", "0", "again", 0);
  expect(dossierAusCache("glta", "1", 0)).toBe(2);
  merkeDossier("glta", "new", "new", 0);
  expect(dossierAusCache("glta", "1", 0)).toBeNull();
  expect(dossierAusCache("glta", "0", 0)).toBe("again");
});

test("the next account on the device sees none of them", async () => {
  merkeDossier("itn", "NU2", "Eva");
  await backend.auth.signOut();
  await expect.poll(() => dossierAusCache("itn", "NU2")).toBeNull();
});
