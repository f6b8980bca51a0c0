import type { TextKey, TextParams } from "@/i18n/translate";
import type { CompetitionKey, MeetingFormat } from "./rows";

// What the federation's free-text names say: whose competition it is, and how many matches a meeting has.

/** Whose competitions a player takes part in. */
export type Geschlecht = "herren" | "damen";

type Text = string | null | undefined;

/** The federation writes "male", "M", "weiblich", "F" and more. */
export function geschlechtAusVerband(sex: Text): Geschlecht | null {
  const letter = sex?.trim().charAt(0).toLowerCase();
  if (letter === "m") return "herren";
  return letter === "f" || letter === "w" ? "damen" : null;
}

// --- Whose competition ---

export interface CompetitionClass {
  geschlecht: Geschlecht;
  /** Null for the open class. */
  altersklasse: number | null;
  nurDoppel: boolean;
  jugend: boolean;
}

const isAgeClass = (number: number): boolean => number >= 35 && number <= 90;

const YOUTH: CompetitionClass = { geschlecht: "herren", altersklasse: null, nurDoppel: false, jugend: true };

/** "Herren 45 1 (4er)": the gender, the age class if there is one, the team's number, the team's size. */
export function bewerbAusName(teamName: Text): CompetitionClass | null {
  const name = teamName?.trim() ?? "";
  if (/^(kids|jugend|u\s*\d)/i.test(name)) return YOUTH;
  const [, gender, digits] = /^(herren|damen)\b(?:\s*(\d\d))?/i.exec(name) ?? [];
  if (!gender) return null;
  const age = Number(digits);
  return {
    geschlecht: gender.toLowerCase() as Geschlecht,
    altersklasse: isAgeClass(age) ? age : null,
    nurDoppel: /\bdoppel\b/i.test(name),
    jugend: false,
  };
}

const classOf = (name: Text): CompetitionClass | null => {
  const found = bewerbAusName(name);
  return found?.jugend ? null : found;
};

/** What a club's teams of one competition have in common; the young have none. */
export function bewerbSchluessel(teamName: Text): CompetitionKey | null {
  const competition = classOf(teamName);
  if (!competition) return null;
  const { geschlecht, altersklasse, nurDoppel } = competition;
  return `${geschlecht}:${altersklasse ?? "ak"}${nurDoppel ? "d" : ""}`;
}

export interface TextRef {
  schluessel: TextKey;
  werte?: TextParams;
}

export function bewerbText(key: Text): TextRef | null {
  const [gender, ageClass] = key?.split(":") ?? [];
  if (!gender || !ageClass) return null;
  const who = gender === "damen" ? "damen" : "herren";
  const isDoublesOnly = ageClass.endsWith("d");
  const age = isDoublesOnly ? ageClass.slice(0, -1) : ageClass;
  if (age === "ak") return { schluessel: `mm.bewerb.${who}Ak` };
  const n = Number(age);
  if (!age || Number.isNaN(n)) return null;
  return { schluessel: isDoublesOnly ? `mm.bewerb.${who}Doppel` : `mm.bewerb.${who}`, werte: { n } };
}

export function gleicheAltersklasse(teamName: Text, other: Text): boolean {
  const [a, b] = [bewerbSchluessel(teamName), bewerbSchluessel(other)];
  return a !== null && a === b;
}

const SIZE = /\(\s*(\d{1,2})\s*er\s*\)/i;

/** The team's size, where its name tells it: "(4er)". */
export const teamGroesse = (teamName: Text): number | null => Number(SIZE.exec(teamName ?? "")?.[1]) || null;

/** "Herren 45 3" is the third team of its class. */
export function mannschaftsNummer(teamName: Text): number | null {
  const numbers = (teamName ?? "").replace(new RegExp(SIZE, "gi"), " ").match(/\d+/g)?.map(Number) ?? [];
  const number = isAgeClass(numbers[0] ?? 0) ? numbers[1] : numbers[0];
  return number && Number.isFinite(number) ? number : null;
}

// --- How many matches ---

/** The federations whose formats are known to be right. */
export const MM_GEPRUEFTE_VERBAENDE: readonly string[] = ["TTV"];

const MM_NUR_DOPPEL_FORMAT: MeetingFormat = { einzel: 0, doppel: 4 };

const format = (einzel: number, doppel: number): MeetingFormat => ({ einzel, doppel });

