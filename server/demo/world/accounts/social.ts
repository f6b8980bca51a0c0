/*
 * Puts together the feed from three sources: fixed captions, recent draw results and one recorded
 * doubles. All three become a Post first, so that reactions can be drawn for them in the same way,
 * and only then are they turned into table rows. The likes and comments have to exist before the
 * post rows, which carry their counts. The doubles card is built once and its id is shared by the
 * post, its side members and the contribution.
 */
import type { OetvPlayerMatchRow } from "@/federation/types";
import { lokalerResultKey } from "@/store/result-key";
import { DEMO_ACCOUNTS, type DemoName } from "../../accounts";
import { atClock, inDays, TODAY } from "../days";
import { castPlayer, type Player } from "../players";
import type { Random } from "../random";
import { type Recording, snapshotOf } from "./recordings";

type Visibility = "private" | "friends" | "public";

/**
 * The common shape before a row is written. `fields` holds the columns that only results have and
 * is empty for plain posts, which is also how reactionsTo tells the two apart.
 */
interface Post {
  id: string;
  author: DemoName;
  created_at: string;
  caption: string | null;
  visibility: Visibility;
  fields: Record<string, unknown>;
}

/** What people write under a day. "@" names somebody who is then told. */
const PLAIN: [days: number, author: DemoName, caption: string, visibility?: Visibility][] = [
  [-1, "nora", "Platz 3 ist frisch abgezogen. Wer zuerst kommt, hat ihn!"],
  [-3, "jakob", "Wer spielt mit mir Mixed? @Lena Brandauer ist leider vergeben."],
  [-7, "valentin", "Neue Saiten, alte Rückhand.", "public"],
  [-9, "lena", "Training mit der Mannschaft: zwei Stunden Aufschlag, eine Stunde Kuchen."],
  [-15, "mira", "Three matches, three sunburns. Worth it.", "public"],
  [-21, "sophie", "Erste Einheit nach der Prüfungszeit. Ich spür jeden Muskel."],
  [-30, "lena", "Notiz an mich: Schläger zum Bespannen bringen.", "private"],
];

/**
 * This list and the next need at least three entries each, as a post can get up to three comments
 * and each takes a different one.
 */
const ON_RESULTS = [
  "Stark gespielt!",
  "Revanche am Donnerstag?",
  "Den zweiten Satz hätte ich gern gesehen.",
  "Da war mehr drin, oder?",
  "Nice one!",
];
const ON_POSTS = [
  "Nächstes Mal bin ich dabei.",
  "Kenn ich.",
  "Wann genau?",
  "Haha, ja!",
  "See you on court.",
];

/**
 * Those who may like or comment. It matches the accepted friendships of Lena in profiles.ts; she
 * is not in it herself, so she never reacts to a post.
 */
const FRIENDS_OF_LENA: readonly DemoName[] = ["jakob", "mira", "nora", "sophie", "carla", "review"];
const RESULTS_EACH = 3;
const HALF_HOUR_MS = 1_800_000;

/** The feed: what Lena and her friends have posted, with what others said about it. */
export function socialTables(
  random: Random,
  players: readonly Player[],
  rows: readonly OetvPlayerMatchRow[],
  recordings: readonly Recording[],
) {
  // Captions without a visibility go to friends. The first entry has a second role: `post_tags`
  // tags Lena in it.
  const plain = PLAIN.map(([days, author, caption, visibility = "friends"]) => ({
    ...{ id: random.uuid(), author, caption, visibility, fields: {} },
    created_at: atClock(inDays(days), "19:05"),
  }));
  const results = (["lena", "jakob", "nora", "carla", "review"] as const).flatMap((author) => {
    const { id } = castPlayer(players, author);
    // Doubles and walkovers give no card, but a match that ended by retirement can.
    const played = rows.filter((row) => row.player_id === id && row.single && row.result !== "w.o.");
    // Dates are compared as text, which follows the calendar as long as the year comes first. The
    // slice takes the last three in the order of `rows`, so these are the latest only if `rows`
    // runs from old to new.
    return played
      .filter(({ played_on }) => (played_on ?? "") < TODAY)
      .slice(-RESULTS_EACH)
      .map((row, index) => resultPost(random, author, row, index));
  });
  const card = recordedPost(random, recordings);
  const posts: Post[] = [...plain, ...results, card];
  const { likes, comments } = reactionsTo(random, posts);
  const countOf = (list: { post_id: string }[], id: string) =>
    list.filter((row) => row.post_id === id).length;
  const { lena, nora } = DEMO_ACCOUNTS;
  // NO_RESULT goes under `fields`, so each post has the same columns, with nulls where a plain
  // post has nothing to say. Id, author and the other shared values are spread last and cannot be
  // replaced by `fields`.
  return {
    courts: [{ id: random.uuid(), name: "TC Lindenhof, Platz 3", surface: "Sand", created_by: lena.id }],
    posts: posts.map(({ id, author, created_at, caption, visibility, fields }) => ({
      ...{ ...NO_RESULT, ...fields },
      ...{ id, author_id: DEMO_ACCOUNTS[author].id, created_at, caption, visibility },
      mentions: mentionsIn(caption ?? ""),
      like_count: countOf(likes, id),
      comment_count: countOf(comments, id),
    })),
    post_likes: likes,
    post_comments: comments,
    post_tags: [{ post_id: plain[0]?.id, profile_id: lena.id }],
    // Lena's partner on the recorded doubles may add words of her own.
    post_side_members: [lena, nora].map(({ id }) => ({ post_id: card.id, profile_id: id })),
    post_contributions: [
      {
        id: random.uuid(),
        post_id: card.id,
        author_id: nora.id,
        body: "Beim Matchball hab ich die Augen zugemacht.",
        updated_at: card.created_at,
      },
    ],
  };
}

