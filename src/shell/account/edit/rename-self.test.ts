/*
 * Checks how a new name spreads through the data on the device, using the real match and people
 * stores. Before each test three matches are saved as already synced: the user's own, one tracked
 * for others and one without the name.
 */
import { beforeEach, expect, test } from "vitest";
import { aMatch, aPlayer } from "@/store/match-builder";
import { getMatch, saveMatch } from "@/store/matches";
import { getPerson, upsertPerson } from "@/store/people";
import { renameSelfInLocalData } from "./rename-self";

/**
 * An entry of the user on side A. The built player of the same name and side is a guest, so name
 * and side alone don't suffice for a rename.
 */
const me = (name: string) => ({ ...aPlayer("A", name), is_guest: false });
const namesIn = async (id: string) => (await getMatch(id))?.players.map((player) => player.display_name);

beforeEach(async () => {
  const players = [me("zoe huber"), aPlayer("A", "Zoe Huber"), aPlayer("B", "Zoe Huber")];
  await saveMatch(aMatch({ id: "own", players, synced: true }));
  await saveMatch(aMatch({ id: "tracked", tracker_side: null, players, synced: true }));
  await saveMatch(aMatch({ id: "other", players: [me("Ida"), aPlayer("B", "Eva")], synced: true }));
});

test("only the user's own entries take the new name, and are sent again", async () => {
  // The stored "zoe huber" matches although its capitals differ, and the stray spaces are trimmed.
  // One match changes, so the answer is 1.
  expect(await renameSelfInLocalData(" Zoe Huber", "Zoë Berg ")).toBe(1);
  expect(await namesIn("own")).toEqual(["Zoë Berg", "Zoe Huber", "Zoe Huber"]);
  expect(await namesIn("tracked")).toEqual(["zoe huber", "Zoe Huber", "Zoe Huber"]);
  expect([(await getMatch("own"))?.synced, (await getMatch("other"))?.synced]).toEqual([false, true]);
  // A blank new name is refused before anything is written.
  expect(await renameSelfInLocalData("Zoë Berg", "  ")).toBe(0);
});

test("a rating follows the name, but never replaces one that is there", async () => {
  await upsertPerson("Zoe Huber", { itn: 5.2, itn_secure: false });
  await renameSelfInLocalData("Zoe Huber", "Zoe Berg");
  expect(await getPerson("Zoe Huber")).toBeNull();
  expect(await getPerson("Zoe Berg")).toMatchObject({ itn: 5.2, itn_secure: false });

  // Both spellings fold to the same name, so the record must survive: deleting the old one would
  // delete the new.
  await renameSelfInLocalData("Zoe Berg", "zoë berg");
  expect(await getPerson("Zoë Berg")).toMatchObject({ itn: 5.2 });

  // Eva already has a rating of 3, which must outlast the 5.2 that comes with the rename.
  await upsertPerson("Eva", { itn: 3 });
  await renameSelfInLocalData("Zoe Berg", "Eva");
  expect(await getPerson("Eva")).toMatchObject({ itn: 3 });
});
