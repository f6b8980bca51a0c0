import { useRef } from "react";
import { uploadPhoto } from "@/backend/pictures";

/** Stores a form's picture and returns its path. However often the form has to be sent, the picture goes out once. */
export function usePhotoUpload(): (address: string) => Promise<string> {
  const stored = useRef<{ address: string; path: string } | null>(null);
  return async (address) => {
    if (stored.current?.address !== address) stored.current = { address, path: await uploadPhoto(address) };
    return stored.current.path;
  };
}
