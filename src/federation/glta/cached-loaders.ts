import { backend } from "@/backend/client";
import { type MemoizedLoader, memo } from "@/backend/memo";
import { alleSeiten } from "@/backend/pages";
import { getMyOetvLink } from "../oetv/mirror";
import type { GltaTournamentRow, OetvLinkRow } from "../types";
import { gltaMatchesOf } from "./draw-matches";
import { type GltaLink, getMyGltaLink } from "./link";
import { gltaEntryRankings } from "./players";

export const DRAWS_TTL_MS = 5 * 60_000;
export const TURNIERE_TTL_MS = 10 * 60_000;

// --- Both federations of the account ---

export interface FederationLinks {
  oetv: OetvLinkRow | null;
  glta: GltaLink | null;
  /** Where true, nobody knows whether there is a link. */
  fehler: { oetv: boolean; glta: boolean };
}

export async function ladeVerknuepfung(): Promise<FederationLinks> {
  const [oetv, glta] = await Promise.allSettled([getMyOetvLink(), getMyGltaLink()]);
  return {
    oetv: oetv.status === "fulfilled" ? oetv.value : null,
    glta: glta.status === "fulfilled" ? glta.value : null,
    fehler: { oetv: oetv.status === "rejected", glta: glta.status === "rejected" },
  };
}

export const istGltaVerknuepft = (link: GltaLink | null | undefined): boolean => !!link?.glta_player_ref;

// --- The player shown last ---

type KeyedLoader<Key, T> = { (key: Key): Promise<T>; verwerfen: () => void };

/** Keeps the result of the last key only: these screens show one player, mostly the user. */
function jeSchluessel<Key, T>(name: string, laden: (key: Key) => Promise<T>): KeyedLoader<Key, T> {
  let last: Key;
  const loader: MemoizedLoader<T> = memo(name, () => laden(last), DRAWS_TTL_MS);
  const read = (key: Key) => {
    if (JSON.stringify(key) !== JSON.stringify(last)) loader.verwerfen();
    last = key;
    return loader();
  };
  return Object.assign(read, { verwerfen: loader.verwerfen });
}

/** All draw matches of a player. */
export const ladeGltaDraws = jeSchluessel("ladeGltaDraws", gltaMatchesOf);

/** The singles and the doubles ranking of the player with this profile. */
export const ladeGltaRangliste = jeSchluessel("ladeGltaRangliste", gltaEntryRankings);

// --- Tournaments, without what only their own page shows ---

export type GltaTournamentShort = Pick<
  GltaTournamentRow,
  "guid" | "title" | "date_from" | "date_to" | "city" | "country"
>;

export const ladeGltaTurniere = memo("ladeGltaTurniere", loadTournaments, TURNIERE_TTL_MS);

function loadTournaments(): Promise<GltaTournamentShort[]> {
  return alleSeiten((from, to) =>
    backend
      .from("glta_tournaments")
      .select("guid, title, date_from, date_to, city, country")
      .eq("kind", "tournament")
      .order("guid")
      .range(from, to),
  );
}

export const turnierKarte = <Row extends { guid: string }>(rows: readonly Row[]): Map<string, Row> =>
  new Map(rows.map((row) => [row.guid, row]));

export function verwerfeHomeKontext(): void {
  for (const loader of [ladeGltaDraws, ladeGltaRangliste, ladeGltaTurniere]) loader.verwerfen();
}
