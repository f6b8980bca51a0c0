/*
 * Shows the photo of a match, if there is one, with the buttons to add or remove it. The card
 * neither picks nor stores anything: it reports the wish to its parent and shows whatever photo
 * comes back in the props.
 */
import { Image } from "expo-image";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import type { PhotoSource } from "@/platform/photos";
import { Card } from "@/ui/kit/surfaces";
import { Txt } from "@/ui/kit/text";
import { SecondaryButton } from "@/ui/view-kit/secondary-button";

export interface PhotoCardProps {
  /** Where the photo can be shown from. */
  photo: string | null;
  /**
   * Gets only the source that was chosen; picking, permission and storing are up to the caller.
   */
  onAttach: (source: PhotoSource) => void;
  onRemove: () => void;
}

export function PhotoCard({ photo, onAttach, onRemove }: PhotoCardProps) {
  const t = useT();
  // Shared by both button rows. With a photo it stands beside delete, without one beside the
  // camera, so the camera is offered only after the photo has been removed.
  const gallery = (
    <SecondaryButton icon="image-outline" label={t("compose.gallery")} onPress={() => onAttach("library")} />
  );
  return (
    <Card className="gap-3">
      <Txt variant="title">{t("matchDetail.photo")}</Txt>
      {photo ? (
        <Image
          source={photo}
          contentFit="cover"
          accessibilityLabel={t("matchDetail.photo")}
          style={{ width: "100%", height: 208, borderRadius: 14 }}
        />
      ) : null}
      <View className="flex-row gap-2.5">
        {photo ? (
          <>
            {gallery}
            <SecondaryButton icon="delete-outline" label={t("common.delete")} onPress={onRemove} />
          </>
        ) : (
          <>
            <SecondaryButton
              icon="camera-outline"
              label={t("compose.camera")}
              onPress={() => onAttach("camera")}
            />
            {gallery}
          </>
        )}
      </View>
    </Card>
  );
}
