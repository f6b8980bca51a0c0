/*
 * Checks how opponentPlan turns a list of planned ids into a lineup, its candidates and the plan
 * that each of them would lead to. Plans are written as strings with one letter per player, and
 * results are compared in the same shorthand. A lineup is full with two players here, unless the
 * format is null.
 */
import { expect, test } from "vitest";
import type { Role } from "../squad/roles";
import { opponentPlan } from "./opponent-plan";

const FORMAT = { einzel: 2, doppel: 1 };

/**
 * The index picks the letter, so a to e get 4, 5, 6, no rating and 7. Without a rating d can never
 * join, and e rests.
 */
const squad = [4, 5, 6, null, 7].map((itn, i) => {
  const playerId = "abcde".charAt(i);
  const rolle: Role = playerId === "e" ? "ruhend" : "stamm";
  return { playerId, name: playerId, kuerzel: playerId, einsaetze: 0, itn, rolle };
});
const against = (...itns: number[]) => itns.map((itn, i) => ({ playerId: `x${i}`, itn }));

const planOf = (geplant: string, gegnerkader = against(5, 5), format: typeof FORMAT | null = FORMAT) =>
  opponentPlan({ geplant: [...geplant], gegnerkader }, squad, format);

/** "c>ac": with c, the plan is a and c. */
const choices = (plan: ReturnType<typeof planOf>) =>
  plan.kandidaten.map(({ spieler, danach }) => `${spieler.playerId}>${danach?.join("") ?? ""}`);

test("a tap adds until the lineup is full, then it replaces whoever is missed least", () => {
  expect(choices(planOf("c"))).toEqual(["a>ca", "b>cb", "d>"]);
  const full = planOf("cb");
  expect(full.geplant.map(({ playerId }) => playerId).join("")).toBe("bc");
  expect(choices(full)).toEqual(["a>ba", "d>"]);
  expect(full.kandidaten[0]).toMatchObject({ statt: { playerId: "c" }, nummer: 1, istBeste: true });
  expect(full.istBeste).toBe(false);
  expect(planOf("ba").istBeste).toBe(true);
});

test("without a chance to compare, a full lineup takes nobody", () => {
  expect(choices(planOf("cb", []))).toEqual(["a>", "d>"]);
  expect(choices(planOf("cb", [], null))).toEqual(["a>cba", "d>"]);
  expect(planOf("cb", [], null)).toMatchObject({ istVoll: false, beste: null, istBeste: false });
});

test("who rests by now stays in the plan but cannot join, and who has left takes no place", () => {
  // Here z is not in the squad, so e and a fill both places. Whoever joins replaces e, while the
  // id z is carried along: b leads to z, a, b.
  const plan = planOf("eza");
  expect([plan.istVoll, choices(plan)]).toEqual([true, ["b>zab", "c>zac", "d>"]]);
  expect(choices(planOf("z"))).toEqual(["a>za", "b>zb", "c>zc", "d>"]);
});
