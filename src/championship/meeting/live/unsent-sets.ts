import { inTurn } from "@/common/in-turn";
import { Listeners } from "@/common/listeners";
import { ShownValue } from "@/common/shown";
import { list, number, record, text } from "@/common/values";
import { latestWrites } from "@/loading/latest-writes";
import { keyValue } from "@/platform/key-value";
import type { MeetingId, SetScore } from "../../league/rows";
import { type LiveBoard, liveBoards, liveLoeschen, liveSetzen } from "./live-scores";
import { keepSets, type MeetingBoards, withSets } from "./load-live";
import { mergeSets, sameAt, sameSets, winnerOf } from "./set-fields";

// Courts have bad connections. What was typed is kept on the device until the backend has it, also when the app is
// closed meanwhile.

/** A board's sets as they were typed. None: the entry was taken back. */
export interface TypedSets {
  meetingId: MeetingId;
  matchNo: number;
  sets: readonly SetScore[];
  /** The places, from 0, where nothing was typed. Another person's set may stand there by now. */
  untouched: readonly number[];
  /** What stood there as far as this device knew: before, and with each version that was typed since. */
  known: readonly (readonly SetScore[])[];
  /** When they were typed, in milliseconds. */
  at: number;
  /** They should have been stored by now. */
  isLate?: boolean;
  /** The backend was reached, and takes them from nobody who does not belong to either team. */
  isRefused?: boolean;
}

const KEY = "lb.mmUnsentSets";
/** By then the federation has the result. */
const KEPT_MS = 3 * 24 * 60 * 60_000;
const LATE_AFTER_MS = 3_000;
/** A phone believes itself online on connections that carry nothing. */
const AGAIN_AFTER_MS = 15_000;

export const unsentSets = new ShownValue<readonly TypedSets[]>([]);

const stored = new Listeners<TypedSets>();
/** Tells of each board's sets once the backend has them. */
export const onSetsStored = stored.subscribe;

const boardOf = ({ meetingId, matchNo }: Pick<TypedSets, "meetingId" | "matchNo">): string =>
  `${meetingId}/${matchNo}`;

export const findSets = (
  typed: readonly TypedSets[],
  meetingId: MeetingId,
  matchNo: number,
): TypedSets | undefined => typed.find((one) => one.meetingId === meetingId && one.matchNo === matchNo);

/** The numbers of the boards that have sets, among those being read and those still on their way from this device. */
export async function begunBoards(meetingId: MeetingId, reading: Promise<LiveBoard[]>): Promise<number[]> {
  // Sets that are stored meanwhile may be missing in the answer.
  const typed = unsentSets.current().filter((one) => one.meetingId === meetingId);
  const boards = typed.reduce<MeetingBoards>(withSets, { official: [], live: await reading });
  return boards.live.flatMap(({ match_no, sets }) => (sets?.length ? match_no : []));
}

// --- On the device ---

function readTyped(value: string | null): TypedSets[] {
  const entries = list(JSON.parse(value ?? "[]"));
  return entries.flatMap((entry) => {
    const { meetingId, matchNo, untouched, at, ...typed } = record(entry);
    const [meeting, board, time] = [text(meetingId), number(matchNo), number(at)];
    if (!meeting || board === null || time === null || Date.now() - time > KEPT_MS) return [];
    const sets = list(typed.sets) as SetScore[];
    const places = list(untouched) as number[];
    const known = list(typed.known) as SetScore[][];
    return { meetingId: meeting, matchNo: board, sets, untouched: places, known, at: time, isLate: true };
  });
}

let restored: Promise<void> | undefined;

/** What an earlier run of the app left unsent. */
function restore(): Promise<void> {
  restored ??= keyValue
    .get(KEY)
    .then(readTyped)
    .catch(() => [])
    .then((left) => {
      const now = unsentSets.current();
      const missing = left.filter(({ meetingId, matchNo }) => !findSets(now, meetingId, matchNo));
      if (missing.length > 0) unsentSets.set([...missing, ...now]);
    });
  return restored;
}

const keep = (): Promise<void> =>
  inTurn(KEY, async () => {
    await restore();
    await keyValue.set(KEY, JSON.stringify(unsentSets.current()));
  }).catch(() => undefined);

function change(board: string, next: (typed: TypedSets) => TypedSets | null): void {
  unsentSets.set(unsentSets.current().flatMap((one) => (boardOf(one) === board ? (next(one) ?? []) : one)));
}

