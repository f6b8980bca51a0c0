import type { RefObject } from "react";
import type { View } from "react-native";
import type { CaptureSize } from "./capture";

export async function capturePng(
  view: RefObject<View | null>,
  { width, height }: CaptureSize,
): Promise<string> {
  const element = view.current as unknown as HTMLElement | null;
  if (!element) throw new Error("Nothing to capture");
  // Loaded on the first picture only; it is too large for the start.
  const { default: html2canvas } = await import("html2canvas-pro");
  const drawn = await html2canvas(element, {
    backgroundColor: null,
    logging: false,
    scale: width / element.offsetWidth,
    useCORS: true,
  });
  const canvas = document.createElement("canvas");
  canvas.width = width;
  canvas.height = height;
  canvas.getContext("2d")?.drawImage(drawn, 0, 0, width, height);
  const blob = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, "image/png"));
  if (!blob) throw new Error("The picture could not be made");
  return URL.createObjectURL(blob);
}
