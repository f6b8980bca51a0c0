import { foldName } from "@/backend/fold-name";
import { compareText } from "@/common/compare-text";
import { type FixtureAnchor, isBoundTo } from "@/draw-matches/own-recording";
import {
  gehoertZurFrueherenPaarung,
  type Pairing,
  paarungAusAufzeichnung,
  paarungAusMatch,
} from "@/draw-matches/pairing";
import type { OetvMatchRecordingRow } from "@/federation/types";
import { gespieltAm, playedDay } from "@/store/local-matches";
import type { MatchRow, MatchStatus } from "@/store/types";
import { isDatedAlike } from "../history/merge";

// Which recording is the user's own of a federation match.

/** The best ending first. */
const ENDED: readonly MatchStatus[] = ["finished", "retired", "aborted"];

const isRecordedBy = (match: MatchRow, uid: string) =>
  match.tracker_profile_id === uid && !!match.tracker_side;
const isEnded = ({ status }: MatchRow) => ENDED.includes(status);

/** False for a recording from before the draw changed. `kennungen`: the players' ÖTV numbers count. */
export const gehoertZurAuslosung = (
  match: Pick<MatchRow, "players">,
  drawn: Pairing | null,
  kennungen = true,
): boolean => !drawn || !gehoertZurFrueherenPaarung(drawn, paarungAusMatch(match, { kennungen }));

export const ohneFruehereAufzeichnungen = <Row extends Pick<OetvMatchRecordingRow, "payload">>(
  rows: readonly Row[],
  drawn: Pairing | null,
): Row[] => rows.filter((row) => !drawn || !gehoertZurFrueherenPaarung(drawn, paarungAusAufzeichnung(row)));

/** The user's ended recording of a draw match: a finished one if there is any, and of those the last played. */
export function eigeneLokaleZeile(
  matches: readonly MatchRow[],
  anker: FixtureAnchor | null,
  uid: string | null,
  drawn: Pairing | null,
): MatchRow | null {
  if (!anker || !uid) return null;
  const isOwn = (match: MatchRow) =>
    isRecordedBy(match, uid) &&
    isEnded(match) &&
    isBoundTo(match, anker) &&
    gehoertZurAuslosung(match, drawn, anker.world === "itn");
  const [best] = matches
    .filter(isOwn)
    .sort(
      (a, b) =>
        ENDED.indexOf(a.status) - ENDED.indexOf(b.status) || compareText(gespieltAm(b), gespieltAm(a)),
    );
  return best ?? null;
}

/** A federation match as the user knows it. */
export interface OfficialMatch {
  playedOn: string;
  gegner: readonly (string | null | undefined)[];
}

const hasSameNames = (a: OfficialMatch["gegner"], b: OfficialMatch["gegner"]): boolean => {
  const key = (names: OfficialMatch["gegner"]) => names.map(foldName).filter(Boolean).sort().join("\n");
  return key(a) !== "" && key(a) === key(b);
};

/** Whether the recording that a link names is really the one of this match. */
export function akteHinweisPasst(
  match: MatchRow | null,
  uid: string | null,
  { playedOn, gegner }: OfficialMatch,
): boolean {
  if (!match || !uid || !isRecordedBy(match, uid) || !isEnded(match)) return false;
  if (!isDatedAlike(playedOn, playedDay(match))) return false;
  const others = match.players.filter(({ side }) => side !== match.tracker_side);
  return hasSameNames(
    others.map(({ display_name }) => display_name),
    gegner,
  );
}
