/** Rows between two breaths of the screen. */
const SLICE = 500;

/** Lets the screen answer what was tapped meanwhile. */
export const yieldToScreen = () => new Promise<void>((resolve) => setTimeout(resolve, 0));

/** Like `map`, for thousands of rows: in between the screen can answer. */
export async function mapInSlices<Row, Result>(
  rows: readonly Row[],
  work: (row: Row) => Result,
): Promise<Result[]> {
  const results: Result[] = [];
  for (let from = 0; from < rows.length; from += SLICE) {
    if (from > 0) await yieldToScreen();
    for (const row of rows.slice(from, from + SLICE)) results.push(work(row));
  }
  return results;
}
