import { foldName } from "@/backend/fold-name";
import { resolvePlayer } from "@/backend/identity";
import { type GltaTournamentShort, ladeGltaTurniere, turnierKarte } from "@/federation/glta/cached-loaders";
import { gltaMatchesForName } from "@/federation/glta/draw-matches";
import { getMyGltaLink } from "@/federation/glta/link";
import { gltaEntryRankings, gltaH2h } from "@/federation/glta/players";
import { type WinChance, winChance } from "@/federation/rating/win-chance";
import type { GltaDrawMatchRow, GltaRankingRow } from "@/federation/types";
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
export interface GltaDossier {
  name: string;
  /** The player's profile; unknown for players without a ranking. */
  guid: string | null;
  oetvPlayerId: string | null;
  rankings: GltaRankingRow[];
  matches: GltaDrawMatchRow[];
  tournaments: ReadonlyMap<string, GltaTournamentShort>;
  gegner: OpponentTally[];
  /** What the tour calls the user; null without a link, and for the user's own dossier. */
  myName: string | null;
  /** The singles against the user. */
  h2h: GltaDrawMatchRow[];
  common: CommonGround | null;
  chance: WinChance | null;
}

const none = () => [];

/** Players are known by their name; the profile is found with it when it is not given. */
export async function loadGltaDossier(name: string, given: string | null): Promise<GltaDossier> {
  const [identity, matches, rows, link] = await Promise.all([
    resolvePlayer(name).catch(() => null),
    gltaMatchesForName(name),
    ladeGltaTurniere(),
    getMyGltaLink().catch(() => null),
  ]);
  const guid = given || identity?.gltaGuid || null;
  const linked = link?.glta_player_name ?? null;
  const myName = foldName(linked) === foldName(name) ? null : linked;
  const [rankings, h2h, myMatches, myRankings] = await Promise.all([
    guid ? gltaEntryRankings(guid) : [],
    myName ? gltaH2h(myName, name) : [],
    myName ? gltaMatchesForName(myName).catch(none) : [],
    myName && link?.glta_player_ref ? gltaEntryRankings(link.glta_player_ref).catch(none) : [],
  ]);
  const tournaments = turnierKarte(rows);
  const encounters = (played: readonly GltaDrawMatchRow[], player: string): Encounter[] =>
    played.flatMap((row) => {
      const match = gltaToTourMatch(row, player, tournaments.get(row.tournament_guid));
      return match ? tourEncounters(match) : [];
    });
  const theirs = encounters(matches, name);
  return {
    name,
    guid,
    oetvPlayerId: identity?.oetvPlayerId ?? null,
    rankings,
    matches,
    tournaments,
    gegner: opponentTallies(theirs),
    myName,
    h2h,
    common: myName ? commonOpponents(encounters(myMatches, myName), theirs) : null,
    chance: winChance({
      myGltaPoints: besteKategorie(myRankings)?.points,
      theirGltaPoints: besteKategorie(rankings)?.points,
    }),
  };
}
