/*
 * Reads chosen columns of one profile through a database function or from the table by id, and
 * passes both results through the same selection, so that callers get one shape.
 */
import { backend } from "./client";
import { rpcOderRueckfall } from "./fallback";

type Zeile = Record<string, unknown>;

/** The named columns of the signed-in account's profile, or null when it has none. */
export async function ladeMeinProfil<K extends string>(
  accountId: string,
  spalten: readonly K[],
): Promise<Record<K, unknown> | null> {
  // A column the row lacks becomes null: ["bio"] with a row {} gives { bio: null }. No row at all,
  // as from an empty list, gives null itself.
  const auswahl = (zeile: Zeile | null | undefined): Record<K, unknown> | null =>
    zeile
      ? (Object.fromEntries(spalten.map((column) => [column, zeile[column] ?? null])) as Record<K, unknown>)
      : null;

  return rpcOderRueckfall(
    "mein_profil_links",
    undefined,
    (daten: Zeile | Zeile[] | null) => auswahl(Array.isArray(daten) ? daten[0] : daten),
    async () => {
      const { data, error } = await backend
        .from("profiles")
        .select(spalten.join(", "))
        .eq("id", accountId)
        .maybeSingle<Zeile>();
      if (error) throw error;
      return auswahl(data);
    },
  );
}
