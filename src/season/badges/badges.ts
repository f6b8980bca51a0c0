import { compareText } from "@/common/compare-text";
import { groupBy } from "@/common/group-by";
import { nachDisziplin } from "@/federation/discipline";
import { FORM_BAND_STARK, formAlsItnPunkte } from "@/federation/rating/form";
import { countsInRecord, fmtFormAnteil } from "@/federation/rating/itn";
import { partieErwartung } from "@/federation/rating/win-chance";
import type { OetvMatchRow } from "@/federation/types";
import { saetzeVon } from "@/matches/history/counting";
import { OHNE_WERT } from "@/ui/display";
import { SELTENHEIT } from "../report/awards";
import type { AwardKey } from "../report/types";

/** Those that the season review awards, the rarest first. */
export const SAISON_ABZEICHEN = Object.keys(SELTENHEIT) as readonly AwardKey[];

export const NEUE_ABZEICHEN = [
  "blitzstart",
  "fuehrungGehalten",
  "favoritenrolle",
  "langstrecke",
  "doppelspezialist",
  "partnerkreis",
  "eingespielt",
  "titeltraeger",
  "weitgereist",
  "lauf",
] as const;

export type BadgeKey = AwardKey | (typeof NEUE_ABZEICHEN)[number];

export const ALLE_ABZEICHEN: readonly BadgeKey[] = [...SAISON_ABZEICHEN, ...NEUE_ABZEICHEN];

export const istAbzeichenKey = (text: string): text is BadgeKey => ALLE_ABZEICHEN.some((key) => key === text);

/** From the season review, from the form curve of the whole career, or any other. */
export type BadgeFamily = "saison" | "lauf" | "neu";

export interface BadgeState {
  key: BadgeKey;
  verdient: boolean;
  /** How far the player is. */
  wert: string;
}

export const BLITZSTART_MIN_TURNIERE = 5;
export const BLITZSTART_UEBERHANG = 2;
export const FUEHRUNG_MIN = 12;
export const FUEHRUNG_QUOTE = 0.92;
/** From this win chance on the player is the favourite. */
export const FAVORIT_P = 0.7;
export const FAVORIT_MIN = 10;
export const FAVORIT_QUOTE = 0.92;
export const LANGSTRECKE_MIN = 10;
export const DOPPEL_MIN = 10;
export const DOPPEL_QUOTE = 0.65;
export const PARTNERKREIS_MIN = 8;
export const EINGESPIELT_MIN = 8;
export const EINGESPIELT_ANTEIL = 2 / 3;
export const TITEL_MIN = 1;
export const WEITGEREIST_MIN_LAENDER = 3;

// --- A year of ÖTV matches ---

const winsAmong = (rows: readonly OetvMatchRow[]): number => rows.filter(({ has_won }) => has_won).length;

/** The first match of each tournament in each year. */
function openingMatches(rows: readonly OetvMatchRow[]): OetvMatchRow[] {
  const openings = new Map<string, OetvMatchRow>();
  const inOrder = [...rows].sort((a, b) => compareText(a.played_on ?? "", b.played_on ?? ""));
  for (const row of inOrder) {
    const tournament = row.tournament?.trim().toLowerCase();
    const key = `${row.played_on?.slice(0, 4)}|${tournament}`;
    if (tournament && !openings.has(key)) openings.set(key, row);
  }
  return [...openings.values()];
}

function wonFirstSet({ result }: OetvMatchRow): boolean {
  const [own = 0, theirs = 0] = saetzeVon(result)?.[0]?.split(":").map(Number) ?? [];
  return own > theirs;
}

const isFavourite = ({ itn_before, opponent_itn, has_won, result, single }: OetvMatchRow): boolean =>
  (partieErwartung({ itn_before, opponent_itn, has_won, result, single }) ?? 0) >= FAVORIT_P;

function fastStart(singles: readonly OetvMatchRow[]): BadgeState[] {
  const openings = openingMatches(singles);
  if (openings.length < BLITZSTART_MIN_TURNIERE) return [];
  const wins = winsAmong(openings);
  const losses = openings.length - wins;
  const verdient = wins - losses >= BLITZSTART_UEBERHANG;
  return [{ key: "blitzstart", verdient, wert: `${wins}–${losses}` }];
}

