/*
 * Asks the user to confirm a correction, reopens the match in the store and moves on to its live
 * page.
 */
import type { useRouter } from "expo-router";
import type { Translate } from "@/i18n/translate";
import { tellFailure } from "@/loading/tell-failure";
import { confirm } from "@/platform/dialogs";
import { getMatch } from "@/store/matches";
import { korrekturArt, matchWiederOeffnen } from "./reopen";

export interface Correction {
  t: Translate;
  router: Pick<ReturnType<typeof useRouter>, "replace">;
}

/** Asks, lets an ended match go on and leads to it. */
export async function correctMatch(matchId: string, { t, router }: Correction): Promise<void> {
  // The kind of correction is looked up before asking, because the wording of the question depends
  // on it.
  const isEnding = (await korrekturArt(matchId)) === "ende";
  const isWanted = await confirm({
    title: t("matchDetail.correctTitle"),
    message: t(isEnding ? "matchDetail.correctBodyReopen" : "matchDetail.correctBody"),
    yes: t("common.confirm"),
    no: t("common.cancel"),
  });
  if (!isWanted) return;
  // A failed load becomes null and a failed reopening false, so both end in the same failure
  // message.
  const match = await getMatch(matchId).catch(() => null);
  if (match && (await matchWiederOeffnen(match).catch(() => false))) {
    router.replace({ pathname: "/live/[id]", params: { id: matchId, corrected: "1" } });
    return;
  }
  await tellFailure(null, t);
}
