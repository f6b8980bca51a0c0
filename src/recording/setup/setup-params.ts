/** What a route may tell the setup. */
const SETUP_PARAMS = [
  "modus",
  "vorlage",
  "opponent",
  "participant",
  "discipline",
  "tournamentId",
  "eventId",
  "round",
  "oetvTid",
  "oetvKey",
  "gltaGuid",
  "gltaDraw",
  "gltaRound",
  "gltaMatch",
] as const;

export type SetupParams = { [Name in (typeof SETUP_PARAMS)[number]]?: string };

type RouteParams = Readonly<Record<string, string | string[] | undefined>>;

/** A name that stands twice in an address comes as a list, which means nothing here. */
export function setupParams(route: RouteParams): SetupParams {
  const texts = SETUP_PARAMS.flatMap((name) => {
    const value = route[name];
    return typeof value === "string" && value ? [[name, value]] : [];
  });
  return Object.fromEntries(texts);
}

const FOR_A_RESULT = ["opponent", "participant", "tournamentId", "eventId", "round", "discipline"] as const;

/** What an address of the former result form means to the setup. */
export function resultParams(route: RouteParams): SetupParams {
  const given = setupParams(route);
  const kept = FOR_A_RESULT.flatMap((name) => (given[name] ? [[name, given[name]]] : []));
  return { modus: "ergebnis", ...Object.fromEntries(kept) };
}

export const leer = (value: string | null | undefined): boolean => !value?.trim();
