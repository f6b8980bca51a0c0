import { alleSeiten } from "@/backend/pages";
import { bloecke } from "@/federation/rating/load-profiles";

/** More ids would make an address too long. */
const PORTION = 80;

type AskPage<Row> = Parameters<typeof alleSeiten<Row>>[0];

/**
 * The rows of many ids, one portion after the other. `ask` gives the query of a portion and must put its rows in a
 * fixed order.
 */
export async function inPortions<Row>(
  ids: readonly string[],
  ask: (portion: string[]) => AskPage<Row>,
): Promise<Row[]> {
  const rows: Row[] = [];
  for (const portion of bloecke(ids, PORTION)) rows.push(...(await alleSeiten(ask(portion))));
  return rows;
}

/** The federation numbers its teams; anything else names none. */
export const teamNumbers = (ids: readonly string[]): string[] => ids.filter((id) => /^\d+$/.test(id));
