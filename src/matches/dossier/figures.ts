/** How many of the last results a dossier shows. */
export const LETZTE_ANZAHL = 5;

export interface Balance {
  siege: number;
  niederlagen: number;
  partien: number;
}

export function recordOf(results: readonly boolean[]): Balance {
  const siege = results.filter(Boolean).length;
  return { siege, niederlagen: results.length - siege, partien: results.length };
}

/** Whole per cent; null without any match. */
export function siegquote({ siege, niederlagen }: Pick<Balance, "siege" | "niederlagen">): number | null {
  const played = siege + niederlagen;
  return played > 0 && Number.isFinite(played) ? Math.round((100 * siege) / played) : null;
}

export interface DossierBalances {
  bilanz: Balance;
  quote: number | null;
  doppel: Balance;
  quoteDoppel: number | null;
}

export const withRates = (bilanz: Balance, doppel: Balance): DossierBalances => ({
  bilanz,
  quote: siegquote(bilanz),
  doppel,
  quoteDoppel: siegquote(doppel),
});

/** The figures at the head of a player's dossier. */
export type DossierFigures =
  | { art: "laedt" | "keine" }
  | (DossierBalances & {
      art: "jahr";
      jahr: string;
      /** True for a win, newest first. */
      letzte: boolean[];
      gesamt: DossierBalances | null;
    })
  /** Only what the federation counted over all years. */
  | (DossierBalances & { art: "gesamt"; letzte: boolean[] });

export type DossierPeriod = "jahr" | "gesamt";

export const umschaltbar = (figures: DossierFigures): boolean =>
  figures.art === "jahr" && figures.gesamt !== null;

/** The period to show: the chosen one, else the year unless nothing was played in it yet. */
export function dossierZeitraum(
  figures: DossierFigures,
  chosen: DossierPeriod | null | undefined,
): DossierPeriod {
  if (figures.art === "gesamt") return "gesamt";
  if (figures.art !== "jahr" || !figures.gesamt) return "jahr";
  const played = figures.bilanz.partien + figures.doppel.partien;
  return chosen ?? (played > 0 ? "jahr" : "gesamt");
}

/** `jahr` is null where the figures are of all years. */
export type HeadBalance = DossierBalances & { jahr: string | null };

const recordsOnly = ({ bilanz, quote, doppel, quoteDoppel }: DossierBalances): DossierBalances => ({
  bilanz,
  quote,
  doppel,
  quoteDoppel,
});

export function kopfBilanz(figures: DossierFigures, period: DossierPeriod): HeadBalance | null {
  if (figures.art === "gesamt") return { jahr: null, ...recordsOnly(figures) };
  if (figures.art !== "jahr") return null;
  if (period === "gesamt" && figures.gesamt) return { jahr: null, ...figures.gesamt };
  return { jahr: figures.jahr, ...recordsOnly(figures) };
}

// --- The user against the player ---

interface WinsAndLosses {
  wins: number;
  losses: number;
}

export type DuelState =
  | { art: "aus" }
  | ((
      | { art: "unbekannt"; grund: "fehler" | "laedt" }
      | { art: "keine" }
      | { art: "bilanz"; siege: number; niederlagen: number; gespielt: number }
    ) & {
      /** From the user's own recordings. */
      selbstGezaehlt: WinsAndLosses | null;
    });

export function duelleZustand({
  verknuepft,
  lokal,
  amtlich,
  fehler,
}: {
  /** The user is known to this federation. */
  verknuepft: boolean;
  lokal?: WinsAndLosses | null;
  /** Missing while unknown. */
  amtlich?: WinsAndLosses | null;
  fehler: boolean;
}): DuelState {
  if (!verknuepft) return { art: "aus" };
  const selbstGezaehlt = lokal && lokal.wins + lokal.losses > 0 ? lokal : null;
  if (!amtlich) return { art: "unbekannt", grund: fehler ? "fehler" : "laedt", selbstGezaehlt };
  const siege = Math.max(amtlich.wins, 0);
  const niederlagen = Math.max(amtlich.losses, 0);
  const gespielt = siege + niederlagen;
  if (gespielt === 0) return { art: "keine", selbstGezaehlt };
  return { art: "bilanz", siege, niederlagen, gespielt, selbstGezaehlt };
}
