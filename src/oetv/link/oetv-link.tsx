/*
 * Leads through linking in up to three views: a notice without a session, then the search, then
 * the licence proof once a player is chosen. Which one shows follows from `session` and `player`
 * alone. The screen serves both a first start, where leaving goes on to the next step, and a later
 * visit, where it goes back.
 */
import { useLocalSearchParams, useRouter } from "expo-router";
import { useState } from "react";
import { inTime } from "@/backend/in-time";
import type { OetvPlayerHit } from "@/federation/oetv/player-service";
import { useT } from "@/i18n/provider";
import { useAction } from "@/loading/use-action";
import { naechsterSchritt, schrittErledigt } from "@/session/purpose";
import { useAuth } from "@/session/use-auth";
import { Button } from "@/ui/kit/button";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { backOr } from "@/ui/view-kit/navigation";
import { useStillHere } from "@/ui/view-kit/use-still-here";
import { LicenceProof } from "./licence-proof";
import { NeedsAccount } from "./needs-account";
import { PlayerSearch } from "./player-search";
import { usePlayerSearch } from "./use-player-search";

/**
 * Longest wait for the next step when leaving during a first start.
 */
const NEXT_STEP_WITHIN_MS = 3_000;

/** Links the account to the federation player that the user is. */
export function OetvLink() {
  const t = useT();
  const { session } = useAuth();
  // Any non-empty value marks the first start; it also brings the "later" button in the footer.
  const { erster } = useLocalSearchParams<{ erster?: string }>();
  const leave = useLeave(!!erster);
  // Linking takes a while, and a user who has gone elsewhere meanwhile must not be moved by its
  // late success.
  const isStillHere = useStillHere();
  const search = usePlayerSearch();
  const [player, setPlayer] = useState<OetvPlayerHit | null>(null);
  // Kept here, like the search, so that going back from the proof to the hits loses neither the
  // typed number nor the result.
  const [licence, setLicence] = useState("");
  return (
    <DetailScreen
      keyboard
      scroll={session !== null}
      title={t("oetvLink.title")}
      onBack={player ? () => setPlayer(null) : leave}
      footer={
        erster ? <Button variant="ghost" label={t("glta.deferredPromptLater")} onPress={leave} /> : null
      }
    >
      {!session ? (
        <NeedsAccount />
      ) : player ? (
        <LicenceProof
          player={player}
          licence={licence}
          onLicence={setLicence}
          onLinked={() => isStillHere() && leave()}
        />
      ) : (
        <PlayerSearch search={search} onChoose={setPlayer} />
      )}
    </DetailScreen>
  );
}

/** Leads to the next question of a first start, and otherwise back to where the screen was opened. */
function useLeave(isFirstStep: boolean): () => void {
  const router = useRouter();
  const { run } = useAction();
  // Has to stay below both hooks, which must run in the same order on every render.
  if (!isFirstStep) return () => backOr(router, "/profile");
  return () =>
    void run(async () => {
      // A step that could not be saved as done must not hold the user on this screen.
      await schrittErledigt("oetv").catch(() => undefined);
      const next = await inTime(naechsterSchritt(), NEXT_STEP_WITHIN_MS);
      // Replaces the screen instead of stacking on it, so going back does not return to a finished
      // step.
      router.replace(next === "glta" ? { pathname: "/glta", params: { erster: "1" } } : "/(tabs)");
    });
}
