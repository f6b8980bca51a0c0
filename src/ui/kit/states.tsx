import type { ReactNode } from "react";
import { ActivityIndicator, View } from "react-native";
import { useGlassSkin } from "@/ui/glass/glass-skin";
import { useThema } from "@/ui/theme/theme";
import { colors } from "@/ui/theme/tokens";
import { Button } from "./button";
import { Icon, type IconName } from "./icon";
import { Txt } from "./text";

/** Where a message stands: within a list, or alone on the screen. */
const place = (inline: boolean) =>
  `items-center justify-center gap-3 px-6 py-6 ${inline ? "min-h-[220px]" : "flex-1"}`;

function GlyphCircle({ name, color }: { name: IconName; color: string }) {
  const ground = useGlassSkin() ? "bg-gtrack" : "bg-card";
  return (
    <View className={`mb-1 size-16 items-center justify-center rounded-full ${ground}`}>
      <Icon name={name} size={28} color={color} />
    </View>
  );
}

/**
 * An empty body counts as none, so no blank line takes up the gap below the title.
 */
function Message({ title, body }: { title: string; body?: string }) {
  return (
    <View className="items-center gap-1.5">
      <Txt variant="title" className="text-center">
        {title}
      </Txt>
      {body ? (
        <Txt variant="caption" className="max-w-[320px] text-center leading-[19px]">
          {body}
        </Txt>
      ) : null}
    </View>
  );
}

export interface EmptyStateProps {
  icon: IconName;
  title: string;
  body?: string;
  action?: ReactNode;
  /**
   * Choose this inside a list: `flex-1` needs a parent with height to fill, whereas the inline
   * form brings its own minimum of 220.
   */
  inline?: boolean;
  tone?: "gold" | "neutral";
  /**
   * Wins over `inline`: the layout shrinks to a small padding, and the icon stands bare at 22
   * instead of 28 in its circle.
   */
  onCard?: boolean;
}

export function EmptyState({
  icon,
  title,
  body,
  action,
  inline = false,
  tone = "gold",
  onCard = false,
}: EmptyStateProps) {
  const { glas } = useThema();
  const neutral = tone === "neutral";
  // Both colours are worked out first and the skin picks one. The "gold" tone is gold in the
  // classic skin alone; under glass it becomes the theme's ink, and "neutral" becomes that theme's
  // tint at 0.55.
  const glassColor = neutral ? glas.tinte(0.55) : glas.ink;
  const classicColor = neutral ? colors.muted : colors.gold;
  const color = useGlassSkin() ? glassColor : classicColor;
  return (
    <View className={onCard ? "items-center gap-2 py-3" : place(inline)}>
      {onCard ? <Icon name={icon} size={22} color={color} /> : <GlyphCircle name={icon} color={color} />}
      <Message title={title} body={body} />
      {action}
    </View>
  );
}

export function LoadingState({ label, inline = false }: { label?: string; inline?: boolean }) {
  const { glas } = useThema();
  const color = useGlassSkin() ? glas.ink : colors.muted;
  return (
    <View
      accessibilityLiveRegion="polite"
      className={`items-center justify-center gap-3 ${inline ? "my-8" : "flex-1"}`}
    >
      <ActivityIndicator color={color} />
      {label ? <Txt variant="caption">{label}</Txt> : null}
    </View>
  );
}

export interface ErrorStateProps {
  title: string;
  body?: string;
  retryLabel?: string;
  /**
   * The button appears only together with `retryLabel`; one without the other leaves the message
   * with no way to retry.
   */
  onRetry?: () => void;
  inline?: boolean;
}

export function ErrorState({ title, body, retryLabel, onRetry, inline = false }: ErrorStateProps) {
  const { semantik } = useThema();
  return (
    <View accessibilityLiveRegion="polite" className={place(inline)}>
      <GlyphCircle name="alert-circle-outline" color={semantik.error} />
      <Message title={title} body={body} />
      {retryLabel && onRetry && (
        <Button variant="dark" size="sm" icon="refresh" label={retryLabel} onPress={onRetry} />
      )}
    </View>
  );
}
