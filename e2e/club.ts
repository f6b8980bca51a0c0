import { afterAll, afterEach, beforeAll, expect } from "vitest";
import { Club, type ClubOptions } from "./app";

/**
 * The club of a test file. After each journey its phones are switched off and its backend is in order again, and no phone
 * may have complained.
 */
export function openClub(options?: ClubOptions): Club {
  const club = new Club();
  beforeAll(() => club.open(options));
  afterAll(() => club.close());
  afterEach(async () => {
    club.backend.faults.clear();
    const phones = club.phones.splice(0);
    await Promise.all(phones.map((phone) => phone.switchOff()));
    expect(phones.flatMap(({ complaints }) => complaints)).toEqual([]);
  });
  return club;
}
