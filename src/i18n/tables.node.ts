/*
 * Looks texts up in tables that are both imported at once, whichever language is read.
 */
import { de } from "./de";
import { en } from "./en";
import type { Language } from "./language";
import type { TextTable } from "./tables";

const tables: Record<Language, TextTable> = { de, en };

export const textTable = (lang: Language): TextTable | undefined => tables[lang];
