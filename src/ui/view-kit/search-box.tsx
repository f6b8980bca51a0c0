/*
 * A search field that holds no text of its own: the caller passes the value in and gets each
 * change back. Its only state is whether the input has focus, which decides the border colour.
 * While there is text, a button at the end clears it.
 */
import { type Ref, useState } from "react";
import { TextInput, type TextInputProps, View } from "react-native";
import { useT } from "@/i18n/provider";
import { Icon } from "@/ui/kit/icon";
import { IconButton } from "@/ui/kit/icon-button";
import { useTextInk } from "@/ui/theme/readable-colours";
import { useGlas } from "@/ui/theme/theme";
import { VA_RADIUS } from "./constants";

export interface SearchBoxProps
  extends Pick<TextInputProps, "placeholder" | "accessibilityLabel" | "onSubmitEditing" | "autoFocus"> {
  value: string;
  onChangeText: (text: string) => void;
  onClear?: () => void;
  /**
   * Reaches the inner input, so a caller can focus or blur it.
   */
  ref?: Ref<TextInput>;
}

/**
 * `rest` is spread after the default label, so an `accessibilityLabel` from the caller replaces
 * the placeholder there. The props listed after the spread cannot be overridden.
 */
export function SearchBox({ value, onChangeText, onClear, ref, ...rest }: SearchBoxProps) {
  const t = useT();
  const { line, panel, ink, tinte } = useGlas();
  const textInk = useTextInk();
  const [isFocused, setFocused] = useState(false);
  // The empty text is reported first, so `onClear` runs after the caller has been told. Deleting
  // the last letter by hand calls only `onChangeText`.
  const leeren = () => {
    onChangeText("");
    onClear?.();
  };
  return (
    <View
      className="min-h-12 flex-row items-center gap-2 border px-3"
      style={{
        borderRadius: VA_RADIUS.suche,
        backgroundColor: panel.quiet,
        borderColor: isFocused ? line.active : line.mid,
      }}
    >
      <Icon name="magnify" size={20} color={tinte(0.7)} />
      <TextInput
        accessibilityLabel={rest.placeholder}
        {...rest}
        ref={ref}
        // A phone's browser zooms in on smaller inputs.
        className="min-w-0 flex-1 py-3 font-manrope text-[15px] text-gink web:text-[16px] web:outline-none"
        value={value}
        onChangeText={onChangeText}
        onFocus={() => setFocused(true)}
        onBlur={() => setFocused(false)}
        placeholderTextColor={textInk(0)}
        cursorColor={ink}
        selectionColor={ink}
        returnKeyType="search"
        autoCorrect={false}
      />
      {value ? (
        <IconButton
          name="close"
          size={18}
          color={tinte(0.7)}
          accessibilityLabel={t("va.gemeinsam.suche.leeren")}
          onPress={leeren}
        />
      ) : null}
    </View>
  );
}
