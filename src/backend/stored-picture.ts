import { settings } from "@/platform/settings";

const STORAGE = "/storage/v1/object/public/";
const ON_THIS_DEVICE = /^(file|content|ph|blob|data):/i;

/**
 * The address of a picture in the app's own storage, or on this device; null for any other. Profiles may name any
 * address, and whoever loads a foreign one tells its owner who is looking.
 */
export function storedPicture(address: string | null | undefined): string | null {
  if (!address) return null;
  if (ON_THIS_DEVICE.test(address)) return address;
  const path = address.split(STORAGE)[1];
  return path ? settings.backendUrl + STORAGE + path : null;
}
