import type { TournamentFinish } from "@/federation/finals";
import { istKampflos } from "@/federation/rating/itn";
import { parseSets } from "@/matches/tour-stats/tour-match";
import type { SetGames } from "@/matches/tour-stats/types";
import type { FeedPost } from "../posts/types";

/** Why a card is worth a look, the strongest reason first. */
const REASONS = ["turniersieg", "coup", "foto", "aufholjagd", "finale", "krimi", "deutlich", "text"] as const;

export type FeedReason = (typeof REASONS)[number];

export const GRUND_BAND = {
  turniersieg: "feed.grundTurniersieg",
  coup: "feed.grundCoup",
  foto: "feed.grundFoto",
  aufholjagd: "feed.grundAufholjagd",
  finale: "feed.grundFinale",
  krimi: "feed.grundKrimi",
  deutlich: "feed.grundDeutlich",
  text: "feed.grundText",
} as const;

/** The band already says what the finish badge would. */
export const bandSagtDasAbzeichen = (reason: FeedReason | null): boolean =>
  reason === "turniersieg" || reason === "finale";

// --- The result ---

export interface CleanScore {
  /** The sets alone: "6:4 6:7 10:8". */
  nackt: string;
  /** Somebody gave up. */
  aufgabe: boolean;
}

export function satzstandBereinigen(score: string | null): CleanScore {
  const text = (score ?? "").trim();
  return {
    aufgabe: /(^|\s)ret\.$/.test(text),
    nackt: text
      .replace(/\s*ret\.$/, "")
      .replace(/\(\d+(:\d+)?\)/g, "")
      .replace(/\[(\d+:\d+)\]/g, "$1")
      .replaceAll("*", ""),
  };
}

function ausDenSaetzen(sets: readonly SetGames[], won: boolean | null, retired: boolean): FeedReason[] {
  const [first, last] = [sets[0], sets.at(-1)];
  if (!first || !last) return [];
  const isShutOut = (side: keyof SetGames) => sets.every((set) => set[side] === 0);
  return [
    ...(won && sets.length >= 2 && first.own < first.opp ? (["aufholjagd"] as const) : []),
    ...(!retired && sets.length >= 3 && Math.abs(last.own - last.opp) <= 2 ? (["krimi"] as const) : []),
    ...(!retired && (isShutOut("own") || isShutOut("opp")) ? (["deutlich"] as const) : []),
  ];
}

// --- The card ---

type Card = Pick<FeedPost, "kind" | "scoreSummary" | "imageUrl" | "caption" | "won" | "contributions">;

/** The strongest reason why a result card is worth a look; null for a plain post and for an ordinary result. */
export function feedGrundFuerKarte(
  { kind, scoreSummary, imageUrl, caption, won, contributions }: Card,
  coup: boolean,
  finish: TournamentFinish,
): FeedReason | null {
  if (kind !== "result") return null;
  const { nackt, aufgabe } = satzstandBereinigen(scoreSummary);
  const sets = istKampflos(scoreSummary) ? [] : parseSets(nackt).setScores;
  const hasPhoto = !!imageUrl || contributions.some(({ imagePath }) => imagePath);
  const hasText = !!(caption ?? contributions.find(({ body }) => body?.trim())?.body)?.trim();
  const found = new Set<FeedReason | false>([
    finish === "winner" && "turniersieg",
    finish === "finalist" && "finale",
    coup && "coup",
    hasPhoto && "foto",
    hasText && "text",
    ...ausDenSaetzen(sets, won, aufgabe),
  ]);
  return REASONS.find((reason) => found.has(reason)) ?? null;
}

// --- The headline ---

const HEADLINES = {
  turniersieg: "feed.schlagTurniersieg",
  coup: "feed.schlagCoupOhneItn",
  foto: "feed.schlagFoto",
  aufholjagd: "feed.schlagAufholjagd",
  finale: "feed.schlagFinale",
  krimi: "feed.schlagKrimi",
  deutlich: "feed.schlagDeutlichSieg",
  text: "feed.schlagText",
} as const;

/** From here on the gap reads as more than zero. */
const SMALLEST_GAP = 0.05;

/** How much better the opponent was rated; a lower ITN is the better one. */
export const itnAbstand = (
  autorItn: number | null | undefined,
  gegnerItn: number | null | undefined,
): number | null =>
  autorItn == null || gegnerItn == null ? null : Math.round((autorItn - gegnerItn) * 1000) / 1000;

/** The headline's text, and whether it tells the gap. */
export function schlagzeileWahl(reason: FeedReason, won: boolean | null, gap: number | null) {
  if (reason === "coup" && gap !== null && gap >= SMALLEST_GAP) {
    return { key: "feed.schlagCoup", mitAbstand: true } as const;
  }
  if (reason === "deutlich" && won === false) {
    return { key: "feed.schlagDeutlichNiederlage", mitAbstand: false } as const;
  }
  return { key: HEADLINES[reason], mitAbstand: false } as const;
}
