/*
 * Runs the feed, its posts, comments, likes, contributions and courts against a test backend with
 * a real database. One account is signed in; Ben and Cara play the others, Ben being the one who
 * gets blocked. Rows are mostly inserted directly, and then read or changed through the same
 * functions that the app uses. The tests share one server, so each starts from a cleared table of
 * posts and an unblocked Ben.
 */
import { afterAll, beforeEach, expect, test } from "vitest";
import { startSignedIn } from "@/backend/test-backend";
import { signIn } from "../../../server/testing";

const { server, account, insert } = await startSignedIn();
/**
 * Imported only now, after the server has started. Static imports would be hoisted and load these
 * modules before there is a backend for them to use.
 */
const { FEED_SEITE, getFeed, getPost } = await import("./feed");
const { createPost, deletePost, setPostVisibility } = await import("./posts");
const { removeAuthor, withChanges } = await import("./changes");
const { addComment, getComments, getLikers, toggleLike } = await import("./reactions");
const { saveContribution } = await import("./contributions");
const { createCourt, searchCourts } = await import("./courts");
const { blockUser, unblockUser } = await import("../blocks");
const { id: ben } = await signIn(server, "ben@example.org", "Ben");
const { id: cara } = await signIn(server, "cara@example.org", "Cara");

// Only posts and the block are reset. Courts and friendships stay, so a test that counts them
// depends on what ran before it.
beforeEach(async () => {
  await server.db.exec("delete from posts");
  await unblockUser(ben);
});
afterAll(() => server.close());

/**
 * Makes a valid UUID from a small number: id(1) ends in 000000000001. A higher number also sorts
 * higher.
 */
const id = (n: number) => `00000000-0000-4000-8000-${String(n).padStart(12, "0")}`;
/**
 * A public post by Cara unless more says otherwise. All share one creation time, so their order in
 * the feed has to come from something else, the id.
 */
const aPost = (n: number, more: object = {}) => ({
  id: id(n),
  author_id: cara,
  visibility: "public",
  caption: `Post ${n}`,
  mentions: [],
  created_at: "2025-05-03T08:00:00Z",
  like_count: 0,
  comment_count: 0,
  kind: "post",
  ...more,
});
/**
 * Belongs to post 1. Its id starts from 100 to stay apart from the posts, and n becomes the
 * minute, so it must be a single digit.
 */
const comment = (n: number, author_id: string) => ({
  id: id(100 + n),
  post_id: id(1),
  author_id,
  body: `Kommentar ${n}`,
  mentions: [],
  created_at: `2025-05-03T09:0${n}:00Z`,
});

test("pages follow each other without a gap, whoever is blocked", async () => {
  // Index 20 makes Post 21 Ben's. With three posts more than a page holds, the newest page runs
  // down to Post 4 and leaves Posts 3, 2 and 1 for the second.
  const all = Array.from({ length: FEED_SEITE + 3 }, (_, n) =>
    aPost(n + 1, n === 20 ? { author_id: ben } : {}),
  );
  await insert("posts", ...all);
  await blockUser(ben);
  const first = await getFeed();
  // One short, not refilled: the page is cut before blocked authors are taken out, so the cursor
  // still points behind the right post and nothing is skipped.
  expect(first.posts).toHaveLength(FEED_SEITE - 1);
  const second = await getFeed(first.cursor);
  expect(second.posts.map(({ caption }) => caption)).toEqual(["Post 3", "Post 2", "Post 1"]);
  expect(second.cursor).toBeNull();
});

test("a post comes with its newest comments, its likes, tags and co-players' words", async () => {
  await insert("posts", aPost(1, { author_id: account }));
  // Ben's is the newest. Once he is blocked, the two last comments are therefore numbers 2 and 3,
  // not 3 and 4.
  await insert("post_comments", comment(1, cara), comment(2, cara), comment(3, cara), comment(4, ben));
  await insert("post_tags", { post_id: id(1), profile_id: cara });
  await insert("post_side_members", { post_id: id(1), profile_id: account });
  await insert("post_likes", { post_id: id(1), profile_id: cara }, { post_id: id(1), profile_id: ben });
  await saveContribution(id(1), " Danke ", null);
  // The second argument says whether the post is liked already, so false sets a like. With those
  // of Cara and Ben that makes 3.
  await toggleLike(id(1), false);
  await blockUser(ben);
  const [post] = (await getFeed()).posts;
  expect(post).toMatchObject({
    likedByMe: true,
    likeCount: 3,
    canEnrich: true,
    tags: ["Cara"],
    contributions: [{ body: "Danke" }],
    lastComments: [{ body: "Kommentar 2" }, { authorName: "Cara", body: "Kommentar 3" }],
  });
  // A single post comes without its last comments, as its page loads the comments by itself.
  expect(await getPost(id(1))).toEqual({ ...post, lastComments: [] });
  // Ben is blocked and the account's own like is left out, so one name remains although the count
  // stays at 3.
  expect(await getLikers(id(1))).toEqual([{ name: "Cara", avatarUrl: null }]);
  // Likers that cannot be read must be an error, not an empty list. The fault is lifted again
  // before the next toggle, which needs the backend.
  server.faults.set("post_likes", { status: 500 });
  await expect(getLikers(id(1))).rejects.toThrow();
  server.faults.clear();
  await toggleLike(id(1), true);
  expect(await getPost(id(1))).toMatchObject({ likedByMe: false, likeCount: 2 });
});

