import type { OetvLinkRow } from "@/federation/types";
import { type Geschlecht, geschlechtAusVerband } from "./league/competition";

/** The user as the ÖTV knows them. */
export interface MyFederationProfile {
  nu: string;
  name: string;
  geschlecht: Geschlecht | null;
  geburtsjahr: number | null;
}

type Link = Pick<OetvLinkRow, "nu_intern_nr" | "firstname" | "lastname" | "sex" | "birthdate">;

/** Null for a link that does not say who the player is. */
export function verbandsProfil(link: Link): MyFederationProfile | null {
  const nu = link.nu_intern_nr?.trim();
  const name = [link.firstname, link.lastname]
    .filter((part) => part?.trim())
    .join(" ")
    .trim();
  if (!nu || !name) return null;
  const year = Number.parseInt(link.birthdate?.slice(0, 4) ?? "", 10);
  return {
    nu,
    name,
    geschlecht: geschlechtAusVerband(link.sex),
    // Lists fill an unknown date with one long ago.
    geburtsjahr: year > 1900 ? year : null,
  };
}
