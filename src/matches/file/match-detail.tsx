/*
 * Shows one match stored on the device and decides what the page displays: a skeleton, a notice
 * that it is gone, a load error, a locked world or the match itself. The route gives the id and
 * perhaps a tab. A MatchFile created for that id holds the data and does the reading, and the
 * component renders again when its view changes. Only the chosen tab is state of the component
 * itself.
 */
import { useFocusEffect, useLocalSearchParams, useRouter } from "expo-router";
import { useState, useSyncExternalStore } from "react";
import { useT } from "@/i18n/provider";
import { useBackOnline } from "@/loading/use-back-online";
import { useWeltTor } from "@/session/world/use-welt-tor";
import { Button } from "@/ui/kit/button";
import { EmptyState } from "@/ui/kit/states";
import { LoadError } from "@/ui/loading/load-error";
import { backOr } from "@/ui/view-kit/navigation";
import { WeltGesperrt } from "@/ui/world/world-locked";
import { useMatchesChanged } from "../history/use-matches-changed";
import { FILE_FALLBACK, MatchakteRahmen, MatchakteSkelett } from "./frame/frame";
import { MatchFile } from "./match-file";
import { RecordedMatch } from "./recorded-match";
import { reiterAusParams, standardReiter, weltDerAkte } from "./status";
import type { MatchFileTab } from "./types";

/** The page of one match that was recorded or entered on this device. */
export function MatchDetail() {
  const { id, reiter, tab } = useLocalSearchParams<{ id: string; reiter?: string; tab?: string }>();
  // Nothing of one match may reach the next.
  return <OpenedFile key={id} id={id} askedTab={reiterAusParams({ reiter, tab })} />;
}

/**
 * The key set by MatchDetail mounts this anew for another id. Without it, useState would keep the
 * file and tab of the match before.
 */
function OpenedFile({ id, askedTab }: { id: string; askedTab: MatchFileTab | null }) {
  const t = useT();
  const router = useRouter();
  // The initializer keeps one MatchFile for as long as the component is mounted, and with it one
  // queue and one view.
  const [file] = useState(() => new MatchFile(id));
  const view = useSyncExternalStore(file.subscribe, file.current, file.current);
  // Stays null until a tab is asked for or chosen. The default is worked out on render, so it can
  // still change with the record.
  const [tab, setTab] = useState(askedTab);
  const { state, match, record } = view;
  const welt = match && weltDerAkte(match);
  // Hooks must run on each render, so "itn" is asked for until the match is known. The answer
  // counts only once welt is set.
  const gate = useWeltTor(welt ?? "itn");

  const load = () => void file.load();
  // follow loads the match and returns its own unsubscribe, which runs when the screen loses
  // focus. It must stay the same function between renders, or the effect would start over each
  // time.
  useFocusEffect(file.follow);
  useBackOnline(record?.pointsFollow === true, load);
  // Reloads only after an error or while points are outstanding. For a match that is complete, the
  // listener set up by follow is enough.
  useMatchesChanged(() => (state === "error" || record?.pointsFollow) && load());

  if (state === "loading") {
    return (
      <MatchakteRahmen>
        <MatchakteSkelett />
      </MatchakteRahmen>
    );
  }
  if (state === "gone") {
    return (
      <MatchakteRahmen scroll={false}>
        <EmptyState
          tone="neutral"
          icon="trash-can-outline"
          title={t("matchDetail.goneTitle")}
          body={t("matchDetail.goneBody")}
          action={
            <Button variant="dark" label={t("common.back")} onPress={() => backOr(router, FILE_FALLBACK)} />
          }
        />
      </MatchakteRahmen>
    );
  }
  if (state === "error" || !match || !record) {
    return (
      <MatchakteRahmen scroll={false}>
        <LoadError onRetry={load} />
      </MatchakteRahmen>
    );
  }
  // A match without a world is not held back. Until the gate reports that it is locked, the
  // placeholder shows that it is loading.
  if (welt && !gate.bereit) {
    return (
      <MatchakteRahmen>
        <WeltGesperrt laedt={!gate.gesperrt} fallback={FILE_FALLBACK} />
      </MatchakteRahmen>
    );
  }
  return (
    <RecordedMatch
      {...{ file, view, match, record }}
      tab={tab ?? (record.pointsFollow ? "stats" : standardReiter(record.punkte))}
      onTab={setTab}
    />
  );
}
