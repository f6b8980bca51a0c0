import { lokalerKalendertag } from "@/federation/dates";
import { getMyOetvLink, listOetvMatches } from "@/federation/oetv/mirror";
import { ladeFormZeilen, ladeJahrgaenge } from "@/federation/rating/load-profiles";
import { type PlayerModelProfile, profileAusZeilen } from "@/federation/rating/profiles";
import type { OetvDrawMatchRow } from "@/federation/types";
import { heuteLokal } from "@/i18n/formats";
import { headToHead } from "@/players/opponents/head-to-head";
import { itnFuerPartie } from "../match-itn";
import { eigeneSeiteItn, idsOf, isDoublesMatch, namesOf, otherSide } from "./match-state";

/** What is known of the players of a draw match, by their number. */
export interface DrawMatchRatings {
  /** On the day of the match. */
  itn: ReadonlyMap<string, number>;
  profile: ReadonlyMap<string, PlayerModelProfile>;
  jahrgang: ReadonlyMap<string, number | null>;
  /** The user's own singles against the opponent; null in doubles and where the user does not play. */
  duelle: { wins: number; losses: number } | null;
}

export const NO_RATINGS: DrawMatchRatings = {
  itn: new Map(),
  profile: new Map(),
  jahrgang: new Map(),
  duelle: null,
};

const orElse = <T>(load: Promise<T>, instead: T): Promise<T> => load.catch(() => instead);

export const spielerIds = (row: OetvDrawMatchRow): string[] =>
  [...idsOf(row, 1), ...idsOf(row, 2)].flatMap((id) => id?.trim() || []);

async function loadDuels(row: OetvDrawMatchRow): Promise<DrawMatchRatings["duelle"]> {
  if (isDoublesMatch(row)) return null;
  const link = await getMyOetvLink();
  const own = eigeneSeiteItn(row, link?.nu_intern_nr ?? null);
  if (!own) return null;
  const [id] = idsOf(row, otherSide(own));
  const [name] = namesOf(row, otherSide(own));
  if (!id || !name) return null;
  const { wins, losses } = headToHead(await listOetvMatches(), name, id);
  return { wins, losses };
}

/** Never fails: what cannot be read is not known. */
export async function loadRatings(row: OetvDrawMatchRow): Promise<DrawMatchRatings> {
  const ids = spielerIds(row);
  const day = lokalerKalendertag(row.scheduled);
  const [itn, rows, jahrgang, duelle] = await Promise.all([
    orElse(itnFuerPartie(row.tournament_id, row.competition, ids, day), NO_RATINGS.itn),
    orElse(ladeFormZeilen(ids), []),
    orElse(ladeJahrgaenge(ids), new Map<string, number | null>()),
    orElse(loadDuels(row), null),
  ]);
  return { itn, profile: profileAusZeilen(rows, heuteLokal(), jahrgang), jahrgang, duelle };
}
