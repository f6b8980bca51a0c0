import type { RatingSystemId } from "@/store/types";

type Base = "consolation" | "consWon" | "consWonBtn" | "consSkip";

/** The GLTA and the ÖTV have different names for the draw of those who lost their first match. */
export const consolationKey = <B extends Base>(base: B, system?: RatingSystemId | null) =>
  `tournament.${base}${system === "glta" ? "Glta" : "Itn"}` as const;
