/*
 * Two phones of the same player share one running match by way of its backup in the database. Each
 * change is made on one phone, and the other is woken until it shows it. Before the other phone's
 * turn comes, the test waits until the point has reached the backup, as it could not be picked up
 * from there earlier.
 */
import { expect, test } from "vitest";
import type { Phone } from "./app";
import { openClub } from "./club";

const ANNA = { as: "anna@example.org", name: "Anna Gruber" };
const RUNNING = "Deine Aufzeichnung läuft noch";

const club = openClub();

/** Takes a phone up until something is so. One that is busy with the backend at that moment does not begin anew. */
const onWaking = (phone: Phone, isSo: () => Promise<boolean>) =>
  expect
    .poll(async () => {
      await phone.wake();
      await phone.page.waitForTimeout(1000);
      return isSo();
    })
    .toBe(true);

async function isBackedUp(points: number): Promise<boolean> {
  const entries = "select jsonb_array_length(payload->'events') as entries from match_backups";
  const { rows } = await club.backend.db.query<{ entries: number }>(entries);
  // The events number one more than the points, so one ace makes 2 entries and two aces make 3.
  // Without a backup the left side is undefined, which counts as not yet.
  return rows[0]?.entries === 1 + points;
}

test("a match goes on from phone to phone, and leaves both when one discards it", async () => {
  const [first, second] = [await club.phone(ANNA), await club.phone(ANNA)];
  await second.open("/");
  await first.open("/setup?opponent=Eva%20Huber");
  await first.tap("Match starten");
  await first.tap("Ace");
  await first.sees(/^15$/);
  await onWaking(first, () => isBackedUp(1));

  const running = (phone: Phone) => phone.page.getByText(RUNNING);
  await onWaking(second, () => running(second).isVisible());
  await running(second).click();
  await second.sees(/^15$/);
  await second.tap("Ace");
  await second.sees(/^30$/);
  await onWaking(second, () => isBackedUp(2));
  await onWaking(first, () => first.page.getByText(/^30$/).isVisible());

  await first.tap(/^Match minimieren/);
  // The notice must be seen here first, or its absence at the end would prove nothing.
  await first.sees(RUNNING);
  await second.tap("Match-Menü");
  await second.tap("Match verwerfen");
  await second.tap("Bestätigen");
  await second.page.waitForURL(/\/setup/);
  await onWaking(first, () => running(first).isHidden());
});
