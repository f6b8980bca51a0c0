import type { Language } from "./language";
import { startTexts } from "./start-texts";
import type { TextTable } from "./tables";

// Each language is a file of its own, loaded before any screen but the first one. Whoever changes the language without
// a connection goes on reading the old one.
const tables: Partial<Record<Language, TextTable>> = {};

export const textTable = (lang: Language): Partial<TextTable> =>
  tables[lang] ?? tables.de ?? tables.en ?? startTexts[lang];

export async function loadTexts(lang: Language): Promise<void> {
  if (lang === "de") tables.de ??= (await import("./de")).de;
  else tables.en ??= (await import("./en")).en;
}
