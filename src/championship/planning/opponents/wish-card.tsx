/*
 * Two cards about taking part in the season: one asks the user for a wish, the other shows the
 * captain how many have answered. Both draw what they are given and store nothing; a choice goes
 * out through `onChoose`, and the answer comes back in `wishes`. While it is being saved the
 * choices are dimmed, and a failed save is reported right below them.
 */
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import type { Translate } from "@/i18n/translate";
import { GTxt } from "@/ui/glass/glass-text";
import { SILENT } from "@/ui/primitives/spoken";
import { useGlas } from "@/ui/theme/theme";
import { Panel } from "@/ui/view-kit/panel";
import { SegmentsVA } from "@/ui/view-kit/switches";
import type { Wish } from "../squad/roles";
import { antwortAnteil, type WishTally, WUENSCHE } from "../squad/wishes";
import type { SeasonPlanData } from "./load-plan";
import type { PlanWishes } from "./load-wishes";
import { FailureAt } from "./plan-failure";

export interface WishCardProps {
  data: SeasonPlanData;
  wishes: PlanWishes;
  isWriting: boolean;
  onChoose: (wish: Wish) => void;
}

/** What happens without an answer. Whoever leads the team would hear their own name. */
function consequence({ team, kader }: SeasonPlanData, { captains, playerId: me }: PlanWishes, t: Translate) {
  // What the captain has said for the player comes before any general consequence.
  if (captains) return t("mm.bereit.kapitaenSagt", { wunsch: t(`mm.bereit.wunsch.${captains}`) });
  // The leader is named if he is in the squad and is not the user; in the other cases the text
  // speaks of the plan instead.
  const leader = kader.find(({ playerId }) => playerId === team.leader_player_id && playerId !== me);
  return leader ? t("mm.bereit.folge", { name: leader.name }) : t("mm.bereit.folgePlan");
}

/** How the user wants to take part in the season. */
export function MeineBereitschaft({ data, wishes, isWriting, onChoose }: WishCardProps) {
  const t = useT();
  const { mine, stammBei } = wishes;
  // Whoever is a regular in another team, named by `stammBei`, cannot choose "stamm" here; the
  // card says which team it is.
  const choices = WUENSCHE.filter((wish) => wish !== "stamm" || !stammBei);
  return (
    <Panel className="gap-3">
      <View className="gap-1">
        <GTxt variant="vaSection" accessibilityRole="header">
          {t(mine ? "mm.bereit.frage" : "mm.bereit.offen")}
        </GTxt>
        <GTxt variant="vaSub">{mine ? t(`mm.bereit.sub.${mine}`) : consequence(data, wishes, t)}</GTxt>
        {stammBei ? (
          <GTxt variant="vaSub">{t("mm.bereit.stammAnderswo", { mannschaft: stammBei })}</GTxt>
        ) : null}
      </View>
      <View className={isWriting ? "opacity-50" : ""}>
        <SegmentsVA
          wraps
          options={choices.map((value) => ({ value, label: t(`mm.bereit.wunsch.${value}`) }))}
          value={mine}
          onChange={onChoose}
          accessibilityLabel={t("mm.bereit.frage")}
        />
        <FailureAt at="wish" />
      </View>
    </Panel>
  );
}

/** How many have told their wish, for the captain. */
export function WishTallyCard({ tally }: { tally: WishTally }) {
  const t = useT();
  const { tinte } = useGlas();
  // With 12 `gemeldet` and 9 `geantwortet`, 3 are open. At 0 the last line disappears.
  const open = tally.gemeldet - tally.geantwortet;
  return (
    <Panel className="gap-2">
      <GTxt variant="vaRow">{t("mm.bereit.stand", { ...tally })}</GTxt>
      <View className="h-1.5 overflow-hidden rounded-full bg-gtrack" {...SILENT}>
        <View
          className="h-full rounded-full"
          style={{ width: `${Math.round(antwortAnteil(tally) * 100)}%`, backgroundColor: tinte(0.6) }}
        />
      </View>
      {open > 0 ? <GTxt variant="vaSub">{t("mm.bereit.standOffen", { n: open })}</GTxt> : null}
    </Panel>
  );
}
