/*
 * Checks that kept match days are given back only to the account they were kept for, and only
 * while they are still to come.
 */
import { expect, test } from "vitest";
import { heuteLokal } from "@/i18n/formats";
import { keyValue } from "@/platform/key-value";
import { keepMatchDays, keptMatchDays } from "./kept-match-days";
import type { MatchDay } from "./match-days";

/**
 * Writes just the two fields without which `storedSession` treats a session as missing.
 */
const signIn = (id: string) =>
  keyValue.set("lb.session", JSON.stringify({ access_token: "token", user: { id } }));
const on = (spieltag: string) => ({ spieltag }) as MatchDay;

test("the device remembers an account's match days until they are over", async () => {
  await signIn("anna");
  expect(await keptMatchDays()).toBeNull();

  // Today is the edge case: a day counts as over only from the next day on.
  const [past, today] = [on("2020-05-02"), on(heuteLokal())];
  await keepMatchDays("anna", [past, today]);
  expect(await keptMatchDays()).toMatchObject({ days: [today], readAt: expect.any(String) });
  await signIn("berta");
  expect(await keptMatchDays()).toBeNull();

  // With every day over the result is null, not an empty list.
  await keepMatchDays("berta", [past]);
  expect(await keptMatchDays()).toBeNull();
});
