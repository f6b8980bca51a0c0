/*
 * Draws one account in the administrator's list: a dot, the name and the time since its last
 * heartbeat, then up to three lines of details. Ages are worked out against the `now` that is
 * passed in, so the entry reads no clock itself.
 */
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { fmtDate } from "@/i18n/formats";
import { useI18n } from "@/i18n/provider";
import { GTxt } from "@/ui/glass/glass-text";
import { type AdminAccountRow, her, verknuepfung } from "./cockpit";
import { Dot } from "./status-panel";

export function AccountEntry({ account, now }: { account: AdminAccountRow; now: number }) {
  const { t, lang } = useI18n();
  const { online, name, herzschlag, plattform, version, anbieter, email, angelegt, anmeldung, posts } =
    account;
  // The version decides about its whole part: without it the platform is left out too. Missing
  // logins and a post count of 0 are passed on as falsy values, and lines that end up empty are
  // filtered out below.
  const lines = [
    verknuepfung(account),
    dotted(version && [plattform, version].filter(Boolean).join(" "), anbieter),
    dotted(
      email,
      t("admin.seit", { v: fmtDate(angelegt, lang) }),
      anmeldung && t("admin.anmeldung", { v: her(anmeldung, now, t) }),
      posts && t("admin.posts_n", { n: posts }),
    ),
  ];
  return (
    <View className="gap-0.5 px-4 py-3">
      <View className="flex-row items-center gap-2">
        <Dot health={online ? "good" : "unknown"} />
        <GTxt variant="vaRow" className="min-w-0 flex-1" numberOfLines={1}>
          {name || "—"}
        </GTxt>
        <GTxt variant="vaMeta">{her(herzschlag, now, t)}</GTxt>
      </View>
      {lines.filter(Boolean).map((line) => (
        <GTxt key={line} variant="vaMeta">
          {line}
        </GTxt>
      ))}
    </View>
  );
}
