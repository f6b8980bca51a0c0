/*
 * Draws one professional match as a row: names and caption on the left, score and sets on the
 * right. The texts are made once, then used both for display and for the label given to Spoken, so
 * that what is seen and what is read out agree.
 */
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { fmtTime } from "@/i18n/formats";
import type { Language } from "@/i18n/language";
import { useT } from "@/i18n/provider";
import { OHNE_WERT, vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { Spoken } from "@/ui/primitives/spoken";
import { satzLuft } from "@/ui/result-display";
import { useAccent } from "@/ui/theme/readable-colours";
import type { ProMatch } from "./load-pro-matches";

/** Marks what is being played right now. */
export function LiveDot() {
  return <View className="size-1.5 rounded-full" style={{ backgroundColor: useAccent() }} />;
}

/** One match of the professional tours. */
export function ProZeile({ match, lang }: { match: ProMatch; lang: Language }) {
  const t = useT();
  const { p1Name, p2Name, setsP1, setsP2, status, stale } = match;
  // A live match that is stale keeps its place in this branch, but gets another caption and loses
  // the dot.
  const isLive = status === "live";
  // `||` and not `??`, so that an empty name is replaced as well.
  const names = [p1Name || OHNE_WERT, p2Name || OHNE_WERT];
  // A match that is not live shows its scheduled time, a finished one included.
  const state = isLive ? t(stale ? "pro.stale" : "pro.live") : fmtTime(match.scheduledAt, lang);
  const caption = dotted(
    match.tour?.toUpperCase(),
    match.tournament,
    match.isQualifying && t("pro.qualifying"),
    state,
  );
  // Compared with null because 0 is a valid count: 0 and 0 give "0:0", while one missing side
  // hides the score.
  const score = setsP1 !== null && setsP2 !== null ? `${setsP1}:${setsP2}` : null;
  const sets = satzLuft(match.scoreLine);
  return (
    <Spoken label={vorlese(...names, caption, score, sets)} className="flex-row items-center gap-3 px-4 py-3">
      <View className="min-w-0 flex-1 gap-0.5">
        {names.map((name, i) => (
          <View key={i} className="flex-row items-center">
            {i === 0 && isLive && !stale ? (
              <View className="absolute -left-2.5">
                <LiveDot />
              </View>
            ) : null}
            <GTxt variant="bodyMedium" className="shrink text-[14px] leading-[20px]" numberOfLines={1}>
              {name}
            </GTxt>
          </View>
        ))}
        <GTxt variant="vaMeta">{caption}</GTxt>
      </View>
      <View className="items-end">
        {score ? <GTxt variant="vaValue">{score}</GTxt> : null}
        {sets ? (
          <GTxt variant="vaMeta" style={{ fontVariant: ["tabular-nums"] }}>
            {sets}
          </GTxt>
        ) : null}
      </View>
    </Spoken>
  );
}
