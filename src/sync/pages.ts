const PAGE = 1000;

type Answer<Row> = { data: Row[] | null; error: { message: string; code?: string } | null };

/** Why a list could not be read. The code is empty when no answer came at all. */
export class ReadError extends Error {
  constructor(
    message: string,
    readonly code?: string,
  ) {
    super(message);
  }
}

/** Reads a list of any length page by page. `ask` must put the rows in a fixed order. */
export async function alleSeiten<Row>(
  ask: (from: number, to: number) => PromiseLike<Answer<Row>>,
): Promise<Row[]> {
  const rows: Row[] = [];
  for (let from = 0; ; from += PAGE) {
    const { data, error } = await ask(from, from + PAGE - 1);
    if (error) throw new ReadError(error.message, error.code);
    rows.push(...(data ?? []));
    if ((data?.length ?? 0) < PAGE) return rows;
  }
}
