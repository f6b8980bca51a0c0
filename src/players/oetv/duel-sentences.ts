/*
 * Turns a head-to-head record into at most two sentences, rivalry before rating trend, leaving out
 * whichever has nothing to say.
 */
import { compareText } from "@/common/compare-text";
import type { HeadToHeadRecord } from "@/federation/oetv/head-to-head";
import { fmtItn } from "@/federation/rating/itn";
import type { Translate } from "@/i18n/translate";

const RIVALS_FROM = 3;
const MOVED_FROM = 0.001;

/** What the user's official singles against a player amount to. */
export function duelSentences(h2h: HeadToHeadRecord, t: Translate): string[] {
  return [rival(h2h, t), trend(h2h, t)].flatMap((sentence) => sentence ?? []);
}

function rival({ wins: w, losses: l }: HeadToHeadRecord, t: Translate): string | null {
  // Close means at least three duels with at most one win between the sides: 2:1 counts, 3:1 and
  // 1:1 do not.
  if (w + l < RIVALS_FROM || Math.abs(w - l) > 1) return null;
  if (w === l) return t("opp.rivaleGleich", { w, l });
  return t(w > l ? "opp.rivaleVorn" : "opp.rivaleHinten", { w, l });
}

function trend({ list }: HeadToHeadRecord, t: Translate): string | null {
  // The filter yields a new array, so sorting oldest first leaves the record's own list untouched.
  const rated = list
    .filter(({ opponent_itn }) => opponent_itn !== null)
    .sort((a, b) => compareText(a.played_on ?? "", b.played_on ?? ""));
  const from = rated[0]?.opponent_itn;
  const to = rated.at(-1)?.opponent_itn;
  if (rated.length < 2 || from == null || to == null || Math.abs(to - from) < MOVED_FROM) return null;
  const params = { from: fmtItn(from), to: fmtItn(to), n: rated.length };
  // A lower ITN is the stronger one, so 6.5 to 6.2 is an improvement.
  return t(to < from ? "opp.trendBetter" : "opp.trendWorse", params);
}
