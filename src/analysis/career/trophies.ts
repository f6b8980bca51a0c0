/*
 * Turns match rows, decided draws and title lists into trophies of one common shape, then sorts
 * them into years and counts them. ÖTV rows pass through two independent searches: itnTrophaeen
 * looks up the final that a row belongs to, while ungeschlageneTurniere judges all counting
 * singles of a tournament together. GLTA titles are mapped one to one. The keys from the three
 * sources begin differently, so their lists can be joined before trophaeenJeJahr groups them and
 * trophaeenZaehlung counts them.
 */
import type { Href } from "expo-router";
import { foldName } from "@/backend/fold-name";
import { compareText } from "@/common/compare-text";
import { groupBy } from "@/common/group-by";
import { type Disziplin, gehoertZuDisziplin, istSicherEinzel } from "@/federation/discipline";
import { type DecidedDrawRow, findeFinale, finishAus, gegnerAusZeile } from "@/federation/finals";
import { istKampflos } from "@/federation/rating/itn";
import type { OetvMatchRow } from "@/federation/types";
import type { GltaTitle } from "@/matches/tour-stats/types";
import { istMannschaft } from "@/season/report/words";
import type { AppWorld } from "@/session/types";

export interface Trophy {
  /**
   * Begins with the source (itn, itn-ungeschlagen or glta), which keeps the keys of joined lists
   * apart.
   */
  key: string;
  welt: AppWorld;
  /** "ungeschlagen": every singles match of a tournament was won, final or not. */
  platz: 1 | 2 | "ungeschlagen";
  jahr: string | null;
  datum: string | null;
  turnier: string | null;
  disziplin: Disziplin | null;
  partner: string | null;
  ort: string | null;
  /** The tournament's page. */
  ziel: Href | null;
  /** Of an unbeaten tournament: how many matches were won, and which. */
  siege?: number;
  /**
   * Set together with siege: the undiscarded matches, so its length is that number.
   */
  partien?: readonly OetvMatchRow[];
}

/**
 * Uses || rather than ??, so that an empty string gives null too. ungeschlageneTurniere passes one
 * when none of the matches has a date.
 */
const yearOf = (date: string | null | undefined) => date?.slice(0, 4) || null;

// --- ÖTV ---

/** First and second places in main draws, as the draws have them. */
export function itnTrophaeen(rows: readonly OetvMatchRow[], draws: readonly DecidedDrawRow[]): Trophy[] {
  // Both sides of the lookup must go through foldName, or a row would miss the draws of its own
  // tournament.
  const byTournament = groupBy(draws, ({ turnier }) => foldName(turnier));
  const trophies = new Map<string, Trophy>();
  for (const row of rows) {
    const candidates = byTournament.get(foldName(row.tournament));
    const trophy = candidates && placeIn(row, candidates);
    // The key comes from the match, so a row that is listed twice yields one trophy, and the first
    // one stays.
    if (trophy && !trophies.has(trophy.key)) trophies.set(trophy.key, trophy);
  }
  return [...trophies.values()];
}

function placeIn(row: OetvMatchRow, draws: readonly DecidedDrawRow[]): Trophy | null {
  const { played_on, tournament, single, has_won, opponent_name, opponent_double_partner } = row;
  // A row that does not say whether it was a singles match asks with einzel null instead of
  // guessing a discipline.
  const final = findeFinale(draws, {
    tag: played_on,
    gegner: [opponent_name, opponent_double_partner].flatMap(gegnerAusZeile),
    turnier: tournament,
    einzel: single === null ? null : istSicherEinzel(row),
  });
  // The draw says which final it was, the row's has_won says how it ended for the player. Without
  // a finish there is no trophy; one that is not "winner" becomes second place.
  const finish = final && finishAus({ ...final, eigenerAusgang: has_won });
  if (!finish) return null;
  const isDoubles = gehoertZuDisziplin(row, "doppel");
  return {
    key: `itn:${row.match_key}`,
    welt: "itn",
    platz: finish === "winner" ? 1 : 2,
    jahr: yearOf(played_on),
    datum: played_on,
    turnier: tournament,
    disziplin: single === null ? null : isDoubles ? "doppel" : "einzel",
    partner: isDoubles ? row.double_partner : null,
    ort: null,
    ziel: { pathname: "/oetv/[id]", params: { id: final.tournamentId } },
  };
}

