/*
 * Shows a post's picture cropped to a 4:3 frame and, after a press, the whole picture on a black
 * layer. PostPicture holds whether the layer is open; BildVollbild is mounted only while it is,
 * and closes through the callback it was given.
 */
import { Image } from "expo-image";
import { StatusBar } from "expo-status-bar";
import { useState } from "react";
import { Pressable, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { useT } from "@/i18n/provider";
import { IconButton } from "@/ui/kit/icon-button";
import { Layer } from "@/ui/kit/layer";
import { Touchable } from "@/ui/primitives/touchable";
import { colors } from "@/ui/theme/tokens";

/** A picture as wide as its post; a press shows it whole. */
export function PostPicture({ uri }: { uri: string }) {
  const t = useT();
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      <Touchable accessibilityLabel={t("feed.enlargeImage")} onPress={() => setOpen(true)}>
        <Image
          source={uri}
          recyclingKey={uri}
          contentFit="cover"
          enforceEarlyResizing
          style={{ width: "100%", aspectRatio: 4 / 3, borderRadius: 16 }}
        />
      </Touchable>
      {isOpen ? <BildVollbild uri={uri} onClose={() => setOpen(false)} /> : null}
    </>
  );
}

/**
 * A press on the picture or the black around it closes the layer. That area is no accessibility
 * element of its own, so the labelled close button serves screen readers. The button sits 12
 * points below the top safe area inset, clear of the status bar or a notch.
 */
function BildVollbild({ uri, onClose }: { uri: string; onClose: () => void }) {
  const t = useT();
  const { top } = useSafeAreaInsets();
  return (
    <Layer aria-label={t("feed.enlargeImage")} transparent animationType="fade" onClose={onClose}>
      <StatusBar style="light" />
      <Pressable className="flex-1 bg-black" accessible={false} onPress={onClose}>
        <Image source={uri} contentFit="contain" enforceEarlyResizing style={{ flex: 1 }} />
      </Pressable>
      <View className="absolute right-4 rounded-full bg-black/50" style={{ top: top + 12 }}>
        <IconButton
          name="close"
          color={colors.white}
          accessibilityLabel={t("common.close")}
          onPress={onClose}
        />
      </View>
    </Layer>
  );
}
