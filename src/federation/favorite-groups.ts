import { compareText } from "@/common/compare-text";
import { tageZwischen } from "@/common/days";
import { groupBy } from "@/common/group-by";
import { istTagesmarker } from "@/i18n/dates";
import { echteDrawNr, istConsolationDraw } from "./glta/draws";
import { flach } from "./side-matching";

type World = "oetv" | "glta";

/** A federation result of a favourite player. */
export interface FavoriteResult {
  source: World;
  /** The favourite's federation number or profile. */
  refKey: string;
  playerName: string | null;
  tournament: string | null;
  venue: string | null;
  playedOn: string | null;
  roundInfo: string | null;
  roundNo: number | null;
  opponents: string[];
  won: boolean | null;
  score: string | null;
  itnDelta: number | null;
  tournamentRef: string | null;
  drawKey: string | null;
  drawNo: number | null;
  matchRef: string | null;
}

/** A scheduled match of a favourite player. */
export interface FavoriteUpcoming {
  source: World;
  refKey: string;
  playerName: string | null;
  tournament: string | null;
  whenAt: string | null;
  roundInfo: string | null;
  /** The round of each match in the GLTA draw, which tell the name of this one. */
  drawRounds?: number[] | null;
  competition: string | null;
  court: string | null;
  opponents: string[];
  tournamentRef: string | null;
  matchKey: string | null;
}

/** What the federation's draws add to a favourite's match. */
export interface FavoriteSideInfo {
  bewerb?: string | null;
  partner?: string[];
  partnerIds?: (string | null)[];
  /** Parallel to the opponents. */
  gegnerIds?: (string | null)[];
}

export interface FavoriteMatchEntry {
  key: string;
  art: "ergebnis" | "ansetzung";
  source: World;
  refKey: string;
  spieler: string | null;
  datum: string | null;
  zeitBekannt: boolean;
  runde: string | null;
  drawRounds?: number[] | null;
  rundeNr: number | null;
  feld: string | null;
  bewerb: string | null;
  consolation: boolean;
  gegner: string[];
  gegnerIds: (string | null)[];
  partner: string[];
  partnerIds: (string | null)[];
  court: string | null;
  score: string | null;
  won: boolean | null;
  itnDelta: number | null;
  drawKey: string | null;
  drawNo: number | null;
  matchKey: string | null;
  tournamentRef: string | null;
}

export interface FavoriteFriendLine {
  key: string;
  refKey: string;
  name: string;
  source: World;
  /** Null while nothing is decided. */
  bilanz: { siege: number; pleiten: number } | null;
  partien: FavoriteMatchEntry[];
}

export interface FavoriteTournamentGroup {
  key: string;
  turnier: string | null;
  source: World;
  tournamentRef: string | null;
  ort: string | null;
  von: string | null;
  bis: string | null;
  /** Somebody still has a match to play. */
  laeuft: boolean;
  freunde: FavoriteFriendLine[];
}

export interface GroupOptions {
  /** The favourites' display names by reference key. */
  namen?: ReadonlyMap<string, string>;
  /** Side information by match key. */
  seiten?: ReadonlyMap<string, FavoriteSideInfo>;
}

/** Names a match. The tournament belongs to it: the GLTA numbers the places of every tournament's draws alike. */
export function partieSchluessel(match: FavoriteResult | FavoriteUpcoming): string {
  const [art, place] =
    "matchRef" in match ? ["ergebnis", match.matchRef] : ["ansetzung", match.matchKey ?? match.roundInfo];
  return [art, match.refKey, match.tournamentRef, place].join("|");
}

/** An ÖTV draw key begins with competition, field and round. */
export function drawKeyTeile(drawKey: string | null | undefined) {
  const parts = drawKey?.split("|") ?? [];
  const [bewerb = null, feld = null, runde = null] =
    parts.length < 3 ? [] : parts.map((part) => part.trim() || null);
  return { bewerb, feld, runde };
}

/** A match with the tournament that its source names. */
interface TournamentMatch {
  entry: FavoriteMatchEntry;
  tournament: string | null;
  venue: string | null;
}

/** Most tournaments are played every year, and no draw takes so long. */
const NEXT_EDITION_DAYS = 60;

/** Whether two matches in tournaments of one name can belong to the same one. */
export const isSameEdition = (earlier: string | null, later: string | null): boolean =>
  (tageZwischen(earlier, later) ?? 0) <= NEXT_EDITION_DAYS;

/** The first day of the edition that a match belongs to, of all matches in tournaments of one name. */
function editionsOf(matches: readonly TournamentMatch[]): (match: TournamentMatch) => string | null {
  const days = matches.flatMap(({ entry }) => entry.datum || []).sort();
  const starts = days.filter((day, i) => i === 0 || !isSameEdition(days[i - 1]!, day));
  return ({ entry }) => starts.findLast((start) => !entry.datum || start <= entry.datum) ?? null;
}

/** Favourites' results and fixtures by tournament, one line a player. */
export function nachTurnierUndFreund(
  results: readonly FavoriteResult[],
  fixtures: readonly FavoriteUpcoming[],
  { namen, seiten }: GroupOptions = {},
): FavoriteTournamentGroup[] {
  const matches: TournamentMatch[] = [
    ...results.map((result, i) => ({ ...result, entry: ergebnisZuPartie(result, i, seiten) })),
    ...fixtures.map((fixture, i) => ({
      ...fixture,
      venue: null,
      entry: ansetzungZuPartie(fixture, i, seiten),
    })),
  ];
  const nameOf = (refKey: string, partien: readonly FavoriteMatchEntry[]) =>
    namen?.get(refKey) ||
    partien.find(({ spieler }) => spieler)?.spieler ||
    results.find((result) => result.refKey === refKey && result.playerName)?.playerName ||
    refKey;
  const byName = groupBy(
    matches,
    ({ entry, tournament }) => `${entry.source}|${flach(tournament) || entry.tournamentRef || ""}`,
  );
  return [...byName]
    .flatMap(([name, namesakes]) =>
      [...groupBy(namesakes, editionsOf(namesakes))].map(([start, edition]) =>
        groupFrom(`${name}|${start}`, edition, nameOf),
      ),
    )
    .sort(
      (a, b) => compareText(b.bis ?? "", a.bis ?? "") || (a.turnier ?? "").localeCompare(b.turnier ?? ""),
    );
}

