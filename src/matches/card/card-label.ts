/*
 * Puts a match card into words: a short mark for a result that counts less, and a full text for a
 * screen reader, which includes that mark.
 */
import { dotted } from "@/common/dotted";
import { rechnungText } from "@/federation/rating/itn";
import { fmtDate } from "@/i18n/formats";
import type { Language } from "@/i18n/language";
import type { Translate } from "@/i18n/translate";
import { satzKette } from "@/ui/result-display";
import type { CardSide, MatchCardModel } from "./card-model";

/** Why a result counts less than others, in a few words. */
export function cardMark({ gestrichen, aufgabe }: MatchCardModel, t: Translate): string {
  const ende = aufgabe === "w.o." ? t("opp.walkoverShort") : aufgabe;
  return dotted(gestrichen && t("oetvMatch.discarded"), ende);
}

/**
 * Told from the side of `oben`: its win is a win, that of `unten` a loss. A walkover is named as
 * such, whoever won; without a winner there is no outcome.
 */
function ausgang({ aufgabe, sieger }: MatchCardModel, t: Translate): string | null {
  if (aufgabe === "w.o.") return t("favPulse.walkover");
  return sieger && t(sieger === "oben" ? "opp.win" : "opp.loss");
}

const namen = ({ namen: people }: CardSide) => people.map(({ name }) => name).join(" / ");

/** What a screen reader says for a match card. */
export function cardText(karte: MatchCardModel, t: Translate, lang: Language): string {
  const { oben, unten, itn } = karte;
  // Sets are paired by index: 6 and 4 above with only 3 below give "6:3" and "4:".
  const parts = [
    fmtDate(karte.datum, lang),
    karte.turnier,
    karte.fun && t("va.gemeinsam.fun"),
    ausgang(karte, t),
    `${namen(oben)} – ${namen(unten)}`,
    satzKette(oben.saetze.map((games, i) => `${games}:${unten.saetze[i] ?? ""}`)),
    itn && rechnungText(itn, t("oetv.itn")),
    cardMark(karte, t),
    karte.fuss,
    karte.warnung,
  ];
  return dotted(...parts);
}
