/*
 * Shows the finished recordings under month headings, with a search box and a filter above them
 * and a sheet of actions for a card that was pressed long. The matches come from useLocalMatches,
 * what the cards tell beyond them from loadDetails. On each render aufzeichnungen filters and
 * sorts, mitMonatsKoepfen adds the headings, and recordingCard makes the card of a match.
 */
import { useRouter } from "expo-router";
import { useDeferredValue, useState } from "react";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { tellFailure } from "@/loading/tell-failure";
import { useLoad } from "@/loading/use-load";
import { isFinished, playedDay } from "@/store/local-matches";
import { sideName } from "@/store/side-names";
import type { MatchRow } from "@/store/types";
import { discardMatch } from "@/sync/discard";
import { Button } from "@/ui/kit/button";
import { Segment } from "@/ui/kit/segment";
import { EmptyState, LoadingState } from "@/ui/kit/states";
import { LoadError } from "@/ui/loading/load-error";
import { AktionenSheet } from "@/ui/view-kit/actions";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { SearchBox } from "@/ui/view-kit/search-box";
import { MatchList } from "../card/match-list";
import { confirmDiscard } from "../confirm-discard";
import { useMatchesChanged } from "../history/use-matches-changed";
import { mitMonatsKoepfen } from "../tour-stats/by-month";
import { useFirstRestore } from "../use-first-restore";
import { useLocalMatches } from "../use-local-matches";
import { aufzeichnungen, loadDetails, type RecordingFilter, recordingCard } from "./recordings";

/** Every finished match that was recorded on this device. */
export function History() {
  const t = useT();
  const { matches, loading, error, reload } = useLocalMatches();
  const { data: details, failed, reload: reloadDetails } = useLoad("details", loadDetails, "focus");
  const restore = useFirstRestore(reload);
  // The list, its cards and its empty state draw on all three sources, so they are loaded again
  // together, both when matches change and when the user retries.
  const reloadAll = () => Promise.all([reload(), reloadDetails(), restore.reload()]);
  useMatchesChanged(reloadAll);
  const [filter, setFilter] = useState<RecordingFilter>("alle");
  const [search, setSearch] = useState("");
  // The list is filtered by the deferred text, so typing stays fluent while many matches are
  // searched; the box itself shows `search` at once.
  const gesucht = useDeferredValue(search);
  // Kept when the sheet closes, as only `isOpen` turns false: the sheet stays mounted with its
  // match and title instead of vanishing at once.
  const [selected, setSelected] = useState<MatchRow | null>(null);
  const [isOpen, setOpen] = useState(false);

  // Without the user's consent nothing happens. The try covers the reload as well as the discard,
  // so the user hears of a failure in either.
  const loeschen = async (match: MatchRow) => {
    if (!(await confirmDiscard(t))) return;
    try {
      await discardMatch(match);
      // Read again only once the discard is done, or the list could still contain the match.
      await reload();
    } catch (error) {
      await tellFailure(error, t);
    }
  };

  // Cards that grow while a finger is on them would miss the press.
  const isReady = details !== undefined || failed;
  // Empty until the details are there or have failed, so that the loading state shows instead of
  // cards. After a failure without any details the cards are built with null.
  const gezeigt = isReady ? aufzeichnungen(matches, filter, gesucht) : [];
  const eintraege = mitMonatsKoepfen(gezeigt, playedDay, ({ id }) => id);

  // The empty list has four cases, tested in this order: still loading, failed while the device
  // has no match, finished matches that the filter or the search hides, and no finished match yet.
  // A failed restore therefore does not matter as soon as there is any match.
  return (
    <DetailScreen title={t("va.konto.aufzeichnungen.titel")} fallback="/profile" scroll={false}>
      <MatchList
        eintraege={eintraege}
        karteVon={(match) => recordingCard(match, details ?? null, t)}
        onLongPress={(match) => {
          setSelected(match);
          setOpen(true);
        }}
        kopf={
          <View className="gap-3">
            <SearchBox value={search} onChangeText={setSearch} placeholder={t("history.searchOpponents")} />
            <Segment
              options={[
                { value: "alle", label: t("va.konto.aufzeichnungen.filterAlle") },
                { value: "ich", label: t("va.konto.aufzeichnungen.filterIch") },
                { value: "andere", label: t("va.konto.aufzeichnungen.filterAndere") },
              ]}
              value={filter}
              onChange={setFilter}
            />
          </View>
        }
        leer={
          loading || !isReady || (restore.loading && matches.length === 0) ? (
            <LoadingState inline label={t("common.loading")} />
          ) : (error || restore.data === false) && matches.length === 0 ? (
            <LoadError inline onRetry={reloadAll} />
          ) : (
            <Empty gefiltert={matches.some(isFinished)} />
          )
        }
      />
      {selected ? (
        <Actions match={selected} open={isOpen} onClose={() => setOpen(false)} onLoeschen={loeschen} />
      ) : null}
    </DetailScreen>
  );
}

/**
 * Starting a match is offered only if none is finished yet. With `gefiltert` there are some, but
 * the filter or the search leaves none of them.
 */
function Empty({ gefiltert }: { gefiltert: boolean }) {
  const t = useT();
  const router = useRouter();
  if (!gefiltert) {
    return (
      <EmptyState
        inline
        icon="history"
        title={t("history.empty")}
        action={
          <Button
            variant="dark"
            label={t("va.vorbereitung.knopf.starten")}
            onPress={() => router.push("/setup")}
          />
        }
      />
    );
  }
  return (
    <EmptyState
      inline
      icon="filter-remove-outline"
      title={t("history.filterEmptyTitle")}
      body={t("history.filterEmptyBody")}
    />
  );
}

interface ActionsProps {
  match: MatchRow;
  open: boolean;
  onClose: () => void;
  onLoeschen: (match: MatchRow) => Promise<void>;
}

function Actions({ match, open, onClose, onLoeschen }: ActionsProps) {
  const t = useT();
  const router = useRouter();
  return (
    <AktionenSheet
      open={open}
      onClose={onClose}
      titel={`${sideName(match, "P1")} ${t("common.vs")} ${sideName(match, "P2")}`}
      eintraege={[
        {
          label: t("result.share"),
          icon: "share-variant",
          onPress: () => router.push({ pathname: "/share/[id]", params: { id: match.id } }),
        },
        {
          label: t("common.delete"),
          icon: "trash-can-outline",
          destructive: true,
          // Nobody waits for the promise here, as the handler itself tells the user when the
          // discard fails.
          onPress: () => void onLoeschen(match),
        },
      ]}
    />
  );
}
