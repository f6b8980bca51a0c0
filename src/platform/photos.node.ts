import type { PhotoSource, Picture, PictureSize } from "./photos";

/** What the person and the device do; a test replaces what its case is about. */
export const camera = {
  allowed: true,
  chosen: null as Picture | null,
  lost: null as Picture | null,
  save: async (uri: string, _size: PictureSize, _quality: number): Promise<string> => `${uri}.jpg`,
};

export const allowPhotos = async (_source: PhotoSource): Promise<boolean> => camera.allowed;
export const choosePhoto = async (_source: PhotoSource): Promise<Picture | null> => camera.chosen;
export const lostPhoto = async (): Promise<Picture | null> => camera.lost;
export const saveJpeg: typeof camera.save = (...picture) => camera.save(...picture);