const MM_FORMAT_KATALOG: Partial<Record<CompetitionKey, MeetingFormat>> = {
  "herren:ak": format(6, 3),
  "damen:ak": format(5, 2),
  "herren:35": format(5, 2),
  "herren:45": format(5, 2),
  "herren:55": format(5, 2),
  "herren:60": format(5, 2),
  "herren:65": format(4, 2),
  "herren:70": format(4, 2),
  "herren:75": format(3, 2),
  "herren:80": format(2, 1),
  "damen:35": format(5, 2),
  "damen:45": format(5, 2),
  "damen:55": format(5, 2),
  "damen:60": format(4, 2),
  "damen:70": format(2, 1),
};

export const katalogGeprueft = (fed: Text): boolean =>
  MM_GEPRUEFTE_VERBAENDE.includes(fed?.trim().toUpperCase() ?? "");

/** Other seasons have formats of their own. */
export const saisonImKatalog = (season: Text): boolean => !season?.trim() || /\bsommer\b/i.test(season);

export function mmFormat(fed: Text, teamName: Text, season: Text): MeetingFormat | null {
  const competition = classOf(teamName);
  if (!competition || !katalogGeprueft(fed) || !saisonImKatalog(season)) return null;
  if (competition.nurDoppel) return MM_NUR_DOPPEL_FORMAT;
  const known = MM_FORMAT_KATALOG[`${competition.geschlecht}:${competition.altersklasse ?? "ak"}`];
  const size = teamGroesse(teamName);
  return !known || (size !== null && size < known.einzel) ? null : known;
}

export const matchesJeBegegnung = (of: MeetingFormat | null): number | null => of && of.einzel + of.doppel;

/** Whoever has won so many matches has won the meeting. With an even number, half each is a draw. */
export function siegSchwelle(of: MeetingFormat | null): number | null {
  const matches = matchesJeBegegnung(of);
  return matches === null ? null : Math.floor(matches / 2) + 1;
}

const PLACES_WITHOUT_FORMAT = 6;

/** How many players a team needs for a meeting. */
export const placesOf = (of: MeetingFormat | null): number =>
  of ? Math.max(of.einzel, 2 * of.doppel) : PLACES_WITHOUT_FORMAT;

// --- Who may play where ---

export interface CompetitionPlayer {
  geschlecht: Geschlecht | null;
  geburtsjahr: number | null;
}

/** Null when that cannot be told. */
export function kannSpielen(
  teamName: Text,
  player: CompetitionPlayer,
  year = new Date().getFullYear(),
): boolean | null {
  const competition = bewerbAusName(teamName);
  if (!competition) return null;
  if (competition.jugend) return false;
  if (!player.geschlecht) return null;
  if (player.geschlecht !== competition.geschlecht) return false;
  if (competition.altersklasse === null) return true;
  return player.geburtsjahr === null ? null : year - player.geburtsjahr >= competition.altersklasse;
}

interface ClubTeam {
  name: string;
  fed: string;
  club_nr: string;
  club_name: string | null;
}

export interface CompetitionGroup<Team> {
  schluessel: CompetitionKey;
  fed: string;
  clubNr: string;
  clubName: string | null;
  teams: Team[];
}

/** A club's teams by competition, without those of the young. */
export function nachBewerb<Team extends ClubTeam>(teams: readonly Team[]): CompetitionGroup<Team>[] {
  const groups = new Map<string, CompetitionGroup<Team>>();
  for (const team of teams) {
    const schluessel = bewerbSchluessel(team.name);
    if (!schluessel) continue;
    const { fed, club_nr: clubNr, club_name: clubName } = team;
    const key = JSON.stringify([fed, clubNr, schluessel]);
    const group = groups.get(key) ?? { schluessel, fed, clubNr, clubName, teams: [] };
    group.teams.push(team);
    groups.set(key, group);
  }
  return [...groups.values()];
}

export interface TeamSplit<Team> {
  /** The player is on the list. */
  meine: Team[];
  /** The player could play there and leads it. */
  gefuehrt: Team[];
  /** The player could play there. */
  moeglich: Team[];
  uebrige: Team[];
}

export function teileMannschaften<Team extends { name: string; auf_liste: boolean; ist_kapitaen: boolean }>(
  teams: readonly Team[],
  player: CompetitionPlayer,
  year?: number,
): TeamSplit<Team> {
  const split: TeamSplit<Team> = { meine: [], gefuehrt: [], moeglich: [], uebrige: [] };
  const listOf = (team: Team) => {
    if (team.auf_liste) return split.meine;
    if (kannSpielen(team.name, player, year) === false) return split.uebrige;
    return team.ist_kapitaen ? split.gefuehrt : split.moeglich;
  };
  for (const team of teams) listOf(team).push(team);
  return split;
}
