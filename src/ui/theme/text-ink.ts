import { useThema } from "./theme";
import { textZweitstufe } from "./tokens";

/** The ink for texts: like `tinte`, but in no theme so faint that small print is hard to read. */
export function useTextTinte(): (alpha: number) => string {
  const { thema, glas } = useThema();
  return (alpha) => glas.tinte(Math.max(alpha, textZweitstufe[thema]));
}