/** For winning nearly all matches of a kind; too few of them say nothing. */
function quota(key: BadgeKey, rows: readonly OetvMatchRow[], min: number, needed: number): BadgeState[] {
  if (rows.length < min) return [];
  const wins = winsAmong(rows);
  return [{ key, verdient: wins / rows.length >= needed, wert: `${wins}/${rows.length}` }];
}

function doublesSpecialist(wins: number, losses: number): BadgeState[] {
  const played = wins + losses;
  if (played < DOPPEL_MIN) return [];
  return [{ key: "doppelspezialist", verdient: wins / played >= DOPPEL_QUOTE, wert: `${wins}–${losses}` }];
}

/** Either many partners or a regular one, given the number of matches with each. */
function partners(matchesWith: readonly number[], doubles: number): BadgeState[] {
  if (matchesWith.length === 0) return [];
  const most = Math.max(...matchesWith);
  const isRegular = most >= EINGESPIELT_MIN && most / Math.max(1, doubles) >= EINGESPIELT_ANTEIL;
  const isCircle = !isRegular && matchesWith.length >= PARTNERKREIS_MIN;
  return [
    { key: "partnerkreis", verdient: isCircle, wert: String(matchesWith.length) },
    { key: "eingespielt", verdient: isRegular, wert: String(most) },
  ];
}

/** What the user's own matches of one year have earned beside the awards of the season review. */
export function oetvAbzeichen(rows: readonly OetvMatchRow[]): BadgeState[] {
  const counted = rows.filter(countsInRecord);
  const singles = nachDisziplin(counted, "einzel");
  const doubles = nachDisziplin(counted, "doppel");
  const long = counted.filter(({ result }) => (saetzeVon(result)?.length ?? 0) >= 3).length;
  const names = groupBy(
    doubles.flatMap(({ double_partner }) => double_partner?.trim() || []),
    (name) => name,
  );
  const doublesWins = winsAmong(doubles);
  return [
    ...fastStart(singles),
    ...quota("fuehrungGehalten", singles.filter(wonFirstSet), FUEHRUNG_MIN, FUEHRUNG_QUOTE),
    ...quota("favoritenrolle", singles.filter(isFavourite), FAVORIT_MIN, FAVORIT_QUOTE),
    { key: "langstrecke", verdient: long >= LANGSTRECKE_MIN, wert: String(long) },
    ...doublesSpecialist(doublesWins, doubles.length - doublesWins),
    ...partners(
      [...names.values()].map((matches) => matches.length),
      doubles.length,
    ),
  ];
}

// --- A year on the GLTA tour ---

interface WinsAndLosses {
  wins: number;
  losses: number;
}

/** What the badges need of a year's report. */
export interface TourYear {
  titel: readonly unknown[];
  laender: readonly unknown[];
  doppel: WinsAndLosses;
  partner: readonly WinsAndLosses[];
}

export function gltaAbzeichen({ titel, laender, doppel, partner }: TourYear): BadgeState[] {
  const playedOf = ({ wins, losses }: WinsAndLosses) => wins + losses;
  const reached = (key: BadgeKey, count: number, min: number): BadgeState => ({
    key,
    verdient: count >= min,
    wert: String(count),
  });
  return [
    reached("titeltraeger", titel.length, TITEL_MIN),
    reached("weitgereist", laender.length, WEITGEREIST_MIN_LAENDER),
    ...doublesSpecialist(doppel.wins, doppel.losses),
    ...partners(partner.map(playedOf), playedOf(doppel)),
  ];
}

// --- The whole career ---

/** Takes the highest value that the form curve has ever reached; null without a curve. */
export const laufAbzeichen = (highest: number | null): BadgeState => ({
  key: "lauf",
  verdient: highest !== null && highest >= FORM_BAND_STARK,
  wert: highest !== null && highest > 0 ? fmtFormAnteil(formAlsItnPunkte(highest)) : OHNE_WERT,
});