function groupFrom(
  key: string,
  matches: readonly TournamentMatch[],
  nameOf: (refKey: string, partien: readonly FavoriteMatchEntry[]) => string,
): FavoriteTournamentGroup {
  const { tournament, entry } = matches[0]!;
  const entries = matches.map((match) => match.entry);
  const freunde = [...groupBy(entries, ({ refKey }) => refKey)].map(([refKey, own]): FavoriteFriendLine => {
    const partien = mehrdeutigeAdressenLeeren(own).sort(byOrder);
    const siege = partien.filter(({ won }) => won === true).length;
    const pleiten = partien.filter(({ won }) => won === false).length;
    return {
      key: `${key}|${refKey}`,
      refKey,
      name: nameOf(refKey, partien),
      source: entry.source,
      bilanz: siege + pleiten > 0 ? { siege, pleiten } : null,
      partien,
    };
  });
  return {
    key,
    turnier: tournament,
    source: entry.source,
    tournamentRef: entries.find(({ tournamentRef }) => tournamentRef !== null)?.tournamentRef ?? null,
    ort: matches.find(({ venue }) => venue !== null)?.venue ?? null,
    freunde: freunde.sort((a, b) => a.name.localeCompare(b.name)),
    ...zeitraum(entries),
  };
}

function sideFields(info: FavoriteSideInfo | undefined) {
  return {
    partner: info?.partner ?? [],
    partnerIds: info?.partnerIds ?? [],
    gegnerIds: info?.gegnerIds ?? [],
  };
}

function ergebnisZuPartie(
  result: FavoriteResult,
  index: number,
  seiten: GroupOptions["seiten"],
): FavoriteMatchEntry {
  const key = partieSchluessel(result);
  const info = seiten?.get(key);
  const draw = drawKeyTeile(result.source === "oetv" ? result.drawKey : null);
  return {
    key: `${key}#${index}`,
    art: "ergebnis",
    source: result.source,
    refKey: result.refKey,
    spieler: result.playerName,
    datum: result.playedOn,
    zeitBekannt: false,
    runde: draw.runde,
    rundeNr: result.roundNo,
    feld: draw.feld,
    bewerb: info?.bewerb ?? draw.bewerb,
    consolation: result.source === "glta" && result.drawNo !== null && istConsolationDraw(result.drawNo),
    gegner: result.opponents,
    ...sideFields(info),
    court: null,
    score: result.score,
    won: result.won,
    itnDelta: result.itnDelta,
    drawKey: result.drawKey,
    drawNo: result.drawNo,
    matchKey: null,
    tournamentRef: result.tournamentRef,
  };
}

function ansetzungZuPartie(
  fixture: FavoriteUpcoming,
  index: number,
  seiten: GroupOptions["seiten"],
): FavoriteMatchEntry {
  const key = partieSchluessel(fixture);
  const info = seiten?.get(key);
  return {
    key: `${key}#${index}`,
    art: "ansetzung",
    source: fixture.source,
    refKey: fixture.refKey,
    spieler: fixture.playerName,
    datum: fixture.whenAt,
    zeitBekannt: !!fixture.whenAt && !istTagesmarker(fixture.whenAt),
    runde: fixture.roundInfo,
    drawRounds: fixture.drawRounds,
    rundeNr: null,
    feld: null,
    bewerb: info?.bewerb ?? fixture.competition,
    consolation: false,
    gegner: fixture.opponents,
    ...sideFields(info),
    court: fixture.court,
    score: null,
    won: null,
    itnDelta: null,
    drawKey: null,
    drawNo: null,
    matchKey: fixture.matchKey,
    tournamentRef: fixture.tournamentRef,
  };
}

/** Two results of one player at the same place of a draw: at least one of them belongs elsewhere. */
function mehrdeutigeAdressenLeeren(partien: readonly FavoriteMatchEntry[]): FavoriteMatchEntry[] {
  const shared = (entry: FavoriteMatchEntry) =>
    entry.drawKey !== null && partien.filter(({ drawKey }) => drawKey === entry.drawKey).length > 1;
  return partien.map((entry) =>
    shared(entry) ? { ...entry, drawKey: null, runde: null, feld: null } : entry,
  );
}

/** As played: by day, draw, round. A result comes before what is still to be played that day. */
function byOrder(a: FavoriteMatchEntry, b: FavoriteMatchEntry): number {
  return (
    compareText(a.datum ?? "", b.datum ?? "") ||
    echteDrawNr(a.drawNo ?? 0) - echteDrawNr(b.drawNo ?? 0) ||
    Number(a.consolation) - Number(b.consolation) ||
    (a.rundeNr ?? 0) - (b.rundeNr ?? 0) ||
    Number(a.art === "ansetzung") - Number(b.art === "ansetzung") ||
    compareText(a.key, b.key)
  );
}

function zeitraum(partien: readonly FavoriteMatchEntry[]) {
  const days = partien.flatMap(({ datum }) => datum || []).sort();
  return {
    von: days[0] ?? null,
    bis: days.at(-1) ?? null,
    laeuft: partien.some(({ art }) => art === "ansetzung"),
  };
}
