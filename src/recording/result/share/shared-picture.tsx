/*
 * Lays one of two cards over a photo or, without one, over a chosen background. Statistics bring
 * the StatsCard in a frame as high as its content; without them the StoryCard gets a frame of 4:5.
 * The ref sits on the frame, so background and card belong to the same picture.
 */
import { Image } from "expo-image";
import type { Ref } from "react";
import { StyleSheet, View } from "react-native";
import type { BySlot, PlayerStatCounters } from "@/engine/types";
import type { MatchRow } from "@/store/types";
import { FixedTextSize } from "@/ui/primitives/plain-text";
import { HintergrundFlaeche } from "@/ui/share-card/background-surface";
import { hintergrund, shareInk } from "@/ui/share-card/backgrounds";
import { PictureFrame } from "@/ui/share-card/picture-frame";
import { useGlas } from "@/ui/theme/theme";
import { StatsCard } from "./stats-card";
import { StoryCard } from "./story-card";

export interface SharedPictureProps {
  /** What becomes the picture. */
  ref: Ref<View>;
  match: MatchRow;
  /**
   * Null lets the chosen background show and also tells the cards that they lie on no photo.
   */
  photo: string | null;
  /** The id of the background behind the match where there is no photo. */
  background: string;
  handle: string;
  /** Null shows the score alone. */
  statistics: { figures: BySlot<PlayerStatCounters> | null; scope: string } | null;
}

/** A match as others will see it. */
export function SharedPicture({ ref, match, photo, background, handle, statistics }: SharedPictureProps) {
  // Tints a photo behind the statistics; the StoryCard needs no tint from here, since it draws its
  // own gradient.
  const { grund } = useGlas();
  // Needed even under a photo, because its grund colours the frame. Its tinte decides the ink only
  // where there is no photo; on one the ink is that for "hell".
  const h = hintergrund(background);
  const common = { match, handle, isOnPhoto: photo !== null };
  return (
    <PictureFrame
      ref={ref}
      frame="w-full max-w-[420px] self-center rounded-gbig"
      testID="shared-picture"
      className={statistics ? "p-3" : "aspect-[4/5]"}
      style={{ backgroundColor: h.grund }}
    >
      {photo ? (
        <Image source={photo} contentFit="cover" style={StyleSheet.absoluteFill} />
      ) : (
        <HintergrundFlaeche h={h} />
      )}
      <FixedTextSize value={true}>
        {statistics ? (
          <>
            {photo ? <View style={[StyleSheet.absoluteFill, { backgroundColor: grund(0.45) }]} /> : null}
            <StatsCard {...common} {...statistics} />
          </>
        ) : (
          <StoryCard {...common} ink={shareInk(photo ? "hell" : h.tinte)} />
        )}
      </FixedTextSize>
    </PictureFrame>
  );
}
