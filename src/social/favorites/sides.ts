/*
 * Looks up, for the favourites' results and planned matches, who played beside them, the
 * competition and the opponents' numbers. Four loaders, one for each pairing of federation and
 * kind of match, drop the matches that lack the fields to search by, fetch rows for the rest in
 * bulk and find the right row through a map with a composite key. Their entries are merged into
 * one map under partieSchluessel. ÖTV players are identified by number, GLTA players by name. A
 * loader that fails costs its own entries and not those of the others.
 */
import { backend } from "@/backend/client";
import { ausSichtOderTabelle } from "@/backend/fallback";
import { inList } from "@/backend/filters";
import { alleSeiten, inPages } from "@/backend/pages";
import { groupBy } from "@/common/group-by";
import {
  type FavoriteResult,
  type FavoriteSideInfo,
  type FavoriteUpcoming,
  partieSchluessel,
} from "@/federation/favorite-groups";
import { drawLabelText } from "@/federation/glta/draws";
import {
  eigeneSeite,
  gleicheSeite,
  gltaRundeAus,
  nummernZuNamen,
  seiteHat,
} from "@/federation/side-matching";
import type { GltaDrawMatchRow, OetvDrawMatchRow } from "@/federation/types";

// The favourites' matches name the opponents only. Who played beside whom, and everybody's number, stands in the
// federations' own rows.

/** What is known of one match, by its key. */
type Found = [key: string, info: FavoriteSideInfo][];

const distinct = (values: readonly string[]) => [...new Set(values)];

/** The numbers of a match's opponents, if any is known. */
function numbersOf(
  opponents: readonly string[],
  names: readonly (string | null)[],
  ids: readonly (string | null)[],
): Pick<FavoriteSideInfo, "gegnerIds"> {
  // The list runs parallel to the opponents, with null for a number that is not known. For Eva
  // Huber and Ida Egger with just NU7 known it is [NU7, null]; with none known the field is left
  // out altogether.
  const gegnerIds = nummernZuNamen(opponents, names, ids);
  return gegnerIds.some(Boolean) ? { gegnerIds } : {};
}

// --- ÖTV ---

async function oetvErgebnisSeiten(results: readonly FavoriteResult[]): Promise<Found> {
  const played = results.filter((one) => one.source === "oetv" && one.matchRef && one.playedOn);
  // Dates written year first sort as text in order of time, so the first is the earliest. It
  // bounds the query below, and without one there is nothing to ask.
  const [first] = played.map(({ playedOn }) => playedOn!).sort();
  if (!first) return [];
  // Ordering by player and match key keeps rows from shifting between pages. The query also brings
  // matches of these players that were not asked for, and the map below narrows them down.
  const found = await alleSeiten((from, to) =>
    backend
      .from("oetv_player_matches")
      .select(
        "player_id, match_key, partner_name, opponent_id, opponent_name, opponent_partner_id, opponent_partner_name",
      )
      .filter("player_id", "in", inList(distinct(played.map(({ refKey }) => refKey))))
      .gte("played_on", first)
      .order("player_id")
      .order("match_key")
      .range(from, to),
  );
  const rows = new Map(found.map((row) => [`${row.player_id}|${row.match_key}`, row]));
  return played.flatMap((result): Found => {
    const row = rows.get(`${result.refKey}|${result.matchRef}`);
    if (!row) return [];
    // A blank or missing name leaves the partner field out, so an unknown partner is not reported
    // as an empty list.
    const partner = row.partner_name?.trim();
    const info = {
      ...(partner ? { partner: [partner] } : {}),
      ...numbersOf(
        result.opponents,
        [row.opponent_name, row.opponent_partner_name],
        [row.opponent_id, row.opponent_partner_id],
      ),
    };
    return [[partieSchluessel(result), info]];
  });
}

/**
 * Names and ids belong together by index; an id may be missing where a name is there.
 */
interface DrawSide {
  names: readonly (string | null)[];
  ids: readonly (string | null)[];
}