// --- To the backend ---

/** What was refused for its content or for want of rights will be refused again. */
const isRefusal = (failure: { code?: string } | null): boolean => /^(2[23]|42|P0)/.test(failure?.code ?? "");

const markLate = (board: string, isRefused = false): void =>
  change(board, (typed) => ({ ...typed, isLate: true, isRefused }));

function settle(sent: TypedSets, now: TypedSets = sent): void {
  void keepSets(now).catch(() => undefined);
  // Screens take the sets over in the same moment, or the old ones would show for an instant.
  stored.tell(now);
  change(boardOf(sent), (typed) => (typed.sets === sent.sets ? null : typed));
  void keep();
}

const storedBoard = async ({ meetingId, matchNo }: TypedSets): Promise<LiveBoard | undefined> =>
  (await liveBoards(meetingId)).find(({ match_no }) => match_no === matchNo);

const writes = latestWrites<TypedSets>(async (board, typed) => {
  const { meetingId, matchNo } = typed;
  const timer = setTimeout(() => markLate(board), LATE_AFTER_MS);
  try {
    // Two people may enter one board, and neither sees at once what the other has typed.
    const sets = mergeSets(typed.sets, typed.untouched, (await storedBoard(typed))?.sets ?? []);
    if (sets.length > 0) await liveSetzen(meetingId, matchNo, sets, winnerOf(sets));
    else await liveLoeschen(meetingId, matchNo);
    settle(typed, { ...typed, sets });
  } catch (error) {
    markLate(board, isRefusal(error as { code?: string }));
    throw error;
  } finally {
    clearTimeout(timer);
  }
});

/** Stores a board's sets, which were `known` as others before. If that fails it rejects, and tries again later. */
export function enterSets(
  meetingId: MeetingId,
  matchNo: number,
  sets: readonly SetScore[],
  known: readonly SetScore[] = [],
): Promise<void> {
  const last = findSets(unsentSets.current(), meetingId, matchNo);
  const same = sameAt(sets, last?.sets ?? known);
  const untouched = last ? same.filter((place) => last.untouched.includes(place)) : same;
  const versions = last ? [...last.known, last.sets] : [known];
  const typed = { meetingId, matchNo, sets, untouched, known: versions, at: Date.now() };
  const others = unsentSets.current().filter((one) => boardOf(one) !== boardOf(typed));
  unsentSets.set([...others, typed]);
  void keep();
  const storing = writes.set(boardOf(typed), typed);
  storing.then(sendUnsentSets, tryAgainLater);
  return storing;
}

let nextTry: ReturnType<typeof setTimeout> | undefined;

function tryAgainLater(failure: { code?: string } | null): void {
  if (nextTry || isRefusal(failure)) return;
  nextTry = setTimeout(() => {
    nextTry = undefined;
    void sendUnsentSets();
  }, AGAIN_AFTER_MS);
}

const isNews = ({ sets }: LiveBoard, typed: TypedSets): boolean =>
  ![...typed.known, typed.sets].some((known) => sameSets(known, sets ?? []));

/** Sends one board again, unless somebody has entered as many sets or a whole match since it was typed. */
async function sendAgain(typed: TypedSets): Promise<void> {
  const { meetingId, matchNo } = typed;
  const there = await storedBoard(typed);
  const theirs = (there && isNews(there, typed) && there.sets) || [];
  if (theirs.length > 0 && (theirs.length >= typed.sets.length || winnerOf(theirs))) {
    settle(typed, { ...typed, sets: theirs });
  }
  // Meanwhile something else may have been typed, which is on its way by itself.
  else if (findSets(unsentSets.current(), meetingId, matchNo)?.sets === typed.sets) {
    await writes.set(boardOf(typed), typed);
  }
}

/** Sends what could not be sent before. What is refused has not failed: its own screen says so. */
export async function sendUnsentSets(): Promise<{ ok: number; failed: number }> {
  await restore();
  const late = unsentSets.current().filter((typed) => typed.isLate && !writes.pending(boardOf(typed)));
  const results = await Promise.allSettled(late.map(sendAgain));
  const failures = results.flatMap((result) => (result.status === "rejected" ? [result.reason] : []));
  for (const failure of failures) tryAgainLater(failure);
  const failed = failures.filter((failure) => !isRefusal(failure)).length;
  return { ok: results.length - failures.length, failed };
}
