import {
  ladeGltaDraws,
  ladeGltaRangliste,
  ladeGltaTurniere,
  turnierKarte,
} from "@/federation/glta/cached-loaders";
import type { GltaPerson } from "@/federation/glta/person";
import { identified } from "@/federation/glta/players";
import type { GltaRankingRow } from "@/federation/types";
import type { Disziplin } from "@/matches/discipline";
import type { Balance } from "@/matches/dossier/figures";
import { type GltaDossierMatch, gltaBilanzImJahr, gltaPartie } from "@/matches/dossier/glta-figures";
import { jahresSchluessel } from "@/matches/tour-stats/by-month";
import { matchLine } from "../history/glta-match-line";

/** What a player of the tour has achieved. */
export interface GltaStanding {
  /** The singles and the doubles ranking, as far as there are any. */
  rankings: GltaRankingRow[];
  partien: GltaDossierMatch[];
}

/** Who comes from the player's dossier has read all of this just before. */
export async function loadGltaStanding(given: GltaPerson): Promise<GltaStanding> {
  const player = await identified(given);
  const [rankings, rows, tournaments] = await Promise.all([
    player.guid ? ladeGltaRangliste(player.guid) : [],
    player.name ? ladeGltaDraws(player) : [],
    ladeGltaTurniere(),
  ]);
  const byGuid = turnierKarte(tournaments);
  const partien = rows.flatMap((row) => {
    const line = matchLine(row, player);
    return line ? gltaPartie(row, line, byGuid.get(row.tournament_guid)) : [];
  });
  return { rankings, partien };
}

/** The record of each year in which the player played this discipline, newest first. */
export const jahresBilanzen = (
  matches: readonly GltaDossierMatch[],
  disziplin: Disziplin,
): { jahr: string; bilanz: Balance }[] =>
  [...new Set(matches.flatMap(({ datum }) => jahresSchluessel(datum) ?? []))]
    .sort()
    .reverse()
    .map((jahr) => ({ jahr, bilanz: gltaBilanzImJahr(matches, jahr, disziplin) }))
    .filter(({ bilanz }) => bilanz.partien > 0);
