/*
 * Describes the recurring tournaments as plain data that other modules interpret. A series holds
 * its competitions and the texts to publish. enter takes sex, age, band and size from a
 * competition to choose the players, and playCompetition takes the form to decide how they meet.
 * Constants hold the usual competitions, and the series spread them and override single fields.
 */
import type { Sex } from "../names";

/**
 * Fields left out have a meaning: no age admits 14 to 99, no band admits ITN 1 to 10.3.
 */
export interface CompetitionPlan {
  /**
   * Need not be unique within a series: the ITN tournament has two men's singles of one name, and
   * their competition_id tells them apart.
   */
  name: string;
  /** Who plays; "x" is a woman and a man together. */
  sex: Sex | "x";
  /**
   * Makes size count pairs, and exempts the competition from the rule of one singles per player.
   */
  pairs?: boolean;
  /**
   * Left out, it is published as "other", and the tournament is listed as one for adults.
   */
  ageCategory?: "seniors" | "juniors" | "kids";
  /**
   * Both ends count, against the age reached this year. Children under 14 get in only where a
   * range says so, as 8 to 12 does.
   */
  age?: [from: number, to: number];
  /** ITN band. */
  band?: [from: number, to: number];
  /**
   * An upper limit. If fewer qualify the field is smaller, and with fewer than 4 entrants no draw
   * is made.
   */
  size: number;
  /** How the entrants meet; a plain knock-out unless told otherwise. */
  form?: "consolation" | "qualifying" | "groups";
  /**
   * Takes effect only when singles go straight into a main draw; pairs, groups and a qualifying
   * take other branches.
   */
  thirdPlace?: boolean;
}

/** Tournaments that come again and again, with their rules as organisers word them. */
export interface Series {
  /** "{club}", "{place}" and "{town}" are filled in. */
  name: string;
  /**
   * The order matters. The position becomes part of the competition_id and of the random stream,
   * and earlier singles take their players away from later ones.
   */
  competitions: CompetitionPlan[];
  /** Text about the format; the app reads it out of there. */
  conditions: string | null;
  remarks?: string;
  permission?: string;
  /**
   * Also the length of the diary booking, and pairs play on the last of these days.
   */
  days: number;
  /** How often the series is played compared with the others. Without a share it needs a date of its own. */
  share: number;
}

/**
 * Overrides must follow the spread: { ...MEN, size: 8 } gives 8, the other way round it would stay
 * 16.
 */
const MEN: CompetitionPlan = { name: "Herren Einzel", sex: "m", size: 16 };
const WOMEN: CompetitionPlan = { name: "Damen Einzel", sex: "w", size: 16 };
/**
 * Eight pairs are 16 people, in a mixed 8 of each sex.
 */
const PAIRS = { pairs: true, size: 8 } as const;
const MIXED: CompetitionPlan = { name: "Mixed Doppel", sex: "x", ...PAIRS };

/**
 * Placeholders in the names do more than fill in text: "{club}" limits entry to the host's members
 * and switches online registration off. Conditions that ausAusschreibung cannot read are published
 * as "-" in the competition, while the tournament keeps the full text.
 */
export const SERIES: readonly Series[] = [
  {
    name: "{place} Open",
    competitions: [{ ...MEN, form: "consolation" }, { ...WOMEN, form: "consolation" }, MIXED],
    conditions:
      "Gespielt wird auf zwei Gewinnsätze, statt eines dritten Satzes ein Match-Tiebreak bis 10. Im Doppel No-Ad.",
    remarks: "Bälle werden gestellt. Für Essen und Trinken ist gesorgt.",
    days: 3,
    share: 4,
  },
  {
    name: "ITN-Turnier {town}",
    competitions: [
      { ...MEN, band: [1, 5.5], size: 12 },
      { ...MEN, band: [5.5, 10.3], size: 12 },
      { ...WOMEN, size: 12 },
    ],
    conditions: null,
    remarks: "Zwei Matches pro Tag sind möglich.",
    permission: "Offen für alle mit gültiger Lizenz",
    days: 3,
    share: 4,
  },
  {
    name: "{town} Doppelcup",
    competitions: [
      { name: "Herren Doppel", sex: "m", ...PAIRS },
      { name: "Damen Doppel", sex: "w", ...PAIRS },
      MIXED,
    ],
    conditions: "Zwei Sätze bis 6, No-Ad, Champions-Tiebreak bis 10.",
    days: 1,
    share: 2,
  },
  {
    name: "Seniorentrophy {town}",
    competitions: [
      { name: "Herren 45", sex: "m", size: 8, ageCategory: "seniors", age: [45, 99] },
      { name: "Damen 35", sex: "w", size: 8, ageCategory: "seniors", age: [35, 99] },
    ],
    conditions: "2 Gewinnsätze, jeder Satz beginnt bei 2:2, im dritten Satz Match-Tiebreak.",
    days: 3,
    share: 2,
  },
  {
    name: "Jugendtour {town}",
    competitions: [
      { name: "Burschen U16", sex: "m", size: 8, ageCategory: "juniors", age: [8, 16] },
      { name: "Mädchen U16", sex: "w", size: 8, ageCategory: "juniors", age: [8, 16] },
    ],
    conditions: null,
    days: 2,
    share: 1,
  },
  {
    name: "{place} Rundenturnier",
    competitions: [
      { ...WOMEN, size: 8, form: "groups" },
      { ...MEN, size: 8, form: "groups" },
    ],
    conditions: "Gruppenphase, danach Platzierungsspiele. Ein Satz bis 6, Tiebreak bei 6:6.",
    days: 4,
    share: 2,
  },
  {
    name: "Stadtmeisterschaft {town}",
    competitions: [
      { ...MEN, size: 12, form: "qualifying" },
      { ...WOMEN, size: 12 },
    ],
    conditions: "Zwei Gewinnsätze, Match-Tiebreak bis 10 im dritten Satz.",
    permission: "Wohnsitz im Bezirk oder Mitglied eines Vereins im Bezirk",
    days: 4,
    share: 2,
  },
  {
    name: "Vereinsmeisterschaft {club}",
    competitions: [
      { ...MEN, size: 8 },
      { ...WOMEN, size: 8 },
    ],
    conditions: "Drei Gewinnsätze bis 4, Tiebreak bei 4:4, im fünften Satz Match-Tiebreak.",
    permission: "Nur Mitglieder des Vereins",
    days: 3,
    share: 1,
  },
  {
    name: "Landesmeisterschaft {town}",
    competitions: [
      { ...MEN, size: 32, thirdPlace: true },
      { ...WOMEN, size: 16, thirdPlace: true },
    ],
    conditions: "Zwei Gewinnsätze, Match-Tiebreak bis 10 im dritten Satz.",
    permission: "Offen für alle mit gültiger Lizenz",
    days: 4,
    share: 0,
  },
  {
    name: "Kids-Cup {place}",
    competitions: [
      { name: "Burschen U12", sex: "m", size: 8, ageCategory: "kids", age: [8, 12] },
      { name: "Mädchen U12", sex: "w", size: 8, ageCategory: "kids", age: [8, 12] },
    ],
    conditions: "Ein Satz bis 4, gespielt wird mit Midi-Bällen.",
    remarks: "Eltern sind herzlich willkommen.",
    days: 1,
    share: 0,
  },
  {
    name: "Tiebreak-Nacht {place}",
    competitions: [
      { ...MEN, size: 8 },
      { ...WOMEN, size: 8 },
    ],
    conditions: "Zwei gewonnene Match-Tiebreaks bis 10, gespielt wird unter Flutlicht.",
    days: 1,
    share: 1,
  },
];
