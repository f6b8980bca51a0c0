/*
 * Stores post photos and avatars in one storage bucket and hands out their public addresses.
 * Uploads first ask for the signed-in user, whose id becomes the folder of the file. A post keeps
 * the path, whereas a profile keeps the full address, so replacing an avatar means turning the old
 * address back into a path.
 */
import { backend } from "@/backend/client";
import { readBytes } from "@/platform/files";
import { newId } from "@/platform/ids";
import { requireUser } from "./own-user";

const BUCKET = "match-photos";
const OWN_BUCKET = `/object/public/${BUCKET}/`;

const bucket = () => backend.storage.from(BUCKET);

async function upload(address: string, name: string, contentType: string): Promise<void> {
  // With upsert off, a name already taken is an error and never an overwrite. The client returns
  // errors instead of throwing them, hence the check.
  const { error } = await bucket().upload(name, await readBytes(address), { contentType, upsert: false });
  if (error) throw error;
}

function extensionOf(address: string): string {
  // "a/b.PNG?x=1" gives "png". An address with no usable ending counts as "jpg".
  const ending = address.split(".").at(-1)?.split("?")[0]?.toLowerCase() ?? "";
  return /^[a-z0-9]{2,5}$/.test(ending) ? ending : "jpg";
}

/** Where everyone can see a stored picture. */
export const photoUrl = (path: string | null | undefined): string | null =>
  path ? bucket().getPublicUrl(path).data.publicUrl : null;

/** Stores a picture for a post and returns its path. */
export async function uploadPhoto(address: string): Promise<string> {
  const user = await requireUser();
  const extension = extensionOf(address);
  const name = `${user}/${newId()}.${extension}`;
  // The registered type is image/jpeg; "image/jpg" does not exist.
  await upload(address, name, extension === "jpg" ? "image/jpeg" : `image/${extension}`);
  return name;
}

/** Never fails: an orphaned picture costs little. */
export async function removePhoto(path: string | null | undefined): Promise<void> {
  if (path) await bucket().remove([path]);
}

async function removeOldAvatar(url: string | null | undefined): Promise<void> {
  // An address outside this bucket has no second part, so nothing is removed. Decoding throws on a
  // malformed escape, which the catch absorbs.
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
  // Must be read before the update, which overwrites the old address. The old picture goes last,
  // so a failed upload or update leaves the profile with a picture that still exists.
  const before = await profile().select("avatar_url").eq("id", user).maybeSingle<{ avatar_url: string }>();
  const name = `${user}/avatar_${newId()}.jpg`;
  await upload(address, name, "image/jpeg");
  const { publicUrl } = bucket().getPublicUrl(name).data;
  const { error } = await profile().update({ avatar_url: publicUrl }).eq("id", user);
  if (error) throw error;
  await removeOldAvatar(before.data?.avatar_url);
  return publicUrl;
}
