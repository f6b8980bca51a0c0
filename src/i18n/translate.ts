import type { Language } from "./language";
import { type TextTable, textTable } from "./tables";

type Leaves<T> = {
  [K in keyof T & string]: T[K] extends string ? K : `${K}.${Leaves<T[K]>}`;
}[keyof T & string];

/**
 * Every text there is. A key put together from a value with known cases is checked as well:
 * `t(`form.band.${band}`)` compiles only when each band has its text.
 */
export type TextKey = Leaves<TextTable>;
export type TextParams = Readonly<Record<string, string | number>>;
export type Translate = (key: TextKey, params?: TextParams) => string;

const PLURAL = /\{(\w+),\s*([^,}]+),\s*([^}]+)\}/g;
const PLACEHOLDER = /\{(\w+)\}/g;

function find(lang: Language, key: string): string | null {
  let node: unknown = textTable(lang);
  for (const segment of key.split(".")) {
    if (typeof node !== "object" || node === null || !Object.hasOwn(node, segment)) return null;
    node = (node as Record<string, unknown>)[segment];
  }
  return typeof node === "string" ? node : null;
}

/** For keys that hold a code from outside, which may have no text yet. */
export const isTextKey = (key: string): key is TextKey => find("de", key) !== null;

/** Fills plural groups (`{n, # Tag, # Tage}`) and placeholders (`{name}`). */
export function format(text: string, params?: TextParams): string {
  if (!params) return text;
  const known = (name: string) => Object.hasOwn(params, name);
  return text
    .replace(PLURAL, (_, name: string, one: string, other: string) => {
      const count = known(name) ? Number(params[name]) : 0;
      return (count === 1 ? one : other).trim().replaceAll("#", () => String(count));
    })
    .replace(PLACEHOLDER, (placeholder, name: string) => (known(name) ? String(params[name]) : placeholder));
}

/** The text in that language; a key without a text stands for itself. */
export const translate = (lang: Language, key: TextKey, params?: TextParams): string =>
  format(find(lang, key) ?? key, params);
