/*
 * Turns the raw place, court and competition fields of a tournament into text for display, sharing
 * and map search. The functions are pure and treat blank fields like missing ones when they join
 * parts, so no stray separators appear.
 */
import { foldName } from "@/backend/fold-name";
import { surfaceText } from "@/federation/court-surface";
import type { OetvTournamentRow } from "@/federation/types";
import { unterzeile } from "@/i18n/dates";
import type { Translate } from "@/i18n/translate";
import { istDoppelName } from "@/tournaments/competition-names";

type Text = string | null;
type Place = Pick<
  OetvTournamentRow,
  "location_name" | "host_name" | "location_city" | "location_zip" | "street"
>;

/** Venue and city; a venue that names its city says it alone. */
export function ortItn({ location_name, host_name, location_city }: Place): Text {
  const venue = (location_name ?? host_name)?.trim() ?? "";
  const city = location_city?.trim() ?? "";
  // The venue "Tennisclub Graz" with the city "Graz" stays "Tennisclub Graz"; both names are
  // folded before they are compared.
  return unterzeile(venue, foldName(venue).includes(foldName(city)) ? null : city) || null;
}

const joined = (parts: readonly Text[], separator: string) =>
  parts
    .map((part) => part?.trim())
    .filter(Boolean)
    .join(separator);

/**
 * Postcode and city are joined first and count as one part: "Hauptplatz 1, 8010 Graz", or just
 * "8010 Graz" without a street.
 */
export const address = ({ street, location_zip, location_city }: Place): string =>
  joined([street, joined([location_zip, location_city], " ")], ", ");

/** The address as a map search takes it; null where there is nothing to search for. */
export const mapQuery = ({ street, location_zip, location_city }: Place): Text =>
  street?.trim() || location_city?.trim() ? joined([street, location_zip, location_city], " ") : null;

/**
 * "roh" carries a court type that platzArt does not know; courtText prints it as it came, while
 * the known ones are translated.
 */
export type CourtType = { art: "outdoor" | "indoor" } | { art: "roh"; text: string };

export function platzArt(courtType: Text): CourtType | null {
  const text = courtType?.trim();
  if (!text) return null;
  if (text === "openair") return { art: "outdoor" };
  return text === "indoor" ? { art: "indoor" } : { art: "roh", text };
}

export function courtText(
  { court_surface, court_type }: Pick<OetvTournamentRow, "court_surface" | "court_type">,
  t: Translate,
): string {
  const platz = platzArt(court_type);
  return unterzeile(
    surfaceText(court_surface, t),
    platz && (platz.art === "roh" ? platz.text : t(`va.turnierakte.platz.${platz.art}`)),
  );
}

/**
 * Blank names are not counted. One doubles among three names gives "beide", three of three
 * "doppel", none "einzel"; without names the answer is null.
 */
export function disziplinenItn(namen: readonly Text[]): "einzel" | "doppel" | "beide" | null {
  const known = namen.filter((name) => name?.trim());
  if (known.length === 0) return null;
  const doubles = known.filter(istDoppelName).length;
  if (doubles === 0) return "einzel";
  return doubles === known.length ? "doppel" : "beide";
}