type DrawnSides = Pick<OetvDrawMatchRow, "side1_ids" | "side1_names" | "side2_ids" | "side2_names">;

/** The player's own side first; null for a match without the player. */
function beideSeiten(row: DrawnSides, player: string): [own: DrawSide, other: DrawSide] | null {
  const side1 = { names: row.side1_names ?? [], ids: row.side1_ids ?? [] };
  const side2 = { names: row.side2_names ?? [], ids: row.side2_ids ?? [] };
  if (side1.ids.includes(player)) return [side1, side2];
  return side2.ids.includes(player) ? [side2, side1] : null;
}

async function oetvAnsetzungSeiten(upcoming: readonly FavoriteUpcoming[]): Promise<Found> {
  const planned = upcoming.filter((one) => one.source === "oetv" && one.matchKey && one.tournamentRef);
  if (planned.length === 0) return [];
  // The two filters apply separately: asking for match a of t1 and match b of t2 also brings match
  // b of t1 if there is one. The map key made of both parts picks the right pair.
  const { data, error } = await backend
    .from("oetv_draw_matches")
    .select("tournament_id, match_key, side1_ids, side1_names, side2_ids, side2_names")
    .filter("tournament_id", "in", inList(distinct(planned.map(({ tournamentRef }) => tournamentRef!))))
    .filter("match_key", "in", inList(distinct(planned.map(({ matchKey }) => matchKey!))));
  // Rejects this loader alone; favoritenSeiten goes on with the others.
  if (error) throw error;
  const rows = new Map(data.map((row) => [`${row.tournament_id}|${row.match_key}`, row]));
  return planned.flatMap((match): Found => {
    const { refKey, matchKey, tournamentRef, opponents } = match;
    const row = rows.get(`${tournamentRef}|${matchKey}`);
    const sides = row && beideSeiten(row, refKey);
    if (!sides) return [];
    const [own, other] = sides;
    // The player is told apart by number and not by spelling. A name without a number counts as a
    // partner with the id null, which keeps partner and partnerIds of equal length.
    const partners = own.names.flatMap((name, i) =>
      own.ids[i] !== refKey && name?.trim() ? { name: name.trim(), id: own.ids[i] ?? null } : [],
    );
    const info = {
      ...(partners.length > 0
        ? { partner: partners.map(({ name }) => name), partnerIds: partners.map(({ id }) => id) }
        : {}),
      ...numbersOf(opponents, other.names, other.ids),
    };
    return [[partieSchluessel(match), info]];
  });
}

// --- GLTA ---

type GltaRow = Pick<
  GltaDrawMatchRow,
  "tournament_guid" | "draw_no" | "round" | "match_idx" | "draw_label" | "side_top" | "side_bottom"
>;

interface WantedRows {
  guid: string;
  /** A draw or a round of the tournament. */
  number: number;
}

/** The matches of these draws, or of these rounds, one question a tournament. */
async function gltaRows(column: "draw_no" | "round", wanted: readonly WantedRows[]): Promise<GltaRow[]> {
  // The tournaments are asked at the same time, and one that fails rejects the whole call. An
  // empty list of wanted rows sends no query and gives an empty list.
  const answers = await Promise.all(
    [...groupBy(wanted, ({ guid }) => guid)].map(async ([guid, ofTournament]) => {
      const numbers = [...new Set(ofTournament.map(({ number }) => number))];
      // The query is a function of the relation's name, so that the same one can run against
      // either of the two.
      const { data, error } = await ausSichtOderTabelle(
        "glta_draw_matches_aktuell",
        "glta_draw_matches",
        (relation) =>
          inPages((from, to) =>
            backend
              .from(relation)
              .select("tournament_guid, draw_no, round, match_idx, draw_label, side_top, side_bottom")
              .eq("tournament_guid", guid)
              .in(column, numbers)
              .order("draw_no")
              .order("round")
              .order("match_idx")
              .range(from, to)
              .overrideTypes<GltaRow[], { merge: false }>(),
          ),
      );
      if (error) throw error;
      return data ?? [];
    }),
  );
  return answers.flat();
}

