import { type Href, useRouter } from "expo-router";
import type { ReactNode } from "react";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { GTxt } from "@/ui/glass/glass-text";
import { IconButton } from "@/ui/kit/icon-button";
import { FitText } from "@/ui/primitives/fit-text";
import { VA_KOPF_MIN } from "./constants";
import { backOr } from "./navigation";

export interface BackHeaderProps {
  title: string;
  /** For titles and subtitles that say little when they are cut. */
  titleLines?: number;
  subtitle?: string | null;
  right?: ReactNode;
  onBack?: () => void;
  /** Where back leads on the first screen of a stack. */
  fallback?: Href;
  /** Closes instead of going back. */
  schliessen?: boolean;
}

/** The head of a detail screen. */
export function BackHeader({
  title,
  titleLines = 1,
  subtitle,
  right,
  onBack,
  fallback,
  schliessen = false,
}: BackHeaderProps) {
  const router = useRouter();
  const t = useT();
  const Title = titleLines > 1 ? GTxt : FitText;
  return (
    // The button is wider than its arrow, which stands above the left edge of all below.
    <View
      className={`-ml-2.5 flex-row items-center gap-2 ${titleLines > 1 ? "py-2" : ""}`}
      style={{ minHeight: VA_KOPF_MIN }}
    >
      <IconButton
        name={schliessen ? "close" : "arrow-left"}
        accessibilityLabel={t(schliessen ? "va.gemeinsam.schliessen" : "va.gemeinsam.zurueck")}
        onPress={onBack ?? (() => backOr(router, fallback))}
      />
      <View className="min-w-0 flex-1">
        <Title
          variant="vaSection"
          className="text-[15px] leading-[20px]"
          accessibilityRole="header"
          aria-level={1}
          numberOfLines={titleLines}
        >
          {title}
        </Title>
        {subtitle ? (
          <GTxt variant="vaMeta" className="text-[10px] leading-[14px]" numberOfLines={titleLines}>
            {subtitle}
          </GTxt>
        ) : null}
      </View>
      <View className="min-w-9 flex-row items-center justify-end">{right}</View>
    </View>
  );
}
