import { backend } from "./client";

export const RPC_FEHLT = "PGRST202";
export const SICHT_FEHLT: readonly string[] = ["PGRST205", "42P01"];
export const SPALTE_FEHLT = "42703";

type MitCode = { code?: string | null } | null | undefined;

export const rpcFehlt = (fehler: MitCode): boolean => fehler?.code === RPC_FEHLT;
export const sichtFehlt = (fehler: MitCode): boolean => !!fehler?.code && SICHT_FEHLT.includes(fehler.code);

// The app may be newer than the backend; what was missing once is not asked for again until the next start.
const fehlend = new Set<string>();

export const vergissFehlendeServerObjekte = (): void => fehlend.clear();

/** The procedure's data through `abbilden`, or `rueckfall` while the backend does not know the procedure. */
export async function rpcOderRueckfall<Daten, T>(
  name: string,
  argumente: Record<string, unknown> | undefined,
  abbilden: (daten: Daten) => T | Promise<T>,
  rueckfall: () => T | Promise<T>,
): Promise<T> {
  const schluessel = `rpc:${name}`;
  if (fehlend.has(schluessel)) return rueckfall();
  const { data, error } = await (argumente ? backend.rpc(name, argumente) : backend.rpc(name));
  if (!error) return abbilden(data);
  if (!rpcFehlt(error)) throw error;
  fehlend.add(schluessel);
  return rueckfall();
}

/** Runs the query on the view, or on the table while the backend does not know the view. */
export async function ausSichtOderTabelle<R extends { error: MitCode }>(
  sicht: string,
  tabelle: string,
  abfrage: (relation: string) => PromiseLike<R>,
): Promise<R> {
  const schluessel = `sicht:${sicht}`;
  if (!fehlend.has(schluessel)) {
    const ergebnis = await abfrage(sicht);
    if (!sichtFehlt(ergebnis.error)) return ergebnis;
    fehlend.add(schluessel);
  }
  return abfrage(tabelle);
}
