/*
 * Picks, cuts and saves pictures with the browser's own means. A file input gives the file, a
 * canvas draws the wanted part at the wanted size, and the result is a JPEG behind an object URL.
 * Choosing and saving share the drawing step but treat its failure differently: choosing falls
 * back to the original file, saving rejects.
 */
import { middle } from "./middle";
import type { PhotoSource, Picture, PictureSize } from "./photos";

/** The browser asks by itself when its camera opens. */
export const allowPhotos = async (): Promise<boolean> => true;

function chooseFile(source: PhotoSource): Promise<File | null> {
  const input = document.createElement("input");
  input.type = "file";
  input.accept = "image/*";
  // A hint to open the rear camera directly.
  if (source === "camera") input.setAttribute("capture", "environment");
  return new Promise((resolve) => {
    input.addEventListener("change", () => resolve(input.files?.[0] ?? null));
    // Without this, closing the dialog would leave the caller waiting forever.
    input.addEventListener("cancel", () => resolve(null));
    input.click();
  });
}

async function draw(
  image: ImageBitmap,
  part: ReturnType<typeof middle>,
  size: { width: number; height: number },
  quality: number,
): Promise<Picture> {
  const canvas = document.createElement("canvas");
  canvas.width = Math.round(size.width);
  canvas.height = Math.round(size.height);
  // Read back after rounding, so the reported size is that of the real pixels.
  const { width, height } = canvas;
  canvas
    .getContext("2d")
    ?.drawImage(image, part.x, part.y, part.width, part.height, 0, 0, canvas.width, canvas.height);
  const blob = await new Promise<Blob | null>((done) => canvas.toBlob(done, "image/jpeg", quality));
  // The canvas gives null when it can't encode the picture.
  if (!blob) throw new Error("The picture could not be saved");
  return { uri: URL.createObjectURL(blob), width, height };
}

/** There is no editing step in a browser, so the middle of the picture is taken. */
export async function choosePhoto(source: PhotoSource): Promise<Picture | null> {
  const file = await chooseFile(source);
  if (!file) return null;
  try {
    const image = await createImageBitmap(file);
    const part = middle(image);
    // Part and size are the same, so the cut isn't scaled. Width and height of 0 below mean that
    // the size is unknown.
    return await draw(image, part, part, 0.8);
  } catch {
    // A format that this browser cannot draw goes on as it is.
    return { uri: URL.createObjectURL(file), width: 0, height: 0 };
  }
}

export const lostPhoto = async (): Promise<Picture | null> => null;

export async function saveJpeg(
  uri: string,
  { width, height }: PictureSize,
  quality: number,
): Promise<string> {
  const image = await createImageBitmap(await (await fetch(uri)).blob());
  // Width wins when both sides are given, and 0 counts as not given. A 4000 × 3000 picture with
  // width 1000 gets scale 0.25 and becomes 1000 × 750.
  const scale = width ? width / image.width : height ? height / image.height : 1;
  const whole = { x: 0, y: 0, width: image.width, height: image.height };
  const size = { width: image.width * scale, height: image.height * scale };
  return (await draw(image, whole, size, quality)).uri;
}
