import type { FormCurvePoint, FormValue } from "@/federation/rating/form";

export interface SetGames {
  own: number;
  opp: number;
}

/** One federation match from the user's side. */
export interface TourMatch {
  source: "oetv" | "glta";
  /** GLTA: the tournament's guid. ÖTV: its name. */
  eventKey: string;
  eventName: string;
  /** YYYY-MM-DD, or empty where nobody knows. */
  date: string;
  /** The tournament's first and last day; GLTA only. */
  dateFrom?: string | null;
  dateTo?: string | null;
  /** Null on old ÖTV rows, which are singles. */
  single: boolean | null;
  won: boolean | null;
  setsWon: number;
  setsLost: number;
  gamesWon: number;
  gamesLost: number;
  setScores: SetGames[];
  /** ÖTV only. */
  result?: string | null;
  opponents: string[];
  /** The federation's numbers, parallel to `opponents`. */
  opponentIds?: (string | null)[];
  /** ÖTV only. */
  opponentItns?: (number | null)[];
  partner: string | null;
  partnerId?: string | null;
  partnerItn?: number | null;
  opponentItn: number | null;
  itnBefore: number | null;
  itnDelta: number | null;
  itnAfter: number | null;
  /** The federation left the result out of the rating. */
  discarded: boolean | null;
  country: string | null;
  city: string | null;
  walkover: boolean;
  /** Somebody gave up. */
  retired?: boolean;
  matchKey: string | null;
  // The place in a GLTA draw.
  consolation?: boolean;
  drawNo?: number;
  round?: number;
  drawLabel?: string | null;
  matchIdx?: number;
}

export interface TourBalance {
  matches: number;
  /** Walkovers and discarded results are neither wins nor losses. */
  wins: number;
  losses: number;
  /** Share of wins from 0 to 1; null without any counted match. */
  rate: number | null;
}

/** One tournament of one year. */
export interface TourEvent {
  key: string;
  source: TourMatch["source"];
  name: string;
  date: string;
  season: string | null;
  /** First played first. */
  matches: TourMatch[];
  wins: number;
  losses: number;
  flawless: boolean;
  title: boolean;
  country: string | null;
  city: string | null;
}

export interface OpponentBalance {
  name: string;
  wins: number;
  losses: number;
}

export interface Nemesis extends OpponentBalance {
  /** The last results, newest first. */
  letzte: boolean[];
}

export interface TourSeason {
  year: number;
  events: number;
  wins: number;
  losses: number;
}

export interface FormRatingPoint {
  date: string;
  /** The official ITN of that day. */
  amtlich: number;
  /** The ITN that the user played like. */
  wie: number;
}

export interface TourStats {
  /** Newest first. */
  events: TourEvent[];
  /** Oldest first. */
  matches: TourMatch[];
  total: TourBalance;
  singles: TourBalance;
  doubles: TourBalance;
  bySource: Record<TourMatch["source"], TourBalance>;
  eventsBySource: Record<TourMatch["source"], number>;
  titles: number;
  flawless: number;
  matchesPerEvent: number | null;
  sets: { won: number; lost: number };
  games: { won: number; lost: number };
  bestStreak: number;
  /** Wins in a row, or losses as a negative number. */
  currentStreak: number;
  opponents: number;
  repeatOpponents: OpponentBalance[];
  /** Newest first. */
  seasons: TourSeason[];
  countries: string[];
  itnNet: number | null;
  winsVsStronger: number;
  avgOpponentItn: number | null;
  firstSet: { wonFirst: TourBalance; lostFirst: TourBalance };
  deciders: TourBalance;
  bestWinSingles: TourMatch | null;
  bestWinDoubles: TourMatch | null;
  nemesis: Nemesis | null;
  form: FormCurvePoint[];
  formAlsWertung: FormRatingPoint[];
  formAktuell: FormValue | null;
}

/** A title that the GLTA counts for the user. */
export interface GltaTitle {
  tournamentGuid: string;
  doubles: boolean;
  partner: string | null;
  tournamentName: string | null;
  dateFrom: string | null;
  dateTo: string | null;
  city: string | null;
  country: string | null;
}

export interface TourStatsLoad {
  stats: TourStats;
  /** Which federation knows any match of the user. */
  sources: { oetv: boolean; glta: boolean };
  /** Which federation could not be read, so that nothing there means nothing. */
  quellenFehler: { oetv: boolean; glta: boolean };
  /** The GLTA tournaments that the user won. */
  titleKeys: string[];
  titel: GltaTitle[];
  ownItn: number | null;
  gltaName: string | null;
}
