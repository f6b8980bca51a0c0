import { eigeneKontoId } from "@/backend/account";
import { heuteLokal } from "@/i18n/formats";
import { keep, keptUntil, lastKnown } from "@/loading/last-known";

// A screen begins with what the account read before: with all of it while the app runs, after that with the rows of this
// year and the last. A long career is not kept on the device.

/** The first day of what is kept on the device. */
export const recentSince = (): string => `${Number(heuteLokal().slice(0, 4)) - 1}-01-01`;

let latest = { account: null as string | null, rows: new Map<string, readonly unknown[]>() };

export async function knownRecent<Row>(what: string): Promise<Row[] | null> {
  if (latest.account === (await eigeneKontoId())) {
    const rows = latest.rows.get(what) as Row[] | undefined;
    if (rows) return rows;
  }
  return (await lastKnown<Row[]>([what]))?.found ?? null;
}

export async function keepRecent<Row>(
  what: string,
  rows: readonly Row[],
  dayOf: (row: Row) => string | null,
): Promise<void> {
  const account = await eigeneKontoId();
  if (latest.account !== account) latest = { account, rows: new Map() };
  if (latest.rows.get(what) === rows) return;
  latest.rows.set(what, rows);
  const since = recentSince();
  const recent = rows.filter((row) => (dayOf(row) ?? "") >= since);
  await keep(account, [what], recent, keptUntil());
}
