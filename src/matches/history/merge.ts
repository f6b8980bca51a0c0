import { foldName } from "@/backend/fold-name";
import { tageZwischen } from "@/common/days";
import { groupBy } from "@/common/group-by";
import { sum } from "@/common/numbers";
import { sameGltaFixture } from "@/draw-matches/glta-fixture";
import { gehoertZuDisziplin } from "@/federation/discipline";
import { kindOf, type MyMatch } from "./my-match";
import { chronologisch } from "./order";
import {
  ergebnisSaetze,
  gleicherSatz,
  gleicheSaetze,
  hasIdenticalSets,
  type ParsedResult,
  type ParsedSet,
  tiebreakArtig,
} from "./set-text";

/** A match with what it is compared by, worked out once. */
interface Compared extends ParsedResult {
  match: MyMatch;
  /** Rating system, discipline and opponents. Matches that differ here are never the same. */
  identity: string;
  day: string;
  partner: string;
}

/** A recording on this device. The device may hold the same one more than once. */
interface Recording extends Compared {
  copies: MyMatch[];
  /** How many federation matches it could be. */
  fits: number;
  taken: boolean;
}

interface Official extends Compared {
  /** The recordings that it could be. */
  recordings: Recording[];
}

const SYSTEMS = { oetv: "itn", glta: "glta" } as const;

/** Null for a match that no other one can be told to be: a fun match, or one with a name missing. */
function identitaet(match: MyMatch): string | null {
  if (kindOf(match) === "fun") return null;
  const single = gehoertZuDisziplin(match, "einzel");
  const opponents = match.opponents.map(foldName).filter(Boolean).sort();
  if (opponents.length !== (single ? 1 : 2)) return null;
  const system = match.source === "local" ? (match.ratingSystem ?? "itn") : SYSTEMS[match.source];
  return JSON.stringify([system, single, opponents]);
}

const compared = (match: MyMatch, identity: string): Compared => ({
  match,
  identity,
  day: match.playedOn.slice(0, 10),
  partner: foldName(match.partner),
  ...ergebnisSaetze(match.result),
});

function content({ match, identity, day, partner, saetze, aufgabe }: Compared): string {
  const sets = saetze.map(({ own, opp }) => [own, opp]);
  return JSON.stringify([identity, day, match.won, match.walkover, partner, sets, aufgabe]);
}

function recordingsOf(local: readonly MyMatch[]): Recording[] {
  const known = local.flatMap((match) => {
    const identity = identitaet(match);
    return identity === null ? [] : compared(match, identity);
  });
  return [...groupBy(known, content).values()].map((same) => ({
    ...(same.find(({ match }) => match.isDrawn || match.gltaFixture) ?? same[0]!),
    copies: same.map(({ match }) => match),
    fits: 0,
    taken: false,
  }));
}

// --- Whether a recording is a federation match ---

function tagPasst(official: Compared, recording: Compared): boolean {
  if (!official.day || !recording.day) return false;
  if (recording.day === official.day) return true;
  if (official.match.source === "oetv") return false;
  // The tour's days are typed by hand, or missing. The match lies within its tournament.
  const { eventFrom, eventTo } = official.match;
  return recording.day >= (eventFrom || official.day) && recording.day <= (eventTo || official.day);
}

function satzFertig(set: ParsedSet, index: number): boolean {
  // 1:0 is a match tiebreak only from the third set on.
  if (index < 2 && !set.mtb && set.own + set.opp === 1) return false;
  const high = Math.max(set.own, set.opp);
  return tiebreakArtig(set) || (high >= 6 && (Math.abs(set.own - set.opp) >= 2 || high === 7));
}

function fertigeSaetze(sets: readonly ParsedSet[]): number {
  const unfinished = sets.findIndex((set, i) => !satzFertig(set, i));
  return unfinished < 0 ? sets.length : unfinished;
}

