import { type Ref, useState } from "react";
import { TextInput, View } from "react-native";
import { useT } from "@/i18n/provider";
import { Txt } from "@/ui/kit/text";

export const CODE_LENGTH = 8;
const GROUPS = [
  [0, 1, 2, 3],
  [4, 5, 6, 7],
];

export interface CodeFieldProps {
  ref?: Ref<TextInput>;
  code: string;
  onChange: (typed: string) => void;
  disabled: boolean;
  wrong: boolean;
}

/** A box for each digit, and over them one invisible input that the system can fill in from the mail. */
export function CodeField({ ref, code, onChange, disabled, wrong }: CodeFieldProps) {
  const t = useT();
  const [focused, setFocused] = useState(false);
  const border = (index: number): string => {
    if (wrong) return "border-error";
    return focused && index === code.length ? "border-gink/60" : "border-gline-mid";
  };
  return (
    <View>
      <View className="flex-row gap-4" aria-hidden importantForAccessibility="no-hide-descendants">
        {GROUPS.map((group) => (
          <View key={group[0]} className="flex-1 flex-row gap-1.5">
            {group.map((index) => (
              <View
                key={index}
                className={`h-14 flex-1 items-center justify-center rounded-[10px] border bg-gpanel-mid ${border(index)}`}
              >
                <Txt variant="score" maxFontSizeMultiplier={1.2}>
                  {code[index]}
                </Txt>
              </View>
            ))}
          </View>
        ))}
      </View>
      <TextInput
        ref={ref}
        // An iPhone hands no touch to what is fully transparent, and a tap on the boxes would close the keyboard.
        className="absolute inset-0 text-[16px] opacity-[0.02]"
        value={code}
        onChangeText={onChange}
        onFocus={() => setFocused(true)}
        onBlur={() => setFocused(false)}
        editable={!disabled}
        accessibilityLabel={t("auth.codeLabel")}
        aria-invalid={wrong}
        inputMode="numeric"
        autoComplete="one-time-code"
        textContentType="oneTimeCode"
        caretHidden
        autoFocus
      />
    </View>
  );
}
