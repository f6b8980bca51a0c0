import { isTextKey, type TextKey, type TextParams, type Translate } from "@/i18n/translate";
import { auszeichnungenRoh, SELTENHEIT } from "./awards";
import { darfNebeneinander } from "./axes";
import { momenteVon } from "./moments";
import { letzteSaisonVor, saisonPartien } from "./rows";
import {
  einordnungRoh,
  einstiegRoh,
  type MomentDraft,
  momenteRoh,
  noteRoh,
  type OpeningDraft,
  SCHLUSSSATZ,
  type SentenceDraft,
} from "./sentences";
import type {
  EarnedAward,
  ReportBlock,
  SeasonAward,
  SeasonCompanion,
  SeasonComparison,
  SeasonMoment,
  SeasonNarrative,
  SeasonReport,
  SeasonRow,
  SeasonSentence,
  SeasonShareCard,
} from "./types";

const BLOCKS: readonly ReportBlock[] = ["einstieg", "note", "momente", "einordnung"];
export const BLOCK_MIN: Readonly<Record<ReportBlock, number>> = {
  einstieg: 1,
  note: 2,
  momente: 2,
  einordnung: 1,
};
export const BLOCK_MAX: Readonly<Record<ReportBlock, number>> = {
  einstieg: 1,
  note: 3,
  momente: 3,
  einordnung: 2,
};
/** How many sentences a report has unless somebody wants to read it all. */
export const BERICHT_MAX = 7;

// --- Words ---

const DECIMAL = /^-?\d+,\d+$/;

/** The values as the text takes them: texts instead of their keys, decimals in the language's way. */
function loese(werte: TextParams, t: Translate): TextParams {
  const separator = t("saison.dezimaltrenner");
  const resolved: Record<string, string | number> = {};
  for (const [name, value] of Object.entries(werte)) {
    if (name.endsWith("Key") && typeof value === "string" && isTextKey(value)) {
      resolved[name.slice(0, -"Key".length)] = t(value);
    } else {
      const isDecimal = typeof value === "string" && DECIMAL.test(value);
      resolved[name] ??= isDecimal ? value.replace(",", separator) : value;
    }
  }
  return resolved;
}

function renderSatz(
  { block, schluessel, werte, gewicht, achse }: SentenceDraft,
  t: Translate,
): SeasonSentence {
  const resolved = loese(werte, t);
  return { block, schluessel, werte: resolved, gewicht, achse, text: t(schluessel, resolved) };
}

function renderMoment(draft: MomentDraft, t: Translate): SeasonMoment {
  const { schluessel, werte, gewicht, text } = renderSatz(draft, t);
  return { key: draft.key, schluessel, werte, gewicht, datum: draft.datum, text };
}

const renderAward = ({ key, werte, variante }: EarnedAward, t: Translate): SeasonAward => ({
  key,
  titel: t(`saison.abzeichen_${key}`),
  wert: t(variante ? "saison.abzeichenWert_bezwinger1" : `saison.abzeichenWert_${key}`, loese(werte, t)),
  seltenheit: SELTENHEIT[key],
});

// --- Selection ---

const heaviestFirst = (a: { gewicht: number }, b: { gewicht: number }) => b.gewicht - a.gewicht;
const isClosing = ({ schluessel }: SeasonSentence) => schluessel === SCHLUSSSATZ;

/** In the order in which a report is read. */
const sortiereSaetze = (sentences: readonly SeasonSentence[]): SeasonSentence[] =>
  [...sentences].sort(
    (a, b) =>
      BLOCKS.indexOf(a.block) - BLOCKS.indexOf(b.block) ||
      Number(isClosing(a)) - Number(isClosing(b)) ||
      heaviestFirst(a, b),
  );

/** The most important sentences, some from each block. */
export function auswaehlen(saetze: readonly SeasonSentence[], limit = BERICHT_MAX): SeasonSentence[] {
  const byWeight = [...saetze].sort(heaviestFirst);
  const taken: SeasonSentence[] = byWeight.filter(isClosing).slice(0, 1);
  const isBarred = ({ achse }: SeasonSentence) =>
    taken.some((other) => achse && other.achse && !darfNebeneinander(achse, other.achse));
  const take = (sentences: readonly SeasonSentence[], most: typeof BLOCK_MAX) => {
    for (const sentence of sentences) {
      if (taken.length >= limit) return;
      const { length } = taken.filter(({ block }) => block === sentence.block);
      if (length < most[sentence.block] && !taken.includes(sentence) && !isBarred(sentence)) {
        taken.push(sentence);
      }
    }
  };
  for (const block of BLOCKS) {
    take(
      byWeight.filter((sentence) => sentence.block === block),
      BLOCK_MIN,
    );
  }
  take(byWeight, BLOCK_MAX);
  return sortiereSaetze(taken);
}

