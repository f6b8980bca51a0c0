import { expect, test } from "vitest";
import type { OetvDrawMatchRow } from "@/federation/types";
import { drawShape, nextMatchOf } from "./draw-data";

const row = (match_key: string, more: Partial<OetvDrawMatchRow> = {}) =>
  ({
    match_key,
    competition: "Damen",
    field: "Hauptfeld",
    scheduled: null,
    winner_side: null,
    result: null,
    side1_ids: ["NU1"],
    side1_names: ["Ida"],
    side2_ids: ["NU2"],
    side2_names: ["Eva"],
    ...more,
  }) as OetvDrawMatchRow;

const keys = (rows: readonly OetvDrawMatchRow[] = []) => rows.map(({ match_key }) => match_key);

test("placeholders are no matches yet, but they have a place in the field", () => {
  const draw = [
    row("b", { field: " B-Bewerb ", scheduled: "2025-05-11T09:00:00Z" }),
    row("open", { side2_ids: [], side2_names: ["N.N."] }),
    row("played", { result: "6:4 6:4", winner_side: 1, scheduled: "2025-05-09T09:00:00Z" }),
    row("unscheduled"),
    row("mixed", { competition: "Mixed", side1_names: ["unbekannt"], side1_ids: [] }),
  ];
  const data = drawShape(draw);
  expect(data.namen).toEqual(["Damen"]);
  expect(keys(data.byComp.get("Damen"))).toEqual(["b", "played", "unscheduled"]);
  expect(data.felderJeComp.get("Damen")?.map(([feld, rows]) => [feld, keys(rows)])).toEqual([
    ["Hauptfeld", ["open", "played", "unscheduled"]],
    ["B-Bewerb", ["b"]],
  ]);
  expect(nextMatchOf(data, "NU2")?.match_key).toBe("b");
  expect(nextMatchOf(data, null)).toBeNull();
});
