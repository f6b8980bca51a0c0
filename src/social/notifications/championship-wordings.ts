/*
 * Words the push notifications about a championship team, one function for each kind. Each reads
 * its fields from a loosely typed payload through text and number, which give null for what cannot
 * be used. A wording that lacks a field it cannot do without returns null instead of a sentence
 * with a hole; details that may be missing are left out or choose a shorter text. Titles and
 * bodies come from translation keys, and dates are formatted in the given language.
 */
import { aufstellungsSatz, lineupTexts } from "@/championship/meeting/lineup/lineup-sentence";
import { number, text } from "@/common/values";
import { fmtDate } from "@/i18n/formats";
import type { TextKey } from "@/i18n/translate";
import { line, type PushPayload } from "./payload";
import type { Wording } from "./wording";

/**
 * Keyed by unknown, so that a raw payload value can be looked up unchecked. Another value finds
 * nothing, and the wording then gives null.
 */
const WISHES = new Map<unknown, TextKey>([
  ["stamm", "notif.mmBereitNeuStamm"],
  ["aushilfe", "notif.mmBereitNeuAushilfe"],
  ["ruhend", "notif.mmBereitNeuRuhend"],
]);

const ANSWERS = new Map<unknown, TextKey>([
  ["aufgenommen", "notif.mmInteresseAufgenommen"],
  ["zweier", "notif.mmInteresseZweier"],
  ["abgesagt", "notif.mmInteresseAbgesagt"],
]);

/**
 * The id stands in only for a name that is null or undefined, not for an empty one.
 */
const playerIn = ({ name, player_id }: PushPayload): string | null => text(name ?? player_id);

/** Duties and news of a championship team. */
export const championshipWordings: Record<string, Wording> = {
  mm_antwort_fehlt: (data, t, lang) => {
    const days = number(data.tage);
    const spieltag = text(data.spieltag);
    const gegner = text(data.gegner);
    // Compared with null because 0 days is a valid value. Up to 2 days the title is the urgent
    // one, from 3 on the ordinary one.
    if (days === null || !spieltag) return null;
    const datum = fmtDate(spieltag, lang);
    return {
      title: t(days <= 2 ? "notif.mmAntwortDringendTitle" : "notif.mmAntwortTitle"),
      body: gegner
        ? t("notif.mmAntwortBodyGegner", { datum, gegner, days })
        : t("notif.mmAntwortBody", { datum, days }),
    };
  },

  mm_aufgestellt: (data, t) => {
    // The meeting id is required although it does not appear in the text.
    if (!text(data.meeting_id)) return null;
    // Only the boolean true gives the role "ersatz"; a missing value or the string "true" gives
    // "einzel".
    const place = {
      rolle: data.ersatz === true ? "ersatz" : "einzel",
      position: number(data.einzel),
      doppel_brett: number(data.doppel),
    } as const;
    const sentence = aufstellungsSatz([place], lineupTexts(t));
    return { title: t("notif.mmAufgestelltTitle"), body: line(text(data.gegner), sentence) };
  },

  mm_ergebnis: (data, t) => {
    const eigene = number(data.eigene);
    const fremde = number(data.fremde);
    const rank = number(data.rank);
    // A score of 0 is a result, so only null stops here. 5:4 gets the winning title, while 4:4 and
    // 4:5 share the neutral one.
    if (eigene === null || fremde === null) return null;
    // Without a rank the score is still told, just without the place.
    const place = rank === null ? null : t("notif.mmPlatz", { n: rank });
    return {
      title: t(eigene > fremde ? "notif.mmErgebnisSiegTitle" : "notif.mmErgebnisTitle"),
      body: line(text(data.gegner), `${eigene}:${fremde}`, place),
    };
  },

  mm_absage: (data, t) => {
    const name = playerIn(data);
    if (!name) return null;
    return {
      title: t("notif.mmAbsageTitle", { name }),
      body: line(text(data.gegner), t("notif.mmAbsageBody")),
    };
  },

  // A missing opponent is put into the title as empty text, and trim takes away the blank this may
  // leave at either end.
  mm_lagebericht: (data, t) => {
    const offen = number(data.offen);
    const gesamt = number(data.gesamt);
    if (offen === null || gesamt === null) return null;
    return {
      title: t("notif.mmLageTitle", { gegner: text(data.gegner) ?? "" }).trim(),
      body: t("notif.mmLageBody", { offen, gesamt }),
    };
  },

  mm_planung_start: (data, t) => {
    const saison = text(data.saison_neu);
    const alt = text(data.saison_alt);
    const liste = number(data.liste);
    const gespielt = number(data.gespielt);
    if (!saison || !alt) return null;
    // The longer body needs both numbers, and 0 counts as known. With one of them missing, the
    // short body names only the old season.
    const isCounted = liste !== null && gespielt !== null;
    return {
      title: t("notif.mmPlanungTitle", { saison }),
      body: isCounted
        ? t("notif.mmPlanungBody", { alt, liste, gespielt })
        : t("notif.mmPlanungBodyKurz", { alt }),
    };
  },

  mm_bereitschaft_frage: (data, t) => {
    const mannschaft = text(data.mannschaft);
    const saison = text(data.saison);
    if (!mannschaft || !saison) return null;
    return {
      title: t("notif.mmBereitFrageTitle", { mannschaft, saison }),
      body: t("notif.mmBereitFrageBody"),
    };
  },

  mm_bereitschaft_neu: (data, t) => {
    const name = playerIn(data);
    const wish = WISHES.get(data.wunsch);
    // Optional: the quotation marks are added only around a note that is there.
    const note = text(data.notiz);
    if (!name || !wish) return null;
    return {
      title: t(wish, { name }),
      body: line(text(data.mannschaft), text(data.saison), note && `„${note}"`),
    };
  },

  // Only the name is required. Without a season the title stands without a body text.
  mm_interesse_neu: (data, t) => {
    const name = playerIn(data);
    const saison = text(data.zielsaison);
    if (!name) return null;
    return {
      title: t("notif.mmInteresseNeuTitle", { name }),
      body: saison && t("notif.mmInteresseNeuBody", { name, saison }),
    };
  },

  // The answer decides whether there is a wording at all; the note is an optional addition.
  mm_interesse_antwort: (data, t) => {
    const answer = ANSWERS.get(data.antwort);
    if (!answer) return null;
    return { title: t("notif.mmInteresseAntwortTitle"), body: line(t(answer), text(data.antwort_notiz)) };
  },

  mm_vormerkung: (data, t, lang) => {
    const name = playerIn(data);
    const mannschaft = text(data.mannschaft);
    const spieltag = text(data.spieltag);
    // Optional: only with this team does the body get its second part, which names it apart from
    // the team in the title.
    const missing = text(data.eigene_mannschaft);
    if (!name || !mannschaft || !spieltag) return null;
    const day = { datum: fmtDate(spieltag, lang), gegner: text(data.gegner) ?? "" };
    return {
      title: t("notif.mmVormerkungTitle", { mannschaft, name }),
      body: line(
        t("notif.mmVormerkungBody", day).trim(),
        missing && t("notif.mmVormerkungFehlt", { mannschaft: missing }),
      ),
    };
  },

  // The one wording here that never gives null: whatever is not exactly "aktiv", even a missing
  // status, is told as the "Nein" text.
  mm_kapitaen: ({ status }, t) =>
    status === "aktiv"
      ? { title: t("notif.mmKapitaenJaTitle"), body: t("notif.mmKapitaenJaBody") }
      : { title: t("notif.mmKapitaenNeinTitle"), body: t("notif.mmKapitaenNeinBody") },
};
