/*
 * Puts the details of a match into words: who the opponents are, when it begins and how it ended.
 * A detail that is missing comes back as null, so callers can pass it on to a dotted line without
 * checking it.
 */
import { dotted } from "@/common/dotted";
import { istTagesmarker } from "@/federation/dates";
import { fmtDate, fmtDateTime } from "@/i18n/formats";
import type { Language } from "@/i18n/language";
import type { Translate } from "@/i18n/translate";
import { ergebnisSchluessel } from "@/ui/display";

/** Parts of one line; what is missing leaves no gap. */
export const punkte = (...parts: (string | null | undefined)[]): string => dotted(...parts);

/**
 * Several names are joined with a slash, so two opponents A and B read as "A / B".
 */
export const opponentsText = (opponents: readonly string[], t: Translate): string | null =>
  opponents.length > 0 ? t("va.spieler.aktivitaeten.gegen", { name: opponents.join(" / ") }) : null;

/** When a match begins, as far as anybody knows. */
export function timeText(whenAt: string | null, t: Translate, lang: Language): string | null {
  if (!whenAt) return null;
  // A day marker carries a date but no known time, so it gets the date and a note that the time is
  // open instead of a clock time.
  if (!istTagesmarker(whenAt)) return fmtDateTime(whenAt, lang);
  return punkte(fmtDate(whenAt, lang), t("va.spieler.aktivitaeten.zeitOffen"));
}

/**
 * Tests the type because false is a real result, a loss; only a missing result gives null.
 */
export const ergebnisWort = (won: boolean | null | undefined, t: Translate): string | null =>
  typeof won === "boolean" ? t(ergebnisSchluessel(won).lang) : null;
