import { compareText } from "@/common/compare-text";
import { fmtItn, round3 } from "@/federation/rating/itn";
import type { MatchDayAnswer } from "../../days/match-days";
import { mannschaftsNummer, type TextRef } from "../../league/competition";
import type { MeetingFormat, MeetingId, PlayerNr, TeamId } from "../../league/rows";
import type { Role } from "../../planning/squad/roles";
import type { LineupPlace } from "./lineups";

// What the federation asks of a lineup. Its findings are advice: a captain may save any lineup.

export type LineupStatus = "dabei" | "ersatz" | "draussen";

/** A player of a team, with what the captain has chosen for one meeting. */
export interface LineupPlayer {
  playerId: PlayerNr;
  name: string;
  /** The place on the team's list. */
  rang: number | null;
  itn: number | null;
  status: LineupStatus;
  antwort: MatchDayAnswer | null;
  rolle: Role | null;
}

/** Where a chosen player plays. */
export interface LineupRow {
  playerId: PlayerNr;
  rolle: LineupPlace["rolle"];
  position: number | null;
}

type Format = MeetingFormat | null;

const LAST = Number.MAX_SAFE_INTEGER;

/** In the order of the list; who is not on it comes last. */
export const nachRang = (a: LineupPlayer, b: LineupPlayer): number =>
  (a.rang ?? LAST) - (b.rang ?? LAST) || compareText(a.playerId, b.playerId);

const chosen = (players: readonly LineupPlayer[], status: LineupStatus): LineupPlayer[] =>
  players.filter((player) => player.status === status).sort(nachRang);

/** A tap on a player: in, reserve, out. */
export function naechsterStatus(status: LineupStatus): LineupStatus {
  if (status === "draussen") return "dabei";
  return status === "dabei" ? "ersatz" : "draussen";
}

/** The first of the list play the singles, unless they want doubles only. */
export function aufgebotZeilen(players: readonly LineupPlayer[], format: Format): LineupRow[] {
  let singles = 0;
  const playing = chosen(players, "dabei").map(({ playerId, antwort }): LineupRow => {
    const isFull = format !== null && singles >= format.einzel;
    if (antwort === "doppel" || isFull) return { playerId, rolle: "doppel", position: null };
    singles += 1;
    return { playerId, rolle: "einzel", position: format && singles };
  });
  const reserves = chosen(players, "ersatz").map(
    ({ playerId }): LineupRow => ({ playerId, rolle: "ersatz", position: null }),
  );
  return [...playing, ...reserves];
}

// --- Findings ---

export interface LineupRuleFinding {
  art: "ohneKatalog" | "reihung" | "ersatz" | "teamsumme" | "einTag" | "doppelSumme";
  /** Null when the data at hand don't tell. */
  bestanden: boolean | null;
  text: TextRef;
}

const DOUBLES_ONLY_RESERVES_FROM = 5;

/** The first place on the list that a reserve may have. */
export function ersatzGrenze(format: Format): number | null {
  if (!format) return null;
  if (format.einzel > 0) return format.einzel + 1;
  return format.doppel > 0 ? DOUBLES_ONLY_RESERVES_FROM : null;
}

/** What every singles place counts that a lineup leaves empty. */
export const MM_FIKTIVE_ITN = 10;

/** The ITN of those who play singles, added up. Null when one is not known. */
export function einzelSumme(players: readonly LineupPlayer[], format: Format): number | null {
  if (!format || format.einzel <= 0 || players.every(({ status }) => status === "draussen")) return null;
  const itnOf = new Map(players.map(({ playerId, itn }) => [playerId, itn]));
  const singles = aufgebotZeilen(players, format)
    .filter(({ rolle }) => rolle === "einzel")
    .map(({ playerId }) => itnOf.get(playerId) ?? null);
  let sum = (format.einzel - singles.length) * MM_FIKTIVE_ITN;
  for (const itn of singles) {
    if (itn === null) return null;
    sum += itn;
  }
  return round3(sum);
}

export interface TeamSum {
  name: string | null;
  summe: number | null;
}

function teamSumFinding(bestanden: boolean | null, higher: number | null, lower: number | null) {
  const text = (sum: number | null) => (sum === null ? "—" : fmtItn(sum));
  const werte = { hoehere: text(higher), niedrigere: text(lower) };
  const key = bestanden === false ? "teamsummeFehler" : "teamsumme";
  return {
    art: "teamsumme",
    bestanden,
    text: { schluessel: `mm.aufgebot.regel.${key}`, werte },
  } satisfies LineupRuleFinding;
}

