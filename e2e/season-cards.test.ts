/*
 * Makes sure that sharing takes the season card in view and not simply the first. Both cards are
 * photographed on the screen, the last one is scrolled into view, and the downloaded file is
 * compared with both.
 */
import { readFile } from "node:fs/promises";
import { expect, it } from "vitest";
import { DEMO_ACCOUNTS } from "../server/demo/accounts";
import { openClub } from "./club";
import { pictureDifference } from "./picture-difference";

const club = openClub({ demo: true });

it("the season's card in view becomes the picture", async () => {
  const phone = await club.phone({ as: DEMO_ACCOUNTS.lena.email });
  const { page } = phone;
  await phone.open(`/season/teilen?jahr=${new Date().getFullYear() - 1}`);
  const cards = page.getByTestId("season-card");
  await cards.first().waitFor();
  await phone.tap("Abend");

  const first = await cards.first().screenshot();
  await cards.last().scrollIntoViewIfNeeded();
  const last = await cards.last().screenshot();
  const file = page.waitForEvent("download");
  await phone.tap("Karte teilen");
  const picture = await readFile(await (await file).path());
  expect([picture.readUInt32BE(16), picture.readUInt32BE(20)]).toEqual([1080, 1350]);
  // Measured against the other card instead of a fixed limit: if the file differs from the first
  // card by 30, it may differ from the last by less than 15. Two identical cards would fail.
  expect(await pictureDifference(page, picture, last)).toBeLessThan(
    (await pictureDifference(page, picture, first)) / 2,
  );
});
