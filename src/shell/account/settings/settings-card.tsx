/*
 * Provides the frame and the switch row that the settings cards are built from. SwitchRow holds no
 * state: the value comes from the caller and each change goes back to it.
 */
import type { ReactNode } from "react";
import { View } from "react-native";
import { vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { Toggle } from "@/ui/kit/toggle";
import { ActionRow } from "@/ui/view-kit/action-row";
import { Panel } from "@/ui/view-kit/panel";

interface SettingsCardProps {
  title?: string;
  hint?: string;
  children: ReactNode;
}

/** Settings that belong together. */
export function SettingsCard({ title, hint, children }: SettingsCardProps) {
  // Title and hint are left out entirely when missing or empty, so the panel's gap leaves no hole
  // for them.
  return (
    <Panel className="gap-2">
      {title ? (
        <GTxt variant="label" accessibilityRole="header">
          {title}
        </GTxt>
      ) : null}
      {children}
      {hint ? <GTxt variant="vaSub">{hint}</GTxt> : null}
    </Panel>
  );
}

export interface SwitchRowProps {
  title: string;
  caption?: string | null;
  value: boolean;
  onChange: (value: boolean) => void;
  locked?: boolean;
  divider?: boolean;
  /** What a press on the text does; the switch stays on its own. */
  onPress?: () => void;
}

export function SwitchRow({ title, caption, value, onChange, locked, divider, onPress }: SwitchRowProps) {
  // Built by a function because the two layouts below need different spoken labels.
  const toggle = (spoken: string) => (
    <Toggle value={value} onChange={onChange} disabled={locked} accessibilityLabel={spoken} />
  );
  // With nothing to press but the switch, its label carries the caption as well as the title.
  if (!onPress) {
    const trailing = toggle(vorlese(title, caption));
    return (
      <ActionRow
        label={title}
        caption={caption}
        trailing={trailing}
        divider={divider}
        accessibilityLabel=""
      />
    );
  }
  // The switch sits beside the pressable row, not inside it, so a press on the text cannot toggle
  // it. The outer view draws the line under both, which is why the inner row has none; leaving
  // divider out counts as yes.
  return (
    <View className={`flex-row items-center gap-3 ${divider === false ? "" : "border-gline-hair border-b"}`}>
      <View className="min-w-0 flex-1">
        <ActionRow label={title} caption={caption} onPress={onPress} divider={false} />
      </View>
      {toggle(title)}
    </View>
  );
}
