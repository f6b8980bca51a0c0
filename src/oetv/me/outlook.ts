/*
 * Works out how a player's ITN would move with the matches still to come. loadItnOutlook fetches
 * the rated matches and drops those already begun; itnOutlookView turns the rest into plain
 * AusblickPartie values and evaluates them in two ways. Singly, each match starts from today's
 * ITN; as a chain, each starts from the result of the one before. Both ways go through
 * ausblickFuerPartie, where null means that a needed rating is missing and the match is left out.
 */
import { loadRatedMatches } from "@/draw-matches/rated-matches";
import { erwarteterStand, itnDoublesOutcome, itnOutcome, round3 } from "@/federation/rating/itn";
import { baueBloecke, gewichtDesBlocks, type UpcomingInput } from "@/federation/upcoming-blocks";

/** A match to come, as far as the ITN is concerned. */
export interface AusblickPartie {
  key: string;
  gegnerItn: number | null;
  gegnerPartnerItn: number | null;
  partnerItn: number | null;
  doppel: boolean;
  /** Short formats count half. */
  gewicht: 1 | 0.5;
}

/**
 * The change and where it leads. A negative aenderung is an improvement, since a win lowers the
 * ITN.
 */
export interface ExpectedItn {
  aenderung: number;
  meine: number;
  /** Null in singles. */
  partner: number | null;
}

export interface PartieAusblick {
  sieg: ExpectedItn;
  niederlage: ExpectedItn;
}

const mean = (a: number, b: number) => (a + b) / 2;

/** The changes after a win and after a loss; null where somebody's ITN is missing. */
function changesOf(itn: number, match: AusblickPartie): { sieg: number; niederlage: number } | null {
  const { gegnerItn, gegnerPartnerItn, partnerItn, doppel, gewicht } = match;
  // Needed in singles and doubles alike, so it is checked before the two cases part.
  if (gegnerItn === null) return null;
  if (!doppel) {
    // The winner's ITN goes first. For the loss the two players therefore swap places and the
    // loser's change is read, which is again the user's own.
    return {
      sieg: itnOutcome(itn, gegnerItn, true, true, gewicht).winnerChange,
      niederlage: itnOutcome(gegnerItn, itn, true, true, gewicht).loserChange,
    };
  }
  // Doubles are reckoned with the mean of each pair, so one missing rating among the four makes
  // the match uncountable.
  if (partnerItn === null || gegnerPartnerItn === null) return null;
  // With 5 and a partner of 6 the pair plays as 5.5, and both partners later move by the same
  // change.
  const ours = mean(itn, partnerItn);
  const theirs = mean(gegnerItn, gegnerPartnerItn);
  return {
    sieg: itnDoublesOutcome(ours, theirs, gewicht).winnerChange,
    niederlage: itnDoublesOutcome(theirs, ours, gewicht).loserChange,
  };
}

export function ausblickFuerPartie(itn: number, match: AusblickPartie): PartieAusblick | null {
  const changes = changesOf(itn, match);
  if (!changes) return null;
  // The assertion on partnerItn holds because changesOf has already returned null for doubles
  // without it.
  const after = (aenderung: number): ExpectedItn => ({
    aenderung,
    meine: erwarteterStand(itn, aenderung),
    partner: match.doppel ? erwarteterStand(match.partnerItn!, aenderung) : null,
  });
  return { sieg: after(changes.sieg), niederlage: after(changes.niederlage) };
}

export interface OutlookChain {
  schritte: { key: string; aenderung: number; stand: number }[];
  ende: number;
}

export interface Gesamtausblick {
  start: number;
  alleSiege: OutlookChain;
  alleNiederlagen: OutlookChain;
}

/** Every match won, and every match lost, each counted from where the one before left the player. */
export function gesamtausblick(start: number, matches: readonly AusblickPartie[]): Gesamtausblick {
  // Runs through the matches in the order given, with stand carrying the ITN from one to the next.
  // Another order can give other steps.
  const chain = (outcome: keyof PartieAusblick): OutlookChain => {
    let stand = start;
    const schritte = matches.flatMap((match) => {
      const next = ausblickFuerPartie(stand, match)?.[outcome].meine;
      // Uncountable matches yield no step and leave stand as it was for the next one.
      if (next === undefined) return [];
      // Taken from the two standings rather than from the match, so that at the end of the scale
      // the step shows what really moved: from 9.98 to 10 it is 0.02.
      const aenderung = round3(next - stand);
      stand = next;
      return { key: match.key, aenderung, stand };
    });
    return { schritte, ende: stand };
  };
  return { start, alleSiege: chain("sieg"), alleNiederlagen: chain("niederlage") };
}

export interface ItnOutlookView {
  start: number;
  alleSiege: number;
  alleNiederlagen: number;
  /** Each match by itself, counted from `start`. */
  posten: { key: string; gegner: string; sieg: number; niederlage: number }[];
}

/** Null when no match can be counted. */
export function itnOutlookView(input: UpcomingInput): ItnOutlookView | null {
  const { meineItn: start } = input;
  if (start === null) return null;
  const matches = baueBloecke(input).flatMap((block) =>
    block.partien.map(({ key, gegner, gegnerItn, partnerItn, doppel }) => {
      // Rated opponents move to the front. In doubles with one unrated opponent second stays null,
      // and changesOf then rejects the match.
      const [first = null, second = null] = gegnerItn.filter((itn) => itn !== null);
      return {
        key: `${block.tournamentId}:${key}`,
        gegnerItn: first,
        gegnerPartnerItn: second,
        partnerItn,
        doppel,
        gewicht: gewichtDesBlocks(block),
        gegner: gegner.join(" / "),
      };
    }),
  );
  // Each match is counted from start here, independent of its neighbours.
  const posten = matches.flatMap((match) => {
    const outlook = ausblickFuerPartie(start, match);
    if (!outlook) return [];
    const { key, gegner } = match;
    return { key, gegner, sieg: outlook.sieg.meine, niederlage: outlook.niederlage.meine };
  });
  if (posten.length === 0) return null;
  // Gets the uncountable matches too; the chains skip them by the same null as above.
  const { alleSiege, alleNiederlagen } = gesamtausblick(start, matches);
  return { start, alleSiege: alleSiege.ende, alleNiederlagen: alleNiederlagen.ende, posten };
}

/** What the user's next matches will do to the ITN. */
export async function loadItnOutlook(now = Date.now()): Promise<ItnOutlookView | null> {
  const rated = await loadRatedMatches();
  if (!rated) return null;
  // A match that has begun is no outlook any more.
  const partien = rated.partien.filter(({ scheduled }) => !scheduled || Date.parse(scheduled) >= now);
  // partien must come after the spread to replace the full list. Matches without a scheduled time
  // are still in it, while an unreadable time parses to NaN, fails the comparison and is dropped.
  return itnOutlookView({ ...rated, partien });
}
