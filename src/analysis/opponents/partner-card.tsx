/*
 * Shows the record with each doubles partner as a card, where a row unfolds to the matches behind
 * it. PartnerCard leaves out partners without a played match, cuts the list short until a link
 * reveals the rest, and hands each entry to PartnerRow. The records come counted and sorted in
 * `liste`, while `partien` is searched by partner name to fill the fold. Both should cover the
 * same period, or the figures and the unfolded matches disagree.
 */
import { useState } from "react";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import type { MyMatch } from "@/matches/history/my-match";
import type { OwnPlayerRef } from "@/matches/use-own-identity";
import { TABULAR, vorlese } from "@/ui/display";
import { GlassPanel } from "@/ui/glass/glass-panel";
import { GTxt } from "@/ui/glass/glass-text";
import { FoldRow } from "@/ui/view-kit/fold-row";
import { TextLink } from "@/ui/view-kit/text-link";
import { KartenKopf } from "../card-head";
import { CountedMatches } from "../counted-matches";
import { type PartnerBalance, partienMit } from "./partners";

/**
 * With seven partners the card opens with five, and the link below offers the other two.
 */
const FIRST_SHOWN = 5;
export interface PartnerCardProps {
  liste: readonly PartnerBalance[];
  quelle?: string;
  /** The period's matches, which unfold under each partner. */
  partien: readonly MyMatch[];
  ich: OwnPlayerRef;
}

export function PartnerCard({ liste, quelle, partien, ich }: PartnerCardProps) {
  const t = useT();
  // This only ever goes to true, so the long list stays open until the card is mounted anew.
  const [all, setAll] = useState(false);
  const partners = liste.filter(({ played }) => played > 0);
  // Stays below the hooks, which must run in the same order on every render. With no partner left
  // the heading and the hint go too.
  if (partners.length === 0) return null;
  const shown = all ? partners : partners.slice(0, FIRST_SHOWN);
  // Drops to 0 once all are shown, and that takes the link away.
  const hidden = partners.length - shown.length;
  return (
    <View className="gap-2">
      <KartenKopf titel={t("extras.partners")} quelle={quelle} />
      <GlassPanel className="px-4 py-1">
        {shown.map((partner, i) => (
          <View key={partner.name} className={i > 0 ? "border-gline-hair border-t" : ""}>
            <PartnerRow partner={partner} partien={partien} ich={ich} />
          </View>
        ))}
      </GlassPanel>
      {hidden > 0 ? (
        <TextLink label={t("extras.partnersMehr", { n: hidden })} onPress={() => setAll(true)} />
      ) : null}
      <GTxt variant="vaMeta">{t("extras.partnersHint")}</GTxt>
    </View>
  );
}

interface PartnerRowProps extends Pick<PartnerCardProps, "partien" | "ich"> {
  partner: PartnerBalance;
}

function PartnerRow({ partner: { name, wins, losses, played, rate }, partien, ich }: PartnerRowProps) {
  const t = useT();
  // An unknown rate is drawn as 0. The rounded number sets both the bar's width and the text, so
  // they agree: two wins out of three give 67 for each.
  const percent = Math.round((rate ?? 0) * 100);
  const record = `${wins}:${losses}`;
  const line = t("extras.partnerLine", { q: percent, n: played });
  return (
    <FoldRow
      accessibilityLabel={vorlese(name, record, line)}
      head={
        <View className="min-w-0 flex-1 gap-1.5">
          <View className="flex-row items-center justify-between gap-3">
            <GTxt variant="vaRow" className="shrink" numberOfLines={1}>
              {name}
            </GTxt>
            <GTxt variant="vaRow" style={TABULAR}>
              {record}
            </GTxt>
          </View>
          <View className="h-1.5 overflow-hidden rounded-full bg-gtrack">
            <View className="h-full bg-gink" style={{ width: `${percent}%` }} />
          </View>
          <GTxt variant="vaMeta">{line}</GTxt>
        </View>
      }
    >
      <View className="pb-3">
        <CountedMatches matches={() => partienMit(name, partien)} ich={ich} />
      </View>
    </FoldRow>
  );
}
