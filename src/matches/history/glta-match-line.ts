import { gltaEigeneSeite, hasWinner } from "@/federation/glta/draw-matches";
import { type GltaPerson, gltaPeople } from "@/federation/glta/person";
import { istKampflos } from "@/federation/rating/itn";
import type { GltaDrawMatchRow } from "@/federation/types";
import { satzKette } from "@/ui/result-display";
import type { PlayedLine } from "../dossier/glta-figures";

/** A GLTA draw match as one of its players sees it. */
export interface GltaMatchLine extends PlayedLine {
  opp: string;
  sets: string;
}

/** Null where the player is not in the match, or nobody plays against them. */
export function matchLine(row: GltaDrawMatchRow, player: GltaPerson | null): GltaMatchLine | null {
  const side = gltaEigeneSeite(row, player);
  const names = gltaPeople(side?.gegner).map(({ name }) => name);
  if (!side || side.gegner?.bye || names.length === 0) return null;
  const score = ({ top, bottom }: GltaDrawMatchRow["sets"][number]) =>
    (side.oben ? [top, bottom] : [bottom, top]).map((games) => games ?? "").join(":");
  return {
    opp: names.join(" / "),
    sets: satzKette(row.sets.map(score)),
    won: side.self.won === true,
    decided: hasWinner(row) && !istKampflos(row.status),
  };
}