test("a post of somebody blocked is not there", async () => {
  await insert("posts", aPost(1, { author_id: ben }));
  // Shows that the post can be found at first, so the null below is due to the block alone.
  expect(await getPost(id(1))).not.toBeNull();
  await blockUser(ben);
  expect(await getPost(id(1))).toBeNull();
});

test("whoever is blocked while the feed loads is gone from it, comments included", async () => {
  await insert("posts", aPost(1), aPost(2, { author_id: ben }));
  await insert("post_comments", comment(1, cara), comment(2, ben));
  const posts = await withChanges(async () => {
    const page = await getFeed();
    // Told after the page was read but before the load has ended, so the answer still holds Ben's
    // post and comment. withChanges has to apply the removal to it afterwards.
    removeAuthor(ben);
    return page.posts;
  });
  expect(posts).toMatchObject([{ caption: "Post 1", lastComments: [{ authorName: "Cara" }] }]);
});

test("comments are cut to what is stored, together with their mentions", async () => {
  await insert("posts", aPost(1));
  await expect(addComment(id(1), "  ")).rejects.toThrow("empty");
  await addComment(id(1), `@Ben ${"a".repeat(490)}@Cara`, [
    { i: 0, n: 4, p: ben },
    { i: 495, n: 5, p: cara },
    { i: 496, n: 5, p: cara },
  ]);
  const { comments } = await getComments(id(1));
  const [stored] = comments;
  expect(stored?.body).toHaveLength(500);
  expect(stored?.mentions.map(({ i }) => i)).toEqual([0, 495]);
});

test("a broken post from before there were checks leaves the feed open", async () => {
  // The triggers would refuse such rows, so they are off during the two inserts and on again for
  // the tests that follow.
  await server.db.exec(
    "alter table posts disable trigger refuse; alter table post_comments disable trigger refuse",
  );
  // Mentions that are an object instead of a list, and a time that is no real date: neither may
  // make the feed throw.
  await insert("posts", aPost(1, { mentions: {}, created_at: "infinity" }));
  // Here the list itself is right but its entries are not: one is null, the other has an object
  // where an id belongs.
  await insert("post_comments", { ...comment(1, ben), mentions: [null, { i: 0, n: 2, p: {} }] });
  await server.db.exec(
    "alter table posts enable trigger refuse; alter table post_comments enable trigger refuse",
  );
  const { posts } = await getFeed();
  expect(posts).toMatchObject([{ caption: "Post 1", mentions: [] }]);
  expect((await getComments(id(1))).comments).toMatchObject([{ body: "Kommentar 1", mentions: [] }]);
});

test("only the author changes or deletes a post", async () => {
  await insert("posts", aPost(1));
  // Cara's post is public and can be read, yet a change by somebody else is answered as if it did
  // not exist.
  await expect(setPostVisibility(id(1), "private")).rejects.toThrow("not_found");
  await expect(deletePost(id(1))).rejects.toThrow("not_found");
  await insert("friendships", { requester_id: cara, addressee_id: account, status: "accepted" });
  const own = await createPost({
    caption: "Hallo",
    mentions: [],
    imagePath: null,
    courtId: null,
    visibility: "friends",
    tagProfileIds: [cara],
  });
  await setPostVisibility(own, "private");
  // The author still sees the post after making it private, and the tag survives the change.
  expect(await getPost(own)).toMatchObject({ visibility: "private", tags: ["Cara"] });
  await deletePost(own);
  expect(await getPost(own)).toBeNull();
});

test("what is sent again because the answer was lost is there once", async () => {
  const content = {
    mentions: [],
    imagePath: null,
    courtId: null,
    visibility: "friends",
    tagProfileIds: [],
  } as const;
  // The same id both times: the second call overwrites the first, so one post with the later
  // caption remains.
  for (const caption of ["Hallo", "Hallo!"]) await createPost({ ...content, caption }, id(1));
  // The repeated comment counts once, in the number as well as in the list.
  for (let i = 0; i < 2; i++) await addComment(id(1), "Bravo", [], id(2));
  const { posts } = await getFeed();
  expect(posts).toMatchObject([{ caption: "Hallo!", commentCount: 1, lastComments: [{ body: "Bravo" }] }]);
});

test("courts are found by what their name contains, letter for letter", async () => {
  await createCourt(" Platz 100% Sand ", null);
  await createCourt("Platz 1000", "Sand");
  const names = async (text: string) => (await searchCourts(text)).map(({ name }) => name);
  // As a wildcard, the percent sign would let "Platz 1000" through as well. The stored name has
  // also lost its outer spaces.
  expect(await names("100%")).toEqual(["Platz 100% Sand"]);
  // A blank search sets no filter and finds both courts created above.
  expect(await names(" ")).toHaveLength(2);
});
