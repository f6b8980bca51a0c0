import { hasSameItems } from "./same-items";

/** Like `work`, but asked again with the same arguments it gives the same result again. Only the last one is kept. */
export function keepLast<Args extends unknown[], Result>(
  work: (...args: Args) => Result,
): (...args: Args) => Result {
  let last: { args: Args; result: Result } | null = null;
  return (...args) => {
    if (!last || !hasSameItems(last.args, args)) last = { args, result: work(...args) };
    return last.result;
  };
}
