/*
 * Draws one player as a row with avatar, label, name and icon. The same content goes into a
 * pressable wrapper or a merely spoken one, depending on whether a press handler is given. A blank
 * name switches the whole row to its placeholder look.
 */
import { View } from "react-native";
import { vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { Avatar } from "@/ui/kit/avatar";
import { Icon } from "@/ui/kit/icon";
import { Spoken } from "@/ui/primitives/spoken";
import { Touchable } from "@/ui/primitives/touchable";
import { useTextInk } from "@/ui/theme/readable-colours";
import { useGlas } from "@/ui/theme/theme";

const ICONS = { check: "check", search: "magnify", lock: "lock-outline" } as const;

export interface PlayerLineProps {
  /** What the player is to the user, such as "Opponent". */
  label: string;
  name: string;
  platzhalter: string;
  /**
   * Picks the icon by its key in ICONS; it does not decide whether the row can be pressed.
   */
  zeichen: keyof typeof ICONS;
  onPress?: () => void;
}

/** One player of the match; a press lets the user choose another. */
export function SpielerZeile({ label, name, platzhalter, zeichen, onPress }: PlayerLineProps) {
  const { tinte } = useGlas();
  const textInk = useTextInk();
  // A name of spaces only becomes "", which is falsy, so avatar, text and spoken label all treat
  // it as not given.
  const given = name.trim();
  // Shared by both wrappers, so the row looks and reads the same with or without a press.
  const props = {
    className: "min-h-14 flex-row items-center gap-3 px-4 py-2",
    accessibilityLabel: vorlese(label, given || platzhalter),
  };
  const content = (
    <>
      <Avatar name={given || "?"} size={34} initialenAnzahl={2} dim={!given} />
      <View className="min-w-0 flex-1">
        <GTxt variant="vaMeta" numberOfLines={1}>
          {label}
        </GTxt>
        <GTxt variant="vaRow" style={!given && { color: textInk(0.5) }} numberOfLines={3}>
          {given || platzhalter}
        </GTxt>
      </View>
      <Icon name={ICONS[zeichen]} size={18} color={tinte(0.6)} />
    </>
  );
  if (!onPress) {
    return (
      <Spoken className={props.className} label={props.accessibilityLabel}>
        {content}
      </Spoken>
    );
  }
  return (
    <Touchable {...props} onPress={onPress}>
      {content}
    </Touchable>
  );
}
