/*
 * Draws a discard plan as one sentence about the gain and a list of pressable results. All figures
 * come ready from the plan; what is decided here is whether the sentence speaks of what is
 * released now or of what would be possible.
 */
import { useRouter } from "expo-router";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { fmtItn, fmtItnDelta } from "@/federation/rating/itn";
import { fmtDate } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { OHNE_WERT, TABULAR } from "@/ui/display";
import { CHANGE, ItnChangeText } from "@/ui/form-view/itn-change-text";
import { GlassPanel, GlassPressable } from "@/ui/glass/glass-panel";
import { GTxt } from "@/ui/glass/glass-text";
import { itnDeltaStil, setsInText } from "@/ui/result-display";
import { useSemantik } from "@/ui/theme/theme";
import { KartenKopf } from "../card-head";
import type { DiscardCandidate, DiscardPlan } from "./discard-plan";

/** What discarding would bring, and the results that cost most. */
export function DiscardCard({ plan }: { plan: DiscardPlan }) {
  const t = useT();
  // Without candidates there is nothing to promise, so the heading goes too.
  if (plan.kandidaten.length === 0) return null;
  // Any gain that is available now takes precedence, even if more would be possible. With 0.1 now
  // and 0.3 possible the card speaks of 0.1; with 0 now it names 0.3 and uses the text for locked
  // results.
  const isNow = plan.gewinnJetzt > 0;
  // Gain and projected rating must come from the same half of the plan. The gain is a positive
  // number, but a better ITN is a lower one, so it is negated when it is passed on as a change.
  const gain = isNow ? plan.gewinnJetzt : plan.gewinnMoeglich;
  const projected = isNow ? plan.projiziertJetzt : plan.projiziertMoeglich;
  // The projection is null when the player's rating is unknown.
  const p = projected === null ? OHNE_WERT : fmtItn(projected);
  return (
    <View className="gap-2">
      <KartenKopf titel={t("extras.discard")} quelle={t("scope.onlyOetv")} />
      <GlassPanel className="gap-2 p-4">
        <ItnChangeText
          variant="vaRow"
          text={t(isNow ? "extras.discardNow" : "extras.discardLocked", { v: CHANGE, p })}
          delta={-gain}
        />
        {plan.kandidaten.map((candidate) => (
          <Candidate key={candidate.matchKey} candidate={candidate} />
        ))}
      </GlassPanel>
    </View>
  );
}

/**
 * Shows locked results as well as released ones; frei picks the words below the cost.
 */
function Candidate({ candidate }: { candidate: DiscardCandidate }) {
  const { t, lang } = useI18n();
  const router = useRouter();
  const semantik = useSemantik();
  // An undated result has an empty playedOn, which the check below keeps away from the date
  // format.
  const { matchKey, opponent, result, playedOn, tournament, kosten, frei } = candidate;
  return (
    <GlassPressable
      radius={16}
      className="min-h-11 flex-row items-center gap-3 px-3 py-2.5"
      onPress={() => router.push({ pathname: "/oetv/match/[key]", params: { key: matchKey } })}
    >
      <View className="min-w-0 flex-1">
        <GTxt variant="vaRow">{dotted(opponent, setsInText(result))}</GTxt>
        <GTxt variant="vaMeta">{dotted(playedOn && fmtDate(playedOn, lang), tournament)}</GTxt>
      </View>
      <View className="items-end">
        <GTxt variant="vaRow" style={[TABULAR, itnDeltaStil(kosten, semantik)]}>
          {fmtItnDelta(kosten)}
        </GTxt>
        <GTxt variant="vaMeta">{t(frei ? "extras.discardFree" : "extras.discardBlocked")}</GTxt>
      </View>
    </GlassPressable>
  );
}
