/*
 * Groups the user's coming draw matches into one block a tournament, ready for display.
 * `baueBloecke` sorts the matches, groups them, turns each into an entry seen from the user's
 * side, and then derives what the block shows from its entries. Ratings, profiles, earlier duels
 * and results come in through the callbacks of the input, so nothing is loaded here. The order set
 * by the first sort carries through: the first timed entry gives the block its `tag`.
 */
import { compareText } from "@/common/compare-text";
import { groupBy } from "@/common/group-by";
import { istTagesmarker } from "@/i18n/dates";
import { kurzform, type MatchFormat, modusFuerTurnier, type TournamentMatchFormat } from "./match-format";
import { itnWeight } from "./rating/itn";
import { pairingChance, ratedPlayer } from "./rating/pairing-chance";
import type { PlayerModelProfile } from "./rating/profiles";
import type { WinChanceInput } from "./rating/win-chance";
import { type RoundLabel, rundeLesbar } from "./rounds";

export interface UpcomingDrawMatch {
  tournamentId: string;
  matchKey: string;
  competition: string | null;
  roundInfo: string | null;
  scheduled: string | null;
  /**
   * Ids and names of a side run in parallel: the partner's name is looked up at the position of
   * the partner's id.
   */
  side1Ids: readonly string[] | null;
  side1Names: readonly string[] | null;
  side2Ids: readonly string[] | null;
  side2Names: readonly string[] | null;
  /**
   * Without it the block has an empty name and null for place, dates and surface.
   */
  turnier: UpcomingTournament | null;
}

export interface UpcomingTournament {
  name: string | null;
  startDate: string | null;
  endDate: string | null;
  locationName: string | null;
  locationCity: string | null;
  courtSurface: string | null;
  ausschreibung: string | null;
}

export interface UpcomingInput {
  partien: readonly UpcomingDrawMatch[];
  meineNu: string;
  /**
   * Used for the user in place of `wertung`, which is asked about the other players only.
   */
  meineItn: number | null;
  /** A player's ITN. */
  wertung: (playerId: string) => number | null | undefined;
  profil?: (playerId: string) => PlayerModelProfile | null | undefined;
  /** The user's singles against a player. */
  duelle?: (playerId: string, name: string) => WinChanceInput["h2h"];
  /** Results already played in a tournament. */
  ergebnisse?: (tournamentId: string) => readonly (string | null)[];
}

export interface UpcomingEntry {
  key: string;
  zeit: string | null;
  /** The day is fixed, the time is not. */
  nurTag: boolean;
  runde: RoundLabel | null;
  competition: string | null;
  gegner: string[];
  /**
   * One value for each opponent id, null where unrated. Blank names are left out of `gegner`, so
   * the two lists can differ in length and must not be paired by index.
   */
  gegnerItn: (number | null)[];
  partner: string | null;
  partnerItn: number | null;
  doppel: boolean;
  chance: number | null;
}

/** The user's next matches in one tournament. */
export interface UpcomingBlock {
  tournamentId: string;
  name: string;
  tag: string | null;
  von: string | null;
  bis: string | null;
  ort: string | null;
  belag: string | null;
  /** Set when every match shares it. */
  competition: string | null;
  runde: RoundLabel | null;
  modus: MatchFormat;
  modusKurz: string;
  modusHerkunft: TournamentMatchFormat["herkunft"];
  partien: UpcomingEntry[];
}

/**
 * An unreadable time counts as a day without a time, so the marker check only sees times that
 * parse. In summer 21:59 UTC is 23:59 in Vienna and gives true, 21:58 gives false.
 */
export function nurTagesangabe(zeit: string | null | undefined): boolean {
  return !zeit || Number.isNaN(Date.parse(zeit)) || istTagesmarker(zeit);
}

export function gewichtDesBlocks(block: Pick<UpcomingBlock, "modus">): 1 | 0.5 {
  return itnWeight(block.modus);
}

/** One block a tournament, in the order of their first matches; untimed matches come last. */
export function baueBloecke(input: UpcomingInput): UpcomingBlock[] {
  // Sorts a copy, as the input is read-only. Times are compared as text, which needs one common
  // format and offset; null becomes "9999" and lands behind every real year. The match key settles
  // ties, so the order does not depend on the input.
  const matches = [...input.partien].sort(
    (a, b) =>
      compareText(a.scheduled ?? "9999", b.scheduled ?? "9999") || compareText(a.matchKey, b.matchKey),
  );
  return Array.from(
    groupBy(matches, (match) => match.tournamentId),
    ([tournamentId, partien]) =>
      block(
        tournamentId,
        partien[0]?.turnier ?? null,
        partien.map((match) => eintrag(match, input)),
        input.ergebnisse?.(tournamentId),
      ),
  );
}