/** A club's first team has to be stronger than its second. */
export function pruefeTeamsummePaar(a: TeamSum, b: TeamSum): LineupRuleFinding {
  const [first, second] = [mannschaftsNummer(a.name), mannschaftsNummer(b.name)];
  if (first === null || second === null || first === second || a.summe === null || b.summe === null) {
    return teamSumFinding(null, a.summe, b.summe);
  }
  const [higher, lower] = first < second ? [a.summe, b.summe] : [b.summe, a.summe];
  return teamSumFinding(higher < lower, higher, lower);
}

/** A lineup that another team has set for the same day. */
export interface OtherLineupOfDay {
  meetingId: MeetingId;
  teamId: TeamId;
  mannschaft: string;
  spielerIds: PlayerNr[];
}

/** Another team of the club in the same competition, with its lineup of the day. */
export interface SisterTeamLineup {
  teamId: TeamId;
  name: string;
  format: Format;
  spieler: LineupPlayer[];
}

export interface LineupToCheck {
  mannschaft: string | null;
  format: Format;
  spieler: readonly LineupPlayer[];
  /** Both are null when the day's lineups could not be read. */
  andereAmTag: readonly OtherLineupOfDay[] | null;
  nachbarn?: readonly SisterTeamLineup[] | null;
  /** Where they play, if not in the usual order. */
  zeilen?: LineupRow[];
  /** The boards that have sets. */
  begun?: readonly number[];
}

export interface LineupCheck {
  zeilen: LineupRow[];
  /** Singles without sets that nobody plays yet. */
  fehlendeEinzel: number;
  befunde: LineupRuleFinding[];
}

export function pruefeAufgebot(lineup: LineupToCheck): LineupCheck {
  const { spieler, format, zeilen = aufgebotZeilen(spieler, format), begun = [] } = lineup;
  if (!format) {
    const text = { schluessel: "mm.aufgebot.regel.ohneKatalog" } as const;
    return { zeilen, fehlendeEinzel: 0, befunde: [{ art: "ohneKatalog", bestanden: null, text }] };
  }
  const filled = new Set([...begun, ...zeilen.map(({ position }) => position)]);
  const singles = Array.from({ length: format.einzel }, (_, i) => i + 1);
  return {
    zeilen,
    fehlendeEinzel: singles.filter((place) => !filled.has(place)).length,
    befunde: [
      pruefeReihung(spieler),
      ...pruefeErsatz(spieler, format),
      ...pruefeTeamsumme(lineup, format),
      ...pruefeEinTag(lineup),
    ],
  };
}

/** The rows follow the list by themselves, so the order is right wherever the places are known. */
function pruefeReihung(players: readonly LineupPlayer[]): LineupRuleFinding {
  const isKnown = chosen(players, "dabei").every(({ rang }) => rang !== null);
  return {
    art: "reihung",
    bestanden: isKnown || null,
    text: { schluessel: "mm.aufgebot.regel.reihung" },
  };
}

function pruefeErsatz(players: readonly LineupPlayer[], format: MeetingFormat): LineupRuleFinding[] {
  const n = ersatzGrenze(format);
  if (n === null) return [];
  const places = chosen(players, "ersatz").map(({ rang }) => rang);
  const isBroken = places.some((place) => place !== null && place < n);
  const bestanden = isBroken ? false : places.includes(null) ? null : true;
  return [{ art: "ersatz", bestanden, text: { schluessel: "mm.aufgebot.regel.ersatz", werte: { n } } }];
}

function pruefeTeamsumme(lineup: LineupToCheck, format: MeetingFormat): LineupRuleFinding[] {
  const { mannschaft, spieler, nachbarn = [] } = lineup;
  if (nachbarn === null) return [teamSumFinding(null, null, null)];
  if (format.einzel === 0) return [];
  const own = { name: mannschaft, summe: einzelSumme(spieler, format) };
  return nachbarn.map((team) =>
    pruefeTeamsummePaar(own, { name: team.name, summe: einzelSumme(team.spieler, team.format) }),
  );
}

function pruefeEinTag({ spieler, andereAmTag }: LineupToCheck): LineupRuleFinding[] {
  const finding = (bestanden: boolean | null): LineupRuleFinding => ({
    art: "einTag",
    bestanden,
    text: { schluessel: "mm.aufgebot.regel.einTag" },
  });
  if (!andereAmTag) return [finding(null)];
  const nameOf = new Map(
    spieler.filter(({ status }) => status !== "draussen").map(({ playerId, name }) => [playerId, name]),
  );
  const twice = andereAmTag.flatMap(({ mannschaft, spielerIds }) =>
    spielerIds.flatMap((id): LineupRuleFinding[] => {
      const name = nameOf.get(id);
      if (name === undefined) return [];
      const text = { schluessel: "mm.aufgebot.regel.kollision", werte: { name, mannschaft } } as const;
      return [{ art: "einTag", bestanden: false, text }];
    }),
  );
  return twice.length > 0 ? twice : [finding(true)];
}
