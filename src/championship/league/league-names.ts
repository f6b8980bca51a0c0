/*
 * Turns the short, uneven names of groups and clubs into text for the screen. A group's name is
 * cut into words, the last one that names a league is looked up, and what follows becomes a number
 * or an addition. `gruppeText` joins these parts again, with the caller's wording for the number.
 */
import { singleSpaced } from "@/common/single-spaced";

const LEAGUES: Readonly<Record<string, string>> = {
  TL: "Tiroler Liga",
  LL: "Landesliga",
  LLA: "Landesliga A",
  LLB: "Landesliga B",
  RL: "Regionalliga",
  BL: "Bezirksliga",
  BL1: "Bezirksliga 1",
  BL2: "Bezirksliga 2",
  BL3: "Bezirksliga 3",
  BL4: "Bezirksliga 4",
};
const LEAGUE_WORDS = ["landesliga", "bezirksliga", "regionalliga", "bundesliga"];

export interface ReadableGroup {
  /** The league's name. */
  klasse: string;
  /**
   * Null for "BL3" too: there the 3 is part of the league's name.
   */
  gruppe: number | null;
  /** What else the federation's name says. */
  zusatz: string | null;
  /** The name has a league in it. */
  erkannt: boolean;
}

function leagueIn(word: string): string | null {
  const name = word.toLowerCase();
  if (LEAGUE_WORDS.includes(name)) return name.charAt(0).toUpperCase() + name.slice(1);
  return LEAGUES[word.toUpperCase()] ?? null;
}

/** "LLA 3" is group 3 of the Landesliga A. */
export function gruppeLesbar(name: string | null | undefined): ReadableGroup | null {
  const whole = singleSpaced(name);
  if (!whole) return null;
  const words = whole.split(" ");
  // In "Herren Bezirksliga 2" the league is at index 1, so "Herren" is dropped and "2" is the
  // rest.
  const at = words.findLastIndex(leagueIn);
  if (at < 0) return { klasse: whole, gruppe: null, zusatz: null, erkannt: false };
  const rest = words.slice(at + 1).join(" ");
  // Only a rest made of digits counts as a group; "2 Nord" would go whole into `zusatz`.
  const isNumber = /^\d+$/.test(rest);
  return {
    klasse: leagueIn(words[at]!)!,
    gruppe: isNumber ? Number(rest) : null,
    zusatz: rest && !isNumber ? rest : null,
    erkannt: true,
  };
}

export function gruppeText(
  name: string | null | undefined,
  groupNumber: (n: number) => string,
): string | null {
  const group = gruppeLesbar(name);
  if (!group) return null;
  const { klasse, gruppe, zusatz } = group;
  return [klasse, gruppe === null ? null : groupNumber(gruppe), zusatz].filter(Boolean).join(" ");
}

const SHORT_ENOUGH = 10;

/** What people call a club: "TC Grün-Weiß Rabensteg 1923" is Rabensteg. */
export function vereinKurz(name: string | null | undefined): string {
  const whole = singleSpaced(name);
  if (whole.length <= SHORT_ENOUGH) return whole;
  return whole.split(" ").findLast((word) => !/^\d+$/.test(word)) ?? whole;
}
