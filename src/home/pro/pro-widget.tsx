/*
 * Shows a handful of professional matches on the home screen, live ones before upcoming ones, if
 * the feature is on. Tapping a match opens the tour screen with its tournament chosen.
 */
import { useRouter } from "expo-router";
import { View } from "react-native";
import { useI18n } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { featureAktiv } from "@/session/prefs";
import { GTxt } from "@/ui/glass/glass-text";
import { Touchable } from "@/ui/primitives/touchable";
import { ListCard } from "@/ui/view-kit/list-card";
import { SectionRow } from "@/ui/view-kit/section-header";
import { ladeProPartien } from "./load-pro-matches";
import { ProZeile } from "./pro-row";

const SHOWN = 5;

/** The next matches of the professional tours, in builds that have them. */
export const ProTennisWidget = () => (featureAktiv("pro") ? <NextMatches /> : null);

/**
 * A component of its own, so that its hooks, and with them the load, do not run while the feature
 * is off.
 */
function NextMatches() {
  const { t, lang } = useI18n();
  const router = useRouter();
  const { data } = useLoad("next professional matches", () => ladeProPartien(SHOWN));
  // Covers loading and failure alike: the widget takes no room and reports no error.
  if (!data) return null;
  if (data.length === 0) {
    return (
      <View>
        <SectionRow title={t("pro.title")} />
        <GTxt variant="vaSub">{t("pro.widgetLeer")}</GTxt>
      </View>
    );
  }
  return (
    <View className="gap-3">
      <SectionRow title={t("pro.title")} linkLabel={t("pro.all")} onLinkPress={() => router.push("/pro")} />
      <ListCard>
        {data.map((match) => {
          // Becomes the route parameter that the tour screen reads as its first choice. Without a
          // tournament that screen opens on all matches.
          const turnier = match.tournament;
          return (
            <Touchable
              key={match.id}
              onPress={() => router.push(turnier ? { pathname: "/pro", params: { turnier } } : "/pro")}
            >
              <ProZeile match={match} lang={lang} />
            </Touchable>
          );
        })}
      </ListCard>
    </View>
  );
}
