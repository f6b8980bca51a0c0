import { foldName } from "@/backend/fold-name";
import { SCORE_RX } from "@/recording/setup/format/entered-score";
import type { Discipline, Side } from "@/store/types";
import type { SourceKind } from "./setup-source";

/** A match is recorded live, or only its result is entered. */
export type SetupMode = "live" | "ergebnis";

export interface EntryInput {
  /** The running match whose rules are being changed. */
  vorlage?: string;
  /** The players come from a federation's draw. */
  festePaarung: boolean;
}

export const segmentSichtbar = ({ vorlage, festePaarung }: EntryInput): boolean => !vorlage && !festePaarung;

export const modusBeimEinstieg = ({ modus, ...entry }: EntryInput & { modus?: string }): SetupMode =>
  segmentSichtbar(entry) && modus === "ergebnis" ? "ergebnis" : "live";

/** Nobody can check a typed result of a free match, so it is never rated. */
export const nachtragNurFun = ({ modus, quelle }: { modus: SetupMode; quelle: SourceKind }): boolean =>
  modus === "ergebnis" && quelle === "frei";

// --- Players ---

/** First player and partner of either side. */
export type PlayerField = "a" | "a2" | "b" | "b2";
export type PlayerNames = Record<PlayerField, string>;

export const sideOf = (field: PlayerField): Side => (field.startsWith("a") ? "A" : "B");
export const isPartner = (field: PlayerField): boolean => field.endsWith("2");

export const fieldsOf = (discipline: Discipline): PlayerField[] =>
  discipline === "doubles" ? ["a", "a2", "b", "b2"] : ["a", "b"];

export const fieldsOfSide = (discipline: Discipline, side: Side): PlayerField[] =>
  fieldsOf(discipline).filter((field) => sideOf(field) === side);

export const namesOf = (names: PlayerNames, fields: readonly PlayerField[]): string[] =>
  fields.flatMap((field) => names[field].trim() || []);

export const teamName = (names: PlayerNames, discipline: Discipline, side: Side): string =>
  namesOf(names, fieldsOfSide(discipline, side)).join(" / ");

/** Father and son may have one name, and nothing would tell them apart. */
export function isNameTwice(names: readonly string[]): boolean {
  const folded = names.map(foldName).filter(Boolean);
  return new Set(folded).size < folded.length;
}

/** Everybody is named, and nobody twice. */
export const namenGueltig = (names: readonly string[]): boolean =>
  names.every(foldName) && !isNameTwice(names);

// --- Serve ---

export interface ServeChoice {
  firstServer: Side;
  /** In doubles: which player of each side serves first, 0 or 1. */
  firstA: number;
  firstB: number;
}

/** The choice as a match row keeps it. */
export const aufschlagAusWahl = ({ firstServer, firstA, firstB }: ServeChoice, discipline: Discipline) => ({
  first_server: firstServer,
  first_servers: discipline === "doubles" ? { A: firstA, B: firstB } : undefined,
});

/** The field of the player who opens the match. */
export function firstServerField(
  { firstServer, firstA, firstB }: ServeChoice,
  discipline: Discipline,
): PlayerField {
  const [player, partner] = firstServer === "A" ? (["a", "a2"] as const) : (["b", "b2"] as const);
  const index = firstServer === "A" ? firstA : firstB;
  return discipline === "doubles" && index === 1 ? partner : player;
}

/** Empty while that player has no name. */
export const ersterAufschlaegerName = (
  choice: ServeChoice,
  discipline: Discipline,
  names: PlayerNames,
): string => names[firstServerField(choice, discipline)].trim();

// --- Main button ---

export interface ButtonInput {
  /** Everything that the match comes from has been loaded. */
  bereit: boolean;
  namen: readonly string[];
  modus: SetupMode;
  score: string;
}

export function knopfGesperrt({ bereit, namen, modus, score }: ButtonInput): boolean {
  if (!bereit || !namenGueltig(namen)) return true;
  return modus === "ergebnis" && !SCORE_RX.test(score);
}
