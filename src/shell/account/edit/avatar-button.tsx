/*
 * A large button with the profile picture, a camera badge and a hint below. It keeps no state: the
 * caller passes the picture, says whether it is still unsaved, and opens the choice of source on a
 * press.
 */
import { Pressable, View } from "react-native";
import { useT } from "@/i18n/provider";
import { GTxt } from "@/ui/glass/glass-text";
import { Avatar } from "@/ui/kit/avatar";
import { Icon } from "@/ui/kit/icon";
import { useGlas } from "@/ui/theme/theme";

interface AvatarButtonProps {
  name: string;
  /**
   * Either the stored picture's address or the one just picked on the device; null when there is
   * neither.
   */
  uri: string | null;
  /** The picture was chosen just now and is not saved yet. */
  isNew: boolean;
  onPress: () => void;
}

export function AvatarButton({ name, uri, isNew, onPress }: AvatarButtonProps) {
  // The spoken label stays the same while the visible hint changes for an unsaved picture.
  const t = useT();
  const { ctaInk } = useGlas();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t("profile.changePhoto")}
      onPress={onPress}
      className="items-center gap-2 self-center px-4 active:opacity-70"
    >
      <View>
        <Avatar name={name} uri={uri} size={96} initialenAnzahl={2} />
        <View className="absolute right-0 bottom-0 size-8 items-center justify-center rounded-full border-2 border-gground bg-gcta">
          <Icon name="camera" size={16} color={ctaInk} />
        </View>
      </View>
      <GTxt variant="vaSub" className="text-center">
        {t(isNew ? "profile.photoPendingHint" : "profile.changePhoto")}
      </GTxt>
    </Pressable>
  );
}
