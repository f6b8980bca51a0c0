import { einParam, type RouteParam } from "@/common/route-param";

export const DOSSIER_REITER = ["ueberblick", "matches", "turniere"] as const;
export type DossierTab = (typeof DOSSIER_REITER)[number];

/** The tab that a link to a dossier names. */
export function dossierReiterAus(param: RouteParam): DossierTab {
  const name = einParam(param);
  return DOSSIER_REITER.find((tab) => tab === name) ?? "ueberblick";
}
