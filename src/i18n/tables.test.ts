/*
 * Flattens the nested German and English tables into pairs of dotted key and text, and checks that
 * no text is blank and that both languages use the same placeholder names.
 */
import { expect, it } from "vitest";
import { de } from "./de";
import { en } from "./en";

type Texts = { [key: string]: string | Texts };

function leaves(texts: Texts, path = ""): [key: string, text: string][] {
  return Object.entries(texts).flatMap(([key, value]) =>
    typeof value === "string" ? [[path + key, value]] : leaves(value, `${path}${key}.`),
  );
}

/**
 * Sorted and without repeats, as languages order their words differently: "{n, # Tag, # Tage}
 * {zeit}" gives n and zeit.
 */
const names = (text: string) => [...new Set(text.match(/(?<=\{)\w+/g))].sort();

it.each([
  ["German", de],
  ["English", en],
])("leaves no text empty in %s", (_, table) => {
  const empty = leaves(table).filter(([, text]) => !text.trim());
  expect(empty.map(([key]) => key)).toEqual([]);
});

it("fills the same values into both languages", () => {
  const english = new Map(leaves(en));
  const different = leaves(de).filter(([key, text]) => `${names(text)}` !== `${names(english.get(key)!)}`);
  expect(different).toEqual([]);
});