function gltaInfo({ side_top, side_bottom, draw_label }: GltaRow, player: string | null): FavoriteSideInfo {
  // eigeneSeite gives nothing both for a player alone on the side and for one who is not on it.
  // Asking the bottom side next finds the partner of a player drawn there, and in singles the list
  // stays empty.
  const partner = eigeneSeite(side_top.names, player);
  return {
    partner: partner.length > 0 ? partner : eigeneSeite(side_bottom?.names, player),
    bewerb: drawLabelText(draw_label),
  };
}

async function gltaErgebnisSeiten(results: readonly FavoriteResult[]): Promise<Found> {
  // The draw number is compared with null and not tested for truth, so a draw 0 would pass.
  const played = results.filter(
    (one) => one.source === "glta" && one.tournamentRef && one.matchRef && one.drawNo !== null,
  );
  const rows = await gltaRows(
    "draw_no",
    played.map(({ tournamentRef, drawNo }) => ({ guid: tournamentRef!, number: drawNo! })),
  );
  // A matchRef is draw, round and index joined by slashes: 3/1/0 in tournament g is looked up as
  // g|3/1/0. The tournament has to be in the key because the same numbers can recur in another.
  const byRef = new Map(
    rows.map((row) => [`${row.tournament_guid}|${row.draw_no}/${row.round}/${row.match_idx}`, row]),
  );
  return played.flatMap((result): Found => {
    const row = byRef.get(`${result.tournamentRef}|${result.matchRef}`);
    return row ? [[partieSchluessel(result), gltaInfo(row, result.playerName)]] : [];
  });
}

async function gltaAnsetzungSeiten(upcoming: readonly FavoriteUpcoming[]): Promise<Found> {
  // Planned matches are searched by round and not by draw. gltaRundeAus reads the number from the
  // round's text, such as 2 from R2; without it, or without a player name, there is nothing to
  // search by.
  const planned = upcoming.flatMap((match) => {
    const number = gltaRundeAus(match.roundInfo);
    const { source, tournamentRef: guid, playerName: player } = match;
    return source === "glta" && guid && player && number !== null ? { match, guid, player, number } : [];
  });
  const rows = groupBy(await gltaRows("round", planned), (row) => `${row.tournament_guid}|${row.round}`);
  return planned.flatMap(({ match, guid, player, number }): Found => {
    // A round number spans the draws of a tournament, so the rows are narrowed to those with the
    // player on one side and the named opponents on the other, whichever way round they were
    // drawn.
    const candidates = (rows.get(`${guid}|${number}`) ?? []).filter(({ side_top, side_bottom }) => {
      const [top, bottom] = [side_top.names, side_bottom?.names];
      return (
        (seiteHat(top, player) && gleicheSeite(bottom, match.opponents)) ||
        (seiteHat(bottom, player) && gleicheSeite(top, match.opponents))
      );
    });
    const [only, ...more] = candidates;
    // Two fitting rows, as when the same pairing meets in two draws, cannot be told apart, and no
    // entry is better than a wrong partner.
    if (!only || more.length > 0) return [];
    return [[partieSchluessel(match), gltaInfo(only, player)]];
  });
}

// --- Both ---

/** Partners, competitions and numbers for the favourites' matches. What cannot be read is left out. */
export async function favoritenSeiten(
  results: readonly FavoriteResult[],
  upcoming: readonly FavoriteUpcoming[],
): Promise<Map<string, FavoriteSideInfo>> {
  // allSettled does not reject, so on a failure the caller gets a shorter map and cannot tell from
  // it whether a match was not found or its query failed.
  const parts = await Promise.allSettled([
    oetvErgebnisSeiten(results),
    oetvAnsetzungSeiten(upcoming),
    gltaErgebnisSeiten(results),
    gltaAnsetzungSeiten(upcoming),
  ]);
  return new Map(parts.flatMap((part) => (part.status === "fulfilled" ? part.value : [])));
}
