/*
 * Offers the Swiss classes as a row of chips of which at most one is selected. The choice is held
 * by the caller, and pressing the selected chip again reports null, which clears it.
 */
import { View } from "react-native";
import { SWISS_CLASSES } from "@/store/rating-systems";
import { SelectChip } from "@/ui/kit/select-chip";
import { Txt } from "@/ui/kit/text";

export interface SwissClassFieldProps {
  /** The player's name. */
  label: string;
  /**
   * Null, or a code outside the list, leaves every chip unselected.
   */
  value: string | null;
  onChange: (value: string | null) => void;
}

export function SwissClassField({ label, value, onChange }: SwissClassFieldProps) {
  return (
    <View className="gap-2">
      <Txt variant="label">{label}</Txt>
      <View className="flex-row flex-wrap gap-2">
        {SWISS_CLASSES.map((code) => (
          <SelectChip
            key={code}
            label={code}
            selected={code === value}
            onPress={() => onChange(code === value ? null : code)}
          />
        ))}
      </View>
    </View>
  );
}