function reactionsTo(random: Random, posts: readonly Post[]) {
  // A shuffled choice without repeats, so nobody likes or comments on the same post twice. The
  // author is left out: a post by Jakob has five candidates, one by Lena all six. The count drawn
  // may be zero.
  const some = (author: DemoName, most: number) =>
    random.shuffled(FRIENDS_OF_LENA.filter((friend) => friend !== author)).slice(0, random.int(0, most));
  // Nobody else can see a private post, so it gets no reactions and its counts stay at 0.
  const shown = posts.filter(({ visibility }) => visibility !== "private");
  const likes = shown.flatMap(({ id, author }) =>
    some(author, 4).map((friend) => ({ post_id: id, profile_id: DEMO_ACCOUNTS[friend].id })),
  );
  const comments = shown.flatMap(({ id, author, created_at, fields }) => {
    const words = random.shuffled("kind" in fields ? ON_RESULTS : ON_POSTS);
    // Comments follow each other by half an hour: under a post from 19:05 they come at 19:35,
    // 20:05 and 20:35.
    return some(author, 3).map((friend, index) => ({
      id: random.uuid(),
      post_id: id,
      author_id: DEMO_ACCOUNTS[friend].id,
      body: words[index],
      created_at: new Date(Date.parse(created_at) + (index + 1) * HALF_HOUR_MS).toISOString(),
    }));
  });
  return { likes, comments };
}

const NO_RESULT = {
  kind: "post",
  result_key: null,
  source: null,
  played_on: null,
  won: null,
  opponent_name: null,
  result_line: null,
  event_name: null,
  match_id: null,
  stats_snapshot: null,
};

/**
 * `index` is the place among the author's chosen results. Only the first gets a caption, which
 * depends on whether it was won, and the times run 20:10, 20:17, 20:24, so posts from one day do
 * not coincide.
 */
function resultPost(random: Random, author: DemoName, row: OetvPlayerMatchRow, index: number): Post {
  return {
    id: random.uuid(),
    author,
    created_at: atClock(row.played_on ?? "", `20:${10 + index * 7}`),
    caption: index === 0 ? (row.won ? "Läuft." : "Abhaken und weiter.") : null,
    visibility: "friends",
    fields: {
      kind: "result",
      result_key: `oetv:${row.match_key}`,
      source: "oetv",
      played_on: row.played_on,
      won: row.won,
      opponent_name: row.opponent_name,
      result_line: row.result,
      event_name: row.event,
    },
  };
}

/** The card of a doubles match that Lena recorded point by point. */
function recordedPost(random: Random, recordings: readonly Recording[]): Post {
  // Takes the first doubles in the list. It should be one with events, since the card shows
  // statistics drawn from them.
  const recording = recordings.find(({ match }) => match.discipline === "doubles");
  if (!recording) throw new Error("Nobody has recorded a doubles match");
  const { match } = recording;
  // Needs a recorder who played: with a null tracker side, all players would count as opponents,
  // and `won` could not be true for a decided match.
  const opponents = match.players.filter(({ side }) => side !== match.tracker_side);
  return {
    id: random.uuid(),
    author: "lena",
    created_at: match.finished_at ?? "",
    caption: "Doppel am Abend.",
    visibility: "friends",
    fields: {
      kind: "result",
      result_key: lokalerResultKey(match.id),
      source: "local",
      played_on: match.started_at.slice(0, 10),
      won: match.winner_side === match.tracker_side,
      opponent_name: opponents.map(({ display_name }) => display_name).join(" / "),
      result_line: match.score_summary,
      match_id: match.id,
      stats_snapshot: snapshotOf(recording),
    },
  };
}

const mentionsIn = (text: string) =>
  Object.values(DEMO_ACCOUNTS).flatMap(({ id, name }) => {
    const at = text.indexOf(`@${name}`);
    return at < 0 ? [] : [{ i: at, n: name.length + 1, p: id }];
  });
