/*
 * Shows one published recording of a draw match, found by the id in the route. PublishedRecording
 * loads the row and chooses between content, loading, error and empty state; Recording then lays
 * out the row. While the recording is live, the row is reloaded repeatedly, so score and
 * statistics can change under the reader. Statistics may be missing, and names and the lower part
 * of the screen have a fallback for that.
 */
import { useLocalSearchParams, useRouter } from "expo-router";
import { useCallback } from "react";
import { spielerRoute } from "@/backend/identity";
import { dotted } from "@/common/dotted";
import { record } from "@/common/values";
import { publishedMatch } from "@/federation/published-match";
import { aufzeichnungAusZeile } from "@/federation/recording-summary";
import { payloadOf, recordingById } from "@/federation/recordings";
import { rundenName } from "@/federation/rounds";
import type { OetvMatchRecordingRow } from "@/federation/types";
import { fmtDateTime } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { namenDerSeite } from "@/store/side-names";
import { OHNE_WERT } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { EmptyState, LoadingState } from "@/ui/kit/states";
import { LoadError } from "@/ui/loading/load-error";
import { satzLuft } from "@/ui/result-display";
import { ActionRow } from "@/ui/view-kit/action-row";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { InfoNote } from "@/ui/view-kit/info-note";
import { ListCard } from "@/ui/view-kit/list-card";
import { Panel } from "@/ui/view-kit/panel";
import { LIVE_SCORE_MS, useWatched } from "../use-watched";
import { MitschriftKarte } from "./recorded-statistics";

/** What somebody recorded of an ÖTV draw match. */
export function PublishedRecording() {
  const t = useT();
  const { id = "" } = useLocalSearchParams<{ id?: string }>();
  const { data, loading, failed, reload } = useLoad(id || null, () => recordingById(id));
  // Drops the result of reload, as the watcher needs just the end of the promise. useCallback
  // keeps the function the same between renders while reload is the same.
  const follow = useCallback(() => reload().then(() => undefined), [reload]);
  // The last argument is true only for a loaded recording marked live, so a finished one is not
  // followed.
  useWatched(follow, LIVE_SCORE_MS, !!data?.live);
  // Data is checked first, so a row that is present stays visible during a reload or after a
  // failed one. If nothing is loading and nothing has failed, missing data means that the
  // recording is gone.
  return (
    <DetailScreen title={t("draw.recordingTitle")} fallback="/(tabs)/tournaments" scroll={!!data}>
      {data ? (
        <Recording recording={data} />
      ) : loading ? (
        <LoadingState label={t("common.loading")} />
      ) : failed ? (
        <LoadError
          title={t("draw.recordingErrorTitle")}
          body={t("draw.recordingErrorBody")}
          onRetry={reload}
        />
      ) : (
        <EmptyState
          tone="neutral"
          icon="chart-box-outline"
          title={t("draw.recordingGoneTitle")}
          body={t("draw.recordingGoneBody")}
        />
      )}
    </DetailScreen>
  );
}

function Recording({ recording }: { recording: OetvMatchRecordingRow }) {
  const { t, lang } = useI18n();
  // The row is read in two ways: publishedMatch gives tournament, round, place and time, while
  // score, live flag and recorder come from the row directly.
  const match = publishedMatch(recording);
  const { stats: snapshot } = aufzeichnungAusZeile(recording);
  // The snapshot's names take precedence because the statistics below use them as well. Otherwise
  // each side's names are joined, in doubles for example as "Ada / Bo". If one side has no name,
  // the whole line is left out, as half a pairing would mislead.
  const names = snapshot
    ? [snapshot.nameA, snapshot.nameB]
    : (["A", "B"] as const).map((side) => namenDerSeite(match, side).join(" / "));
  // A round that rundenName recognises is translated; any other appears as it was stored.
  const runde = rundenName(match.oetv_round);
  return (
    <>
      <Panel className="gap-1.5">
        <Line
          text={dotted(
            match.oetv_tournament_name,
            match.oetv_competition,
            runde ? t(runde.key, runde.params) : match.oetv_round,
          )}
        />
        <GTxt variant="stat">{satzLuft(recording.score_summary) ?? OHNE_WERT}</GTxt>
        {names.every(Boolean) ? (
          <GTxt variant="vaRow" numberOfLines={2}>
            {names.join(` ${t("common.vs")} `)}
          </GTxt>
        ) : null}
        <Line text={dotted(match.finished_at && fmtDateTime(match.finished_at, lang), match.location_name)} />
      </Panel>
      <Recorder name={recording.recorder_name} />
      {snapshot ? (
        <MitschriftKarte stats={snapshot} regeln={record(payloadOf(recording)?.match)}>
          <GTxt variant="label" accessibilityRole="header">
            {t("matchDetail.statistics")}
          </GTxt>
        </MitschriftKarte>
      ) : (
        <InfoNote text={t(recording.live ? "draw.recordingLive" : "draw.recordingNoStats")} />
      )}
    </>
  );
}

/**
 * An empty text gives no element at all, so the panel's gap does not open around a blank line.
 */
function Line({ text }: { text: string }) {
  if (!text) return null;
  return (
    <GTxt variant="vaMeta" numberOfLines={1}>
      {text}
    </GTxt>
  );
}

/**
 * Names who recorded the match, with a general wording when no name is known. Only if spielerRoute
 * finds a route does the row get a chevron and a press handler; otherwise it is plain text.
 */
function Recorder({ name }: { name: string | null }) {
  const t = useT();
  const router = useRouter();
  const route = spielerRoute(name);
  return (
    <ListCard>
      <ActionRow
        icon="chart-box-outline"
        label={t("draw.by", { name: name || t("draw.someone") })}
        trailing={route ? "chevron" : "none"}
        onPress={route ? () => router.push(route) : undefined}
      />
    </ListCard>
  );
}
