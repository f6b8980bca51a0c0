import { useGlas, useThema } from "./theme";
import { textZweitstufe } from "./tokens";

/** The ink for texts: like `tinte`, but in no theme so faint that small print is hard to read. */
export function useTextInk(): (alpha: number) => string {
  const { thema, glas } = useThema();
  return (alpha) => glas.tinte(Math.max(alpha, textZweitstufe[thema]));
}

/** The aurora's teal, in the light theme a shade that stands out from the ground. */
export function useAccent(): string {
  const { kategorie, aurora } = useGlas();
  return kategorie.kuehl[1] ?? aurora.teal;
}
