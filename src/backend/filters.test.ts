/*
 * Stores two rows and runs filters built from `quoteValue`, `inList`, `arrayOf` and
 * `searchPattern` against them. One name is full of characters with a meaning in filters, the
 * other is what that name could match if some of them acted as wildcards. A helper that escapes
 * too little finds the wrong row or makes the request fail.
 */
import { expect, test } from "vitest";
import { phonesWithBackend } from "@/sync/test-phone";
import { arrayOf, inList, quoteValue, searchPattern } from "./filters";

const world = phonesWithBackend();

// Everything that means something to the backend's filters.
const ODD = String.raw`A*b_c%d\e"f,g(h){i}.½|'`;
const KEYS = ["odd", "other"];

test("text from outside finds itself and nothing else", async () => {
  const { backend } = (await world.phone()).app;
  for (const [key, name] of [
    ["odd", ODD],
    ["other", "AxbXcYdZe"],
  ]) {
    await world.rows(
      "insert into public.oetv_draw_matches (tournament_id, match_key, competition, side1_names) values ('t', $1, $2, $3)",
      key,
      name,
      [name, "Berta"],
    );
  }
  const rows = () => backend.from("oetv_draw_matches").select("match_key").order("match_key");
  const name = quoteValue(ODD);
  const names = quoteValue(arrayOf([ODD]));
  // The last character is cut off to show that a pattern also matches part of a column.
  const pattern = quoteValue(searchPattern(ODD.slice(0, -1)));
  // Unescaped, `a*b` would be a regular expression matching any b, hence both rows; escaped, it
  // finds only the real asterisk.
  const finds: [PromiseLike<{ data: unknown }>, string[]][] = [
    [rows().eq("competition", ODD), ["odd"]],
    [rows().filter("competition", "in", inList([ODD, "nobody"])), ["odd"]],
    [rows().contains("side1_names", arrayOf([ODD, "Berta"])), ["odd"]],
    [rows().overlaps("side1_names", arrayOf([ODD, "nobody"])), ["odd"]],
    [rows().regexIMatch("competition", searchPattern(ODD.toLowerCase())), ["odd"]],
    [rows().regexIMatch("competition", searchPattern("a*b")), ["odd"]],
    [rows().regexIMatch("competition", searchPattern("axb")), ["other"]],
    [rows().regexIMatch("competition", searchPattern("")), KEYS],
    [rows().or(`competition.eq.${name},match_key.eq.nobody`), ["odd"]],
    [rows().or(`side1_names.cs.${names},side1_names.ov.${names}`), ["odd"]],
    [
      rows().or(`competition.imatch.${pattern},and(match_key.eq.other,competition.in.${inList([ODD])})`),
      ["odd"],
    ],
  ];
  for (const [request, keys] of finds) {
    // `toMatchObject` compares array lengths too, so one row too many fails as well.
    expect(await request).toMatchObject({ error: null, data: keys.map((match_key) => ({ match_key })) });
  }
});
