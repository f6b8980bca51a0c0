/*
 * Sorts matches into singles and doubles and settles which of them a view shows. The list filters
 * and `disziplinenIn` share one predicate, so a row counts alike in both. What `disziplinenIn`
 * finds in a list then corrects the chosen discipline in `geltendeDisziplin` or `geltendeWahl`.
 */
import type { MatchRow } from "@/store/types";

export type Disziplin = "einzel" | "doppel";
export type DisziplinWahl = Disziplin | "alle";

export const DEFAULT_DISZIPLIN: Disziplin = "einzel";
export const DISZIPLINEN: readonly Disziplin[] = ["einzel", "doppel"];
export const DISZIPLIN_WAHLEN: readonly DisziplinWahl[] = [...DISZIPLINEN, "alle"];

/** Which disciplines occur in a list. */
export type Verfuegbarkeit = Record<Disziplin, boolean>;

/** Older rows do not say what they are; they are singles. */
type WithDiscipline = { single?: boolean | null };

export function gehoertZuDisziplin(eintrag: WithDiscipline, disziplin: Disziplin): boolean {
  // A missing flag becomes true: `{}` gives true for einzel and false for doppel, so a row belongs
  // to exactly one discipline.
  return (eintrag.single ?? true) === (disziplin === "einzel");
}

/**
 * These rows carry a text instead of the flag; whatever is not "doubles" counts as singles.
 */
export const zaehltLokalDisziplin = (match: Pick<MatchRow, "discipline">, disziplin: Disziplin): boolean =>
  gehoertZuDisziplin({ single: match.discipline !== "doubles" }, disziplin);

/**
 * Stricter than `gehoertZuDisziplin`: a row without the flag gives false here.
 */
export const istSicherEinzel = (eintrag: WithDiscipline) => eintrag.single === true;

export function nachDisziplin<T extends WithDiscipline>(liste: readonly T[], disziplin: Disziplin): T[] {
  return liste.filter((eintrag) => gehoertZuDisziplin(eintrag, disziplin));
}

export function nachDisziplinWahl<T extends WithDiscipline>(liste: readonly T[], wahl: DisziplinWahl): T[] {
  // Copied for `alle` as well, so a caller may sort the result without reordering the source list.
  return wahl === "alle" ? [...liste] : nachDisziplin(liste, wahl);
}

export function disziplinenIn(liste: readonly WithDiscipline[]): Verfuegbarkeit {
  return {
    einzel: liste.some((eintrag) => gehoertZuDisziplin(eintrag, "einzel")),
    doppel: liste.some((eintrag) => gehoertZuDisziplin(eintrag, "doppel")),
  };
}

export const umschalterLohnt = (verfuegbar: Verfuegbarkeit) => verfuegbar.einzel && verfuegbar.doppel;

export const istDisziplin = (wert: unknown): wert is Disziplin => wert === "einzel" || wert === "doppel";

/** The other discipline where the list holds only that one, so that nobody faces an empty view. */
export function geltendeDisziplin(disziplin: Disziplin, verfuegbar?: Verfuegbarkeit | null): Disziplin {
  if (!verfuegbar || verfuegbar[disziplin]) return disziplin;
  // Reached only when doubles do not occur; singles are the answer even if the list is empty.
  if (disziplin === "doppel") return "einzel";
  return verfuegbar.doppel ? "doppel" : "einzel";
}

export function geltendeWahl(wahl: DisziplinWahl, verfuegbar?: Verfuegbarkeit | null): DisziplinWahl {
  return istDisziplin(wahl) ? geltendeDisziplin(wahl, verfuegbar) : wahl;
}

/**
 * For uses that need a single discipline: `alle` turns into the fallback.
 */
export function nurDisziplin(wahl: DisziplinWahl, fallback: Disziplin = DEFAULT_DISZIPLIN): Disziplin {
  return istDisziplin(wahl) ? wahl : fallback;
}
