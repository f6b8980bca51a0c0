/*
 * Loads players' photos for components and hands them out as a map, which stays as it was until
 * the next answer arrives. The request is turned into a string, so a new array with the same
 * players on each render does not load again.
 */
import { useEffect, useState } from "react";
import { type FaceRequest, gesichterZuSpielern, gesichtSchluessel } from "./faces";

const NONE: ReadonlyMap<string, string> = new Map();

/** The players' photos by `gesichtSchluessel`, as far as they are known. */
export function useSpielerGesichter(players: readonly FaceRequest[]): ReadonlyMap<string, string> {
  const [faces, setFaces] = useState(NONE);
  // Blank keys are dropped and the entries sorted, so the same players in another order give the
  // same string.
  const asked = players
    .flatMap(({ welt, key }) => (key.trim() ? JSON.stringify({ welt, key: key.trim() }) : []))
    .sort()
    .join();

  useEffect(() => {
    if (!asked) {
      setFaces(NONE);
      return;
    }
    // An answer to an earlier request, or one that comes after unmounting, must not replace the
    // current photos.
    let current = true;
    gesichterZuSpielern(JSON.parse(`[${asked}]`)).then(
      (found) => current && setFaces(found),
      // Without photos there are initials.
      () => undefined,
    );
    return () => {
      current = false;
    };
  }, [asked]);
  return faces;
}

export function useSpielerGesicht(welt: FaceRequest["welt"], key: string | null | undefined): string | null {
  const faces = useSpielerGesichter(key ? [{ welt, key }] : []);
  return faces.get(gesichtSchluessel(welt, key ?? "")) ?? null;
}
