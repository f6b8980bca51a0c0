import { groupBy } from "@/common/group-by";
import { gltaDisziplinAusKategorie, gltaDivisionAusLevel, gltaDivisionInfo } from "@/federation/glta/points";
import { fmtItn } from "@/federation/rating/itn";
import { itnVerlauf } from "@/federation/rating/itn-history";
import type { GltaRankingRow, OetvMatchRow } from "@/federation/types";
import type { MyMatch } from "@/matches/history/my-match";
import { recordOf } from "@/matches/history/scope";
import type { WinLossCount } from "@/ui/charts/bars";
import { monatAusListe } from "@/ui/display";
import type { PillTone } from "@/ui/view-kit/pill";
import { ALLE_JAHRE } from "../years";

// --- ITN ---

const MIN_VERLAUF_PUNKTE = 3;
/** A smaller change of the ITN is none. */
const KLEINSTE_AENDERUNG = 0.0005;

/** First and last month, "2026-05" each. */
export interface MonthSpan {
  von: string;
  bis: string;
}

export interface YearCourse {
  punkte: ReturnType<typeof itnVerlauf>["punkte"];
  /** The ITN before the first match. */
  start: number | null;
  ende: number | null;
  ton: PillTone;
  spanne: MonthSpan | null;
  zeigeLinie: boolean;
}

/** A falling ITN is a better one. */
function toneOf(start: number | null, ende: number | null): PillTone {
  if (start === null || ende === null || Math.abs(start - ende) < KLEINSTE_AENDERUNG) return "neutral";
  return ende < start ? "positive" : "negative";
}

/** How the ITN changed in one year, or in all. */
export function jahresVerlauf(rows: readonly OetvMatchRow[], jahr: string): YearCourse {
  const isAll = jahr === ALLE_JAHRE;
  // The ratings of a day are understood from all that was played before it.
  const upTo = rows.filter(
    ({ played_on }) => isAll || (played_on && played_on.slice(0, 10) <= `${jahr}-12-31`),
  );
  const { punkte, aktuell, seitStart } = itnVerlauf(upTo, isAll ? null : `${jahr}-01-01`);
  const start = aktuell === null || seitStart === null ? null : Number((aktuell - seitStart).toFixed(3));
  const [first, last] = [punkte[0], punkte.at(-1)];
  return {
    punkte,
    start,
    ende: aktuell,
    ton: toneOf(start, aktuell),
    spanne: first && last ? { von: first.date.slice(0, 7), bis: last.date.slice(0, 7) } : null,
    zeigeLinie: punkte.length >= MIN_VERLAUF_PUNKTE,
  };
}

export const itnPillText = (from: number | null, to: number | null): string | null =>
  from === null || to === null ? null : `${fmtItn(from)} → ${fmtItn(to)}`;

/** "Mai–Juli", or with the years where they differ. `monate` lists the months' names. */
export function spanneText(span: MonthSpan | null, monate: string): string | null {
  if (!span) return null;
  const [von, bis] = [span.von, span.bis].map((month) => ({
    jahr: month.slice(0, 4),
    name: monatAusListe(monate, Number(month.slice(5, 7)) - 1),
  })) as [{ jahr: string; name: string }, { jahr: string; name: string }];
  if (span.von === span.bis) return von.name;
  if (von.jahr === bis.jahr) return `${von.name}–${bis.name}`;
  return `${von.name} ${von.jahr}–${bis.name} ${bis.jahr}`;
}

// --- GLTA ---

const MAX_MONATE = 12;

export interface MonthBalance extends WinLossCount {
  /** "2026-05" */
  monat: string;
}

/** The record of each of the last twelve months, reckoned from the last one with a match. */
export function monatsBilanzen(matches: readonly MyMatch[], monate: string): MonthBalance[] {
  const counted = new Map<number, { siege: number; niederlagen: number }>();
  for (const [month, played] of groupBy(matches, ({ playedOn }) => playedOn.slice(0, 7))) {
    const { wins, losses, played: n } = recordOf(played);
    if (n === 0 || !/^\d{4}-\d{2}$/.test(month)) continue;
    counted.set(Number(month.slice(0, 4)) * 12 + Number(month.slice(5)) - 1, {
      siege: wins,
      niederlagen: losses,
    });
  }
  if (counted.size === 0) return [];
  const last = Math.max(...counted.keys());
  const first = Math.max(Math.min(...counted.keys()), last - MAX_MONATE + 1);
  return Array.from({ length: last - first + 1 }, (_, i) => {
    const [jahr, monat] = [Math.floor((first + i) / 12), (first + i) % 12];
    return {
      monat: `${jahr}-${String(monat + 1).padStart(2, "0")}`,
      label: monatAusListe(monate, monat),
      ...(counted.get(first + i) ?? { siege: 0, niederlagen: 0 }),
    };
  });
}

export interface GltaStanding {
  division: string;
  rang: number | null;
}

/** Where the ranking has the player in singles. */
export function gltaNote(
  rows: readonly Pick<GltaRankingRow, "category_label" | "level" | "rank">[],
): GltaStanding | null {
  const singles = rows.find((row) => gltaDisziplinAusKategorie(row.category_label) === "singles");
  const division = gltaDivisionAusLevel(singles?.level);
  return singles && division
    ? { division: gltaDivisionInfo(division).label, rang: singles.rank ?? null }
    : null;
}
