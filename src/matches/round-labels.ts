import { gltaRundeFuer } from "@/federation/glta/draws";
import { gltaRundenBeschriftung, type LabelRef, withoutQuotes } from "@/federation/rounds";
import { flach, gltaRundeAus } from "@/federation/side-matching";
import { isTextKey, type Translate } from "@/i18n/translate";
import type { RatingSystemId } from "@/store/types";

type Text = string | null | undefined;
type Base = "consolation" | "consWon" | "consWonBtn" | "consSkip";

/** The GLTA and the ÖTV have different names for the draw of those who lost their first match. */
export const consolationKey = <B extends Base>(base: B, system?: RatingSystemId | null) =>
  `tournament.${base}${system === "glta" ? "Glta" : "Itn"}` as const;

/** Whose name a match's consolation draw has: its tournament's, else that of its own rating. */
export const consolationSystemOf = (
  tournament: RatingSystemId | null | undefined,
  match: RatingSystemId | null | undefined,
) => tournament ?? match;

const NAMED: Readonly<Record<string, LabelRef>> = {
  Finale: { key: "tournament.roundF" },
  "½ F": { key: "tournament.roundSF" },
  "¼ F": { key: "tournament.roundQF" },
  "⅛ F": { key: "tournament.roundEighth" },
  klF: { key: "tournament.roundThird" },
};

/** The round of each match in a GLTA draw, where the backend tells. */
type DrawRounds = readonly number[] | null | undefined;

/** The name of a GLTA round, or its number as long as only the number is known. */
export function gltaRunde(round: number, drawRounds: DrawRounds): LabelRef {
  const matches = (drawRounds ?? []).map((one) => ({ round: one }));
  const known = gltaRundenBeschriftung(gltaRundeFuer(matches, round));
  return known ?? { key: "gw.roundN", params: { n: String(round) } };
}

/** The name of a round as match cards show it: "1 .R" of the ÖTV, "R1" of the GLTA. */
export function rundenBeschriftung(roundInfo: Text, drawRounds?: DrawRounds): LabelRef | null {
  const text = withoutQuotes(roundInfo);
  if (Object.hasOwn(NAMED, text)) return NAMED[text]!;
  if (/^G\d+$/.test(text)) return { key: "tournament.roundRobin" };
  const tourRound = gltaRundeAus(text);
  if (tourRound !== null) return gltaRunde(tourRound, drawRounds);
  const [, number] = /^(\d{1,2})\s*\.\s*R$/.exec(text) ?? [];
  return number ? { key: "tournament.roundNr", params: { n: String(Number(number)) } } : null;
}

/** The same in words; a round that has none as the federation writes it. */
export function oetvRoundText(roundInfo: Text, t: Translate, drawRounds?: DrawRounds): string {
  const label = rundenBeschriftung(roundInfo, drawRounds);
  return label ? t(label.key, label.params) : withoutQuotes(roundInfo);
}

/** Names the ÖTV draw of those who lost early; the main draw needs no name. */
export function nebenbewerbBeschriftung(field: Text, system?: RatingSystemId | null): LabelRef | null {
  const isConsolation = /^\s*nebenrunde\s*$|\bb-bewerb\b/i.test(field ?? "");
  return isConsolation ? { key: consolationKey("consolation", system) } : null;
}

export const gltaNebenbewerb = (consolation: boolean | null | undefined): LabelRef | null =>
  consolation ? { key: consolationKey("consolation", "glta") } : null;

/** The place of a tournament, unless its name tells it already. */
export function ortNebenNamen(place: Text, tournament: Text): string | null {
  const ort = place?.trim();
  return ort && !flach(tournament).includes(flach(ort)) ? ort : null;
}

/** The round of an own tournament, in words. */
export function rundeText(round: string, system: RatingSystemId | null, t: Translate): string {
  if (round === "CONS") return t(consolationKey("consolation", system));
  const group = /^RR(\d+)$/.exec(round);
  if (group) return t("tournament.rrRound", { n: Number(group[1]) });
  const key = `tournament.round${round}`;
  return isTextKey(key) ? t(key) : round;
}
