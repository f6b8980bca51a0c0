/*
 * Joins what is known around a post with the statistics of its match. The statistics load once the
 * page is shown, and the tracker name that comes with them takes precedence over the one on the
 * post, which in turn decides whether the overview has something to say. With both parts present a
 * switch chooses between them; with one, that part stands alone; with neither, nothing is drawn.
 */
import { useState } from "react";
import { View } from "react-native";
import { statistikAus } from "@/federation/published-stats";
import { useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { MatchStatistics } from "@/matches/statistics/match-statistics";
import type { StatsSnapshot } from "@/store/stats-snapshot";
import { Txt } from "@/ui/kit/text";
import { SegmentsVA } from "@/ui/view-kit/switches";
import type { FeedPost } from "../posts/types";
import { hasOverview, Overview, type OverviewProps } from "./overview";
import { recordedStats } from "./recorded-stats";

type MatchPartProps = Omit<OverviewProps, "trackerName"> & { post: FeedPost };

/** What belongs to a post beside its words, and the statistics of its match where somebody recorded them. */
export function MatchPart(props: MatchPartProps) {
  const t = useT();
  const { post, account } = props;
  const recorded = useLoad(post.id, () => recordedStats(post, account), "once").data;
  const [chosen, choose] = useState<"overview" | "stats">("overview");
  const snapshot = recorded?.snapshot ?? null;
  // Until the load has answered, or when it found no name, the post's own name stands. A name from
  // a recording can therefore make the overview appear later, together with the statistics.
  const trackerName = recorded?.trackerName ?? post.trackerName;
  const isWorthSeeing = hasOverview(post, trackerName, account);
  // Null instead of an element that would draw nothing, because the two returns below decide by it
  // whether a switch is needed.
  const overview = isWorthSeeing ? <Overview {...props} trackerName={trackerName} /> : null;
  if (!snapshot) return overview;
  if (!overview) return <Statistics snapshot={snapshot} />;
  return (
    <View className="gap-4">
      <SegmentsVA
        options={[
          { value: "overview", label: t("matchDetail.overview") },
          { value: "stats", label: t("matchDetail.statistics") },
        ]}
        value={chosen}
        onChange={choose}
      />
      {chosen === "overview" ? overview : <Statistics snapshot={snapshot} />}
    </View>
  );
}

function Statistics({ snapshot }: { snapshot: StatsSnapshot }) {
  const t = useT();
  const stats = statistikAus(snapshot);
  // A snapshot from which no statistics can be made draws nothing, not even the title.
  if (!stats) return null;
  const { nameA, nameB, advanced } = snapshot;
  return (
    <View className="gap-4">
      <MatchStatistics stats={stats} source={snapshot} {...{ nameA, nameB, advanced }}>
        <Txt variant="title">{t("matchDetail.statistics")}</Txt>
      </MatchStatistics>
    </View>
  );
}
