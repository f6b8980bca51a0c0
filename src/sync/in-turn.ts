const last = new Map<string, Promise<unknown>>();

/**
 * Lets everything that carries one record to the backend wait its turn. Two pushes at once could leave the older
 * state there, and a push during a deletion would write the record anew.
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
