type Queue = <Result>(work: () => Promise<Result>) => Promise<Result>;

/** A queue: what is handed to it runs one after another, also after a failure. */
export function newQueue(): Queue {
  let last: Promise<unknown> = Promise.resolve();
  return (work) => {
    const result = last.then(work);
    last = result.catch(() => {});
    return result;
  };
}

const last = new Map<string, Promise<unknown>>();

/**
 * Lets all work on one record wait its turn, wherever it comes from. Two pushes at once could leave the older state in
 * the backend, and a push during a deletion would write the record anew.
 */
export function inTurn<Result>(id: string, work: () => Promise<Result>): Promise<Result> {
  const result = (last.get(id) ?? Promise.resolve()).then(work);
  const settled = result
    .catch(() => {})
    .then(() => {
      if (last.get(id) === settled) last.delete(id);
    });
  last.set(id, settled);
  return result;
}
