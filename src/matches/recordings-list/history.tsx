import { useRouter } from "expo-router";
import { useDeferredValue, useState } from "react";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { confirm, tell } from "@/platform/dialogs";
import { useLoad } from "@/shell/use-load";
import type { MatchRow, Side } from "@/store/types";
import { discardMatch } from "@/sync/discard";
import { firstRestoreEnded } from "@/sync/first-restore";
import { Segment } from "@/ui/kit/segment";
import { EmptyState, ErrorState, LoadingState } from "@/ui/kit/states";
import { AktionenSheet } from "@/ui/view-kit/actions";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { SearchBox } from "@/ui/view-kit/search-box";
import { PartienListe } from "../card/match-list";
import { namenDerSeite } from "../file/sides";
import { useMatchesChanged } from "../history/use-matches-changed";
import { gespieltAm, isFinished } from "../local-matches";
import { mitMonatsKoepfen } from "../tour-stats/by-month";
import { useLocalMatches } from "../use-local-matches";
import { aufzeichnungen, aufzeichnungsKarte, ladeDetails, type RecordingFilter } from "./recordings";

/** Every finished match that was recorded on this device. */
export function History() {
  const t = useT();
  const { matches, loading, error, reload } = useLocalMatches();
  useMatchesChanged(reload);
  const { data: details, failed } = useLoad(ladeDetails, matches);
  const kommenNoch = useLoad(firstRestoreEnded).loading;
  const [filter, setFilter] = useState<RecordingFilter>("alle");
  const [suche, setSuche] = useState("");
  const gesucht = useDeferredValue(suche);
  const [gewaehlt, setGewaehlt] = useState<MatchRow | null>(null);
  const [offen, setOffen] = useState(false);
  const { laeuft, loeschen } = useLoeschen(reload);

  // Cards that grow while a finger is on them would miss the press.
  const istBereit = details !== null || failed;
  const gezeigt = istBereit ? aufzeichnungen(matches, filter, gesucht) : [];
  const eintraege = mitMonatsKoepfen(gezeigt, gespieltAm, ({ id }) => id);

  return (
    <DetailScreen title={t("va.konto.aufzeichnungen.titel")} fallback="/profile" scroll={false}>
      <PartienListe
        eintraege={eintraege}
        karteVon={(match) => {
          const karte = aufzeichnungsKarte(match, details, t);
          return laeuft.includes(match.id) ? { ...karte, warnung: t("history.deleting") } : karte;
        }}
        onLongPress={(match) => {
          setGewaehlt(match);
          setOffen(true);
        }}
        ListHeaderComponent={
          <View className="gap-3">
            <SearchBox value={suche} onChangeText={setSuche} placeholder={t("history.searchOpponents")} />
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
        ListEmptyComponent={
          loading || !istBereit || (kommenNoch && matches.length === 0) ? (
            <LoadingState inline label={t("common.loading")} />
          ) : error && matches.length === 0 ? (
            <ErrorState
              inline
              title={t("common.error")}
              retryLabel={t("common.retry")}
              onRetry={() => void reload()}
            />
          ) : (
            <Leer gefiltert={matches.some(isFinished)} />
          )
        }
      />
      {gewaehlt ? (
        <Aktionen match={gewaehlt} open={offen} onClose={() => setOffen(false)} onLoeschen={loeschen} />
      ) : null}
    </DetailScreen>
  );
}

function Leer({ gefiltert }: { gefiltert: boolean }) {
  const t = useT();
  if (!gefiltert) return <EmptyState inline icon="history" title={t("history.empty")} />;
  return (
    <EmptyState
      inline
      icon="filter-remove-outline"
      title={t("history.filterEmptyTitle")}
      body={t("history.filterEmptyBody")}
    />
  );
}

interface AktionenProps {
  match: MatchRow;
  open: boolean;
  onClose: () => void;
  onLoeschen: (match: MatchRow) => Promise<void>;
}

function Aktionen({ match, open, onClose, onLoeschen }: AktionenProps) {
  const t = useT();
  const router = useRouter();
  const seite = (side: Side) => namenDerSeite(match, side).join(" / ") || side;
  return (
    <AktionenSheet
      open={open}
      onClose={onClose}
      titel={`${seite("A")} ${t("common.vs")} ${seite("B")}`}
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
          onPress: () => void onLoeschen(match),
        },
      ]}
    />
  );
}

/** Deletes after a question. On a bad connection that takes a while; `laeuft` names the matches meanwhile. */
function useLoeschen(reload: () => Promise<void>) {
  const t = useT();
  const [laeuft, setLaeuft] = useState<readonly string[]>([]);
  const loeschen = async (match: MatchRow) => {
    const isWanted = await confirm({
      title: t("matchDetail.deleteTitle"),
      message: t("matchDetail.deleteBody"),
      yes: t("common.delete"),
      no: t("common.cancel"),
      destructive: true,
    });
    if (!isWanted) return;
    setLaeuft((ids) => [...ids, match.id]);
    const isDone = await discardMatch(match).then(
      () => true,
      () => false,
    );
    if (isDone) await reload();
    setLaeuft((ids) => ids.filter((id) => id !== match.id));
    if (!isDone) await tell(t("common.error"), undefined, t("common.close"));
  };
  return { laeuft, loeschen };
}
