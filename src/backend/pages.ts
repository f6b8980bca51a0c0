/** Backends cut answers off at a length of their own choice: 1,000 rows or a multiple. */
const PAGE = 1000;

type Answer<Row> = { data: Row[] | null; error: { message: string; code?: string } | null };

/** Why a list could not be read. There is no code when no answer came, or only a part of it. */
export class ReadError extends Error {
  constructor(
    message: string,
    readonly code?: string,
  ) {
    super(message);
  }
}

type AskPage<Row> = (from: number, to: number) => PromiseLike<Answer<Row>>;

/** A list that fills one page often fills several: those are asked for at once, as each answer takes its time. */
const AHEAD = 4;

/** One answer with a list of any length. `ask` must put the rows in a fixed order. */
export async function inPages<Row>(ask: AskPage<Row>): Promise<Answer<Row>> {
  const rows: Row[] = [];
  for (let page = 0; ; page += page === 0 ? 1 : AHEAD) {
    const asked = Array.from({ length: page === 0 ? 1 : AHEAD }, (_, i) => (page + i) * PAGE);
    for (const { data, error } of await Promise.all(asked.map((from) => ask(from, from + PAGE - 1)))) {
      if (error) return { data: null, error };
      rows.push(...(data ?? []));
      if ((data?.length ?? 0) < PAGE) return { data: rows, error: null };
    }
  }
}

/** The same list itself; fails when a page does. */
export async function alleSeiten<Row>(ask: AskPage<Row>): Promise<Row[]> {
  const { data, error } = await inPages(ask);
  if (error) throw new ReadError(error.message, error.code);
  return data ?? [];
}

/**
 * The rows of many ids. Only an answer of 1,000, 2,000 … rows may lack some: its ids are asked for again in halves, a
 * single id from the next row on. `fetchRows` must put the rows of one id in a fixed order.
 */
export async function holeVollstaendig<Row>(
  ids: readonly string[],
  fetchRows: (ids: readonly string[], from: number) => Promise<Row[]>,
  limit = PAGE,
): Promise<Row[]> {
  const rows = await fetchRows(ids, 0);
  const isFull = (answer: readonly Row[]) => answer.length > 0 && answer.length % limit === 0;
  if (!isFull(rows)) return rows;
  if (ids.length > 1) {
    const half = Math.ceil(ids.length / 2);
    const halves = [ids.slice(0, half), ids.slice(half)];
    return (await Promise.all(halves.map((part) => holeVollstaendig(part, fetchRows, limit)))).flat();
  }
  let next = rows;
  while (isFull(next)) {
    next = await fetchRows(ids, rows.length);
    rows.push(...next);
  }
  return rows;
}
