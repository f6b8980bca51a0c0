/*
 * Builds the card of one of the user's results by taking the general result card and replacing its
 * tournament line and footer. The footer joins only the parts that apply, in fixed order: chance,
 * not yet rated, recording, tracked by the user.
 */
import type { DecidedDrawRow } from "@/federation/finals";
import { ankerSchluessel } from "@/federation/recordings";
import type { Translate } from "@/i18n/translate";
import type { MatchCardModel } from "../card/card-model";
import { ausErgebniszeile } from "../card/result-card";
import { joined, siegchance, tournamentLine } from "../card/result-texts";
import type { MyMatch } from "../history/my-match";
import type { OwnPlayerRef } from "../use-own-identity";

export interface MyResultContext {
  ich: OwnPlayerRef;
  /** The keys of the draw matches that somebody recorded. */
  aufgezeichnet: ReadonlySet<string>;
}

/** The card of one of the user's results. `row` is its decided draw match. */
export function myResultCard(
  match: MyMatch,
  row: DecidedDrawRow | null,
  { ich, aufgezeichnet }: MyResultContext,
  t: Translate,
): MatchCardModel {
  const card = ausErgebniszeile(match, ich);
  // Without a draw row there is no key to look up, so the value is null and the footer leaves that
  // part out.
  const isRecorded = row && aufgezeichnet.has(ankerSchluessel(row.tournamentId, row.matchKey));
  return {
    ...card,
    turnier: tournamentLine(match, row, card.turnier, t),
    fuss: joined(
      siegchance(match, t),
      match.itn?.delta === null && t("favPulse.notRated"),
      isRecorded && t("draw.hasRecording"),
      match.source === "local" && t("myResults.tracked"),
    ),
  };
}
