import type { de } from "./de";
import type { Language } from "./language";

export type TextTable = typeof de;

// Required at the first look-up, so that the language nobody reads is never evaluated.
const read: Record<Language, () => TextTable> = {
  de: () => require("./de").de,
  en: () => require("./en").en,
};

export const textTable = (lang: Language): TextTable | undefined => read[lang]?.();

/** To be awaited before texts of that language are shown. Only a browser has to fetch them. */
export const loadTexts = async (_lang: Language): Promise<void> => {};
