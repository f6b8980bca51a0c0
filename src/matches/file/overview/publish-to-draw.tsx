/*
 * Asks whether a recording has a place in a draw and, if so, offers to publish it there. The place
 * found by the lookup supplies both the name in the text and the anchor for publishing. After
 * success the local match is marked and the offer disappears.
 */
import { useState } from "react";
import { publishRecording } from "@/federation/recordings";
import { useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { useOneAction } from "@/loading/use-one-action";
import { tell } from "@/platform/dialogs";
import { useAuth } from "@/session/use-auth";
import { updateMatch } from "@/store/matches";
import type { StatsSnapshot } from "@/store/stats-snapshot";
import type { MatchRow } from "@/store/types";
import { GlassCTA } from "@/ui/glass/glass-cta";
import { GlassPanel } from "@/ui/glass/glass-panel";
import { GTxt } from "@/ui/glass/glass-text";
import { type DrawRequest, findDrawPlace } from "./draw-place";

export interface PublishToDrawProps extends DrawRequest {
  match: MatchRow;
  /** Null without recorded points. */
  stats: StatsSnapshot | null;
}

/** Offers to show a finished recording at its match in an ÖTV draw. */
export function PublishToDraw({ match, stats, ...asked }: PublishToDrawProps) {
  const t = useT();
  const { session } = useAuth();
  const { busy, run } = useOneAction();
  // The place was looked up before publishing and would keep the offer visible; this flag takes it
  // away.
  const [isPublished, setPublished] = useState(false);
  // As text, the request is the same for as long as it asks the same.
  const request = JSON.stringify(asked satisfies DrawRequest);
  const place = useLoad(request, () => findDrawPlace(asked), "once").data;
  if (!place || isPublished) return null;

  const publish = async () => {
    // The name is only for display. What remains, tournamentId and matchKey, is the anchor that
    // publishRecording needs.
    const { name, ...anchor } = place;
    const recorderName: string | undefined = session?.user.user_metadata.display_name;
    // The order matters: the match is marked as published only after publishing has succeeded.
    // Marked first, it would keep the mark even if publishing failed.
    const isDone = await run("publish", async () => {
      await publishRecording({
        ...anchor,
        recorderName: recorderName?.trim() || null,
        scoreSummary: match.score_summary,
        winnerSide: match.winner_side,
        payload: { match, stats },
      });
      // Whoever deletes the match deletes it there, too.
      await updateMatch(match.id, (stored) => ({ ...stored, was_published: true, synced: false }));
    });
    // If the action did not get through, the offer stays and can be pressed again.
    if (!isDone) return;
    // Set before the dialog, so that the offer is already gone while the message is open.
    setPublished(true);
    await tell(t("draw.published"), undefined, t("common.close"));
  };

  return (
    <GlassPanel tier="mid" className="gap-3 p-4">
      <GTxt variant="label">{t("draw.publishTitle")}</GTxt>
      <GTxt variant="caption">{t("draw.publishBody", { name: place.name })}</GTxt>
      <GlassCTA quiet label={t(busy ? "common.loading" : "draw.publish")} onPress={() => void publish()} />
    </GlassPanel>
  );
}
