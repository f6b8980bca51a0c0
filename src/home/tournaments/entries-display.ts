export interface EntriesDisplay {
  anzeige: "anmelden" | "laedt" | "verknuepfen" | "fehler" | "liste" | "leer";
  /** The list is the last one that could be loaded. */
  veraltet: boolean;
}

export interface EntriesState {
  angemeldet: boolean;
  /** Whether it is known what the account is linked to. */
  bereit: boolean;
  verknuepft: boolean;
  /** Null until a list was loaded. */
  anzahl: number | null;
  fehler: boolean;
}

/** What stands in the place of the user's entries. */
export function meldungenAnzeige(state: EntriesState): EntriesDisplay {
  const { angemeldet, bereit, verknuepft, anzahl, fehler } = state;
  const without = (anzeige: EntriesDisplay["anzeige"]) => ({ anzeige, veraltet: false });
  if (!angemeldet) return without("anmelden");
  if (!bereit) return without("laedt");
  if (!verknuepft) return without("verknuepfen");
  if (anzahl === null) return without(fehler ? "fehler" : "laedt");
  return { anzeige: anzahl > 0 ? "liste" : "leer", veraltet: fehler };
}
