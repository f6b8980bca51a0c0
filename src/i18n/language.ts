import { keyValue } from "@/platform/key-value";
import { deviceLocales } from "@/platform/locales";

export type Language = "de" | "en";

const KEY = "lb.lang";
const GERMAN_REGIONS = ["AT", "DE", "CH", "LI"];

let remembered: Language | null = null;

/** German for anyone who reads it or lives where it is spoken. */
export function deviceLang(): Language {
  const locales = deviceLocales();
  const german =
    locales.some(({ language }) => language === "de") ||
    locales.some(({ region }) => region !== null && GERMAN_REGIONS.includes(region));
  return german ? "de" : "en";
}

export async function loadLang(): Promise<Language> {
  const before = remembered;
  const stored = await keyValue.get(KEY);
  // A language chosen while the storage was being read is the newer one.
  if (remembered !== null && remembered !== before) return remembered;
  remembered = stored === "de" || stored === "en" ? stored : deviceLang();
  return remembered;
}

export async function saveLang(lang: Language): Promise<void> {
  remembered = lang;
  await keyValue.set(KEY, lang);
}

/** For code outside the screens, which cannot wait for the storage. */
export function gemerkteSprache(): Language {
  if (remembered) return remembered;
  try {
    return deviceLang();
  } catch {
    return "de";
  }
}
