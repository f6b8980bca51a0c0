import type { RefObject } from "react";
import type { View } from "react-native";
import { captureRef } from "react-native-view-shot";

export type CaptureSize = { width: number; height: number };

/** Draws a view into a PNG of the given size in pixels and returns its address. */
export const capturePng = (view: RefObject<View | null>, size: CaptureSize): Promise<string> =>
  captureRef(view, { format: "png", quality: 1, result: "tmpfile", ...size });
