// Browsers get small files with Latin letters, written by `npm run icons`.

export const firstFaces = {
  Icons: require("../../../assets/fonts/icons.woff2"),
  Manrope_400Regular: require("../../../assets/fonts/Manrope_400Regular.woff2"),
  Manrope_500Medium: require("../../../assets/fonts/Manrope_500Medium.woff2"),
  Manrope_600SemiBold: require("../../../assets/fonts/Manrope_600SemiBold.woff2"),
  Manrope_700Bold: require("../../../assets/fonts/Manrope_700Bold.woff2"),
  Manrope_800ExtraBold: require("../../../assets/fonts/Manrope_800ExtraBold.woff2"),
};

/**
 * The keys equal those of the native set and the values of `fonts` in tokens.ts, by which text
 * styles name a face. A key renamed only here would leave those styles without their face in
 * browsers. The paths are literals because the bundler resolves them while building.
 */
export const classicFaces = {
  Lexend_400Regular: require("../../../assets/fonts/Lexend_400Regular.woff2"),
  Lexend_600SemiBold: require("../../../assets/fonts/Lexend_600SemiBold.woff2"),
  Lexend_700Bold: require("../../../assets/fonts/Lexend_700Bold.woff2"),
  Lexend_800ExtraBold: require("../../../assets/fonts/Lexend_800ExtraBold.woff2"),
};
