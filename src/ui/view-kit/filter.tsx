/*
 * Shows a filter as a chip and lets one of its options be chosen in a sheet. The only state kept
 * here is whether the sheet is open. The chosen value belongs to the caller, so the mark moves
 * only once `onChange` has led to a new `value`. The options reach the sheet on one of two ways,
 * as actions that it draws itself or as a grid of cells built here.
 */
import { useState } from "react";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon } from "@/ui/kit/icon";
import { Sheet } from "@/ui/kit/sheet";
import type { Choice } from "@/ui/primitives/choice";
import { FitText } from "@/ui/primitives/fit-text";
import { Touchable } from "@/ui/primitives/touchable";
import { useTextInk } from "@/ui/theme/readable-colours";
import { useGlas } from "@/ui/theme/theme";
import { VA_RADIUS } from "./constants";

export interface FilterChipProps {
  label: string;
  /**
   * Sets border, fill and the selected state for screen readers alike.
   */
  active?: boolean;
  icon?: "down" | "filter";
  onPress: () => void;
  disabled?: boolean;
  accessibilityLabel?: string;
}

/** A filter as it stands; a press opens its choices. */
export function FilterChip({
  label,
  active = false,
  icon = "down",
  onPress,
  disabled = false,
  accessibilityLabel,
}: FilterChipProps) {
  const t = useT();
  const { line, panel, tinte } = useGlas();
  return (
    <Touchable
      className="min-h-9 flex-row items-center gap-1 border px-3 py-1.5"
      style={{
        borderRadius: VA_RADIUS.filter,
        borderColor: active ? line.active : line.quiet,
        backgroundColor: active ? tinte(0.08) : panel.quiet,
      }}
      slop={4}
      disabled={disabled}
      selected={active}
      accessibilityLabel={accessibilityLabel ?? t("va.gemeinsam.filter.offen", { label })}
      onPress={onPress}
    >
      <GTxt
        variant="vaRow"
        className="shrink font-manrope-semibold text-[12px] leading-[16px]"
        numberOfLines={1}
      >
        {label}
      </GTxt>
      <Icon name={icon === "filter" ? "tune-variant" : "chevron-down"} size={16} color={tinte(0.8)} />
    </Touchable>
  );
}

export interface FilterSelectProps<V extends string> {
  /**
   * The text on the chip. It is not taken from the chosen option, so a caller who wants the choice
   * to be seen there has to put it into the label.
   */
  label: string;
  title?: string;
  options: readonly Choice<V>[];
  value: V;
  onChange: (value: V) => void;
  /**
   * Not worked out from `value`: the caller says when a choice counts as a filter that is set.
   */
  active?: boolean;
  disabled?: boolean;
  /** Shows many short options, such as years, as a grid. */
  raster?: boolean;
}

/** A filter chip with the sheet to choose from. */
export function FilterSelect<V extends string>({
  label,
  title,
  options,
  value,
  onChange,
  active,
  disabled,
  raster = false,
}: FilterSelectProps<V>) {
  const [isOpen, setOpen] = useState(false);
  const schliessen = () => setOpen(false);
  // Used by the list form only. For a grid the sheet gets an empty array, or each option would be
  // offered twice.
  const aktionen = options.map((option) => {
    // A `value` that matches no option is allowed and simply leaves all of them unmarked. Option
    // values should differ, since the grid uses them as keys.
    const selected = option.value === value;
    return {
      label: option.label,
      icon: selected ? ("check" as const) : ("circle-small" as const),
      selected,
      onPress: () => onChange(option.value),
    };
  });
  return (
    <>
      <FilterChip label={label} active={active} disabled={disabled} onPress={() => setOpen(true)} />
      <Sheet open={isOpen} onClose={schliessen} title={title} actions={raster ? [] : aktionen}>
        {raster ? (
          <View className="flex-row flex-wrap gap-2 py-1">
            {options.map((option) => (
              <GridCell
                key={option.value}
                label={option.label}
                gewaehlt={option.value === value}
                onPress={() => {
                  // The cells are plain children of the sheet, so their press has to close it from
                  // here. That also happens for the cell already chosen, and `onChange` then
                  // receives the value it had before.
                  schliessen();
                  onChange(option.value);
                }}
              />
            ))}
          </View>
        ) : null}
      </Sheet>
    </>
  );
}

/**
 * A basis of 31% puts three cells in a row: they take 93% and leave 7% for the two gaps, while a
 * fourth would not fit. Growing fills what is left, so with seven options the last cell stands
 * alone and spans the full width.
 */
function GridCell({ label, gewaehlt, onPress }: { label: string; gewaehlt: boolean; onPress: () => void }) {
  const { line, panel, tinte, ink } = useGlas();
  const textInk = useTextInk();
  return (
    <Touchable
      className="min-h-11 grow basis-[31%] items-center justify-center border px-2 py-2"
      style={{
        borderRadius: VA_RADIUS.filter,
        borderColor: gewaehlt ? line.active : line.quiet,
        backgroundColor: gewaehlt ? tinte(0.12) : panel.quiet,
      }}
      selected={gewaehlt}
      onPress={onPress}
    >
      <FitText
        variant="vaRow"
        className={`max-w-full text-[13px] leading-[17px] ${gewaehlt ? "" : "font-manrope-semibold"}`}
        style={{ color: gewaehlt ? ink : textInk(0.7) }}
      >
        {label}
      </FitText>
    </Touchable>
  );
}
