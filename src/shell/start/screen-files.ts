/*
 * Loads the fonts of the first screens and lets a failure pass; the other two exports resolve
 * without fetching.
 */
import { loadFonts } from "@/platform/fonts";
import { classicFaces, firstFaces } from "@/ui/theme/font-faces";

// A phone has all screens at hand.

export const loadFirstFiles = (): Promise<void> => loadFonts(firstFaces, classicFaces).catch(() => undefined);
export const fetchOtherScreens = async (): Promise<void> => {};
export const fetchAgain = async (_failure: unknown): Promise<boolean> => false;
