/*
 * Turns one match of the user into a post of kind "result", or renews the card that already stands
 * for it. posteErgebniskarte settles author and key, gathers details from the local record or from
 * the federation depending on the match's source, and hands everything to writeCard. That looks
 * for a card with the same author and key and either updates it or writes a new one. Side members
 * and tags come last, since they need the card's id.
 */
import { eigeneKontoId } from "@/backend/account";
import { backend } from "@/backend/client";
import { foldName } from "@/backend/fold-name";
import { ladeMeinProfil } from "@/backend/my-profile";
import { drawMatchForMe } from "@/federation/draw-matches";
import { meineNuNummer } from "@/federation/finals";
import { fremdeAufzeichnung } from "@/federation/recording-summary";
import type { OetvDrawMatchRow } from "@/federation/types";
import type { MyMatch } from "@/matches/history/my-match";
import { listFriends } from "@/session/inbox";
import { getMatch } from "@/store/matches";
import { type StatsSnapshot, snapshotFor } from "@/store/stats-snapshot";
import type { MatchRow } from "@/store/types";
import { resultKeyOf, schluesselFuer } from "../result-key";
import { contentColumns, tagProfiles } from "./posts";
import type { PostContent } from "./types";

/** What a card tells of its match, beside what every match has. */
interface CardDetails {
  /**
   * Set only for a recorded match that is marked as synced.
   */
  matchId?: string | null;
  /**
   * The draw match found for a federation result; its two keys are stored on the card.
   */
  anchor?: Pick<OetvDrawMatchRow, "tournament_id" | "match_key"> | null;
  trackerName: string | null;
  stats?: StatsSnapshot | null;
  /** The author's partner, where it is a friend. */
  partners?: string[];
}

/**
 * For details that a card can do without: a failed load counts as nothing found.
 */
const orNull = <T>(load: Promise<T | null>): Promise<T | null> => load.catch(() => null);

/** Puts one of the user's matches into the feed, with what they say to it. Null when that was not possible. */
export async function posteErgebniskarte(match: MyMatch, content: PostContent): Promise<string | null> {
  const author = await eigeneKontoId();
  const key = match.source === "local" ? schluesselFuer(match) : resultKeyOf(match);
  // Author and key together identify a card, so without either of them nothing is written.
  if (!author || !key) return null;
  const details = await (match.source === "local" ? recordedDetails : federationDetails)(match, author);
  return details && writeCard(author, key, match, details, content);
}

async function ownName(author: string): Promise<string | null> {
  const profile = await orNull(ladeMeinProfil(author, ["display_name"]));
  return typeof profile?.display_name === "string" ? profile.display_name : null;
}

/**
 * Null when the record is no longer in the store, and then no card is written. The author's own
 * name is looked up only if the record names no recorder.
 */
async function recordedDetails({ akteId }: MyMatch, author: string): Promise<CardDetails | null> {
  const row = akteId ? await getMatch(akteId) : null;
  if (!row) return null;
  const [trackerName, stats, partners] = await Promise.all([
    row.recorder_name ?? ownName(author),
    snapshotFor(row),
    partnersOf(row).catch(() => []),
  ]);
  return { matchId: row.synced ? row.id : null, trackerName, stats, partners };
}

/** The friends who played on the user's side. */
async function partnersOf({ players, tracker_side }: MatchRow): Promise<string[]> {
  // Holds the user's own name as well, so a partner exists only from two names on; with fewer, the
  // friends are not even loaded. Names that fold to nothing drop out. A friend called "Lisa Mayr"
  // matches a player entered as "lisa mayr".
  const names = players
    .filter(({ side }) => side === tracker_side)
    .flatMap(({ display_name }) => foldName(display_name) || []);
  if (names.length < 2) return [];
  return (await listFriends())
    .filter(({ status, name }) => status === "accepted" && names.includes(foldName(name)))
    .map(({ friendId }) => friendId);
}

async function federationDetails(match: MyMatch, author: string): Promise<CardDetails> {
  const [nu, name] = await Promise.all([orNull(meineNuNummer()), ownName(author)]);
  // The draw can be searched by number or by name, so one of them is enough; matches from another
  // source are not looked up at all.
  const isKnown = match.source === "oetv" && (nu !== null || name !== null);
  const anchor = isKnown
    ? await orNull(
        drawMatchForMe({
          nu,
          eigeneNamen: name ? [name] : [],
          gegner: match.opponents,
          playedOn: match.playedOn,
        }),
      )
    : null;
  // Without an anchor there is nothing to look up, and without a recording the tracker stays null
  // instead of naming the author.
  const recording =
    anchor &&
    (await fremdeAufzeichnung({ tournamentId: anchor.tournament_id, matchKey: anchor.match_key }, author));
  return { anchor, trackerName: recording?.name ?? null };
}

