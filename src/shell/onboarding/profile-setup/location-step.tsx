/*
 * Renders the location question as a heading over a card with one switch; the step keeps no state,
 * so the shown value comes from `on` and a flip goes straight to `onChange`, which leaves storing
 * to the caller.
 */
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { Card } from "@/ui/kit/surfaces";
import { Txt } from "@/ui/kit/text";
import { Toggle } from "@/ui/kit/toggle";
import { Question } from "./question";

export interface LocationStepProps {
  on: boolean;
  onChange: (on: boolean) => void;
}

export function LocationStep({ on, onChange }: LocationStepProps) {
  const t = useT();
  return (
    <>
      <Question title={t("psetup.q3Title")} text={t("psetup.q3Body")} />
      <Card className="flex-row items-center gap-4">
        <View className="min-w-0 flex-1">
          <Txt variant="bodyStrong">{t("psetup.locationToggle")}</Txt>
        </View>
        <Toggle value={on} onChange={onChange} accessibilityLabel={t("psetup.locationToggle")} />
      </Card>
    </>
  );
}
