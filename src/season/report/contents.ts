/*
 * Splits one year's matches in two independent ways: by singles or doubles, and by team match or
 * tournament. Each part keeps the rows it was drawn from, so the same row can turn up under both
 * splits. A part whose record shows no match played is null rather than an empty list.
 */
import { type Disziplin, gehoertZuDisziplin } from "@/federation/discipline";
import type { OetvMatchRow } from "@/federation/types";
import type { Language } from "@/i18n/language";
import { zaehlt } from "@/matches/history/counting";
import { fromTour, type MyMatch } from "@/matches/history/my-match";
import { turnierSchluessel } from "@/matches/history/order";
import { recordOf } from "@/matches/history/scope";
import { oetvToTourMatch } from "@/matches/tour-stats/tour-match";
import type { SeasonContents, SeasonEvidence, SeasonGroup } from "./types";
import { istMannschaft } from "./words";

interface Played {
  match: MyMatch;
  row: OetvMatchRow;
}

/**
 * `partien` holds the rows of all matches passed in, so it is longer than `bilanz.played` if the
 * record leaves some out.
 */
function evidence(played: readonly Played[]): SeasonEvidence | null {
  const bilanz = recordOf(played.map(({ match }) => match));
  return bilanz.played > 0 ? { bilanz, partien: played.map(({ row }) => row) } : null;
}

const inDiscipline = (played: readonly Played[], disziplin: Disziplin) =>
  evidence(played.filter(({ match }) => gehoertZuDisziplin(match, disziplin)));

function group(played: readonly Played[]): SeasonGroup | null {
  const gesamt = evidence(played);
  // Just the tournament count is narrowed to counted matches. Those without a key fall out, and a
  // key seen five times adds 1.
  const counted = played.map(({ match }) => match).filter(zaehlt);
  return (
    gesamt && {
      gesamt,
      einzel: inDiscipline(played, "einzel"),
      doppel: inDiscipline(played, "doppel"),
      anzahl: new Set(counted.flatMap((match) => turnierSchluessel(match) ?? [])).size,
    }
  );
}

/** What a season consists of, each part with the matches that prove it. */
export function saisonInhalte(
  rows: readonly OetvMatchRow[],
  jahr: number,
  language: Language,
): SeasonContents {
  // Rows without a date drop out here.
  const season = rows
    .filter(({ played_on }) => played_on?.startsWith(String(jahr)))
    .map((row) => ({ row, match: fromTour(oetvToTourMatch(row, language)) }));
  const isTeamMatch = ({ match }: Played) => istMannschaft(match.event);
  return {
    einzel: inDiscipline(season, "einzel"),
    doppel: inDiscipline(season, "doppel"),
    mannschaft: group(season.filter(isTeamMatch)),
    turniere: group(season.filter((played) => !isTeamMatch(played))),
  };
}
