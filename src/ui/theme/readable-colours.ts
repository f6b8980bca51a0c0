import { useGlas, useThema } from "./theme";
import { textZweitstufe } from "./tokens";

/** The ink for texts: like `tinte`, but in no theme so faint that small print is hard to read. */
export function useTextTinte(): (alpha: number) => string {
  const { thema, glas } = useThema();
  return (alpha) => glas.tinte(Math.max(alpha, textZweitstufe[thema]));
}

/** The aurora's teal, in the light theme a shade that stands out from the ground. */
export function useAkzent(): string {
  const { kategorie, aurora } = useGlas();
  return kategorie.kuehl[1] ?? aurora.teal;
}