/** After a retirement the two sides may disagree about the set that was broken off, not about those before it. */
function isSameUntilRetirement(a: readonly ParsedSet[], b: readonly ParsedSet[]): boolean {
  const finishedA = fertigeSaetze(a);
  const finishedB = fertigeSaetze(b);
  const shared = Math.min(finishedA, finishedB);
  if (Math.abs(finishedA - finishedB) > 1) return false;
  return a.slice(0, shared).every((set, i) => gleicherSatz(set, b[i]!, false));
}

function gleichePartie(a: Compared, b: Compared): boolean {
  const { won } = a.match;
  if (won !== null && b.match.won !== null && won !== b.match.won) return false;
  if (a.match.walkover !== b.match.walkover) return false;
  if (a.partner && b.partner && a.partner !== b.partner) return false;
  if (a.saetze.length === 0 || b.saetze.length === 0) return won !== null && won === b.match.won;
  return a.aufgabe || b.aufgabe
    ? isSameUntilRetirement(a.saetze, b.saetze)
    : gleicheSaetze(a.saetze, b.saetze);
}

const exakt = (a: Compared, b: Compared) => a.saetze.length > 0 && hasIdenticalSets(a.saetze, b.saetze);

/** Only matches against the same opponents are compared: a long history takes longer, but not each of its matches. */
function officialsOf(federation: readonly MyMatch[], recordings: readonly Recording[]): Official[] {
  const byIdentity = groupBy(recordings, ({ identity }) => identity);
  const days = new Set(recordings.map(({ day }) => day));
  return federation.flatMap((match) => {
    // Most matches were not recorded, and to fold all their names takes long.
    if (recordings.length === 0 || (match.source === "oetv" && !days.has(match.playedOn.slice(0, 10))))
      return [];
    const identity = identitaet(match) ?? "";
    const sameOpponents = byIdentity.get(identity);
    if (!sameOpponents) return [];
    const official = compared(match, identity);
    const fits = (recording: Recording) =>
      tagPasst(official, recording) && gleichePartie(official, recording);
    return { ...official, recordings: sameOpponents.filter(fits) };
  });
}

/** Neither could be anything else. */
const isOnlyCandidate = ({ recordings }: Official, recording: Recording) =>
  recordings.length === 1 && recording.fits === 1;

const isSamePlace = ({ gltaFixture: one }: MyMatch, { gltaFixture: other }: MyMatch) =>
  !!one && !!other && sameGltaFixture(one, other);

function pick(official: Official): Recording | undefined {
  const hasSets = (recording: Recording) => official.saetze.length > 0 && recording.saetze.length > 0;
  const candidates = official.recordings.filter(
    (recording) => !recording.taken && (hasSets(recording) || isOnlyCandidate(official, recording)),
  );
  return (
    candidates.find((recording) => isSamePlace(official.match, recording.match)) ??
    candidates.find((recording) => exakt(official, recording)) ??
    candidates[0]
  );
}

// --- Recordings that were begun from the draw ---

/** How far apart the recording and the federation may date one match: less than from one weekly tournament to the next. */
const DATED_APART_DAYS = 6;

/** Whether a recording of one of these days can be the official match of the other. */
export function isDatedAlike(official: string, recording: string): boolean {
  const days = tageZwischen(official, recording);
  return days !== null && Math.abs(days) <= DATED_APART_DAYS;
}

/** How many games a result may be off that was typed in wrongly, or corrected on one side only. */
const SLIP_GAMES = 2;

const turned = ({ own, opp, mtb }: ParsedSet): ParsedSet => ({ own: opp, opp: own, mtb });

/** A match tiebreak counts as one game. */
const gamesIn = (set: ParsedSet) =>
  tiebreakArtig(set) ? [Number(set.own > set.opp), Number(set.own < set.opp)] : [set.own, set.opp];

function isSlip(a: readonly ParsedSet[], b: readonly ParsedSet[]): boolean {
  const [games, others] = [a.flatMap(gamesIn), b.flatMap(gamesIn)];
  const apart = sum(games.map((won, i) => Math.abs(won - (others[i] ?? 0))));
  return games.length === others.length && apart <= SLIP_GAMES;
}

