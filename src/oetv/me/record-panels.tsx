/*
 * Shows a player's official results in three independent panels: the course of the ITN, the tally
 * of matches and the results that could be discarded. Each takes its own part of an
 * OfficialRecord, computes next to nothing and returns null when that part has too little to show.
 * A screen can therefore place them without checking the data first.
 */
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { fmtItn } from "@/federation/rating/itn";
import type { OetvMatchRow } from "@/federation/types";
import { fmtDate } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { OHNE_WERT, TABULAR } from "@/ui/display";
import { CHANGE, ItnChangeText } from "@/ui/form-view/itn-change-text";
import { GTxt } from "@/ui/glass/glass-text";
import { setsInText } from "@/ui/result-display";
import { Panel } from "@/ui/view-kit/panel";
import { ItnCurve } from "./itn-curve";
import type { OfficialRecord } from "./load-official";

/** How the ITN went, from the first settled match to the last. */
export function HistoryPanel({ points, frozen }: Pick<OfficialRecord, "points" | "frozen">) {
  const t = useT();
  const itns = points.map(({ itn }) => itn);
  const [first] = itns;
  const last = itns.at(-1);
  // A single point would make no curve, and first and last would be the same number. The undefined
  // checks also narrow the types for the code below.
  if (first === undefined || last === undefined || itns.length < 2) return null;
  return (
    <Panel className="gap-2">
      <View className="flex-row items-baseline justify-between gap-3">
        <GTxt variant="vaRow" accessibilityRole="header">
          {t("oetv.itnHistory")}
        </GTxt>
        <GTxt variant="vaSub" style={TABULAR}>
          {[first, last].map(fmtItn).join(" → ")}
        </GTxt>
      </View>
      <ItnCurve itns={itns} />
      {frozen ? <GTxt variant="vaSub">{t("oetv.itnHistorySettledOnly")}</GTxt> : null}
    </Panel>
  );
}

export function RecordPanel({ summary }: Pick<OfficialRecord, "summary">) {
  const t = useT();
  const { matches: n, wins: w, losses: l, singles: s, doubles: d, tournaments, opponents } = summary;
  const { avgOpponentItn, winsVsStronger } = summary;
  // Without matches the lines below would be nothing but zeros.
  if (n === 0) return null;
  // Either part may be false: the average when no opponent's ITN is known, the wins when there are
  // none against stronger opponents. If nothing remains, the line is left out.
  const strength = dotted(
    avgOpponentItn !== null && t("oetv.avgOpponentItn", { itn: fmtItn(avgOpponentItn) }),
    winsVsStronger > 0 && t("oetv.winsVsStronger", { n: winsVsStronger }),
  );
  return (
    <Panel className="gap-1">
      <GTxt variant="vaRow" accessibilityRole="header">
        {t("oetv.officialRecord")}
      </GTxt>
      <GTxt variant="vaValue">{t("oetv.recordLine", { w, l, n })}</GTxt>
      <GTxt variant="vaSub">{t("oetv.singlesDoubles", { s, d })}</GTxt>
      <GTxt variant="vaSub">{t("oetv.tournamentsOpponents", { t: tournaments, o: opponents })}</GTxt>
      {strength ? <GTxt variant="vaSub">{strength}</GTxt> : null}
    </Panel>
  );
}

/** Which results the user may set aside, or without any the ones that cost most. */
export function DiscardPanel({ advice }: Pick<OfficialRecord, "advice">) {
  const t = useT();
  // picks are the results that may be discarded, costliest the fallback list when there are none.
  // The sign of approxGain is turned for display because a better ITN is a lower one: a gain of
  // 0.12 appears as a delta of -0.12. Subtracting from 0 also keeps a gain of 0 from becoming -0.
  const { picks, costliest, approxGain } = advice;
  // This decides about the whole panel, even before picks is looked at.
  if (costliest.length === 0) return null;
  return (
    <Panel className="gap-1">
      <GTxt variant="vaRow" accessibilityRole="header">
        {t("oetv.discards")}
      </GTxt>
      {picks.length > 0 ? (
        <ItnChangeText
          variant="vaRow"
          text={t("oetv.discardable", { n: picks.length, delta: CHANGE })}
          delta={0 - approxGain}
        />
      ) : (
        <GTxt variant="vaSub">{t("oetv.noDiscardAllowed")}</GTxt>
      )}
      {(picks.length > 0 ? picks : costliest).map((row) => (
        <CostlyResult key={row.match_key} {...row} />
      ))}
    </Panel>
  );
}

/**
 * One result as a line of date, opponent, sets and its effect on the ITN.
 */
function CostlyResult({ played_on, opponent_name, result, itn_delta }: OetvMatchRow) {
  const { lang } = useI18n();
  const sets = setsInText(result);
  const match = dotted(fmtDate(played_on, lang), opponent_name ?? OHNE_WERT);
  // CHANGE marks the place of the change in the text, while the number goes separately as delta.
  // Without sets the brackets disappear as well, and a missing itn_delta counts as 0.
  return <ItnChangeText text={`${match} ${sets ? `(${sets}) ` : ""}${CHANGE}`} delta={itn_delta ?? 0} />;
}
