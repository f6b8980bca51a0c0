/*
 * Shows one badge from what its link says; the player's matches are not consulted here. The
 * exported component checks the feature switch first and mounts the page only when it is on,
 * otherwise it redirects to the trophies. The page reads the link once and passes the result to
 * the medal, the source line and the way back. The panel on how to earn the badge follows only for
 * a key that the app knows.
 */
import { Redirect, useLocalSearchParams, useRouter } from "expo-router";
import { dotted } from "@/common/dotted";
import { useT } from "@/i18n/provider";
import { useAppWorld } from "@/session/app-world";
import { featureAktiv } from "@/session/prefs";
import { GlassPanel } from "@/ui/glass/glass-panel";
import { GTxt } from "@/ui/glass/glass-text";
import { AppBar } from "@/ui/kit/app-bar";
import { IconButton } from "@/ui/kit/icon-button";
import { Screen } from "@/ui/kit/screen";
import { Divider } from "@/ui/kit/surfaces";
import { backOr } from "@/ui/view-kit/navigation";
import { type BadgeParams, badgeFromLink, badgeSource, openStanding, shelfOf } from "./badge-link";
import { erklaerungSchluessel, kriteriumSchluessel, kriteriumWerte } from "./badge-texts";
import { type BadgeKey, istAbzeichenKey } from "./badges";
import { MedaillenScheibe } from "./medal";

/**
 * Without `as const` the pathname would widen to a plain string and no longer be checked as a
 * route.
 */
const TROPHIES = {
  pathname: "/analyse/[vertiefung]",
  params: { vertiefung: "erfolge", abschnitt: "trophaeen" },
} as const;

/** What a badge is for, and what it takes. */
export const AbzeichenDetail = () => (featureAktiv("abzeichen") ? <Badge /> : <Redirect href={TROPHIES} />);

/**
 * The whole text must consist of figures and their signs: "11/12" and "4–2" get the large number
 * style, while a value with a word in it, or a lone em dash, is set as body text. There is no `g`
 * flag, so `test` keeps no position between renders.
 */
const FIGURES = /^[\d+\-–/.,%:\s]+$/;

function Badge() {
  const t = useT();
  const router = useRouter();
  const { available } = useAppWorld();
  const badge = badgeFromLink(useLocalSearchParams<BadgeParams>(), available, t);
  // `key` is any text here. An unknown one still gets a medal and a title, and `istAbzeichenKey`
  // narrows it before it reaches the panel below.
  const { key, titel, wert, verdient } = badge;
  return (
    <Screen glass edges={["top", "bottom"]}>
      <AppBar
        title={t("abzeichen.detailTitel")}
        left={
          <IconButton
            name="chevron-left"
            accessibilityLabel={t("common.back")}
            onPress={() => backOr(router, shelfOf(badge))}
          />
        }
      />
      <Screen edges={[]} scroll>
        <GlassPanel tier="active" radius={28} className="items-center gap-2 p-6">
          <MedaillenScheibe stand={badge} size={128} />
          <GTxt variant="display" className="text-center" accessibilityRole="header">
            {titel}
          </GTxt>
          {wert ? (
            <GTxt variant={FIGURES.test(wert) ? "stat" : "bodyMedium"} className="text-center">
              {wert}
            </GTxt>
          ) : null}
          <GTxt variant="caption" className="text-center">
            {dotted(t(verdient ? "abzeichen.verdientZeile" : "abzeichen.offenZeile"), badgeSource(badge, t))}
          </GTxt>
        </GlassPanel>
        {istAbzeichenKey(key) ? <HowToEarn badge={key} standing={openStanding(badge)} /> : null}
      </Screen>
    </Screen>
  );
}

/**
 * Needs a known key, because the text keys are built from it. A null `standing`, as an earned
 * badge has, drops the last divider together with its line.
 */
function HowToEarn({ badge, standing }: { badge: BadgeKey; standing: string | null }) {
  const t = useT();
  return (
    <GlassPanel className="gap-3 p-5">
      <GTxt variant="label">{t("abzeichen.soBekommst")}</GTxt>
      <GTxt variant="bodyMedium" className="leading-[21px]">
        {t(erklaerungSchluessel(badge))}
      </GTxt>
      <Divider />
      <GTxt variant="caption" className="leading-[18px]">
        {t(kriteriumSchluessel(badge), kriteriumWerte(badge, t("saison.dezimaltrenner")))}
      </GTxt>
      {standing ? (
        <>
          <Divider />
          <GTxt variant="caption">{t("abzeichen.standZeile", { wert: standing })}</GTxt>
        </>
      ) : null}
      {badge === "lauf" ? <GTxt variant="caption">{t("abzeichen.laufHinweis")}</GTxt> : null}
    </GlassPanel>
  );
}
