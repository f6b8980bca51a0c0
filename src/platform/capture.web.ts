import type { RefObject } from "react";
import type { View } from "react-native";
import { fontFile } from "./fonts.web";

async function asDataUrl(address: string): Promise<string> {
  const content = await (await fetch(address)).blob();
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result));
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(content);
  });
}

/** The faces that the element's texts are set in. The browser draws the picture without the page's own. */
async function fontsOf(element: HTMLElement): Promise<string> {
  const names = [...element.querySelectorAll("*")].map((part) =>
    getComputedStyle(part).fontFamily.split(",")[0]!.replaceAll('"', ""),
  );
  const faces = [...new Set(names)].map(async (name) => {
    const file = fontFile(name);
    return file ? `@font-face { font-family: "${name}"; src: url("${await asDataUrl(file)}"); }` : "";
  });
  return (await Promise.all(faces)).join("\n");
}

export async function capturePng(view: RefObject<View | null>, width: number): Promise<string> {
  const element = view.current as unknown as HTMLElement | null;
  if (!element) throw new Error("Nothing to capture");
  // Loaded with the first picture; the start has no use for it.
  const { domToBlob } = await import("modern-screenshot");
  const blob = await domToBlob(element, {
    scale: width / element.offsetWidth,
    font: { cssText: await fontsOf(element) },
  });
  return URL.createObjectURL(blob);
}