/** Whether both are against the same people at the same place of a draw, or in a tournament of the same name. */
function isSameMeeting(official: Compared, recording: Compared): boolean {
  const [one, other] = [official.match, recording.match];
  if (official.identity !== recording.identity || one.walkover !== other.walkover) return false;
  if (official.partner && recording.partner && official.partner !== recording.partner) return false;
  if (one.source === "glta") return isSamePlace(one, other);
  return isDatedAlike(official.day, recording.day) && one.event?.trim() === other.event?.trim();
}

/**
 * Whether they can only differ because one of them is wrong. Two may meet again in one tournament, and the federation
 * tells of the first match before the second: on another day the results must agree, on the same one nearly.
 */
function differsByMistake(official: Compared, recording: Compared): boolean {
  if (official.match.source === "glta") return true;
  const [a, b] = [official.saetze, recording.saetze];
  if (official.day !== recording.day) return gleichePartie(official, recording) && gleicheSaetze(a, b);
  // Without a finished set any two results would agree so far.
  const isBrokenOff = Math.min(fertigeSaetze(a), fertigeSaetze(b)) > 0 && isSameUntilRetirement(a, b);
  return gleichePartie(official, recording) || isSlip(a, b) || isSlip(a.map(turned), b) || isBrokenOff;
}

/** The official match of each recording that nothing else could be, though day, sets or winner differ. */
function drawnPairs(federation: readonly MyMatch[], recordings: readonly Recording[]) {
  const drawn = recordings.filter(({ match }) => match.isDrawn || match.gltaFixture);
  if (drawn.length === 0) return [];
  const events = new Set(drawn.map(({ match }) => match.event?.trim()));
  const officials = federation.flatMap((match) => {
    const mayBe = match.source === "glta" || events.has(match.event?.trim());
    const identity = mayBe ? identitaet(match) : null;
    return identity === null ? [] : compared(match, identity);
  });
  return drawn.flatMap((recording) => {
    const [official, ...others] = officials.filter((one) => isSameMeeting(one, recording));
    if (!official || others.length > 0 || !differsByMistake(official, recording)) return [];
    const isOnly = recordings.every((one) => one === recording || !isSameMeeting(official, one));
    return isOnly ? { official, recording } : [];
  });
}

/** The id of the user's own file of a federation match, where there can be no doubt. */
function ownFileId(official: Official, recording: Recording): string | undefined {
  const certain = recording.copies.length === 1 && isOnlyCandidate(official, recording);
  return certain ? recording.match.akteId : undefined;
}

/** One list of federation matches and recordings, newest first, in which a recorded federation match stands once. */
export function mergeAll(federation: readonly MyMatch[], local: readonly MyMatch[]): MyMatch[] {
  const recordings = recordingsOf(local);
  const officials = officialsOf(federation, recordings);
  for (const recording of officials.flatMap((official) => official.recordings)) recording.fits += 1;

  const files = new Map<MyMatch, string | undefined>();
  const found = new Set<MyMatch>();
  for (const official of officials) {
    const recording = pick(official);
    if (!recording) continue;
    recording.taken = true;
    const file = ownFileId(official, recording);
    if (file) files.set(official.match, file);
    found.add(official.match);
  }
  const unfound = federation.filter((match) => !found.has(match));
  const untaken = recordings.filter(({ taken }) => !taken);
  for (const { official, recording } of drawnPairs(unfound, untaken)) {
    recording.taken = true;
    if (recording.copies.length === 1) files.set(official.match, recording.match.akteId);
  }

  const merged = new Set(recordings.flatMap(({ taken, copies }) => (taken ? copies : [])));
  const matches = [
    ...federation.map((match) => {
      const eigeneAkteId = files.get(match);
      return eigeneAkteId ? { ...match, eigeneAkteId } : match;
    }),
    ...local.filter((match) => !merged.has(match)),
  ];
  // Where the GLTA tells no days, only the rounds tell which match was the last.
  return chronologisch(matches, ({ gltaFixture }) => gltaFixture?.round ?? null);
}
