/*
 * Puts pictures into one storage bucket, under a folder named after the account, and turns stored
 * paths into public addresses. Uploads need a signed-in account and fail when storage does;
 * removing swallows its errors. A new avatar goes through all of it: upload, write the address to
 * the profile, then remove the picture that stood there before.
 */
import { readBytes } from "@/platform/files";
import { newId } from "@/platform/ids";
import { settings } from "@/platform/settings";
import { askService, backend } from "./client";
import { requireUser } from "./own-user";

const BUCKET = "match-photos";
const OWN_BUCKET = `/object/public/${BUCKET}/`;

async function upload(address: string, name: string, type: string): Promise<void> {
  await askService(`storage/v1/object/${BUCKET}/${name}`, {
    method: "POST",
    headers: { "Content-Type": type, "Cache-Control": "max-age=3600" },
    body: await readBytes(address),
  });
}

/**
 * "/a/B.PNG?x=1" gives "png". A data: address without a dot is tested whole, fails the pattern and
 * counts as "jpg".
 */
function extensionOf(address: string): string {
  const ending = address.split(".").at(-1)?.split("?")[0]?.toLowerCase() ?? "";
  return /^[a-z0-9]{2,5}$/.test(ending) ? ending : "jpg";
}

const publicAddress = (path: string): string =>
  encodeURI(`${settings.backendUrl}/storage/v1${OWN_BUCKET}${path}`);

/** Where everyone can see a stored picture. */
export const photoUrl = (path: string | null | undefined): string | null =>
  path ? publicAddress(path) : null;

/** Stores a picture for a post and returns its path. */
export async function uploadPhoto(address: string): Promise<string> {
  const user = await requireUser();
  const extension = extensionOf(address);
  const name = `${user}/${newId()}.${extension}`;
  await upload(address, name, extension === "jpg" ? "image/jpeg" : `image/${extension}`);
  return name;
}

/** Never fails: an orphaned picture costs little. */
export async function removePhoto(path: string | null | undefined): Promise<void> {
  if (!path) return;
  await askService(`storage/v1/object/${BUCKET}`, {
    method: "DELETE",
    headers: { "Content-Type": "application/json" },
    body: JSON.stringify({ prefixes: [path] }),
  }).catch(() => undefined);
}

async function removeOldAvatar(url: string | null | undefined): Promise<void> {
  // An address without this bucket's part, or none at all, leaves `path` undefined, and then
  // nothing is removed. Decoding undoes `encodeURI`; a malformed percent sign makes it throw.
  const [, path] = url?.split(OWN_BUCKET) ?? [];
  try {
    await removePhoto(path && decodeURIComponent(path));
  } catch {
    // An address that is none.
  }
}

/** Makes a picture the profile's and returns its public address. */
export async function uploadAvatar(address: string): Promise<string> {
  const user = await requireUser();
  const profile = () => backend.from("profiles");
  // Read now, as the update below overwrites the address that the removal needs.
  const before = await profile().select("avatar_url").eq("id", user).maybeSingle<{ avatar_url: string }>();
  const name = `${user}/avatar_${newId()}.jpg`;
  await upload(address, name, "image/jpeg");
  const publicUrl = publicAddress(name);
  // The old picture goes only after the profile names the new one; if this update fails, the old
  // address still works.
  const { error } = await profile().update({ avatar_url: publicUrl }).eq("id", user);
  if (error) throw error;
  await removeOldAvatar(before.data?.avatar_url);
  return publicUrl;
}
