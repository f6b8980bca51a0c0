/*
 * Builds duels for cards of GLTA matches, where the chance comes from ranking points instead of
 * ITN ratings. ladeGltaDuellDaten leads the way: it filters the cards, resolves the authors' GLTA
 * names, finds the author's doubles partner in the draws, then reads points for all names
 * involved. The steps run one after another because each needs names found by the one before.
 * People are matched by folded name throughout, and whatever is ambiguous is treated as unknown.
 */
import { backend } from "@/backend/client";
import { ausSichtOderTabelle, rpcOderRueckfall } from "@/backend/fallback";
import { arrayOf, inList } from "@/backend/filters";
import { foldName } from "@/backend/fold-name";
import { holeVollstaendig } from "@/backend/pages";
import { groupBy } from "@/common/group-by";
import { gltaEigeneSeite } from "@/federation/glta/draw-matches";
import { gltaDisziplinAusKategorie } from "@/federation/glta/points";
import { entryRankingRows } from "@/federation/glta/rankings";
import { istKampflos } from "@/federation/rating/itn";
import { bloecke } from "@/federation/rating/load-profiles";
import { gltaChance, mannschaftsStaerke } from "@/federation/rating/win-chance";
import type { GltaDrawMatchRow, GltaRankingRow } from "@/federation/types";
import type { FeedPost } from "../posts/types";
import { type CardDuel, mitCoup, nameUndPartner } from "./card-duel";

type Card = Pick<
  FeedPost,
  "id" | "kind" | "resultKey" | "opponentName" | "scoreSummary" | "won" | "authorId"
>;

/**
 * Drops missing names and those that fold to nothing, and merges spellings that fold alike. The
 * result may therefore be shorter than the input.
 */
const folded = (names: readonly (string | null | undefined)[]): string[] => [
  ...new Set(names.flatMap((name) => foldName(name) || [])),
];

export const istGltaKarte = ({ kind, resultKey, opponentName, scoreSummary }: Omit<Card, "id">): boolean =>
  kind === "result" &&
  !!resultKey?.startsWith("glta:") &&
  !!opponentName?.trim() &&
  !istKampflos(scoreSummary);

// --- Names of the authors ---

interface NameRow {
  id: string;
  glta_player_name: string | null;
}

/** What the GLTA calls these accounts; those that are not linked are missing. */
async function gltaNamenFuer(ids: readonly string[]): Promise<Map<string, string>> {
  const rows = await rpcOderRueckfall(
    "glta_namen_fuer",
    { p_ids: [...ids] },
    (answer: NameRow[] | null) => answer ?? [],
    async () => {
      const { data, error } = await backend.from("profiles").select("id, glta_player_name").in("id", ids);
      if (error) throw error;
      return data;
    },
  );
  // Blank names are left out like missing ones, so a name found in this map is never empty.
  return new Map(
    rows.flatMap(({ id, glta_player_name }) => {
      const name = glta_player_name?.trim();
      return name ? [[id, name] as const] : [];
    }),
  );
}

// --- Partners ---

type DrawSides = Pick<GltaDrawMatchRow, "side_top" | "side_bottom">;

async function drawsOf(names: readonly string[]): Promise<DrawSides[]> {
  // With no doubles among the cards there is nothing to look up, and the read is saved.
  if (names.length === 0) return [];
  // A draw row qualifies as soon as one of the names occurs in it. The rows thus include matches
  // against other people, which gltaPartnerAusZeilen sorts out.
  const { data, error } = await ausSichtOderTabelle(
    "glta_draw_matches_aktuell",
    "glta_draw_matches",
    (from) =>
      backend
        .from(from)
        .select("side_top, side_bottom")
        .overlaps("namen_gefaltet", arrayOf(folded(names)))
        .overrideTypes<DrawSides[], { merge: false }>(),
  );
  if (error) throw error;
  return data;
}

/** With whom somebody played against exactly these two; null when the draws name nobody or several people. */
export function gltaPartnerAusZeilen(
  rows: readonly DrawSides[],
  name: string,
  opponents: readonly string[],
): string | null {
  // Sorting makes the order of the two opponents irrelevant: a card with "Ida Berger / Eva Huber"
  // fits a draw that lists Eva Huber first.
  const pair = folded(opponents).sort().join("|");
  if (opponents.length < 2 || !pair) return null;
  const partners = new Map<string, string>();
  for (const row of rows) {
    const side = gltaEigeneSeite(row, { name, guid: null });
    if (
      !side ||
      folded(side.gegner?.names ?? [])
        .sort()
        .join("|") !== pair
    )
      continue;
    // Takes the author and blank entries off their own side. Only if exactly one name is left does
    // the row say who the partner was.
    const others = (side.self.names ?? []).filter((held) => held.trim() && foldName(held) !== foldName(name));
    // Keyed by folded name, so meeting the same pair twice with one partner still counts as one.
    if (others.length === 1) partners.set(foldName(others[0]), others[0]!.trim());
  }
  return partners.size === 1 ? [...partners.values()][0]! : null;
}

// --- Points ---

const RANKING_COLUMNS = "pub, category, category_label, level, points, name, profile_guid";

