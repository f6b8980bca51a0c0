import { sum } from "@/common/numbers";
import { formAlsItnPunkte, formWert, formZeigtZahl } from "@/federation/rating/form";
import { eigeneAlsFormPartie } from "@/federation/rating/form-match";
import type { OetvMatchRow } from "@/federation/types";
import { ratedMatches, rowExpectation } from "../report/axes";
import type { SeasonRow } from "../report/types";

const ACCOUNT_FROM = 10;

/** How many matches the ratings expected the user to win, and how many were won. */
export interface ExpectationAccount {
  erwartet: number;
  siege: number;
  /** The matches of the record among them. */
  n: number;
}

/** `season` are the matches of one discipline. */
export function erwartungskonto(season: readonly SeasonRow[]): ExpectationAccount | null {
  const rated = season.flatMap((row) => {
    const chance = rowExpectation(row);
    return chance === null ? [] : { chance, won: row.gewonnen === true };
  });
  if (rated.length < ACCOUNT_FROM) return null;
  return {
    erwartet: sum(rated.map(({ chance }) => chance)),
    siege: rated.filter(({ won }) => won).length,
    n: ratedMatches(season),
  };
}

/** Less than a whole win apart is as expected. */
export function accountText({ erwartet, siege }: ExpectationAccount) {
  if (siege - erwartet >= 1) return "saison.kontoUeber";
  return erwartet - siege >= 1 ? "saison.kontoUnter" : "saison.kontoGenau";
}

/** The form in ITN points; null where it is neutral or unknown. */
export interface FormShift {
  anteilA: number | null;
  anteilE: number | null;
  delta: number | null;
}

/** From the turn of the year to the end of the season, or to today while it is running. */
export function formverschiebung(
  rows: readonly OetvMatchRow[],
  jahr: number,
  heute: string,
): FormShift | null {
  const matches = rows.map(eigeneAlsFormPartie);
  const pointsOn = (day: string) => {
    const form = formWert(matches, day);
    return form && formZeigtZahl(form.band) ? formAlsItnPunkte(form.anzeige) : null;
  };
  const anteilA = pointsOn(`${jahr - 1}-12-31`);
  const anteilE = pointsOn(heute.startsWith(String(jahr)) ? heute : `${jahr}-12-31`);
  if (anteilA === null && anteilE === null) return null;
  return { anteilA, anteilE, delta: anteilA === null || anteilE === null ? null : anteilE - anteilA };
}