// --- The card ---

const posts = () => backend.from("posts");

/**
 * What changesOf has to know of the old card to decide which columns to leave alone.
 */
interface StoredCard {
  id: string;
  tracker_name: string | null;
  has_stats: boolean;
  result_line: string | null;
  won: boolean | null;
}

async function writeCard(
  author: string,
  key: string,
  match: MyMatch,
  details: CardDetails,
  content: PostContent,
): Promise<string | null> {
  const { data: stored, error } = await posts()
    .select("id, tracker_name, has_stats, result_line, won")
    .match({ author_id: author, result_key: key })
    .maybeSingle<StoredCard>();
  // Without an answer there may be a card already, and a second one would be refused.
  if (error) return null;
  // A known card is updated with selected columns only. A new one is upserted on author and key,
  // so if another device has written the card since the look-up, that row is overwritten and no
  // second one appears.
  const written = stored
    ? posts()
        .update(changesOf(stored, match, details, content))
        .eq("id", stored.id)
    : posts().upsert(
        { author_id: author, result_key: key, ...newCard(match, details, content) },
        { onConflict: "author_id,result_key" },
      );
  // A failed write shows here as a missing row and is reported as null, so the caller does not
  // take the card for posted.
  const { data: card } = await written.select("id").maybeSingle<{ id: string }>();
  if (!card) return null;
  await addSideMembers(card.id, [author, ...(details.partners ?? [])]);
  await tagProfiles(card.id, content.tagProfileIds);
  return card.id;
}

/**
 * Empty values become null: no opponents join to an empty string, and an empty playedOn stays
 * empty after the cut. Two opponents become "Max Huber / Ina".
 */
const newCard = (match: MyMatch, details: CardDetails, content: PostContent) => ({
  kind: "result" as const,
  source: match.source,
  played_on: match.playedOn.slice(0, 10) || null,
  won: match.won,
  opponent_name: match.opponents.join(" / ") || null,
  result_line: match.result,
  event_name: match.event,
  match_id: details.matchId ?? null,
  oetv_tournament_id: details.anchor?.tournament_id ?? null,
  oetv_draw_key: details.anchor?.match_key ?? null,
  tracker_name: details.trackerName,
  stats_snapshot: details.stats ?? null,
  image_path: content.imagePath,
  ...contentColumns(content),
});

/**
 * Posting a match again says something new about it, corrects its result and brings it to the top of the feed, also where
 * its card had been taken out.
 */
function changesOf(
  stored: StoredCard,
  { result, won }: MyMatch,
  { trackerName, stats }: CardDetails,
  content: PostContent,
) {
  // A correction needs an old and a new result that differ, as with "6:4 6:4" and then "4:6 4:6".
  // If either is missing, the stored line stays.
  const isCorrected = !!result && stored.result_line !== null && stored.result_line !== result;
  // Spreading a falsy value adds no column, and a column that is left out keeps what is stored. So
  // a posting without a picture keeps the old one, whereas an empty caption does replace the old
  // text. Statistics are replaced only after a correction or where the card had none, and an
  // unknown winner does not erase a known one.
  return {
    ...contentColumns(content),
    created_at: new Date().toISOString(),
    hidden_at: null,
    ...(content.imagePath && { image_path: content.imagePath }),
    ...(!stored.tracker_name && trackerName && { tracker_name: trackerName }),
    ...(stats && (isCorrected || !stored.has_stats) && { stats_snapshot: stats }),
    ...(isCorrected && { result_line: result }),
    ...(won !== null && { won }),
  };
}

/** Never fails: without it, a partner only cannot add to the card. */
async function addSideMembers(postId: string, profileIds: readonly string[]): Promise<void> {
  // Only adds: members from an earlier posting stay, even if the partner is not found this time.
  const rows = [...new Set(profileIds)].map((profile_id) => ({ post_id: postId, profile_id }));
  await backend
    .from("post_side_members")
    .upsert(rows, { onConflict: "post_id,profile_id", ignoreDuplicates: true });
}
