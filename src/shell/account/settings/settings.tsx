/*
 * Builds the settings page from cards and ends with the version. Tracking, rating systems and
 * privacy work on the same preferences, read once in Settings and passed down with their setter.
 * Language and appearance have their own sources, while the alerts and data cards look after
 * themselves. The small cards used nowhere else are defined below the page.
 */
import { useRouter } from "expo-router";
import { useI18n, useT } from "@/i18n/provider";
import { useAuth } from "@/session/use-auth";
import { type PrefsAccess, usePrefs } from "@/session/use-prefs";
import { GTxt } from "@/ui/glass/glass-text";
import { Segment } from "@/ui/kit/segment";
import { Touchable } from "@/ui/primitives/touchable";
import { useThema } from "@/ui/theme/theme";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { backOr } from "@/ui/view-kit/navigation";
import { appVersion } from "../about/app-version";
import { DataCard } from "./data-card";
import { GltaAlertsCard } from "./glta-alerts-card";
import { RatingSystemsCard } from "./rating-systems-card";
import { SettingsCard } from "./settings-card";
import { TrackingCard } from "./tracking-card";

/** What the user chose for this device. */
export function Settings() {
  const t = useT();
  const { session } = useAuth();
  // Read here once and spread into three cards, so that they all see the same prefs and write
  // through the same set.
  const prefs = usePrefs();
  // Joined outside the markup, so the text node gets a single string.
  const version = [t("settings.version"), appVersion()].join(" ");
  return (
    <DetailScreen title={t("settings.title")} fallback="/profile">
      <LanguageCard />
      <AppearanceCard />
      <TrackingCard {...prefs} />
      <RatingSystemsCard {...prefs} />
      <GltaAlertsCard />
      <PrivacyCard {...prefs} />
      <DataCard />
      {session ? <AccountMoved /> : null}
      <GTxt variant="caption" className="text-center">
        {version}
      </GTxt>
    </DetailScreen>
  );
}

function LanguageCard() {
  // Uses useI18n instead of useT because it needs the current language and its setter along with
  // t. Both labels go through t, so they follow the language as well.
  const { t, lang, setLang } = useI18n();
  return (
    <SettingsCard title={t("settings.language")}>
      <Segment
        surface="card"
        options={[
          { value: "de", label: t("settings.german") },
          { value: "en", label: t("settings.english") },
        ]}
        value={lang}
        onChange={setLang}
      />
    </SettingsCard>
  );
}

function AppearanceCard() {
  const t = useT();
  // The choice is kept by the theme, not in prefs. The value "system" is a choice like the other
  // two, so modus does not say by itself whether the page is dark or light.
  const { modus, setModus } = useThema();
  return (
    <SettingsCard title={t("settings.appearance")} hint={t("settings.appearanceHint")}>
      <Segment
        surface="card"
        options={[
          { value: "dark", label: t("settings.appearanceDark") },
          { value: "light", label: t("settings.appearanceLight") },
          { value: "system", label: t("settings.appearanceSystem") },
        ]}
        value={modus}
        onChange={setModus}
      />
    </SettingsCard>
  );
}

/**
 * Sets what visibility is preselected by default. The card keeps no copy: the segment shows
 * prefs.defaultVisibility, and a tap writes just that one preference through set.
 */
function PrivacyCard({ prefs, set }: PrefsAccess) {
  const t = useT();
  return (
    <SettingsCard title={t("settings.privacy")}>
      <GTxt variant="vaSub">{t("settings.defaultVisibility")}</GTxt>
      <Segment
        surface="card"
        options={[
          { value: "private", label: t("result.visPrivate") },
          { value: "friends", label: t("result.visFriends") },
          { value: "link", label: t("result.visLink") },
        ]}
        value={prefs.defaultVisibility}
        onChange={(visibility) => set("defaultVisibility", visibility)}
      />
    </SettingsCard>
  );
}

/** For those who look here for what is on the account's own page. */
function AccountMoved() {
  const t = useT();
  // Handed to backOr together with /profile, the same path that the page itself names as its
  // fallback. Settings renders this link only with a session.
  const router = useRouter();
  return (
    <Touchable
      accessibilityRole="link"
      className="min-h-11 justify-center px-4"
      onPress={() => backOr(router, "/profile")}
    >
      <GTxt variant="vaSub" className="text-center underline">
        {t("settings.accountMoved")}
      </GTxt>
    </Touchable>
  );
}
