import { backend } from "./client";
import type { Database } from "./database";

export const RPC_FEHLT = "PGRST202";
export const SICHT_FEHLT: readonly string[] = ["PGRST205", "42P01"];
export const SPALTE_FEHLT = "42703";

type Procedures = Database["public"]["Functions"];

type WithCode = { code?: string | null } | null | undefined;

export const rpcFehlt = (fehler: WithCode): boolean => fehler?.code === RPC_FEHLT;
export const sichtFehlt = (fehler: WithCode): boolean => !!fehler?.code && SICHT_FEHLT.includes(fehler.code);

// The app may be newer than the backend; what was missing once is not asked for again until the next start.
const fehlend = new Set<string>();

export const vergissFehlendeServerObjekte = (): void => fehlend.clear();

/** The procedure's data through `convert`, or `fallback` while the backend does not know the procedure. */
export async function rpcOderRueckfall<Name extends keyof Procedures, Daten, T>(
  name: Name,
  args: Procedures[Name]["Args"] | undefined,
  convert: (daten: Daten) => T | Promise<T>,
  fallback: () => T | Promise<T>,
): Promise<T> {
  const schluessel = `rpc:${name}`;
  if (fehlend.has(schluessel)) return fallback();
  const { data, error } = await (args ? backend.rpc(name, args) : backend.rpc(name));
  if (!error) return convert(data as Daten);
  if (!rpcFehlt(error)) throw error;
  fehlend.add(schluessel);
  return fallback();
}

/** Runs the query on the view, which has the table's columns, or on the table while the backend does not know the view. */
export async function ausSichtOderTabelle<Table extends string, R extends { error: WithCode }>(
  sicht: string,
  tabelle: Table,
  query: (relation: Table) => PromiseLike<R>,
): Promise<R> {
  const schluessel = `sicht:${sicht}`;
  if (!fehlend.has(schluessel)) {
    const ergebnis = await query(sicht as Table);
    if (!sichtFehlt(ergebnis.error)) return ergebnis;
    fehlend.add(schluessel);
  }
  return query(tabelle);
}