function block(
  tournamentId: string,
  turnier: UpcomingTournament | null,
  partien: UpcomingEntry[],
  ergebnisse: readonly (string | null)[] | undefined,
): UpcomingBlock {
  const name = turnier?.name ?? "";
  // A block has one format for all its matches; whether it is the doubles format is decided by the
  // first entry.
  const { modus, herkunft } = modusFuerTurnier({
    turniername: name,
    ausschreibung: turnier?.ausschreibung,
    ergebnisse,
    doppel: partien[0]?.doppel ?? false,
  });
  return {
    tournamentId,
    name,
    tag: firstTime(partien),
    von: turnier?.startDate ?? null,
    bis: turnier?.endDate ?? null,
    ort: [turnier?.locationName, turnier?.locationCity].filter(Boolean).join(", ") || null,
    belag: turnier?.courtSurface ?? null,
    competition: gleichOderNull(partien.map(({ competition }) => competition)),
    runde: gleichOderNull(partien.map(({ runde }) => runde)),
    modus,
    modusKurz: kurzform(modus),
    modusHerkunft: herkunft,
    partien,
  };
}

/** The same blocks with the matches that `isShown` holds for. */
export function narrowed(
  blocks: readonly UpcomingBlock[],
  isShown: (match: UpcomingEntry, block: UpcomingBlock) => boolean,
): UpcomingBlock[] {
  // A block left without matches disappears. `tag` is worked out again because the match that gave
  // it may be gone; `competition` and `runde` can stay, since what all matches shared is still
  // shared by the rest.
  return blocks.flatMap((block) => {
    const partien = block.partien.filter((match) => isShown(match, block));
    return partien.length > 0 ? { ...block, partien, tag: firstTime(partien) } : [];
  });
}

/**
 * Relies on the entries being in order of time, and passes over those that only name a day.
 */
const firstTime = (partien: readonly UpcomingEntry[]): string | null =>
  partien.find(({ nurTag }) => !nurTag)?.zeit ?? null;

/**
 * Compares by JSON, because each entry has its own parsed `RoundLabel` object and equal rounds
 * would differ by identity. An empty list gives null.
 */
function gleichOderNull<T>(values: readonly T[]): T | null {
  const [first = null] = values;
  const same = JSON.stringify(first);
  return values.every((value) => JSON.stringify(value) === same) ? first : null;
}

function eintrag(match: UpcomingDrawMatch, input: UpcomingInput): UpcomingEntry {
  const { meineNu, wertung } = input;
  const side1 = { ids: match.side1Ids ?? [], names: match.side1Names ?? [] };
  const side2 = { ids: match.side2Ids ?? [], names: match.side2Names ?? [] };
  // If side 1 lacks the user, side 2 is taken as the own side unchecked, so the input may hold
  // only the user's matches.
  const [mine, theirs] = side1.ids.includes(meineNu) ? [side1, side2] : [side2, side1];
  // In singles this is -1, which leaves `partnerId` undefined and the partner null. For
  // ["partner", "me"] it is 0.
  const partnerAt = mine.ids.findIndex((id) => id !== meineNu);
  const partnerId = mine.ids[partnerAt];
  return {
    key: match.matchKey,
    zeit: match.scheduled,
    nurTag: nurTagesangabe(match.scheduled),
    runde: rundeLesbar(match.roundInfo),
    competition: match.competition,
    gegner: theirs.names.filter(Boolean),
    gegnerItn: theirs.ids.map((id) => wertung(id) ?? null),
    partner: mine.names[partnerAt] || null,
    partnerItn: partnerId ? (wertung(partnerId) ?? null) : null,
    doppel: mine.ids.length > 1,
    chance: chanceOf(input, partnerId, theirs),
  };
}

function chanceOf(
  { meineNu, meineItn, wertung, profil, duelle }: UpcomingInput,
  partner: string | undefined,
  { ids: opponents, names }: { ids: readonly string[]; names: readonly string[] },
): number | null {
  const mine = partner ? [meineNu, partner] : [meineNu];
  // Covers an opponent not yet known and incomplete pairs. Past this line there is at least one
  // opponent, which the `opponents[0]!` below depends on.
  if (mine.length !== opponents.length) return null;
  const player = (id: string) => ratedPlayer(id === meineNu ? meineItn : wertung(id), profil?.(id));
  // Earlier duels are singles, so they say nothing about a pair and are left out in doubles.
  const h2h = partner ? null : duelle?.(opponents[0]!, names[0] ?? "");
  return pairingChance(mine.map(player), opponents.map(player), h2h);
}
