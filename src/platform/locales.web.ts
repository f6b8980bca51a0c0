import type { DeviceLocale } from "./locales";

// The library would format numbers and dates in every language first, which takes longer than the rest of a start.
export const deviceLocales = (): DeviceLocale[] =>
  (navigator.languages ?? [navigator.language]).map((tag) => {
    const [language = "", ...rest] = tag.split("-");
    const region = rest.find((part) => /^([a-z]{2}|\d{3})$/i.test(part));
    return { language: language.toLowerCase(), region: region?.toUpperCase() ?? null };
  });
