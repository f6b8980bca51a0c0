import type { de } from "./de";
import type { Language } from "./language";

export type TextTable = typeof de;

// Required at the first look-up, so that the language nobody reads is never evaluated.
const read: Record<Language, () => TextTable> = {
  de: () => require("./de").de,
  en: () => require("./en").en,
};

export const textTable = (lang: Language): TextTable | undefined => read[lang]?.();
