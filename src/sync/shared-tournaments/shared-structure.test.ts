/*
 * Checks what is shared of a tournament, how a changed structure is taken over locally, and what
 * survives reading a malformed one. The structure is made by the real function from a second
 * tournament, so the first test covers both directions. No backend is involved.
 */
import { expect, test } from "vitest";
import type { Tournament, TournamentEvent } from "@/store/tournament";
import { adoptStructure, structureFrom, structureOf } from "./shared-structure";

/**
 * Has no scope of its own, so sharing derives it from the discipline unless a test sets one.
 */
const event = (id: string, fields: Partial<TournamentEvent> = {}): TournamentEvent => ({
  id,
  label: id,
  discipline: "singles",
  format: "knockout",
  draw_size: 8,
  rating_system: "itn",
  results: [],
  ...fields,
});

const cup = (...events: TournamentEvent[]): Tournament => ({
  id: "cup",
  name: "Cup",
  location_name: "Linz",
  status: "active",
  events,
  owner_profile_id: "me",
  created_at: "2025-05-03T08:00:00.000Z",
  synced: true,
});

const played = { results: [{ round: "QF", won: true }] } satisfies Partial<TournamentEvent>;

test("a changed structure leaves results, booked events and events of one's own alone", () => {
  // Five events meet five local ones: "new" is unknown locally, "mine" is not shared, and "hers"
  // belongs to another player.
  const structure = structureOf(
    cup(
      event("open", { draw_size: 16, scope: "team" }),
      event("played", { draw_size: 16, label: "New", scope: "team" }),
      event("booked", { label: "New", scope: "team" }),
      event("new", { scope: "team", ...played, booked: true }),
      event("hers", { participant_profile_id: "her" }),
    ),
    "owner",
  );
  const local = cup(
    event("mine"),
    event("open"),
    event("played", played),
    event("booked", { booked: true }),
    event("hers"),
  );
  // A missing place does not erase the local "Linz", while the new name is taken over.
  const adopted = adoptStructure(local, { ...structure, name: "Clubcup", location_name: null }, "me");
  expect(adopted).toMatchObject({ name: "Clubcup", location_name: "Linz", synced: false });
  // "open" has no results and takes the draw of 16. "played" keeps 8, which its QF was entered
  // for, but takes the label. "booked" stays as it was, "new" arrives without results, and "hers"
  // goes because it is shared but concerns somebody else.
  expect(adopted.events).toMatchObject([
    { id: "open", draw_size: 16 },
    { id: "played", draw_size: 8, label: "New", results: [{ round: "QF" }] },
    { id: "booked", label: "booked", booked: true },
    { id: "new", results: [], booked: false },
    { id: "mine" },
  ]);
});

test("doubles are the team's, singles their player's", () => {
  // The singles event names no participant, so it falls to the sharer.
  const { events } = structureOf(cup(event("s"), event("d", { discipline: "doubles" })), "me");
  expect(events).toMatchObject([
    { scope: "personal", participant_profile_id: "me" },
    { scope: "team", participant_profile_id: null },
  ]);
});

test("what another device described wrongly stays out", () => {
  const good = event("good", { participant_name: "Eva" });
  // The first event loses two fields, an object and a number above 512, but stays. The second
  // lacks a text as label, and the last two are no events.
  const stored = {
    name: {},
    location_name: 5,
    events: [{ ...good, participant_name: {}, group_size: 1e9 }, { ...good, label: {} }, null, "x"],
  };
  const { participant_name, ...rest } = good;
  expect(structureFrom(stored)).toMatchObject({ name: "", location_name: null, events: [rest] });
  // Asked separately, because toMatchObject does not complain about additional fields.
  expect(structureFrom(stored).events[0]).not.toHaveProperty("group_size");
  expect(structureFrom("x").events).toEqual([]);
});
