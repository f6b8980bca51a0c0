/*
 * Gathers the figures of the home overview's two standings: an ITN with its change since January,
 * and a GLTA division each for singles and doubles. Both loaders ask their sources side by side
 * and put up with the loss of some. When none that could tell the figure has answered they reject,
 * so that a failed load does not look like a user without a standing.
 */
import {
  type GltaTournamentShort,
  ladeGltaDraws,
  ladeGltaRangliste,
  ladeGltaTurniere,
} from "@/federation/glta/cached-loaders";
import { zuletztGemeldet } from "@/federation/glta/draws";
import { getMyGltaLink, personOfLink } from "@/federation/glta/link";
import { gltaDisziplinAusKategorie, gltaDivisionAusLevel } from "@/federation/glta/points";
import { getMyOetvLink, getOetvStanding, listOetvMatches } from "@/federation/oetv/mirror";
import { itnVerlauf } from "@/federation/rating/itn-history";
import type { GltaDrawMatchRow, GltaRankingRow, OetvLinkRow } from "@/federation/types";
import { heuteLokal } from "@/i18n/formats";
import type { Discipline, GltaDivision } from "@/store/types";

/**
 * Null means not known, which differs from a change of 0.
 */
export interface ItnStanding {
  name: string | null;
  itn: number | null;
  /** Change since the first of January of `jahr`; a negative one is an improvement. */
  seitStart: number | null;
  jahr: number;
}

export interface GltaStanding {
  name: string | null;
  division: GltaDivision | null;
  divisionDoppel: GltaDivision | null;
}

/**
 * Needs the year in the first four characters: "2026-05-01" gives 2026.
 */
export const currentYear = (): number => Number(heuteLokal().slice(0, 4));

export const saisonStart = (jahr: number): string => `${jahr}-01-01`;

/**
 * A missing part leaves no stray space, and a link without names gives null instead of an empty
 * string.
 */
const nameFrom = (link: OetvLinkRow | null): string | null =>
  [link?.firstname, link?.lastname].filter(Boolean).join(" ").trim() || null;

/** The user's official ITN. Either the newest standing or the own matches are enough to tell it. */
export async function itnStandLaden(): Promise<ItnStanding> {
  // With Promise.all a single failure would throw away the other answers, too.
  const [link, standing, rows] = await Promise.allSettled([
    getMyOetvLink(),
    getOetvStanding(),
    listOetvMatches(),
  ]);
  // A failed link is no reason to give up: it costs just the name.
  if (standing.status === "rejected" && rows.status === "rejected") throw standing.reason;
  const jahr = currentYear();
  const series = rows.status === "fulfilled" ? itnVerlauf(rows.value, saisonStart(jahr)) : undefined;
  return {
    name: link.status === "fulfilled" ? nameFrom(link.value) : null,
    itn: (standing.status === "fulfilled" ? standing.value?.itn : null) ?? series?.aktuell ?? null,
    seitStart: series?.seitStart ?? null,
    jahr,
  };
}

/**
 * Undefined is a source that gave no answer; an empty list is an answer.
 */
type Known<T> = T | undefined;

/** The ranking's division, else the one last entered in. */
function gltaDivisions(
  rangliste: Known<readonly Pick<GltaRankingRow, "category_label" | "level">[]>,
  draws: Known<readonly GltaDrawMatchRow[]>,
  turniere: Known<readonly GltaTournamentShort[]>,
): Record<Discipline, GltaDivision | null> {
  const days = new Map((turniere ?? []).map(({ guid, date_from }) => [guid, date_from]));
  const entered = zuletztGemeldet(draws ?? [], days);
  const division = (discipline: Discipline) => {
    const ranked = rangliste?.find((row) => gltaDisziplinAusKategorie(row.category_label) === discipline);
    // A ranking row whose level yields no division counts like no row at all, so the draws still
    // get their turn.
    return gltaDivisionAusLevel(ranked?.level) ?? entered[discipline]?.division ?? null;
  };
  return { singles: division("singles"), doubles: division("doubles") };
}

const known = <T>(load: Promise<T>): Promise<Known<T>> => load.catch(() => undefined);

export async function gltaStandLaden(): Promise<GltaStanding> {
  // Awaited before the rest, because the reference and the name it holds are the arguments of the
  // next loads. If it fails, the whole standing fails.
  const link = await getMyGltaLink();
  const me = personOfLink(link);
  const ref = link?.glta_player_ref;
  // Ranking and draws stay undefined when the link lacks what they are asked with, just as when
  // they fail. Losing the tournaments costs the dates alone.
  const [rangliste, draws, turniere] = await Promise.all([
    ref ? known(ladeGltaRangliste(ref)) : undefined,
    me ? known(ladeGltaDraws(me)) : undefined,
    known(ladeGltaTurniere()),
  ]);
  // No division and no answer are different things.
  if (!rangliste && !draws) throw new Error("no GLTA data");
  const { singles, doubles } = gltaDivisions(rangliste, draws, turniere);
  return { name: me?.name ?? null, division: singles, divisionDoppel: doubles };
}
