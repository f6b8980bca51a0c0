/*
 * Shows one past match played on today's calendar day, with the opponent, the score and how many
 * years ago it was. The choice of match is made in ladeRueckblick; here it is only put into words.
 */
import { useRouter } from "expo-router";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { OHNE_WERT } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { satzLuft } from "@/ui/result-display";
import { Panel } from "@/ui/view-kit/panel";
import { ladeRueckblick } from "./on-this-day";

/** Recalls a match of this calendar day; on most days there is none. */
export function RueckblickWidget() {
  const t = useT();
  const router = useRouter();
  const { data } = useLoad("ladeRueckblick", ladeRueckblick);
  // Covers loading, a failed load and a day without a match alike: the block takes no space and
  // reports nothing.
  if (!data) return null;
  const { jahre, partie } = data;
  // Without a match_key there is no page to open, so the panel gets no onPress. has_won is a real
  // yes or no here, because findeRueckblick leaves out rows where it is null.
  const { match_key: key, has_won, opponent_name, result, tournament } = partie;
  return (
    <Panel
      className="gap-1"
      onPress={key ? () => router.push({ pathname: "/oetv/match/[key]", params: { key } }) : undefined}
    >
      <GTxt variant="vaMeta">
        {jahre === 1 ? t("home.rueckblickEins") : t("home.rueckblickN", { n: jahre })}
      </GTxt>
      <View className="flex-row items-center justify-between gap-3">
        <GTxt variant="vaRow" className="min-w-0 flex-1" numberOfLines={2}>
          {t(has_won ? "home.rueckblickSieg" : "home.rueckblickNiederlage", {
            name: opponent_name ?? OHNE_WERT,
          })}
        </GTxt>
        <GTxt variant="scoreSm" className="shrink-0">
          {satzLuft(result)}
        </GTxt>
      </View>
      {tournament ? (
        <GTxt variant="vaSub" numberOfLines={1}>
          {tournament}
        </GTxt>
      ) : null}
    </Panel>
  );
}
