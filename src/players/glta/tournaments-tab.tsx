/*
 * Lists the tournaments of a player with date and record, each leading to the tournament's page.
 * Grouping, order and records come ready from the caller; here they are only put into words.
 * Without a tournament, a sentence takes the place of the list and the heading carries no count.
 */
import { useRouter } from "expo-router";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { fmtDate } from "@/i18n/formats";
import { useI18n } from "@/i18n/provider";
import { GTxt } from "@/ui/glass/glass-text";
import { ActionRow } from "@/ui/view-kit/action-row";
import { SectionRow } from "@/ui/view-kit/section-header";
import type { GltaTournamentGroup } from "./glta-view";

export function GltaTurniereReiter({ turniere }: { turniere: readonly GltaTournamentGroup[] }) {
  const { t, lang } = useI18n();
  const router = useRouter();
  const count = turniere.length;
  return (
    <View>
      <SectionRow
        title={t("va.dossier.turniere.gltaTurniere")}
        count={count > 0 ? t("opp.tournamentsN", { n: count }) : null}
      />
      {count === 0 ? <GTxt variant="vaSub">{t("gw.noMatchesBody")}</GTxt> : null}
      {turniere.map(({ guid, title, date, einzel, doppel }, i) => {
        // A discipline without matches yields false and leaves no text in the caption. Two wins
        // and one loss in singles with no doubles gives the singles record only, not an additional
        // 0 to 0.
        const records = [
          einzel.partien > 0 &&
            t("va.dossier.turniere.gltaEinzel", { w: einzel.siege, l: einzel.niederlagen }),
          doppel.partien > 0 &&
            t("va.dossier.turniere.gltaDoppel", { w: doppel.siege, l: doppel.niederlagen }),
        ];
        // The guid identifies the tournament as key and as route parameter, so equal titles do not
        // collide.
        return (
          <ActionRow
            key={guid}
            label={title}
            caption={dotted(date && fmtDate(date, lang), ...records)}
            divider={i < count - 1}
            onPress={() => router.push({ pathname: "/gltaworld/[guid]", params: { guid } })}
          />
        );
      })}
    </View>
  );
}
