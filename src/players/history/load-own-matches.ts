import { foldName } from "@/backend/fold-name";
import { auswertungen, withoutPoints } from "@/matches/evaluation/evaluations";
import { headToHead, istSelbePerson, matchesOfPlayer, matchesOfPlayerDoubles } from "@/store/local-matches";
import { missingLogs } from "@/store/logs/missing-logs";
import { listMatches } from "@/store/matches";
import type { MatchRow } from "@/store/types";
import { type OwnDoublesRow, ownDoublesRow } from "./own-doubles";
import { type OwnSinglesRow, ownSinglesRow } from "./own-singles";

/** What was recorded on this device of one person, each list oldest first. */
export interface OwnMatches {
  singles: OwnSinglesRow[];
  doubles: OwnDoublesRow[];
  /** The user has met the person in singles. */
  hasMet: boolean;
  /** The person is the user. */
  isUser: boolean;
  /** The points of some matches are in the backend and could not be fetched; their results count all the same. */
  isIncomplete: boolean;
}

export const isEmpty = ({ singles, doubles }: OwnMatches): boolean => singles.length + doubles.length === 0;

/** The user comes first on the own side. */
const isUserOf = ({ tracker_side, players }: MatchRow, folded: string) =>
  istSelbePerson(players.find(({ side }) => side === tracker_side)?.display_name ?? "", folded);

export async function loadOwnMatches(name: string): Promise<OwnMatches> {
  const folded = foldName(name);
  const matches = await listMatches();
  const singles = matchesOfPlayer(matches, name);
  const doubles = matchesOfPlayerDoubles(matches, name);
  const evaluations = await auswertungen([...singles, ...doubles]);
  const missing = await missingLogs();
  const evaluationOf = (match: MatchRow) =>
    evaluations.get(match.id) ?? ((missing.has(match.id) && withoutPoints(match)) || undefined);
  return {
    singles: singles.flatMap((match) => ownSinglesRow(match, evaluationOf(match), folded) ?? []),
    doubles: doubles.flatMap((match) => ownDoublesRow(match, evaluationOf(match), folded) ?? []),
    hasMet: headToHead(matches, name).length > 0,
    isUser: matches.some((match) => isUserOf(match, folded)),
    isIncomplete: [...singles, ...doubles].some(({ id }) => missing.has(id)),
  };
}
