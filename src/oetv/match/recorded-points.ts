import { befundDerAkte, type FileFinding } from "@/matches/file/completeness";
import type { OetvMatchDetail } from "@/matches/file/oetv-match-detail";
import type { MatchFileResolution } from "@/matches/file/resolve";
import { schnappschussEigen } from "@/matches/file/sides";
import { drehenAuf, type StatsSnapshot } from "@/store/stats-snapshot";

/** What the user's own recording of a federation match tells, wherever it lies. */
export interface RecordedOfMatch {
  punkte: number;
  /** The user's side first. */
  stats: StatsSnapshot | null;
  /** Only this device's recording can be judged against the official result. */
  befund: FileFinding | null;
  /** Who published it. */
  von: string | null;
}

export function recordedOf(
  { lokal, veroeffentlicht }: Pick<MatchFileResolution, "lokal" | "veroeffentlicht">,
  { match, ich }: Pick<OetvMatchDetail, "match" | "ich">,
  user: string,
): RecordedOfMatch {
  if (lokal) {
    const { zeile: m, stats, nachgespielterStand, punkte, matchTb } = lokal;
    const befund = befundDerAkte({ m, stats, nachgespielterStand, verbandsErgebnisEigen: match.result });
    return { punkte, stats: schnappschussEigen(stats, m, matchTb), befund, von: null };
  }
  if (!veroeffentlicht?.stats) return { punkte: 0, stats: null, befund: null, von: null };
  const { stats, kennungen, name: von } = veroeffentlicht;
  const turned = drehenAuf(stats, ich.name ?? user, { eigene: ich.nu, ...kennungen });
  return { punkte: stats.a.pointsWon + stats.b.pointsWon, stats: turned, befund: null, von };
}
