import type { ImageManipulatorContext } from "expo-image-manipulator";
import {
  getPendingResultAsync,
  type ImagePickerOptions,
  launchCameraAsync,
  launchImageLibraryAsync,
  requestCameraPermissionsAsync,
  requestMediaLibraryPermissionsAsync,
} from "expo-image-picker";
import { Platform } from "react-native";
import { middle } from "./middle";

export type PhotoSource = "camera" | "library";

export type Picture = { uri: string; width: number; height: number };

/** With one side given the other follows, with none the size stays. */
export type PictureSize = { width?: number; height?: number };

const QUALITY = 0.8;

/** An iPhone's own editing step cuts out squares, whatever it is asked for. */
const cutsAsAsked = Platform.OS === "android";

const OPTIONS: ImagePickerOptions = {
  mediaTypes: ["images"],
  quality: QUALITY,
  allowsEditing: cutsAsAsked,
  aspect: [4, 3],
};

/** Asks the person to let the app use the camera or the photos; true when they do. */
export async function allowPhotos(source: PhotoSource): Promise<boolean> {
  const ask = source === "camera" ? requestCameraPermissionsAsync : requestMediaLibraryPermissionsAsync;
  return (await ask()).granted;
}

/** Lets the person take or choose a picture and cut it to 4:3; null when they do not. */
export async function choosePhoto(source: PhotoSource): Promise<Picture | null> {
  const launch = source === "camera" ? launchCameraAsync : launchImageLibraryAsync;
  const picture = (await launch(OPTIONS)).assets?.[0] ?? null;
  if (!picture || cutsAsAsked) return picture;
  const { x, y, ...size } = middle(picture);
  return edit(picture.uri, (editor) => editor.crop({ originX: x, originY: y, ...size }), QUALITY);
}

/** A picture that was taken while the system had ended the app to make room for the camera. */
export async function lostPhoto(): Promise<Picture | null> {
  const result = await getPendingResultAsync();
  return (result && "assets" in result && result.assets?.[0]) || null;
}

/** Saves a picture as a new JPEG file and gives its address. */
export async function saveJpeg(uri: string, size: PictureSize, quality: number): Promise<string> {
  const resize = (editor: ImageManipulatorContext) => {
    if (size.width || size.height) editor.resize(size);
  };
  return (await edit(uri, resize, quality)).uri;
}

async function edit(
  uri: string,
  change: (editor: ImageManipulatorContext) => void,
  quality: number,
): Promise<Picture> {
  const { ImageManipulator, SaveFormat } = await import("expo-image-manipulator");
  const editor = ImageManipulator.manipulate(uri);
  try {
    change(editor);
    const image = await editor.renderAsync();
    try {
      return await image.saveAsync({ format: SaveFormat.JPEG, compress: quality });
    } finally {
      image.release();
    }
  } finally {
    editor.release();
  }
}
