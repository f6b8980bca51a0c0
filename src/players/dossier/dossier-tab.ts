export const DOSSIER_REITER = ["ueberblick", "matches", "turniere"] as const;
export type DossierTab = (typeof DOSSIER_REITER)[number];

/** The tab that a link to a dossier names. */
export function dossierReiterAus(param: string | readonly string[] | undefined): DossierTab {
  const name = typeof param === "string" ? param : param?.[0];
  return DOSSIER_REITER.find((tab) => tab === name) ?? "ueberblick";
}
