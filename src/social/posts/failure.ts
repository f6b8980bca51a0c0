/** Throws what the backend refused. */
export function check(error: { message: string } | null): void {
  if (error) throw error;
}

/** The rows of a read that a screen can do without; none when it fails. */
export const rowsOrNone = async <Row>(read: PromiseLike<{ data: Row[] | null }>): Promise<Row[]> =>
  (await read).data ?? [];
