import type { RefObject } from "react";
import { PixelRatio, Platform, type View } from "react-native";
import { captureRef } from "react-native-view-shot";

/** Draws a view into a PNG that is so many pixels wide, and returns its address. */
export async function capturePng(view: RefObject<View | null>, width: number): Promise<string> {
  const ratio = await new Promise<number>((resolve) => {
    view.current?.measure((_x, _y, shownWidth, shownHeight) => resolve(shownHeight / shownWidth));
  });
  // An iPhone counts in points, each of which is several pixels wide.
  const size = Platform.OS === "ios" ? width / PixelRatio.get() : width;
  return captureRef(view, {
    format: "png",
    quality: 1,
    result: "tmpfile",
    width: size,
    height: Math.round(size * ratio),
  });
}
