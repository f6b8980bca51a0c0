import { fileUri, keepFile, removeFile } from "@/platform/files";
import {
  allowPhotos,
  choosePhoto,
  lostPhoto,
  type PhotoSource,
  type Picture,
  saveJpeg,
} from "@/platform/photos";

export type PhotoPickResult = { status: "ok"; uri: string } | { status: "denied" } | { status: "canceled" };

const LONGEST_SIDE = 1600;
const JPEG_QUALITY = 0.7;

/** Makes a picture small enough to keep and to send. One that cannot be worked on stays as it is. */
async function normalizePhoto({ uri, width, height }: Picture): Promise<string> {
  const isTooLarge = Math.max(width, height) > LONGEST_SIDE;
  const size = width >= height ? { width: LONGEST_SIDE } : { height: LONGEST_SIDE };
  try {
    return await saveJpeg(uri, isTooLarge ? size : {}, JPEG_QUALITY);
  } catch {
    return uri;
  }
}

/** Lets the person take or choose a picture; the app's one way to get one. */
export async function pickPhoto(source: PhotoSource): Promise<PhotoPickResult> {
  if (!(await allowPhotos(source))) return { status: "denied" };
  const picture = await choosePhoto(source);
  return picture ? { status: "ok", uri: await normalizePhoto(picture) } : { status: "canceled" };
}

let leftOver: string | null = null;

/** Picks up a picture that was taken while the system had ended the app. Meant for the start, never fails. */
export async function sammleVerlorenesFoto(): Promise<void> {
  try {
    const picture = await lostPhoto();
    if (picture) leftOver = await normalizePhoto(picture);
  } catch {
    // Nothing was left over, as nearly always.
  }
}

/** Hands the left-over picture out once, to the first screen that asks. */
export function nimmVerlorenesFoto(): string | null {
  const uri = leftOver;
  leftOver = null;
  return uri;
}

/** References come back from backups, so a name from outside must not lead out of the document folder. */
const isPlainName = (name: string): boolean => name !== "." && name !== ".." && !/[/\\]/.test(name);

const isAddress = (reference: string): boolean => reference.includes("://");

const fileName = (reference: string | null | undefined): string | null =>
  reference && !isAddress(reference) && isPlainName(reference) ? reference : null;

/**
 * Copies a picture to a file of the match's own and gives the reference to store with the match. That is the bare
 * name, because the folder's path changes with an update of the app.
 */
export async function persistMatchPhoto(uri: string, matchId: string): Promise<string> {
  const name = `match-photo-${matchId}-${Date.now()}.jpg`;
  if (!isPlainName(name)) return uri;
  try {
    await keepFile(uri, name);
    return name;
  } catch {
    return uri;
  }
}

/** An address under which the match's photo can be shown, or null without one. */
export async function resolveMatchPhoto(reference: string | null | undefined): Promise<string | null> {
  if (reference && isAddress(reference)) return reference;
  const name = fileName(reference);
  return name && fileUri(name).catch(() => null);
}

/** Deletes the photo's file. Pictures that lie outside the app's own folder are left alone. */
export async function deleteMatchPhoto(reference: string | null | undefined): Promise<void> {
  const name = fileName(reference);
  if (name) await removeFile(name).catch(() => {});
}
