import { afterAll, afterEach, beforeAll, expect } from "vitest";
import { Club, type ClubOptions } from "./app";

/**
 * The club of a test file. After each journey its phones are switched off and its backend is in order again, and no phone
 * may have complained. A journey that failed leaves what its phones showed.
 */
export function openClub(options?: ClubOptions): Club {
  const club = new Club();
  beforeAll(() => club.open(options));
  afterAll(() => club.close());
  afterEach(async ({ task }) => {
    club.backend.faults.clear();
    const phones = club.phones.splice(0);
    if (task.result?.state === "fail") for (const phone of phones) console.log(await phone.describe());
    await Promise.all(phones.map((phone) => phone.switchOff()));
    expect(phones.flatMap(({ complaints }) => complaints)).toEqual([]);
  });
  return club;
}
