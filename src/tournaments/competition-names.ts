/** Whether a competition is played in pairs, as far as its name tells. */
export const istDoppelName = (name: string | null | undefined): boolean =>
  /doppel|double|mixed/i.test(name ?? "");
