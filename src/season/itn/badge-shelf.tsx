/*
 * Joins the awards from the season's story with the badge states worked out from the year's
 * matches and hands both to a single shelf, awards first. The awards are reshaped to the fields
 * the badge states share with them.
 */
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { Panel } from "@/ui/view-kit/panel";
import { titelSchluessel } from "../badges/badge-texts";
import { oetvAbzeichen } from "../badges/badges";
import { MedaillenRegal } from "../badges/shelf";
import { SectionHead } from "../section-head";
import type { SeasonModel } from "./season-model";

/** What the season earned, and what it takes to earn the rest. */
export function SeasonBadges({ season: { jahr, imJahr, erzaehlung } }: { season: SeasonModel }) {
  const t = useT();
  const awards = erzaehlung.auszeichnungen.map(({ key, titel, wert }) => ({
    key,
    titel,
    wert,
    verdient: true,
    familie: "saison" as const,
  }));
  const others = oetvAbzeichen(imJahr).map((state) => ({ ...state, titel: t(titelSchluessel(state.key)) }));
  // Without this check the heading would stand above an empty shelf.
  if (awards.length + others.length === 0) return null;
  return (
    <View className="gap-2">
      <SectionHead title={t("saison.auszeichnungenTitel")} />
      <Panel>
        <MedaillenRegal familie="neu" jahr={jahr} staende={[...awards, ...others]} />
      </Panel>
    </View>
  );
}
