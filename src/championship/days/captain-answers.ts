import { latestWrites } from "@/loading/latest-writes";
import type { PlayerNr, TeamId } from "../league/rows";
import { fuerSpielerAntworten, fuerSpielerZuruecknehmen, type MatchDayAnswer } from "./match-days";

const ORDER: readonly (MatchDayAnswer | null)[] = [null, "kann", "doppel", "nein"];

/** What a captain's tap on a player's answer makes of it. */
export const nextAnswer = (answer: MatchDayAnswer | null): MatchDayAnswer | null =>
  ORDER[(ORDER.indexOf(answer) + 1) % ORDER.length] ?? null;

/** What a captain enters for a player without an account. */
export interface AnswerFor {
  teamId: TeamId;
  playerId: PlayerNr;
  spieltag: string;
  antwort: MatchDayAnswer | null;
}

const writes = latestWrites<AnswerFor>((_, { teamId, playerId, spieltag, antwort }) =>
  antwort
    ? fuerSpielerAntworten(teamId, playerId, spieltag, antwort)
    : fuerSpielerZuruecknehmen(playerId, spieltag),
);

/** Of several taps in a row, the last one counts. */
export const answerFor = (answer: AnswerFor): Promise<void> =>
  writes.set(`${answer.playerId} ${answer.spieltag}`, answer);
