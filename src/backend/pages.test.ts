/*
 * Checks how many requests a list takes and that one failing page fails it all, with `ask` playing
 * the backend.
 */
import { expect, test, vi } from "vitest";
import { alleSeiten } from "./pages";

// A first page of 1000 rows is full, so four more are asked for at once: 1 + 4 = 5. With 5000 rows
// those four are full too: 1 + 4 + 4 = 9.
test.each([
  { rows: 0, requests: 1 },
  { rows: 999, requests: 1 },
  { rows: 1000, requests: 5 },
  { rows: 5000, requests: 9 },
])("$rows rows take $requests requests", async ({ rows, requests }) => {
  const all = Array.from({ length: rows }, (_, n) => n);
  const ask = vi.fn(async (from: number, to: number) => ({ data: all.slice(from, to + 1), error: null }));
  expect(await alleSeiten(ask)).toEqual(all);
  expect(ask).toHaveBeenCalledTimes(requests);
});

test("a page that fails fails the whole list", async () => {
  const ask = async (from: number) =>
    from === 0
      ? { data: Array<number>(1000).fill(0), error: null }
      : { data: null, error: { message: "Seite fehlt", code: "XX000" } };
  await expect(alleSeiten(ask)).rejects.toMatchObject({ message: "Seite fehlt", code: "XX000" });
});
