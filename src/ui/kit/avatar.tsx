/*
 * Shows a person as a round photo, or as initials when there is no photo or it failed to load. The
 * look follows the surrounding skin, and a small ball marks the one who is serving. The badge sits
 * beside the circle, not in it, because the circle cuts off whatever reaches over its edge.
 */
import { Image } from "expo-image";
import { useState } from "react";
import { Text, View, type ViewStyle } from "react-native";
import { storedPicture } from "@/backend/stored-picture";
import { initialen } from "@/ui/display";
import { useGlassSkin } from "@/ui/glass/glass-skin";
import { useGlas } from "@/ui/theme/theme";
import { colors } from "@/ui/theme/tokens";
import { Icon } from "./icon";

export interface AvatarProps {
  name: string;
  size?: number;
  serving?: boolean;
  dim?: boolean;
  uri?: string | null;
  /** Ground of the initials, to tell people apart. */
  ton?: string | null;
  /**
   * How many initials are asked for; one unless the caller says otherwise.
   */
  initialenAnzahl?: 1 | 2;
}

export function Avatar({
  name,
  size = 40,
  serving = false,
  dim = false,
  uri,
  ton = null,
  initialenAnzahl = 1,
}: AvatarProps) {
  const { ground } = useGlas();
  const glass = useGlassSkin();
  // Remembers which picture failed, not merely that one did. A new `uri` is therefore tried at
  // once, without a reset, while the broken one is not loaded again.
  const [failed, setFailed] = useState<string | null>(null);
  const picture = storedPicture(uri);
  const photo = picture !== failed ? picture : null;
  // The tone applies only behind initials. When it is set, they take the ground colour in place of
  // the skin's usual text colour.
  const tone = photo ? null : ton;
  // Initials scale with `size`, 15.2 at the default 40, and ignore the device's font scaling,
  // since the circle does not grow with it.
  const circle: ViewStyle = { width: size, height: size, borderRadius: size / 2 };

  return (
    <View style={[{ width: size, height: size }, dim && { opacity: 0.6 }]}>
      <View
        className={`items-center justify-center overflow-hidden ${circleClasses(glass, serving)}`}
        style={[circle, tone !== null && { backgroundColor: tone }]}
      >
        {photo ? (
          <Image
            source={photo}
            recyclingKey={photo}
            cachePolicy="memory-disk"
            contentFit="cover"
            enforceEarlyResizing
            onError={() => setFailed(photo)}
            style={{ width: "100%", height: "100%" }}
          />
        ) : (
          <Text
            // The name itself always stands beside.
            aria-hidden
            allowFontScaling={false}
            className={glass ? "font-manrope-semibold text-gink" : "font-lexend-semibold text-white"}
            style={[{ fontSize: size * 0.38 }, tone !== null && { color: ground }]}
          >
            {initialen(name, initialenAnzahl)}
          </Text>
        )}
      </View>
      {serving && <ServingBadge />}
    </View>
  );
}

/**
 * In the glass skin there is always a border, which gets thicker and stronger while serving;
 * otherwise only the server has one.
 */
function circleClasses(glass: boolean, serving: boolean): string {
  if (glass) return `bg-gpanel-active ${serving ? "border-2 border-gink" : "border border-gline-active"}`;
  return `bg-tile-high ${serving ? "border-2 border-gold" : ""}`;
}

/**
 * Its size is fixed, so it takes up relatively more of a small avatar.
 */
function ServingBadge() {
  const { ctaInk } = useGlas();
  const glass = useGlassSkin();
  return (
    <View
      className={`absolute -right-0.5 -bottom-0.5 size-4 items-center justify-center rounded-full border-2 ${glass ? "border-gground bg-gcta" : "border-card bg-gold"}`}
    >
      <Icon name="tennis-ball" size={9} color={glass ? ctaInk : colors.goldOn} />
    </View>
  );
}
