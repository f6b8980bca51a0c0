import { itnFuerPartie } from "@/draw-matches/match-itn";
import { headToHead } from "@/federation/oetv/head-to-head";
import { getMyOetvLink, listOetvMatches } from "@/federation/oetv/mirror";
import { formTagFuer, ladeFormZeilen, ladeJahrgaenge } from "@/federation/rating/load-profiles";
import { type PlayerModelProfile, profileAusZeilen } from "@/federation/rating/profiles";
import type { OetvDrawMatchRow } from "@/federation/types";
import { viennaDay } from "@/i18n/dates";
import { eigeneSeiteItn, idsOf, isDoublesMatch, namesOf, otherSide } from "./match-state";

interface Duels {
  wins: number;
  losses: number;
}

/** What is known of the players of a draw match on its day, by their number. */
export interface DrawMatchRatings {
  itn: ReadonlyMap<string, number>;
  profile: ReadonlyMap<string, PlayerModelProfile>;
  jahrgang: ReadonlyMap<string, number | null>;
  /** The user's singles against the opponent before; null in doubles and where the user does not play. */
  duelle: Duels | null;
  /** The same with those since. */
  bilanz: Duels | null;
}

export const NO_RATINGS: DrawMatchRatings = {
  itn: new Map(),
  profile: new Map(),
  jahrgang: new Map(),
  duelle: null,
  bilanz: null,
};

export const spielerIds = (row: OetvDrawMatchRow): string[] =>
  [...idsOf(row, 1), ...idsOf(row, 2)].flatMap((id) => id?.trim() || []);

/** Whether ITN and form of everybody in the match are known. */
export const areAllRated = (row: OetvDrawMatchRow, { itn, profile }: DrawMatchRatings): boolean =>
  spielerIds(row).every((id) => itn.has(id) && profile.has(id));

const NO_DUELS = { duelle: null, bilanz: null };

async function loadDuels(
  row: OetvDrawMatchRow,
  day: string,
): Promise<Pick<DrawMatchRatings, "duelle" | "bilanz">> {
  if (isDoublesMatch(row)) return NO_DUELS;
  const link = await getMyOetvLink();
  const own = eigeneSeiteItn(row, link?.nu_intern_nr ?? null);
  if (!own) return NO_DUELS;
  const [id] = idsOf(row, otherSide(own));
  const [name] = namesOf(row, otherSide(own));
  if (!id || !name) return NO_DUELS;
  const { list, wins, losses } = headToHead(await listOetvMatches(), name, id);
  const before = list.filter(({ played_on }) => (played_on ?? "") < day);
  return { duelle: headToHead(before, name, id), bilanz: { wins, losses } };
}

/** Never fails: what cannot be read is not known. */
export async function loadRatings(row: OetvDrawMatchRow): Promise<DrawMatchRatings> {
  const ids = spielerIds(row);
  const day = viennaDay(row.scheduled);
  const formTag = formTagFuer(day);
  const [itn, rows, jahrgang, duels] = await Promise.all([
    itnFuerPartie(row.tournament_id, row.competition, ids, day).catch(() => NO_RATINGS.itn),
    ladeFormZeilen(ids).catch(() => []),
    ladeJahrgaenge(ids).catch(() => new Map<string, number | null>()),
    loadDuels(row, formTag).catch(() => NO_DUELS),
  ]);
  return { itn, profile: profileAusZeilen(rows, formTag, jahrgang), jahrgang, ...duels };
}
