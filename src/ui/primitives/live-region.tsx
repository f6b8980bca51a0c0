import { useEffect, useRef } from "react";
import { AccessibilityInfo, Platform, View, type ViewProps } from "react-native";

export interface LiveRegionProps extends ViewProps {
  /** What has just happened, as it is shown inside. */
  news: string | null | undefined;
}

/** Has a message spoken when it comes or changes, wherever the reader is on the screen. */
export function LiveRegion({ news, ...rest }: LiveRegionProps) {
  const known = useRef(news);
  // iPhones know no live regions.
  useEffect(() => {
    if (Platform.OS !== "ios" || news === known.current) return;
    known.current = news;
    if (news) AccessibilityInfo.announceForAccessibility(news);
  }, [news]);
  return <View accessibilityLiveRegion="polite" {...rest} />;
}
