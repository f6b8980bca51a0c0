import { gltaEigeneSeite, hasWinner } from "@/federation/glta/draw-matches";
import { satzKette } from "@/federation/result-display";
import type { GltaDrawMatchRow } from "@/federation/types";
import type { PlayedLine } from "@/matches/dossier/glta-figures";

/** A GLTA draw match as one of its players sees it. */
export interface GltaMatchLine extends PlayedLine {
  opp: string;
  sets: string;
}

/** Null where the name does not play, or nobody plays against it. */
export function matchLine(row: GltaDrawMatchRow, name: string | null): GltaMatchLine | null {
  const side = gltaEigeneSeite(row, name);
  const names = side?.gegner?.names?.filter(Boolean) ?? [];
  if (!side || side.gegner?.bye || names.length === 0) return null;
  const score = ({ top, bottom }: GltaDrawMatchRow["sets"][number]) =>
    (side.oben ? [top, bottom] : [bottom, top]).map((games) => games ?? "").join(":");
  return {
    opp: names.join(" / "),
    sets: satzKette(row.sets.map(score)),
    won: side.self.won === true,
    decided: hasWinner(row),
  };
}
