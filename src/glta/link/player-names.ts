import { singleSpaced } from "@/common/single-spaced";
import { withoutMarks } from "@/common/without-marks";

const LETTERS = new Map(
  Object.entries({
    ł: "l",
    Ł: "L",
    ø: "o",
    Ø: "O",
    æ: "ae",
    Æ: "Ae",
    œ: "oe",
    Œ: "Oe",
    ß: "ss",
    đ: "d",
    Đ: "D",
    ð: "d",
    Ð: "D",
    þ: "th",
    Þ: "Th",
    ħ: "h",
    Ħ: "H",
    ŧ: "t",
    Ŧ: "T",
    ı: "i",
    "’": "'",
    "‘": "'",
  }),
);

export const vollerName = (vorname: string, nachname: string): string =>
  singleSpaced(`${vorname} ${nachname}`);

/** The last word is the last name. */
export function nameTeilen(name: string): { vorname: string; nachname: string } {
  const words = singleSpaced(name).split(" ");
  const nachname = words.pop() ?? "";
  return { vorname: words.join(" "), nachname };
}

/** The name in plain letters, as lists of players often have it. */
export const ohneSonderzeichen = (text: string): string =>
  singleSpaced([...withoutMarks(text)].map((letter) => LETTERS.get(letter) ?? letter).join(""));

/** The forms under which the tour may know a player, the typed one first. */
export function namensVarianten(vorname: string, nachname: string): string[] {
  const name = vollerName(vorname, nachname);
  return [...new Set([name, ohneSonderzeichen(name)])].filter(Boolean);
}
