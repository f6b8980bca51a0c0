/*
 * Draws a row that leads back to a match still being recorded, with its players, its score and the
 * time since it began. The score is worked out by replaying the match's stored events.
 */
import { useRouter } from "expo-router";
import { dotted } from "@/common/dotted";
import { recordingHref } from "@/draw-matches/suggestions";
import { reduce } from "@/engine/replay";
import { formatScore } from "@/engine/score-text";
import { useT } from "@/i18n/provider";
import { useAge } from "@/i18n/use-today";
import { useLoad } from "@/loading/use-load";
import { getEvents } from "@/store/events";
import { configFromRow } from "@/store/match-config";
import { namenDerSeite } from "@/store/side-names";
import type { MatchRow } from "@/store/types";
import { satzLuft } from "@/ui/result-display";
import { ActionRow } from "@/ui/view-kit/action-row";
import { Panel } from "@/ui/view-kit/panel";

/**
 * Replay and text must use the same config, since it holds the rules by which the events are
 * counted.
 */
async function runningScore(match: MatchRow): Promise<string> {
  const config = configFromRow(match);
  const log = await getEvents(match.id);
  return formatScore(
    config,
    reduce(
      config,
      log.map(({ event }) => event),
    ),
  );
}

/** The way back to a match that is still being recorded. */
export function LaufendeAufzeichnung({ match }: { match: MatchRow }) {
  const t = useT();
  const router = useRouter();
  // The match id in the key gives each match its own score. Until one is there, null leaves the
  // rest of the caption standing.
  const { data: score = null } = useLoad(["running score", match.id], () => runningScore(match), "focus");

  // Partners are joined by a slash. A side without names becomes an empty text and is dropped, so
  // no "vs" is left dangling beside a single side.
  const teams = (["A", "B"] as const).map((side) => namenDerSeite(match, side).join(" / "));
  const paarung = teams.filter(Boolean).join(` ${t("common.vs")} `);
  const time = useAge(match.started_at, true);
  const begun = time && t("va.ueberblick.laufend.begonnen", { time });
  return (
    <Panel className="py-1">
      <ActionRow
        icon="record-circle-outline"
        label={t("va.gemeinsam.aufzeichnungLaeuft")}
        caption={dotted(paarung, satzLuft(score), begun)}
        accessibilityLabel={`${t("va.gemeinsam.aufzeichnungFortsetzen")}: ${paarung}`}
        divider={false}
        onPress={() => router.push(recordingHref(match))}
      />
    </Panel>
  );
}
