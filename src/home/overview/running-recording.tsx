import { useRouter } from "expo-router";
import { dotted } from "@/common/dotted";
import { recordingHref } from "@/draw-matches/suggestions";
import { relativeTime } from "@/i18n/formats";
import { useI18n } from "@/i18n/provider";
import { namenDerSeite } from "@/store/side-names";
import type { MatchRow } from "@/store/types";
import { satzLuft } from "@/ui/result-display";
import { ActionRow } from "@/ui/view-kit/action-row";
import { Panel } from "@/ui/view-kit/panel";

/** The way back to a match that is still being recorded. */
export function LaufendeAufzeichnung({ match }: { match: MatchRow }) {
  const { t, lang } = useI18n();
  const router = useRouter();
  const { score_summary, started_at } = match;

  const teams = (["A", "B"] as const).map((side) => namenDerSeite(match, side).join(" / "));
  const paarung = teams.filter(Boolean).join(` ${t("common.vs")} `);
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