/** So many singles won without a loss are worth a mention. */
export const UNGESCHLAGEN_AB = 3;

/**
 * A row must pass all five tests to count, for or against: a known outcome, not kampflos, surely
 * singles, a named tournament and no team event.
 */
const countsForUnbeaten = (row: OetvMatchRow): boolean =>
  row.has_won !== null &&
  !istKampflos(row.result) &&
  istSicherEinzel(row) &&
  !!row.tournament?.trim() &&
  !istMannschaft(row.tournament);

/** The tournaments of which every singles match was won. A discarded win counts for nothing, a discarded loss was one. */
export function ungeschlageneTurniere(rows: readonly OetvMatchRow[]): Trophy[] {
  // The year is part of the key, so an event held in 2023 and 2024 gives two groups. Rows without
  // a date share the year "?".
  const tournaments = groupBy(
    rows.filter(countsForUnbeaten),
    ({ played_on, tournament }) => `${yearOf(played_on) ?? "?"}|${tournament?.trim().toLowerCase()}`,
  );
  return [...tournaments].flatMap(([key, played]) => {
    // Length is measured without discarded rows, the clean record with them. Three wins and a
    // discarded loss fail on the loss; three wins of which one is discarded fail because 2 is
    // below 3.
    const matches = played.filter(({ discarded }) => !discarded);
    if (matches.length < UNGESCHLAGEN_AB || !played.every(({ has_won }) => has_won)) return [];
    // Dates are compared as text, which fits as long as they begin with the year. An undated match
    // never replaces the latest, and if all are undated the result stays empty and becomes null
    // below.
    const datum = matches.reduce(
      (latest, { played_on }) => ((played_on ?? "") > latest ? played_on! : latest),
      "",
    );
    return {
      key: `itn-ungeschlagen:${key}`,
      welt: "itn",
      platz: "ungeschlagen",
      jahr: yearOf(datum),
      datum: datum || null,
      turnier: matches[0]?.tournament?.trim() ?? null,
      disziplin: "einzel",
      partner: null,
      ort: null,
      ziel: null,
      siege: matches.length,
      partien: matches,
    };
  });
}

// --- GLTA ---

export const gltaTrophaeen = (titles: readonly GltaTitle[]): Trophy[] =>
  titles.map((title, place) => {
    const { tournamentGuid: guid, doubles, city, country } = title;
    // The last day counts, the first one stands in where it is missing.
    const datum = title.dateTo ?? title.dateFrom;
    // The place in the list is part of the key, so two titles with the same guid and discipline
    // stay distinct. The key therefore changes when the titles are reordered.
    return {
      key: ["glta", guid, doubles ? "d" : "e", place].join(":"),
      welt: "glta",
      platz: 1,
      jahr: yearOf(datum),
      datum,
      turnier: title.tournamentName,
      disziplin: doubles ? "doppel" : "einzel",
      partner: doubles ? title.partner : null,
      ort: [city, country].filter(Boolean).join(", ") || null,
      ziel: { pathname: "/gltaworld/[guid]", params: { guid } },
    };
  });

// --- The cabinet ---

export interface TrophyYear {
  jahr: string | null;
  eintraege: Trophy[];
}

/**
 * Within a year first places lead, then second places, then unbeaten tournaments; equal ranks are
 * ordered by date, newest first.
 */
const RANKS = { 1: 1, 2: 2, ungeschlagen: 3 } as const;

/** The newest year first; what has no date comes last. */
export const trophaeenJeJahr = (trophies: readonly Trophy[]): TrophyYear[] =>
  [...groupBy(trophies, ({ jahr }) => jahr)]
    .sort(([a], [b]) => compareText(b ?? "", a ?? ""))
    .map(([jahr, eintraege]) => ({
      jahr,
      eintraege: eintraege.sort(
        (a, b) => RANKS[a.platz] - RANKS[b.platz] || compareText(b.datum ?? "", a.datum ?? ""),
      ),
    }));

/**
 * Unbeaten tournaments count in neither number.
 */
export const trophaeenZaehlung = (trophies: readonly Trophy[]): { eins: number; zwei: number } => ({
  eins: trophies.filter(({ platz }) => platz === 1).length,
  zwei: trophies.filter(({ platz }) => platz === 2).length,
});
