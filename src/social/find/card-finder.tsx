/*
 * Turns link parameters about a played match into a jump to the post about it. The parameters
 * become one search, which runs only for a signed-in account and gets a limited time. A hit
 * replaces this screen with the post, a timeout offers another try, and the other outcomes end in
 * an explanation with ways to go on. Until the outcome is known, and while the jump is under way,
 * the loading state stays up.
 */
import { useIsFocused, useLocalSearchParams, useRouter } from "expo-router";
import { useEffect } from "react";
import { View } from "react-native";
import { inTime } from "@/backend/in-time";
import { useT } from "@/i18n/provider";
import type { TextKey } from "@/i18n/translate";
import { useLoad } from "@/loading/use-load";
import { useAuth } from "@/session/use-auth";
import { Button } from "@/ui/kit/button";
import type { IconName } from "@/ui/kit/icon";
import { EmptyState, LoadingState } from "@/ui/kit/states";
import { LoadError } from "@/ui/loading/load-error";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { dossierZiel } from "@/ui/view-kit/navigation";
import { type CardFinderOutcome, findeErgebnisKarte } from "./find-card";

const FEED = "/feed";
const PATIENCE_MS = 4000;

/**
 * A hit has no text because it leads away, and a guest is added here because the search itself
 * knows nothing of sessions. The timeout is handled apart, since it alone offers a retry.
 */
type Outcome = Exclude<CardFinderOutcome["art"], "treffer"> | "gast";

const REASONS: Record<Outcome, { icon: IconName; title: TextKey; body: TextKey }> = {
  gast: { icon: "lock-outline", title: "find.guestTitle", body: "find.guestBody" },
  kein_konto: { icon: "account-off-outline", title: "find.noAccountTitle", body: "find.noAccountBody" },
  keine_karte: { icon: "card-search-outline", title: "find.noCardTitle", body: "find.noCardBody" },
  blockiert: { icon: "account-cancel-outline", title: "find.blockedTitle", body: "find.blockedBody" },
  unklar: { icon: "help-circle-outline", title: "find.unclearTitle", body: "find.unclearBody" },
};

/** A key that a link gives twice says nothing. */
const textOf = (value: string | string[] | undefined): string => (typeof value === "string" ? value : "");

/** Opens the card about a result that a link from outside names. */
export function ErgebniskarteFinden() {
  const t = useT();
  const router = useRouter();
  const isFocused = useIsFocused();
  const account = useAuth().session?.user.id;
  const params = useLocalSearchParams<Record<string, string | string[]>>();
  const playerId = textOf(params.player_id);
  const wanted = {
    playerId,
    playedOn: textOf(params.played_on),
    result: textOf(params.result),
    opponent: textOf(params.opponent),
  };
  // The key is the wanted values as text, since the object is a new one on each render; without an
  // account it is null. The search itself always answers with an object, so the fallback to "zeit"
  // can only stem from the time limit.
  const { data, loading, reload } = useLoad(
    account ? JSON.stringify(wanted) : null,
    async () => (await inTime(findeErgebnisKarte(wanted), PATIENCE_MS)) ?? { art: "zeit" as const },
    "once",
  );
  const postId = data?.art === "treffer" ? data.postId : null;

  // Waits for focus, so that a late hit does not navigate while another screen is in front.
  // Replacing keeps the finder out of the way back, where it would jump forward again.
  useEffect(() => {
    if (postId && isFocused) router.replace({ pathname: "/post/[id]", params: { id: postId } });
  }, [postId, isFocused]);

  // Undefined stands for "still loading". A missing account decides first, whatever the loader
  // reports.
  const art = account ? (loading ? undefined : data?.art) : "gast";
  return (
    <DetailScreen title={t("find.title")} fallback={FEED} scroll={false}>
      {!art || art === "treffer" ? (
        <LoadingState label={t("find.loading")} />
      ) : art === "zeit" ? (
        <LoadError title={t("find.timeoutTitle")} body={t("find.timeoutBody")} onRetry={reload} />
      ) : (
        <EmptyState
          tone="neutral"
          icon={REASONS[art].icon}
          title={t(REASONS[art].title)}
          body={t(REASONS[art].body)}
          action={
            <View className="mt-2 items-center gap-2">
              {playerId ? (
                <Button
                  variant="dark"
                  label={t("find.toPlayer")}
                  onPress={() => router.replace(dossierZiel(playerId))}
                />
              ) : null}
              <Button variant="ghost" label={t("common.toFeed")} onPress={() => router.replace(FEED)} />
            </View>
          }
        />
      )}
    </DetailScreen>
  );
}
