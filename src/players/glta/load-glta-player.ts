/*
 * Gathers what the dossier of a tour player shows: rankings, draw matches, tournaments, opponents,
 * and what the user and the player have in common. Two rounds of parallel loads are needed, since
 * the second depends on the player's guid and on the user's own link, which the first one finds.
 * The rows are then turned into encounters, from which the tallies and the common opponents are
 * computed.
 */
import { resolvePlayer } from "@/backend/identity";
import {
  type GltaTournamentShort,
  ladeGltaDraws,
  ladeGltaRangliste,
  ladeGltaTurniere,
  turnierKarte,
} from "@/federation/glta/cached-loaders";
import { gltaMatchesOf } from "@/federation/glta/draw-matches";
import { getMyGltaPerson } from "@/federation/glta/link";
import { type GltaPerson, isSamePerson } from "@/federation/glta/person";
import { gltaEntryRankings, gltaH2h, identified } from "@/federation/glta/players";
import { type WinChance, winChance } from "@/federation/rating/win-chance";
import type { GltaDrawMatchRow, GltaRankingRow } from "@/federation/types";
import { loadLang } from "@/i18n/language";
import { besteKategorie } from "@/matches/dossier/glta-figures";
import { gltaToTourMatch } from "@/matches/tour-stats/tour-match";
import {
  type CommonGround,
  commonOpponents,
  type Encounter,
  type OpponentTally,
  opponentTallies,
  tourEncounters,
} from "../opponents/common-ground";

/** A player of the tour, and everything that the user has to do with them. */
export interface GltaDossier extends GltaPerson {
  oetvPlayerId: string | null;
  rankings: GltaRankingRow[];
  matches: GltaDrawMatchRow[];
  tournaments: ReadonlyMap<string, GltaTournamentShort>;
  gegner: OpponentTally[];
  /** The user as a player of the tour; null without a link, and for the user's own dossier. */
  me: GltaPerson | null;
  /** The singles against the user. */
  h2h: GltaDrawMatchRow[];
  common: CommonGround | null;
  chance: WinChance | null;
}

/**
 * Takes the place of the user's own matches or rankings when they fail to load, so the player's
 * dossier still opens without them.
 */
const none = () => [];

/**
 * Loads without a catch are essential: if the tournaments, the player's draws or rankings, or the
 * head-to-head fail, the whole dossier rejects. The others fall back to null, to "de" or to an
 * empty list.
 */
export async function loadGltaDossier(given: GltaPerson): Promise<GltaDossier> {
  const [player, linked] = await Promise.all([identified(given), getMyGltaPerson().catch(() => null)]);
  const { name, guid } = player;
  // In the user's own dossier me is null, so the head-to-head, the user's matches and rankings are
  // not requested and common stays null.
  const me = linked && !isSamePerson(linked, player) ? linked : null;
  const [lang, identity, rows, matches, rankings, h2h, myMatches, myRankings] = await Promise.all([
    loadLang().catch(() => "de" as const),
    resolvePlayer(name).catch(() => null),
    ladeGltaTurniere(),
    ladeGltaDraws(player),
    guid ? ladeGltaRangliste(guid) : [],
    me ? gltaH2h(me, player) : [],
    me ? gltaMatchesOf(me).catch(none) : [],
    me?.guid ? gltaEntryRankings(me.guid).catch(none) : [],
  ]);
  const tournaments = turnierKarte(rows);
  // Rows that cannot be seen from this person's side vanish through the empty array. The same
  // conversion serves both people, which makes their encounters comparable.
  const encounters = (played: readonly GltaDrawMatchRow[], person: GltaPerson): Encounter[] =>
    played.flatMap((row) => {
      const match = gltaToTourMatch(row, person, tournaments.get(row.tournament_guid), lang);
      return match ? tourEncounters(match) : [];
    });
  const theirs = encounters(matches, player);
  // The account is looked up by name alone and could belong to a namesake. Its id is taken over
  // only if its guid and name pass as the same person.
  const isAccountOfPlayer = isSamePerson(player, { name, guid: identity?.gltaGuid ?? null });
  return {
    name,
    guid,
    oetvPlayerId: (isAccountOfPlayer && identity?.oetvPlayerId) || null,
    rankings,
    matches,
    tournaments,
    gegner: opponentTallies(theirs),
    me,
    h2h,
    common: me ? commonOpponents(encounters(myMatches, me), theirs) : null,
    chance: winChance({
      myGltaPoints: besteKategorie(myRankings)?.points,
      theirGltaPoints: besteKategorie(rankings)?.points,
    }),
  };
}
