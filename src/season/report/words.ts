import { singleSpaced } from "@/common/single-spaced";
import { mitKomma } from "@/federation/rating/itn";

export const zahl = (value: number, decimals = 2, separator = ","): string =>
  mitKomma(value, decimals, separator);

export const betrag = (value: number, decimals = 2): string => zahl(Math.abs(value), decimals);

export const prozent = (share: number): number => Math.round(share * 100);

// --- Names of competitions ---

const LEAGUE_CODE = /(?<!\p{L})(?:BL ?\d|LLA|LL|TL)(?!\p{L})/u;

export const MANNSCHAFT_MUSTER = new RegExp(
  [
    "Bundesliga|Landesliga|Bezirksliga|Regionalliga|Sommerliga|Teamcup|Bezirksklasse|Regionalklasse",
    "Division|Mannschafts|Davis/Fed Cup",
    String.raw`[\s-]Liga\b`,
    String.raw`\b[A-E] Klasse\b|\b\d\. Klasse\b`,
    String.raw`^(?:Jugend|Kids)\b`,
  ].join("|"),
  "i",
);

/** Whether a competition is a league of teams. The federation only says so in its name. */
export function istMannschaft(name: string | null | undefined): boolean {
  const clean = bewerbName(name ?? "");
  return LEAGUE_CODE.test(clean) || MANNSCHAFT_MUSTER.test(clean);
}

/** The federation marks some competitions with asterisks. */
export const bewerbName = (name: string): string => name.replace(/^\*+|\*+$/g, "").trim();

const BRACKET_WITH_DIGIT = /\([^()]*\d[^()]*\)/g;
const MARKS = /\*|\+{2,}/g;
const FURTHER_EVENTS = / \+ *[a-zäöüß].*$/;
const PRICE = /[\s,;:.–-]*(?:€|\$|\b(?:EURO|EUR|USD|ATS)\b)\.?\s*\d[\d.,]*[\s.,–-]*$/i;
const TRAILING_SIGNS = /[\s,;:.–-]+$/;

/** A competition's name without the age groups, further events and prices that organisers put into it. */
export function bewerbAnzeige(name: string): string {
  const plain = singleSpaced(bewerbName(name).replace(BRACKET_WITH_DIGIT, " ").replace(MARKS, " "));
  const short = plain.replace(FURTHER_EVENTS, "").replace(PRICE, "");
  return singleSpaced(short).replace(TRAILING_SIGNS, "") || bewerbName(name);
}
