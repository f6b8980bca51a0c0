import type { Disziplin } from "@/federation/discipline";
import {
  type GltaTournamentShort,
  ladeGltaDraws,
  ladeGltaRangliste,
  ladeGltaTurniere,
  turnierKarte,
} from "@/federation/glta/cached-loaders";
import type { GltaPerson } from "@/federation/glta/person";
import { identified } from "@/federation/glta/players";
import type { GltaDrawMatchRow, GltaRankingRow } from "@/federation/types";
import { loadAndKeep, overTheWeekend } from "@/loading/last-known";
import type { Balance } from "@/matches/dossier/figures";
import { type GltaDossierMatch, gltaBilanzImJahr, gltaPartie } from "@/matches/dossier/glta-figures";
import { matchLine } from "@/matches/history/glta-match-line";
import { jahresSchluessel } from "@/matches/tour-stats/by-month";

interface YearRecord {
  jahr: string;
  bilanz: Balance;
}

/** What a player of the tour has achieved. */
export interface GltaStanding {
  /** The singles and the doubles ranking, as far as there are any. */
  rankings: GltaRankingRow[];
  jahre: Record<Disziplin, YearRecord[]>;
}

interface PlayerRows extends GltaPerson {
  rankings: GltaRankingRow[];
  matches: readonly GltaDrawMatchRow[];
  tournaments: ReadonlyMap<string, GltaTournamentShort>;
}

function standingOf({ rankings, matches, tournaments, ...player }: PlayerRows): GltaStanding {
  const partien = matches.flatMap((row) => {
    const line = matchLine(row, player);
    return line ? gltaPartie(row, line, tournaments.get(row.tournament_guid)) : [];
  });
  const jahre = { einzel: jahresBilanzen(partien, "einzel"), doppel: jahresBilanzen(partien, "doppel") };
  return { rankings, jahre };
}

export const standingKey = ({ name, guid }: GltaPerson) => ["glta.standing", guid || name];

/** The standing that the loaded rows tell of. The device remembers it over a tournament. */
export const keepStanding = (player: GltaPerson, load: () => Promise<PlayerRows>): Promise<GltaStanding> =>
  loadAndKeep(standingKey(player), async () => standingOf(await load()), overTheWeekend);

/** Who comes from the player's dossier has read all of this just before. */
export const loadGltaStanding = (given: GltaPerson): Promise<GltaStanding> =>
  keepStanding(given, async () => {
    const player = await identified(given);
    const [rankings, matches, tournaments] = await Promise.all([
      player.guid ? ladeGltaRangliste(player.guid) : [],
      player.name ? ladeGltaDraws(player) : [],
      ladeGltaTurniere(),
    ]);
    return { ...player, rankings, matches, tournaments: turnierKarte(tournaments) };
  });

/** The record of each year in which the player played this discipline, newest first. */
const jahresBilanzen = (matches: readonly GltaDossierMatch[], disziplin: Disziplin): YearRecord[] =>
  [...new Set(matches.flatMap(({ datum }) => jahresSchluessel(datum) ?? []))]
    .sort()
    .reverse()
    .map((jahr) => ({ jahr, bilanz: gltaBilanzImJahr(matches, jahr, disziplin) }))
    .filter(({ bilanz }) => bilanz.partien > 0);
