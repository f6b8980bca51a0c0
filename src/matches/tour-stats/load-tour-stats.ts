import { backend } from "@/backend/client";
import { memo } from "@/backend/memo";
import { keepLast } from "@/common/keep-last";
import { mapInSlices } from "@/common/slices";
import { ladeGltaDraws, ladeGltaTurniere, turnierKarte } from "@/federation/glta/cached-loaders";
import { getMyGltaPerson } from "@/federation/glta/link";
import { getOetvStanding, listOetvMatches, ownRowsRenewed } from "@/federation/oetv/mirror";
import type { OetvMatchRow } from "@/federation/types";
import { heuteLokal } from "@/i18n/formats";
import { type Language, loadLang } from "@/i18n/language";
import { gltaToTourMatch, oetvToTourMatch } from "./tour-match";
import { computeTourStats } from "./tour-stats";
import type { GltaTitle, TourMatch, TourStatsLoad } from "./types";

// --- GLTA titles ---

interface TitleRow {
  tournament_guid: string;
  doubles: boolean;
  partner: string | null;
  tournament_name: string | null;
  date_from: string | null;
  date_to: string | null;
  city: string | null;
  country: string | null;
}

const titleFrom = (row: TitleRow): GltaTitle => ({
  tournamentGuid: row.tournament_guid,
  doubles: row.doubles,
  partner: row.partner,
  tournamentName: row.tournament_name,
  dateFrom: row.date_from,
  dateTo: row.date_to,
  city: row.city,
  country: row.country,
});

/** The titles that the GLTA counts for the player with this name. */
export async function gltaTitel(name: string): Promise<GltaTitle[]> {
  const { data, error } = await backend
    .rpc("glta_titles_for_name", { p_name: name })
    .overrideTypes<TitleRow[], { merge: false }>();
  if (error) throw error;
  return data.map(titleFrom);
}

export const titelGuids = (titles: readonly GltaTitle[]): string[] => [
  ...new Set(titles.map(({ tournamentGuid }) => tournamentGuid)),
];

// --- Both federations ---

/** Counts a failed read as nothing there, and remembers that it failed. */
class Source {
  failed = false;

  async read<T>(load: Promise<T>, instead: T): Promise<T> {
    try {
      return await load;
    } catch {
      this.failed = true;
      return instead;
    }
  }
}

interface GltaLoad {
  name: string | null;
  /** Whether any draw names the user, also for a match yet to be played. */
  known: boolean;
  matches: TourMatch[];
  titel: GltaTitle[];
}

const asTourMatches = keepLast((rows: readonly OetvMatchRow[], lang: Language) =>
  mapInSlices(rows, (row) => oetvToTourMatch(row, lang)),
);

const loadOetv = async (source: Source, lang: Language): Promise<TourMatch[]> =>
  asTourMatches(await source.read(listOetvMatches(), []), lang);

async function loadGlta(source: Source, lang: Language): Promise<GltaLoad> {
  const me = await source.read(getMyGltaPerson(), null);
  if (!me) return { name: null, known: false, matches: [], titel: [] };
  const [draws, tournaments, titel] = await Promise.all([
    source.read(ladeGltaDraws(me), []),
    // Without its tournament a match has no day, so no recording would be recognised as the same match.
    source.read(ladeGltaTurniere(), []),
    source.read(gltaTitel(me.name), []),
  ]);
  const byGuid = turnierKarte(tournaments);
  const matches = draws.flatMap(
    (row) => gltaToTourMatch(row, me, byGuid.get(row.tournament_guid), lang) ?? [],
  );
  return { name: me.name, known: draws.length > 0, matches, titel };
}

async function ladeTourStats(): Promise<TourStatsLoad> {
  const lang = await loadLang().catch(() => "de" as const);
  const source = { oetv: new Source(), glta: new Source() };
  const [oetv, glta, standing] = await Promise.all([
    loadOetv(source.oetv, lang),
    loadGlta(source.glta, lang),
    getOetvStanding().catch(() => null),
  ]);
  const titleKeys = titelGuids(glta.titel);
  const ownItn = standing?.itn ?? null;
  return {
    // Today's form, as every other page tells it.
    stats: computeTourStats([...oetv, ...glta.matches], new Set(titleKeys), ownItn, {
      stichtag: heuteLokal(),
    }),
    sources: { oetv: oetv.length > 0, glta: glta.known },
    quellenFehler: { oetv: source.oetv.failed, glta: source.glta.failed },
    titleKeys,
    titel: glta.titel,
    ownItn,
    gltaName: glta.name,
  };
}

/** All federation matches of the account and the figures over them. */
export const loadTourStats = memo(
  "loadTourStats",
  async (): Promise<TourStatsLoad> => {
    const load = await ladeTourStats();
    // Half a career must not stay on screen longer than the bad connection lasts.
    if (load.quellenFehler.oetv || load.quellenFehler.glta) loadTourStats.verwerfen();
    return load;
  },
  30_000,
);
ownRowsRenewed.subscribe(loadTourStats.verwerfen);
