import {
  aufzeichnungsZielFuer,
  herkunftVon,
  mitEigenerAufzeichnung,
  type OriginContext,
  type RecordingTarget,
} from "@/draw-matches/match-origins";
import { bewegungenAusZeilen, type MovementItem, type MovementRow } from "@/federation/oetv/itn-movements";
import { ankerSchluessel } from "@/federation/recordings";
import type { Translate } from "@/i18n/translate";
import type { MatchCardModel } from "@/matches/card/card-model";
import { ausErgebniszeile } from "@/matches/card/result-card";
import { joined, siegchance, tournamentLine } from "@/matches/card/result-texts";
import type { DrawLookup } from "@/matches/history/draw-lookup";
import { gegnerMitNummer, type MyMatch } from "@/matches/history/my-match";

/** What is known about the user's matches besides the results. All of it may come later or never. */
export interface ResultContext extends Omit<OriginContext, "anker"> {
  ich: { name: string; itn: null };
  /** The user's number in the ÖTV. */
  nu: string | null;
  auslosung: DrawLookup;
  bewegungen: ReadonlyMap<string, readonly MovementRow[]>;
}

const ids = (match: MyMatch) => gegnerMitNummer(match).map(({ pid }) => pid);

/** What to ask the federation for, to know how everybody in these matches moved. */
export const movementItems = (matches: readonly MyMatch[], nu: string): MovementItem[] =>
  matches
    .filter(({ source }) => source === "oetv")
    .map((match) => ({ tag: match.playedOn, meine: [nu, match.partnerId], gegner: ids(match) }));

function recordingHref(target: RecordingTarget): MatchCardModel["aufzeichnungZiel"] {
  if (!target) return null;
  return target.art === "akte"
    ? { pathname: "/match/[id]", params: { id: target.id, reiter: "analyse" } }
    : { pathname: "/oetv/match/[key]", params: { key: target.matchKey, reiter: "analyse" } };
}

/** The card of one of the user's results, with all that is known about the match. */
export function resultCardFor(match: MyMatch, known: ResultContext, t: Translate): MatchCardModel {
  const row = known.auslosung(match);
  const context = { ...known, anker: row && ankerSchluessel(row.tournamentId, row.matchKey) };
  const origin = herkunftVon(match, mitEigenerAufzeichnung(match, context));
  const moved = known.bewegungen.get(match.playedOn.slice(0, 10));
  const moves =
    moved && match.source === "oetv"
      ? bewegungenAusZeilen(moved, [known.nu, match.partnerId], ids(match))
      : undefined;
  const card = ausErgebniszeile(match, known.ich, moves);
  return {
    ...card,
    turnier: tournamentLine(match, row, card.turnier, t),
    fun: origin === "fun",
    aufzeichnungZiel: recordingHref(aufzeichnungsZielFuer(match, context)),
    fuss: joined(
      origin === "eigene" && t("va.matches.quelle.eigene"),
      siegchance(match, t),
      match.itn?.delta === null && t("favPulse.notRated"),
    ),
  };
}
