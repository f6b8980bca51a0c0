import { useState } from "react";
import { eigeneKontoId } from "@/backend/account";
import { backend } from "@/backend/client";
import { drawMatchByKey, findDrawMatchByNames, passtDisziplin } from "@/federation/draw-matches";
import { type DrawAnchor, publishRecording, recordingsFor } from "@/federation/recordings";
import { useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { tell } from "@/platform/dialogs";
import { useAuth } from "@/shell/session";
import { useOneAction } from "@/shell/use-one-action";
import type { StatsSnapshot } from "@/social/stats-snapshot";
import type { MatchRow } from "@/store/types";
import { GlassCTA } from "@/ui/glass/glass-cta";
import { GlassPanel } from "@/ui/glass/glass-panel";
import { GTxt } from "@/ui/glass/glass-text";

interface DrawRequest {
  sideA: readonly string[];
  sideB: readonly string[];
  /** The draw match that the recording was made for. */
  tie: DrawAnchor | null;
}

async function nameOfTournament(id: string): Promise<string | null> {
  const { data } = await backend
    .from("oetv_tournaments")
    .select("name")
    .eq("tournament_id", id)
    .maybeSingle();
  return data?.name ?? null;
}

/** The draw match that the user may still publish the recording at. */
async function findPlace({
  sideA,
  sideB,
  tie,
}: DrawRequest): Promise<(DrawAnchor & { name: string }) | null> {
  const account = await eigeneKontoId();
  if (!account) return null;
  const match = tie
    ? await drawMatchByKey(tie.tournamentId, tie.matchKey)
    : await findDrawMatchByNames(sideA, sideB);
  // Two who once met in a doubles draw may have played a singles match now.
  if (!match || !passtDisziplin(match, sideA.length === 1)) return null;
  const { tournament_id: tournamentId, match_key: matchKey, competition } = match;
  const [published, name] = await Promise.all([
    recordingsFor(tournamentId, matchKey).catch(() => []),
    nameOfTournament(tournamentId),
  ]);
  if (published.some(({ recorded_by }) => recorded_by === account)) return null;
  return { tournamentId, matchKey, name: name ?? competition ?? "" };
}

export interface PublishToDrawProps extends DrawRequest {
  match: MatchRow;
  stats: StatsSnapshot | null;
}

/** Offers to show a finished recording at its match in an ÖTV draw. */
export function PublishToDraw({ match, stats, ...asked }: PublishToDrawProps) {
  const t = useT();
  const { session } = useAuth();
  const { busy, run } = useOneAction();
  const [isPublished, setPublished] = useState(false);
  // As text, the request is the same for as long as it asks the same.
  const request = JSON.stringify(asked satisfies DrawRequest);
  const place = useLoad(request, () => findPlace(asked), "once").data;
  if (!place || isPublished) return null;

  const publish = async () => {
    const { name, ...anchor } = place;
    const recorderName: string | undefined = session?.user.user_metadata.display_name;
    const isDone = await run("publish", () =>
      publishRecording({
        ...anchor,
        recorderName: recorderName?.trim() || null,
        scoreSummary: match.score_summary,
        winnerSide: match.winner_side,
        payload: { match, stats },
      }),
    );
    if (!isDone) return;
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