type RankingRow = Pick<
  GltaRankingRow,
  "pub" | "category" | "category_label" | "level" | "points" | "name" | "profile_guid"
>;

const GLTA_NAMEN_JE_BLOCK = 30;
/**
 * Serves both as the page size in rankingRows and as the limit at which an answer counts as
 * possibly cut off. The two uses must stay equal, or a full page would not be recognised.
 */
const GLTA_ZEILEN_DECKEL = 1000;

/** All rows of these names. */
export async function holeRanglistenVollstaendig<Row>(
  names: readonly string[],
  fetch: (names: readonly string[], from: number) => Promise<Row[]>,
  blockSize = GLTA_NAMEN_JE_BLOCK,
  mostRows = GLTA_ZEILEN_DECKEL,
): Promise<Row[]> {
  const blocks = bloecke(names, blockSize).map((block) => holeVollstaendig(block, fetch, mostRows));
  return (await Promise.all(blocks)).flat();
}

/**
 * Reads one page: from 0 asks for rows 0 to 999, as range includes both ends. The fixed order
 * matters, since without it successive pages could repeat or miss rows.
 */
async function rankingRows(names: readonly string[], from: number): Promise<RankingRow[]> {
  const { data, error } = await backend
    .from("glta_rankings")
    .select(RANKING_COLUMNS)
    .filter("name_gefaltet", "in", inList(names))
    .order("name_gefaltet")
    .order("pub", { ascending: false })
    .order("category")
    .order("profile_guid")
    .range(from, from + GLTA_ZEILEN_DECKEL - 1);
  if (error) throw error;
  return data;
}

/** Singles points by folded name. Of two players with the same name nobody knows which one played. */
export function gltaPunkteJeName(rows: readonly RankingRow[]): Map<string, number> {
  const points = new Map<string, number>();
  for (const [name, own] of groupBy(rows, (row) => foldName(row.name))) {
    // Rows without a profile_guid add nobody here, so they don't make a name ambiguous by
    // themselves.
    const people = new Set(own.flatMap(({ profile_guid }) => profile_guid || []));
    if (!name || people.size > 1) continue;
    const singles = entryRankingRows(own).find(
      ({ category_label }) => gltaDisziplinAusKategorie(category_label) === "singles",
    );
    // Zero or missing points are left out, and the name then counts as having no known strength.
    if (singles?.points && singles.points > 0) points.set(name, singles.points);
  }
  return points;
}

// --- Duels ---

/** The duels on the cards of GLTA matches. Fails when a read does. */
export async function ladeGltaDuellDaten(posts: readonly Card[]): Promise<Map<string, CardDuel>> {
  const cards = posts.filter(istGltaKarte);
  if (cards.length === 0) return new Map();
  const authors = await gltaNamenFuer([...new Set(cards.map(({ authorId }) => authorId))]);
  const played = cards.map((card) => {
    const { name, partner } = nameUndPartner(card.opponentName);
    return { card, author: authors.get(card.authorId) ?? null, opponents: [name, partner] as const };
  });
  // Only authors of cards with a second opponent and a known GLTA name need the draws.
  const inDoubles = played.flatMap(({ author, opponents }) => (opponents[1] && author) || []);
  const draws = await drawsOf(inDoubles);
  // mine[1] stays empty for singles, for an author without a GLTA name and when the draws give no
  // clear partner.
  const sides = played.map(({ card, author, opponents: [opponent, second] }) => ({
    card,
    mine: [author, author && second && gltaPartnerAusZeilen(draws, author, [opponent!, second])] as const,
    theirs: [opponent, second] as const,
  }));
  // One list for all cards, so a player who appears on several is looked up once.
  const names = folded(sides.flatMap(({ mine, theirs }) => [...mine, ...theirs]));
  const points = gltaPunkteJeName(await holeRanglistenVollstaendig(names, rankingRows));
  // Singles use the first player's points alone. Doubles combine both players; in the tests 400
  // and 400 against 4000 and 4000 gives a chance of about 0.18.
  const strength = ([first, second]: readonly (string | null)[], isDoubles: boolean) => {
    const [one, other] = [first, second].map((name) => points.get(foldName(name)) ?? null);
    return isDoubles ? mannschaftsStaerke(one, other) : (one ?? null);
  };
  return new Map(
    sides.flatMap(({ card, mine, theirs }) => {
      const isDoubles = theirs[1] !== null;
      const [own, other] = [strength(mine, isDoubles), strength(theirs, isDoubles)];
      const erwartung = own === null || other === null ? null : gltaChance(own, other);
      // A singles duel without a chance would tell nothing beyond the post, so the card is left
      // out. A doubles duel is kept because it can still name the partners.
      if (erwartung === null && !isDoubles) return [];
      const duel = {
        quelle: "glta" as const,
        autorItn: null,
        gegnerItn: null,
        autorPartner: mine[1] || null,
        gegnerPartner: theirs[1],
        autorPartnerItn: null,
        gegnerPartnerItn: null,
        delta: null,
        discarded: false,
        erwartung,
      };
      // The outcome comes from the card, as the ranking rows know nothing of the match.
      return [[card.id, mitCoup(duel, card.won)] as const];
    }),
  );
}