// --- The season ---

/** The season in sentences. `rows` are all of the user's, `vergleich` is made from the same ones. */
export function saisonErzaehlung(
  rows: readonly SeasonRow[],
  vergleich: SeasonComparison,
  t: Translate,
  limit = BERICHT_MAX,
): SeasonNarrative {
  const { jahr, bis, disziplin, chronik, achsen, note } = vergleich.jetzt;
  const season = saisonPartien(rows, jahr, bis, disziplin);
  const moments = momenteVon(season, chronik);
  const isFirst = letzteSaisonVor(rows, jahr) === null;
  const opening = einstiegRoh(vergleich.jetzt, moments, achsen, isFirst);
  const momentDrafts = momenteRoh(moments);
  const candidates = [
    opening,
    ...(note ? noteRoh(achsen, note.fehlend, disziplin).filter((draft) => !repeats(draft, opening)) : []),
    ...momentDrafts.filter((draft) => !isTold(draft, opening)),
    ...einordnungRoh(vergleich, achsen),
  ];
  const saetze = sortiereSaetze(candidates.map((draft) => renderSatz(draft, t)));
  return {
    momente: [...momentDrafts].sort(heaviestFirst).map((draft) => renderMoment(draft, t)),
    auszeichnungen: auszeichnungenRoh(season, achsen).map((earned) => renderAward(earned, t)),
    saetze,
    auswahl: auswaehlen(saetze, limit),
  };
}

/** Whether the opening has said the same of an axis, or praised one where this finds none to praise. */
const repeats = ({ achse, schluessel }: SentenceDraft, opening: OpeningDraft): boolean =>
  !!opening.achse && (achse === opening.achse || schluessel === "saison.noteEng");

/** Whether the opening was about that moment, or about its match. */
const isTold = ({ key, partie }: MomentDraft, opening: OpeningDraft): boolean =>
  key === opening.verbraucht || (partie !== null && partie === opening.verbrauchtePartie);

// --- What is shown beside the report ---

/** The report without the sentences that the screen shows elsewhere. */
export function berichtOhneWiederholung(
  { saetze }: SeasonNarrative,
  shown: readonly string[],
  limit = BERICHT_MAX,
  excluded: readonly TextKey[] = [],
): Pick<SeasonNarrative, "saetze" | "auswahl"> {
  const texts = new Set(shown.map((text) => text.trim()));
  const rest = saetze.filter(
    ({ text, schluessel }) => !texts.has(text.trim()) && !excluded.includes(schluessel),
  );
  return { saetze: rest, auswahl: auswaehlen(rest, limit) };
}

/** What stands beside the grade: the rarest award, or else the greatest moment. */
export function begleiter({ auszeichnungen, momente }: SeasonNarrative): SeasonCompanion | null {
  if (auszeichnungen[0]) return { art: "auszeichnung", auszeichnung: auszeichnungen[0] };
  return momente[0] ? { art: "moment", moment: momente[0] } : null;
}

/** The moments that do not stand beside the grade already. */
export function regalMomente(
  { momente }: SeasonNarrative,
  companion: SeasonCompanion | null,
): SeasonMoment[] {
  if (companion?.art !== "moment") return momente;
  const shown = companion.moment.text.trim();
  return momente.filter(({ text }) => text.trim() !== shown);
}

export const TEILKARTE_MOMENTE = 3;

/** Names the match of a moment; null for a moment that is none. */
function matchOf({ datum, werte }: SeasonMoment): string | null {
  const [gegner, ergebnis] = [werte.gegner, werte.ergebnis].map((value) => String(value ?? "").trim());
  return datum && gegner && ergebnis ? `${datum}|${gegner}|${ergebnis}` : null;
}

/** What the shared card tells: the greatest moments, each match once. */
export function teilkarte(
  { momente }: SeasonNarrative,
  { jahr, note, siege, niederlagen }: SeasonReport,
  limit = TEILKARTE_MOMENTE,
): SeasonShareCard {
  const matches = momente.map(matchOf);
  const once = momente.filter((_, i) => matches[i] === null || matches.indexOf(matches[i]!) === i);
  return { jahr, momente: once.slice(0, Math.max(0, limit)), note, bilanz: { siege, niederlagen } };
}

export const istTeilbar = ({ partien }: SeasonReport): boolean => partien > 0;
