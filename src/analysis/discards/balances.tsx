/*
 * Shows two rates side by side: the share of the user's own losses that were discarded, and the
 * share of the user's wins that the beaten opponents discarded. loadBalances fetches both at once
 * and lets one stand without the other. Each becomes a Balance, which links to the matching list
 * and draws either a bar against the usual rate or a text saying that there are too few matches.
 */
import { useRouter } from "expo-router";
import { View } from "react-native";
import { getMyOetvLink } from "@/federation/oetv/mirror";
import { useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { type DiscardHabit, MEDIAN_QUOTE, MIN_NIEDERLAGEN } from "@/matches/history/discard-balance";
import { GlassPressable } from "@/ui/glass/glass-panel";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon } from "@/ui/kit/icon";
import { useGlas } from "@/ui/theme/theme";
import { AbschnittLeer } from "../drill-down/section";
import { PartlyReached } from "../not-reached";
import type { DiscardSide } from "./discard-rows";
import { meineGegnerStreichungen, streichbilanz } from "./load-discards";
import { einordnungGegner, MEDIAN_GEGNER, MIN_SIEGE } from "./opponent-discards";

/**
 * Null means that no player number is linked, which is an answer and not a failure. Failing to
 * read the link itself rejects the load.
 */
async function loadBalances() {
  const pid = (await getMyOetvLink())?.nu_intern_nr;
  if (!pid) return null;
  // Each side catches its own failure, so one that cannot be read leaves the other on screen.
  const [eigene, gegner] = await Promise.all([
    streichbilanz(pid).catch(() => null),
    meineGegnerStreichungen().catch(() => null),
  ]);
  // A failed load is made up for as soon as there is a connection.
  if (!eigene && !gegner) throw new Error("The discards could not be read.");
  return { eigene, gegner };
}

/** How often the user discards results, and how often beaten opponents do. */
export function StreichBilanzen() {
  const t = useT();
  // The data has three states: undefined while nothing has arrived, null without a linked player,
  // else the balances. The null test must come before the general one, which would otherwise
  // swallow it and show nothing.
  const { data: balances, failed, reload } = useLoad("streichBilanzen", loadBalances, "once");
  // A failed reload keeps balances that were loaded before.
  if (failed && !balances) return <PartlyReached onRetry={reload} />;
  if (balances === null) return <AbschnittLeer text={t("va.analyse.leer.abschnitt")} />;
  if (!balances) return null;
  // The own side arrives with its rate and habit worked out; the opponents' side brings bare
  // counts, and both are derived below.
  const { eigene, gegner } = balances;
  return (
    <View className="gap-2">
      <GTxt variant="vaKicker" accessibilityRole="header">
        {t("streich.abschnitt")}
      </GTxt>
      {eigene ? (
        <Balance
          side="eigene"
          wert={eigene.gestrichen}
          von={t("streich.eigeneVon", { n: eigene.niederlagen })}
          quote={eigene.quote}
          habit={eigene.einordnung}
          typical={MEDIAN_QUOTE}
          thinText={t("streich.zuDuenn", { n: MIN_NIEDERLAGEN })}
        />
      ) : null}
      {gegner ? (
        <Balance
          side="gegner"
          wert={gegner.gestrichen}
          von={t("streich.gegnerVon", { n: gegner.siege })}
          quote={gegner.siege < MIN_SIEGE ? null : gegner.gestrichen / gegner.siege}
          habit={einordnungGegner(gegner.gestrichen, gegner.siege)}
          typical={MEDIAN_GEGNER}
          thinText={t("streich.zuDuennSiege", { n: MIN_SIEGE })}
        />
      ) : null}
    </View>
  );
}

interface BalanceProps {
  side: DiscardSide;
  wert: number;
  von: string;
  /**
   * Null replaces the bar and its sentence with thinText.
   */
  quote: number | null;
  /**
   * Null gives the bar its neutral colour and leaves out the sentence below it.
   */
  habit: DiscardHabit | null;
  /** The rate that is usual among all players. */
  typical: number;
  thinText: string;
}

/**
 * Whole percent for the texts: 0.142 becomes 14. The bar works with the unrounded share.
 */
const percent = (share: number) => Math.round(share * 100);

/**
 * The side picks the title, the sentence and the bar colour, and is also the route parameter that
 * decides which list opens.
 */
function Balance({ side, wert, von, quote, habit, typical, thinText }: BalanceProps) {
  const t = useT();
  const router = useRouter();
  const { tinte } = useGlas();
  return (
    <GlassPressable
      radius={18}
      className="gap-1.5 p-4"
      onPress={() => router.push({ pathname: "/streichungen/[art]", params: { art: side } })}
    >
      <View className="flex-row justify-between gap-2">
        <GTxt variant="caption" className="shrink">
          {t(side === "gegner" ? "streich.gegnerTitel" : "streich.eigeneTitel")}
        </GTxt>
        <Icon name="chevron-right" size={14} color={tinte(0.6)} />
      </View>
      <View className="flex-row flex-wrap items-baseline gap-x-1.5">
        <GTxt variant="bodyStrong" className="text-[16.5px]">
          {wert}
        </GTxt>
        <GTxt variant="caption">{von}</GTxt>
      </View>
      {quote === null ? (
        <GTxt variant="caption">{thinText}</GTxt>
      ) : (
        <>
          <RateBar quote={quote} typical={typical} color={barColor(side, habit)} />
          {habit ? (
            <GTxt variant="caption">
              {t(`streich.${side}_${habit}`, { p: percent(quote), s: percent(typical) })}
            </GTxt>
          ) : null}
        </>
      )}
    </GlassPressable>
  );
}

/** Green where the player is better off: few own discards, many by opponents. */
function barColor(side: DiscardSide, habit: DiscardHabit | null): string {
  if (!habit) return "#4a4f7a";
  // "ueblich" already counts as high; "nie" and "selten" are low.
  const isHigh = habit === "ueblich" || habit === "oft";
  // Green needs high and "gegner" to agree. Own discards at "nie" are false and false, so green;
  // own at "oft" are true and false, so the other colour. For opponents "oft" is green.
  return isHigh === (side === "gegner") ? "#2f8f66" : "#1f7f92";
}

/** The rate that fills the bar. */
const FULL = 0.28;
/**
 * A rate of 0.07 fills 25 percent of the bar; 0.35 would be 125 and is held at 100, so higher
 * rates look alike.
 */
const widthOf = (quote: number) => Math.min(100, (quote / FULL) * 100);

/**
 * The filled part is at least 2 percent wide, so that a rate of zero still shows. The mark lies
 * outside the clipped track, which lets it stand out above and below.
 */
function RateBar({ quote, typical, color }: { quote: number; typical: number; color: string }) {
  const t = useT();
  // Bar and mark share widthOf, so they are on one scale. The label starts at the mark and is
  // pulled back to the left, so that its centred text sits about it. "as const" keeps the type a
  // percentage rather than any string.
  const mark = `${widthOf(typical)}%` as const;
  return (
    <View>
      <View className="h-2 overflow-hidden rounded-full bg-gink/10">
        <View
          className="h-full rounded-full"
          style={{ width: `${Math.max(2, widthOf(quote))}%`, backgroundColor: color }}
        />
      </View>
      <View className="absolute -top-1 h-4 w-0.5 bg-gink/70" style={{ left: mark }} />
      <View className="w-32 items-center pt-1.5" style={{ marginLeft: mark, left: -64 }}>
        <GTxt variant="vaMeta">{t("streich.schnitt", { p: percent(typical) })}</GTxt>
      </View>
    </View>
  );
}
