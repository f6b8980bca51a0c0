import { getLocales } from "expo-localization";

export type DeviceLocale = { language: string; region: string | null };

/** The languages of the device, the preferred one first. */
export const deviceLocales = (): DeviceLocale[] =>
  getLocales().map(({ languageCode, regionCode }) => ({
    language: (languageCode ?? "").toLowerCase(),
    region: regionCode?.toUpperCase() ?? null,
  }));
