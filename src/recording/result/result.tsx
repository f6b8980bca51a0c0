/*
 * Opens the file of the match named in the route, follows it while the screen has focus, and shows
 * loading, an error or the summary according to its state. A signed-in user's match that is not
 * yet synced is backed up once without being asked. The summary also waits for the gate of the
 * match's world.
 */
import { useFocusEffect, useLocalSearchParams, useRouter } from "expo-router";
import { useLayoutEffect, useRef, useState, useSyncExternalStore } from "react";
import { useT } from "@/i18n/provider";
import { MatchFile } from "@/matches/file/match-file";
import { weltDerAkte } from "@/matches/file/status";
import { useAuth } from "@/session/use-auth";
import { useWeltTor } from "@/session/world/use-welt-tor";
import { AppBar } from "@/ui/kit/app-bar";
import { Button } from "@/ui/kit/button";
import { Screen } from "@/ui/kit/screen";
import { EmptyState, LoadingState } from "@/ui/kit/states";
import { WeltGesperrt } from "@/ui/world/world-locked";
import { ResultSummary } from "./result-summary";

const HOME = "/(tabs)";
const NO_EDGES = [] as const;

/** How a match ended, right after it did. */
export function Result() {
  // The id is the key, so another match mounts a new component with its own file, its own view and
  // a fresh backup mark.
  const { id } = useLocalSearchParams<{ id: string }>();
  // Nothing of one match may reach the next.
  return <OpenedResult key={id} id={id} />;
}

function OpenedResult({ id }: { id: string }) {
  const t = useT();
  const router = useRouter();
  const { session } = useAuth();
  // The initializer runs once per mount; a file made on each render would lose its state and its
  // subscribers.
  const [file] = useState(() => new MatchFile(id));
  const view = useSyncExternalStore(file.subscribe, file.current, file.current);
  const { state, match, record } = view;
  const world = match && weltDerAkte(match);
  // A hook cannot be skipped while the match is still loading, so "itn" fills in. The gate's
  // answer counts just where world is set.
  const gate = useWeltTor(world ?? "itn");
  const isBackedUp = useRef(false);

  // Also on the way back from the picture, where the photo may have changed.
  useFocusEffect(file.follow);

  // The comparison with false matters: while there is no match the value is undefined, and nothing
  // may be backed up yet.
  const needsBackup = state === "ready" && match?.synced === false && session !== null;
  // Before the screen is painted, which would otherwise offer for a moment to save the match.
  useLayoutEffect(() => {
    // The mark is set before the backup starts and is never taken back. If the backup fails and
    // the match stays unsynced, a later run of this effect does not try again; that is left to the
    // retry button on the backup card.
    if (!needsBackup || isBackedUp.current) return;
    isBackedUp.current = true;
    void file.backUp();
  }, [needsBackup, file]);

  if (state === "loading") {
    return (
      <Screen glass>
        <LoadingState label={t("common.loading")} />
      </Screen>
    );
  }
  // A file that is ready but lacks the match or its evaluation ends here too, so the summary below
  // gets both. Retrying loads the same file again.
  if (state !== "ready" || !match || !record) {
    return (
      <Screen glass>
        <EmptyState
          icon="alert-circle-outline"
          title={t("common.error")}
          action={
            <>
              <Button label={t("common.retry")} onPress={() => void file.load()} />
              <Button variant="ghost" label={t("common.back")} onPress={() => router.replace(HOME)} />
            </>
          }
        />
      </Screen>
    );
  }
  return (
    <Screen glass>
      <AppBar onClose={() => router.replace(HOME)} />
      <Screen edges={NO_EDGES} scroll>
        {world && !gate.bereit ? (
          <WeltGesperrt laedt={!gate.gesperrt} fallback={HOME} />
        ) : (
          <ResultSummary {...{ file, view, match, record }} />
        )}
      </Screen>
    </Screen>
  );
}
