/*
 * A text field for one player's ITN, with a switch for whether the value is secure. Typing keeps
 * the raw text locally and hands a parsed value to the parent after a pause, or with every key
 * when `immediate`; blur and `useBeforeLeaving` hand over what is still waiting. The refs hold the
 * latest text and the last committed value, so a delayed commit compares with the current state.
 */
import { useRef, useState } from "react";
import { View } from "react-native";
import { parseItnInput } from "@/federation/rating/itn";
import { useT } from "@/i18n/provider";
import { useBeforeLeaving } from "@/loading/use-before-leaving";
import { useGlassSkin } from "@/ui/glass/glass-skin";
import { FormField } from "@/ui/kit/form-field";
import { Input } from "@/ui/kit/input";
import { Txt } from "@/ui/kit/text";
import { Touchable } from "@/ui/primitives/touchable";

const PAUSE_MS = 600;

const written = (value: number | null) => (value === null ? "" : String(value).replace(".", ","));

export interface ItnFieldProps {
  /** The player's name. */
  label: string;
  value: number | null;
  secure: boolean;
  editable: boolean;
  onCommit: (value: number | null) => void;
  onToggleSecure: () => void;
  /** Commits with every key instead of after a pause. */
  immediate?: boolean;
}

/** One player's ITN as it is typed. Only valid values are ever committed, and each only once. */
export function ItnField({
  label,
  value,
  secure,
  editable,
  onCommit,
  onToggleSecure,
  immediate,
}: ItnFieldProps) {
  const t = useT();
  // Only the first `value` fills the field; a later one from outside leaves the text alone.
  const [text, setText] = useState(() => written(value));
  const typed = useRef(text);
  const committed = useRef(value);
  const pause = useRef<ReturnType<typeof setTimeout>>(undefined);

  const commit = (next: number | null) => {
    if (next === committed.current) return;
    // Set before the call, so a blur after the timer finds nothing new to commit.
    committed.current = next;
    onCommit(next);
  };

  const change = (next: string) => {
    typed.current = next;
    setText(next);
    // Also drops a number still waiting when the text has since become unreadable.
    clearTimeout(pause.current);
    const itn = parseItnInput(next);
    if (immediate) {
      // Null means "no ITN" only for an emptied field; from unreadable text it is not passed on.
      if (itn !== null || !next.trim()) commit(itn);
    } else if (itn !== null) {
      // An emptied field starts no timer: here it is committed only by `finish`.
      pause.current = setTimeout(() => commit(itn), PAUSE_MS);
    }
  };

  /** Takes what stands there; false when that is no ITN. */
  const finish = (): boolean => {
    clearTimeout(pause.current);
    const itn = parseItnInput(typed.current);
    if (itn === null && typed.current.trim()) return false;
    commit(itn);
    return true;
  };

  const leave = () => {
    // Unreadable text gives way to the last committed value. Going through `change` keeps ref and
    // text together, and the repeated value is then dropped by `commit`.
    if (!finish()) change(written(committed.current));
  };

  useBeforeLeaving(finish);

  return (
    <FormField label={label} className="min-w-0 flex-1">
      <Input
        value={text}
        onChangeText={change}
        onBlur={leave}
        editable={editable}
        keyboardType="decimal-pad"
        tabular
        placeholder={t("itn.examplePlaceholder")}
        className={editable ? "" : "opacity-60"}
      />
      <SecureSwitch secure={secure} onPress={editable ? onToggleSecure : undefined} player={label} />
    </FormField>
  );
}

interface SecureSwitchProps {
  secure: boolean;
  player: string;
  /**
   * Left out when the field is not editable: the switch still shows its state, but is disabled.
   */
  onPress?: () => void;
}

function SecureSwitch({ secure, player, onPress }: SecureSwitchProps) {
  const t = useT();
  const accent = useGlassSkin() ? "border-gink bg-gink" : "border-gold bg-gold";
  const faint = useGlassSkin() ? "border-gink/40" : "border-faint";
  return (
    <Touchable
      accessibilityRole="switch"
      aria-checked={secure}
      accessibilityLabel={`${player}, ${t("itn.secure")}`}
      disabled={!onPress}
      onPress={onPress}
      slop={8}
      className="min-h-7 flex-row items-center gap-2 self-start opacity-100 active:opacity-60"
    >
      <View className={`size-2.5 rounded-full border ${secure ? accent : faint}`} />
      <Txt variant="caption">{t(secure ? "itn.secure" : "itn.insecure")}</Txt>
    </Touchable>
  );
}
