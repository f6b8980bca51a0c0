import { dotted } from "@/common/dotted";
import type { WorldAvailability } from "@/session/types";

/** A federation that the account is or can be linked to, and where its row leads. */
export type LinkRow =
  | { art: "oetv"; verknuepft: boolean; ziel: "/oetv/me" | "/oetv/link" }
  | { art: "glta"; verknuepft: true; ziel: "/glta" }
  | { art: "weitere"; ziel: "/verbaende" };

/** Null while the account's worlds are not known yet. Whoever plays on the tour alone is not asked about the ÖTV. */
export function verknuepfungsZeilen(bereit: boolean, { itn, glta }: WorldAvailability): LinkRow[] | null {
  if (!bereit) return null;
  const zeilen: LinkRow[] = [];
  if (itn) zeilen.push({ art: "oetv", verknuepft: true, ziel: "/oetv/me" });
  else if (!glta) zeilen.push({ art: "oetv", verknuepft: false, ziel: "/oetv/link" });
  if (glta) zeilen.push({ art: "glta", verknuepft: true, ziel: "/glta" });
  return [...zeilen, { art: "weitere", ziel: "/verbaende" }];
}

export type ContactRow = "freunde" | "gltaProfile" | "blockiert";

export interface ContactState {
  angemeldet: boolean;
  bereit: boolean;
  welten: WorldAvailability;
}

export function kontaktZeilen({ angemeldet, bereit, welten }: ContactState): ContactRow[] {
  const zeilen: ContactRow[] = ["freunde"];
  if (bereit && welten.glta) zeilen.push("gltaProfile");
  if (angemeldet) zeilen.push("blockiert");
  return zeilen;
}

export const aufzeichnungsZeilen = (): "meine"[] => ["meine"];

export type SettingsRow = "app" | "teilen" | "ueber" | "admin";

export const einstellungsZeilen = (admin: boolean): SettingsRow[] =>
  admin ? ["app", "teilen", "ueber", "admin"] : ["app", "teilen", "ueber"];

export type ManagementRow = "abmelden" | "loeschen";

export const verwaltungsZeilen = (angemeldet: boolean): ManagementRow[] =>
  angemeldet ? ["abmelden", "loeschen"] : [];

export const profilBearbeitenSichtbar = (angemeldet: boolean): boolean => angemeldet;

export interface IdentityLine {
  verein: string | null | undefined;
  email: string | null | undefined;
  gast: boolean;
  gastWort: string;
}

/** What stands under the name: the club, then the address or that the user is a guest. */
export function identitaetsUnterzeile({ verein, email, gast, gastWort }: IdentityLine): string | null {
  const wer = gast ? gastWort : email?.trim();
  return dotted(verein?.trim(), wer) || null;
}
