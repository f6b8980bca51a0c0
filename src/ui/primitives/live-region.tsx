import { useEffect } from "react";
import { AccessibilityInfo, Platform, View, type ViewProps } from "react-native";

export interface LiveRegionProps extends ViewProps {
  /** What has just happened, as it is shown inside. */
  news: string | null | undefined;
}

/** Has a message spoken when it comes or changes, wherever the reader is on the screen. */
export function LiveRegion({ news, ...rest }: LiveRegionProps) {
  // iPhones know no live regions.
  useEffect(() => {
    if (Platform.OS === "ios" && news) AccessibilityInfo.announceForAccessibility(news);
  }, [news]);
  return <View accessibilityLiveRegion="polite" {...rest} />;
}
