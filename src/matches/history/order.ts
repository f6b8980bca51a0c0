import { compareText } from "@/common/compare-text";
import { groupBy } from "@/common/group-by";
import { flach } from "@/federation/side-matching";
import type { MyMatch } from "./my-match";

const DEPTHS: readonly [RegExp, depth: number][] = [
  [/spiel um platz 3|kleines finale|third[ -]place|\bklf\b/, 450],
  [/achtelfinale|⅛|round of 16/, 200],
  [/viertelfinale|¼|quarterfinal/, 300],
  [/halbfinale|½|semifinal/, 400],
  [/finale|\bfinal\b|playoff 1\.-2\./, 500],
  [/round robin|^g ?\d{1,2}$|^gruppe/, 0],
];

/** How late in a tournament a round is played; the final is the deepest. Null for an unknown one. */
export function rundenTiefe(round: string | null | undefined): number | null {
  const text = flach(round).replace(/^[ "']+|[ "']+$/g, "");
  const named = DEPTHS.find(([pattern]) => pattern.test(text));
  if (named) return named[1];
  const [, before, after] = /^(?:(\d{1,2}) ?\. ?(?:r|runde)|round (\d{1,2}))$/.exec(text) ?? [];
  return before || after ? Number(before ?? after) : null;
}

/** Names the tournament of a match; null without one. */
export function turnierSchluessel({ source, eventKey, event }: MyMatch): string | null {
  const name = eventKey?.trim() || event?.trim();
  return name ? `${source}|${name.toLowerCase()}` : null;
}

const dayOf = ({ playedOn }: MyMatch) => playedOn.slice(0, 10);

/** Newest day first. With `tiefe`, the matches of one tournament on one day begin with the latest round. */
export function chronologisch<Match extends MyMatch>(
  matches: readonly Match[],
  tiefe?: (match: Match) => number | null,
): Match[] {
  const sorted = [...matches].sort((a, b) => compareText(dayOf(b), dayOf(a)));
  if (!tiefe) return sorted;
  return [...groupBy(sorted, dayOf).values()].flatMap((day) => sortByRounds(day, tiefe));
}

/** Each tournament keeps the places that its matches have among the others of the day. */
function sortByRounds<Match extends MyMatch>(
  day: readonly Match[],
  tiefe: (match: Match) => number | null,
): Match[] {
  if (day.length < 2) return [...day];
  const ordered = [...day];
  const depth = (match: Match) => tiefe(match) ?? -1;
  for (const [tournament, played] of groupBy(day, turnierSchluessel)) {
    if (tournament === null || played.length < 2) continue;
    const places = played.map((match) => day.indexOf(match));
    played.sort((a, b) => depth(b) - depth(a));
    for (const [i, place] of places.entries()) ordered[place] = played[i]!;
  }
  return ordered;
}
