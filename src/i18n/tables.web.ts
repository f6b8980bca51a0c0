import { de } from "./de";
import type { Language } from "./language";
import type { TextTable } from "./tables";

// English is a file of its own, so that those who read German need not fetch it. Until it is there, and without a
// connection, its readers see German.
const tables: Partial<Record<Language, TextTable>> = { de };

export const textTable = (lang: Language): TextTable => tables[lang] ?? de;

export async function loadTexts(lang: Language): Promise<void> {
  if (lang === "en") tables.en ??= (await import("./en")).en;
}
