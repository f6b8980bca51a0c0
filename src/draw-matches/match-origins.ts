import type { OetvDrawMatchRow } from "@/federation/types";
import type { AppWorld, MatchSource } from "@/session/types";
import type { MatchRow } from "@/store/types";

/** What these rules read of an entry in the user's merged match history. */
export interface MatchEntry {
  source: MatchSource;
  kind?: "itn" | "fun";
  /** The local match of a local entry. */
  akteId?: string | null;
  /** The own local recording of a federation match. */
  eigeneAkteId?: string | null;
  matchKey?: string | null;
  playedOn: string | null;
}

export type MatchOrigin = "eigene" | "fun" | "verband" | "verbandMitAufzeichnung";

export function herkunftVon({ source, kind }: MatchEntry, recorded: boolean): MatchOrigin {
  if (source === "local") return kind === "fun" ? "fun" : "eigene";
  return recorded && source === "oetv" ? "verbandMitAufzeichnung" : "verband";
}

export interface OriginContext {
  /** The key of the ÖTV draw match that the entry belongs to. */
  anker: string | null;
  /** Keys of the draw matches on which the user published a recording. */
  eigeneVeroeffentlicht: ReadonlySet<string>;
  /** Local matches with recorded points. */
  akteMitPunkten: ReadonlySet<string>;
}

export type RecordingTarget = { art: "akte"; id: string } | { art: "verband"; matchKey: string } | null;

const fileTarget = (id: string | null | undefined, { akteMitPunkten }: OriginContext): RecordingTarget =>
  id && akteMitPunkten.has(id) ? { art: "akte", id } : null;

const isPublished = ({ anker, eigeneVeroeffentlicht }: OriginContext) =>
  anker !== null && eigeneVeroeffentlicht.has(anker);

export const mitEigenerAufzeichnung = (entry: MatchEntry, context: OriginContext): boolean =>
  entry.source === "oetv" && (!!fileTarget(entry.eigeneAkteId, context) || isPublished(context));

/** The recording to analyse; one without recorded points has nothing to show. */
export function aufzeichnungsZielFuer(entry: MatchEntry, context: OriginContext): RecordingTarget {
  if (entry.source === "local") return fileTarget(entry.akteId, context);
  if (entry.source !== "oetv") return null;
  const published = entry.matchKey && isPublished(context);
  return (
    fileTarget(entry.eigeneAkteId, context) ??
    (published ? { art: "verband", matchKey: entry.matchKey! } : null)
  );
}

/** The years in which matches were played, newest first. */
export function jahreAus(entries: readonly Pick<MatchEntry, "playedOn">[]): string[] {
  const years = entries.map(({ playedOn }) => playedOn?.slice(0, 4) ?? "");
  return [...new Set(years.filter((year) => /^\d{4}$/.test(year)))].sort().reverse();
}

export function geltendesJahr(chosen: string | null, years: readonly string[]): string {
  if (chosen === "alle" || (chosen && years.includes(chosen))) return chosen;
  return years[0] ?? "alle";
}

export function teileAufzeichnungen(matches: readonly MatchRow[]) {
  return {
    eigene: matches.filter((match) => match.tracker_side),
    fuerAndere: matches.filter((match) => !match.tracker_side),
  };
}

type DrawSides = Pick<OetvDrawMatchRow, "side1_ids" | "side1_names" | "side2_ids" | "side2_names">;

const joined = (names: DrawSides["side1_names"]) =>
  (names ?? []).flatMap((name) => name?.trim() || []).join(" / ");

/** The names of the user's side and of the others, or null where the user does not play. */
export function paarungAusAnsetzung(
  { side1_ids, side1_names, side2_ids, side2_names }: DrawSides,
  ownId: string | null,
): { ich: string; gegner: string } | null {
  if (!ownId) return null;
  if (side1_ids?.includes(ownId)) return { ich: joined(side1_names), gegner: joined(side2_names) };
  if (side2_ids?.includes(ownId)) return { ich: joined(side2_names), gegner: joined(side1_names) };
  return null;
}

/** The day to show for a match: its own, or the tournament's first day while that lies ahead. */
export function belegterTag(day: string | null, start: string | null, today: string): string | null {
  if (day) return day.slice(0, 10);
  const first = start?.slice(0, 10) ?? "";
  return first > today ? first : null;
}

/** One value for each world, so that a screen finds its choice again after a change of the world. */
export type WorldStore<T> = Readonly<Partial<Record<AppWorld, T>>>;

export const wertInWelt = <T>(store: WorldStore<T>, world: AppWorld): T | undefined => store[world];

export const mitWertInWelt = <T>(store: WorldStore<T>, world: AppWorld, value: T): WorldStore<T> => ({
  ...store,
  [world]: value,
});
