import { groupBy } from "@/common/group-by";
import type { Discipline } from "@/store/types";
import type { GltaRankingRow } from "../types";
import { gltaDisziplinAusKategorie, gltaDivisionAusLevel, gltaMinDivision } from "./points";

type RankingRow = Pick<GltaRankingRow, "pub" | "category" | "category_label" | "level" | "points">;

/** All publications that rank the same categories. */
interface Layout<Row> {
  rows: Row[];
  newest: number;
  firstCategory: number;
  hasMixed: boolean;
  /** How often the published division is the one that the points stand for, and how often not. */
  hits: number;
  misses: number;
}

function layoutOf<Row extends RankingRow>(rows: Row[]): Layout<Row> {
  const fits = rows.flatMap(({ level, points }) => {
    const division = gltaDivisionAusLevel(level);
    return division && points != null ? [division === gltaMinDivision(points)] : [];
  });
  return {
    rows,
    newest: Math.max(...rows.map((row) => row.pub)),
    firstCategory: Math.min(...rows.map((row) => row.category)),
    hasMixed: rows.some((row) => /mixed/i.test(row.category_label ?? "")),
    hits: fits.filter(Boolean).length,
    misses: fits.filter((fit) => !fit).length,
  };
}

function layoutsOf<Row extends RankingRow>(rows: readonly Row[]): Layout<Row>[] {
  const byPublication = groupBy(rows, (row) => row.pub);
  const categories = ({ pub }: Row) =>
    [...new Set(byPublication.get(pub)?.map((row) => row.category))].sort((a, b) => a - b).join();
  return [...groupBy(rows, categories).values()].map((group) => layoutOf(group));
}

const byTrust = <Row>(a: Layout<Row>, b: Layout<Row>) =>
  a.misses - b.misses ||
  b.hits - a.hits ||
  Number(b.hasMixed) - Number(a.hasMixed) ||
  a.firstCategory - b.firstCategory;

/**
 * The singles and the doubles row that hold for a player. The tour publishes rankings with different sets of
 * categories side by side; the ones whose divisions agree with their points are the real ones.
 */
export function entryRankingRows<Row extends RankingRow>(rows: readonly Row[]): Row[] {
  const [best] = layoutsOf(rows).sort(byTrust);
  const current = best?.rows.filter((row) => row.pub === best.newest) ?? [];
  const strongest = (discipline: Discipline) =>
    current
      .filter((row) => gltaDisziplinAusKategorie(row.category_label) === discipline)
      .sort((a, b) => (b.points ?? -1) - (a.points ?? -1))
      .slice(0, 1);
  return [...strongest("singles"), ...strongest("doubles")];
}
