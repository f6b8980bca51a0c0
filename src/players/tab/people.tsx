/*
 * Shows the players tab: a header, and below it a switch between the search and the remembered
 * players, once WeltBereit hands over the world. The view comes from the route's ansicht parameter
 * while there is one, and otherwise from the stored choice. A link is first copied into that
 * choice and then taken off the route, so that later presses on the switch decide.
 */
import { useLocalSearchParams, useRouter } from "expo-router";
import { useEffect } from "react";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import type { AppWorld } from "@/session/types";
import { useWeltZustand } from "@/session/world/use-world-state";
import { Screen } from "@/ui/kit/screen";
import { PageHeader } from "@/ui/view-kit/page-header";
import { SpielerSkelett } from "@/ui/view-kit/players-skeleton";
import { SegmentsVA } from "@/ui/view-kit/switches";
import { ReiterInhalt } from "@/ui/view-kit/tab-contents";
import { WeltBereit } from "@/ui/world/world-ready";
import { GemerktReiter } from "../saved/saved-players";
import { SuchenReiter } from "../search/search-tab";
import { type PlayersView, reiterAus } from "./players-view";

const TABS: readonly PlayersView[] = ["suchen", "gemerkt"];

/** The players of the app's world: the search, and those whom the user remembers. */
export function People() {
  const t = useT();
  // The key on SpielerInhalt mounts it anew when the world changes, so local state below it does
  // not carry over from one world to the other.
  return (
    <Screen glass>
      <View className="px-4 pt-2">
        <PageHeader title={t("va.spieler.titel")} />
      </View>
      <WeltBereit
        fill
        skelett={
          <View className="px-4 pt-3">
            <SpielerSkelett />
          </View>
        }
      >
        {(welt) => <SpielerInhalt key={welt} welt={welt} />}
      </WeltBereit>
    </Screen>
  );
}

/** Follows a link to one of the views once; the choice is the user's again after that. Answers where it leads. */
function useDeepLink(setTab: (tab: PlayersView) => void): PlayersView | null {
  const router = useRouter();
  const { ansicht } = useLocalSearchParams<{ ansicht?: string | string[] }>();
  useEffect(() => {
    // Clearing the parameter runs this effect once more; that second run ends here and leaves the
    // choice alone.
    if (ansicht === undefined) return;
    setTab(reiterAus(ansicht));
    // Without this the parameter would go on outranking the choice, and pressing a segment would
    // change nothing on the screen.
    router.setParams({ ansicht: undefined });
  }, [ansicht]);
  // Read during rendering, before the effect has stored anything: a link to "gemerkt" shows that
  // view at once, even if "suchen" is the stored choice.
  return ansicht === undefined ? null : reiterAus(ansicht);
}

function SpielerInhalt({ welt }: { welt: AppWorld }) {
  const t = useT();
  const [chosen, setTab] = useWeltZustand<PlayersView>("spieler.reiter", "suchen");
  // Held above the two views, so the typed text outlasts a visit to the remembered players, during
  // which SuchenReiter is not rendered.
  const [text, setText] = useWeltZustand("spieler.suchtext", "");
  // The linked view from the first picture on.
  const tab = useDeepLink(setTab) ?? chosen;
  return (
    <>
      <View className="px-4 pt-3">
        <SegmentsVA
          options={TABS.map((value) => ({ value, label: t(`va.spieler.reiter.${value}`) }))}
          value={tab}
          onChange={setTab}
          accessibilityLabel={t("va.spieler.reiter.label")}
        />
      </View>
      <ReiterInhalt fill value={tab}>
        {(shown) =>
          shown === "gemerkt" ? (
            <GemerktReiter welt={welt} />
          ) : (
            <SuchenReiter welt={welt} text={text} setText={setText} />
          )
        }
      </ReiterInhalt>
    </>
  );
}
