/*
 * Checks `latestWrites` against a store whose answers the test gives by hand, so a write stays
 * under way for as long as a case needs. `written` records each write as it starts, and `answer`
 * settles the oldest open one.
 */
import { expect, test } from "vitest";
import { latestWrites } from "./latest-writes";

/** A store that answers when it is told to. */
function slowStore() {
  const written: string[] = [];
  const answers: ((failure?: Error) => void)[] = [];
  const writes = latestWrites<string>(
    (key, state) =>
      new Promise((resolve, reject) => {
        written.push(`${key}=${state}`);
        answers.push((failure) => (failure ? reject(failure) : resolve()));
      }),
  );
  const answer = async (failure?: Error) => {
    answers.shift()?.(failure);
    // A timer fires after the promise callbacks, so by then the next write has started or the key
    // is free.
    await new Promise((next) => setTimeout(next));
  };
  return { writes, written, answer };
}

test("of what is asked for during a write, only the last is written", async () => {
  const { writes, written, answer } = slowStore();
  const all = ["a", "b", "c"].map((state) => writes.set("x", state));
  void writes.set("y", "z");
  expect(written).toEqual(["x=a", "y=z"]);
  expect(writes.pending("x")).toBe("c");

  await answer();
  expect(written).toEqual(["x=a", "y=z", "x=c"]);
  // Still open are y=z and then x=c, so two more answers are needed before the promises for x
  // resolve.
  await answer();
  await answer();
  await Promise.all(all);
  expect(writes.pending("x")).toBeUndefined();
});

test("a failure drops what waits, tells everybody, and leaves the key free", async () => {
  const { writes, written, answer } = slowStore();
  const all = [writes.set("x", "a"), writes.set("x", "b")].map((write) => write.catch(() => "refused"));
  await answer(new Error("no connection"));
  expect(await Promise.all(all)).toEqual(["refused", "refused"]);
  expect(writes.pending("x")).toBeUndefined();

  const again = writes.set("x", "c");
  await answer();
  await again;
  expect(written).toEqual(["x=a", "x=c"]);
});
