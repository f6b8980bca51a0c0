import { useRouter } from "expo-router";
import { dotted } from "@/common/dotted";
import { satzLuft } from "@/federation/result-display";
import { relativeTime } from "@/i18n/formats";
import { useI18n } from "@/i18n/provider";
import { recordingHref } from "@/recording/fixtures/suggestions";
import type { MatchRow, Side } from "@/store/types";
import { ActionRow } from "@/ui/view-kit/action-row";
import { Panel } from "@/ui/view-kit/panel";

/** The way back to a match that is still being recorded. */
export function LaufendeAufzeichnung({ match }: { match: MatchRow }) {
  const { t, lang } = useI18n();
  const router = useRouter();
  const { players, score_summary, started_at } = match;

  const team = (side: Side) =>
    players
      .filter((player) => player.side === side)
      .map(({ display_name }) => display_name)
      .join(" / ");
  const paarung = [team("A"), team("B")].filter(Boolean).join(` ${t("common.vs")} `);
  const score = satzLuft(score_summary);
  const stand =
    score && started_at && t("va.ueberblick.laufend.stand", { score, time: relativeTime(started_at, lang) });
  return (
    <Panel className="py-1">
      <ActionRow
        icon="record-circle-outline"
        label={t("va.gemeinsam.aufzeichnungLaeuft")}
        caption={dotted(paarung, stand)}
        accessibilityLabel={`${t("va.gemeinsam.aufzeichnungFortsetzen")}: ${paarung}`}
        divider={false}
        onPress={() => router.push(recordingHref(match))}
      />
    </Panel>
  );
}
