import type { Translate } from "@/i18n/translate";

const KNOWN = ["sand", "teppich", "hartplatz", "rasen", "kunstrasen"] as const;

/** What a court is made of. Organisers write it in German; a word that is not known here stays as it is. */
export function surfaceText(surface: string | null, t: Translate): string | null {
  const word = surface?.trim().toLowerCase();
  const known = KNOWN.find((name) => name === word);
  return known ? t(`va.turnierakte.belag.${known}`) : surface;
}
