import type { Ref } from "react";
import { View, type ViewProps } from "react-native";

export interface PictureFrameProps extends ViewProps {
  /** What becomes the picture. */
  ref: Ref<View>;
  /** Classes of the frame on the screen; its corners are among them. */
  frame?: string;
}

/** Round on the screen only: what other apps make of see-through corners in a picture is not nice. */
export function PictureFrame({ ref, frame = "rounded-[26px]", ...picture }: PictureFrameProps) {
  return (
    <View className={`overflow-hidden ${frame}`}>
      <View ref={ref} collapsable={false} {...picture} />
    </View>
  );
}
