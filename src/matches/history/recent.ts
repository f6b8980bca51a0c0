import { eigeneKontoId } from "@/backend/account";
import { heuteLokal } from "@/i18n/formats";
import { keep, keptUntil, lastKnown } from "@/loading/last-known";

// The first figures begin with what the account read last time. They are about this year, so a long career is not kept.

export const knownRecent = async <Row>(what: string): Promise<Row[] | null> =>
  (await lastKnown<Row[]>([what]))?.found ?? null;

const kept = new Map<string, readonly unknown[]>();

/** Keeps the rows of this year and the last. */
export async function keepRecent<Row>(
  what: string,
  rows: readonly Row[],
  dayOf: (row: Row) => string | null,
): Promise<void> {
  if (kept.get(what) === rows) return;
  kept.set(what, rows);
  const since = `${Number(heuteLokal().slice(0, 4)) - 1}-01-01`;
  const recent = rows.filter((row) => (dayOf(row) ?? "") >= since);
  await keep(await eigeneKontoId(), [what], recent, keptUntil());
}
