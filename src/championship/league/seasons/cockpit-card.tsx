/*
 * Draws one card that tells a captain which phase a team is in and what is due next. The caller
 * brings the texts ready to show, while the phase's name and the fixed line under the kicker are
 * translated here. Pressing the card and pressing its button are separate actions, each with its
 * own handler.
 */
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { GTxt } from "@/ui/glass/glass-text";
import { BETWEEN, PressLayer, Through } from "@/ui/primitives/press-layer";
import { HeroPanel } from "@/ui/view-kit/panel";
import { Pill } from "@/ui/view-kit/pill";
import { SecondaryButton } from "@/ui/view-kit/secondary-button";
import { PHASE_NAME, type Phase } from "./phase";

export interface CockpitCardProps {
  /** Whose card it is. */
  kicker: string;
  phase: Phase;
  titel: string;
  text?: string | null;
  /** The button that leads to the next step. */
  knopf?: string;
  /**
   * The button needs this and `knopf` together: with one of them missing, no button is drawn.
   */
  onKnopf?: () => void;
  onPress?: () => void;
}

/** What a team's captain has to do next. */
export function CockpitKarte({ kicker, phase, titel, text, knopf, onKnopf, onPress }: CockpitCardProps) {
  const t = useT();
  // Used twice, on the pill and in the press layer's label. The label drops empty parts, so
  // without `text` it is just kicker, name and title, joined by full stops.
  const name = t(PHASE_NAME[phase]);
  return (
    <HeroPanel className="gap-3">
      <PressLayer label={[kicker, name, titel, text].filter(Boolean).join(". ")} onPress={onPress} />
      <Through className="flex-row items-start justify-between gap-3">
        <View className="min-w-0 flex-1 gap-0.5">
          <GTxt variant="vaKicker" className="uppercase tracking-[0.6px]" numberOfLines={3}>
            {kicker}
          </GTxt>
          <GTxt variant="vaSub">{t("mm.cockpit.jetztDran")}</GTxt>
          <GTxt variant="vaValue" numberOfLines={2}>
            {titel}
          </GTxt>
        </View>
        {/* By itself a pill stands in the middle of its row. */}
        <View>
          <Pill label={name} />
        </View>
      </Through>
      {text ? (
        <Through>
          <GTxt variant="vaSub">{text}</GTxt>
        </Through>
      ) : null}
      {knopf && onKnopf ? (
        <View className="flex-row" style={BETWEEN}>
          <SecondaryButton label={knopf} icon="arrow-right" onPress={onKnopf} />
        </View>
      ) : null}
    </HeroPanel>
  );
}
