/*
 * Decides how a tournament is entered and turns the organiser's contact text into links.
 * `kontaktEintraege` splits the text first; `telUrl` and `mailUrl` then take one entry at a time
 * and give null for what is no number or address.
 */
import type { OetvTournamentRow } from "@/federation/types";
import { settings } from "@/platform/settings";

/** How one enters a tournament. */
export type RegistrationRoute = { art: "zu" } | { art: "online"; url: string } | { art: "veranstalter" };

export const PORTAL_MELDUNG = `${settings.federation.portal}/playerslounge/mytournaments/registration`;

export function meldeWeg(
  {
    registration_end,
    online_registration,
    tournament_nr,
  }: Pick<OetvTournamentRow, "registration_end" | "online_registration" | "tournament_nr">,
  now: Date = new Date(),
): RegistrationRoute {
  // A missing or unreadable deadline parses to NaN, which is never smaller, so entries count as
  // open.
  if (Date.parse(registration_end ?? "") < now.getTime()) return { art: "zu" };
  if (!online_registration || !tournament_nr) return { art: "veranstalter" };
  const url = `${PORTAL_MELDUNG}/${encodeURIComponent(tournament_nr)}?externalcall=true`;
  return { art: "online", url };
}

/** Organisers write several numbers or addresses into one field. */
export const kontaktEintraege = (text: string | null): string[] =>
  (text ?? "")
    .split(/[,;]/)
    .map((entry) => entry.trim())
    .filter(Boolean);

export function telUrl(entry: string): string | null {
  // This strips a leading plus as well, which is why it is put back from the entry below.
  const digits = entry.replace(/\D/g, "");
  if (digits.length < 4) return null;
  return `tel:${entry.trim().startsWith("+") ? "+" : ""}${digits}`;
}

/**
 * The whole entry must be one address, so "ask@the host.at" gives null because of its space.
 */
export const mailUrl = (entry: string): string | null =>
  /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(entry.trim()) ? `mailto:${entry.trim()}` : null;
