import { withoutMarks } from "@/common/without-marks";

const LETTERS: Record<string, string> = {
  ł: "l",
  ø: "o",
  æ: "ae",
  œ: "oe",
  ß: "ss",
  đ: "d",
  ð: "d",
  þ: "th",
  ħ: "h",
  ŧ: "t",
  ı: "i",
  "\u2018": "'",
  "\u2019": "'",
  "\u201c": '"',
  "\u201d": '"',
};
const SPECIAL = /[łøæœßđðþħŧı\u2018\u2019\u201c\u201d]/g;

const fold = (name: string): string =>
  withoutMarks(name)
    .toLowerCase()
    .replace(SPECIAL, (letter) => LETTERS[letter] ?? letter)
    .replace(/\s+/g, " ")
    .trim();

/** A long career names the same few hundred people thousands of times. */
const KEPT = 5000;
const folded = new Map<string, string>();

/** The form in which two spellings of one name are equal: no accents, no capitals, single blanks. */
export function foldName(name: string | null | undefined): string {
  if (!name) return "";
  const known = folded.get(name);
  if (known !== undefined) return known;
  if (folded.size >= KEPT) folded.clear();
  const result = fold(name);
  folded.set(name, result);
  return result;
}
