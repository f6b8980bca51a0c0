/** Only a browser has a back button that asks nobody. */
export const holdBrowserBack =
  (_onBack: () => void): (() => void) =>
  () =>
    undefined;
