import { foldName } from "@/backend/fold-name";
import { list, record } from "@/common/values";

/** A person named in a text as "@" and their name. Positions count UTF-16 units. */
export interface Mention {
  /** Where the "@" stands. */
  i: number;
  /** Length with the "@". */
  n: number;
  /** The person's profile id. */
  p: string;
}

/** The mentions that somebody's device stored with a text, without those that are none. */
export const mentionsFrom = (stored: unknown): Mention[] =>
  list(stored).flatMap((mention) => {
    const { i, n, p } = record(mention);
    return typeof i === "number" && typeof n === "number" && typeof p === "string" ? [{ i, n, p }] : [];
  });

export interface MentionCandidate {
  id: string;
  name: string;
}

const WORD = /[\p{L}\p{N}]/u;

/** A name is over where no further letter or digit follows. */
export const endetHier = (text: string, position: number): boolean => !WORD.test(text[position] ?? "");

/** Puts the mentions where their names stand after the text was changed. Those whose name is gone are dropped. */
export function verankere(
  text: string,
  mentions: readonly Mention[],
  names: ReadonlyMap<string, string>,
): Mention[] {
  const placed: Mention[] = [];
  for (const { i, p } of mentions) {
    const name = names.get(p);
    if (!name) continue;
    const token = `@${name}`;
    const n = token.length;
    const isFree = (at: number) => placed.every((other) => at + n <= other.i || other.i + other.n <= at);
    const stays = text.startsWith(token, i) && endetHier(text, i + n);
    const at = stays ? i : find(text, token, isFree);
    if (at >= 0 && isFree(at)) placed.push({ i: at, n, p });
  }
  return placed.sort((a, b) => a.i - b.i);
}

function find(text: string, token: string, isFree: (at: number) => boolean): number {
  let at = text.indexOf(token);
  while (at >= 0 && !(endetHier(text, at + token.length) && isFree(at))) at = text.indexOf(token, at + 1);
  return at;
}

export interface MentionSegment {
  text: string;
  /** Only where somebody is mentioned. */
  profileId?: string;
}

/** A text cut at its mentions. Those that do not fit are passed over. */
export function segmente(text: string, mentions: readonly Mention[] | null | undefined): MentionSegment[] {
  const usable = (mentions ?? [])
    .filter((mention) => mention && mention.i >= 0 && mention.n > 0 && mention.i + mention.n <= text.length)
    .sort((a, b) => a.i - b.i);
  const segments: MentionSegment[] = [];
  let position = 0;
  for (const { i, n, p } of usable) {
    if (i < position) continue;
    segments.push({ text: text.slice(position, i) }, { text: text.slice(i, i + n), profileId: p });
    position = i + n;
  }
  return [...segments, { text: text.slice(position) }].filter((segment) => segment.text !== "");
}

/** A name that is being typed: where its "@" stands, and what follows up to the cursor. */
export interface MentionFragment {
  start: number;
  term: string;
}

export function fragmentAmCursor(text: string, cursor: number): MentionFragment | null {
  const before = text.slice(0, Math.max(0, cursor));
  const start = before.lastIndexOf("@");
  if (start < 0) return null;
  // The "@" of a mail address calls nobody.
  if (start > 0 && !/\s/.test(before[start - 1] ?? "")) return null;
  const term = before.slice(start + 1);
  // One space may stand between a first and a last name.
  return term.includes("\n") || term.split(" ").length > 2 ? null : { start, term };
}

export function vorschlaege(
  candidates: readonly MentionCandidate[],
  term: string,
  limit = 5,
): MentionCandidate[] {
  const folded = foldName(term);
  return candidates.filter(({ name }) => foldName(name).includes(folded)).slice(0, limit);
}

export interface MentionInsertion {
  text: string;
  mention: Omit<Mention, "p">;
  cursor: number;
}

/** Puts a chosen name in the place of what was typed of it. */
export function einsetzen(text: string, { start, term }: MentionFragment, name: string): MentionInsertion {
  const n = 1 + name.length;
  return {
    text: `${text.slice(0, start)}@${name} ${text.slice(start + 1 + term.length)}`,
    mention: { i: start, n },
    cursor: start + n + 1,
  };
}

export interface TrimmedText {
  text: string;
  mentions: Mention[];
}

/** A text as it is stored, without blanks around it. */
export function nachTrim(text: string, mentions: readonly Mention[] | null | undefined): TrimmedText {
  const trimmed = text.trim();
  const leading = text.length - text.trimStart().length;
  const moved = (mentions ?? []).map((mention) => ({ ...mention, i: mention.i - leading }));
  return { text: trimmed, mentions: moved.filter(({ i, n }) => i >= 0 && i + n <= trimmed.length) };
}

/** A text that is being written. */
export interface Draft {
  text: string;
  mentions: Mention[];
}

/** What follows the start of a draft. One that begins otherwise by now stays as it is. */
export function withoutStart({ text, mentions }: Draft, start: string): Draft {
  if (!text.startsWith(start)) return { text, mentions };
  const moved = mentions.map((mention) => ({ ...mention, i: mention.i - start.length }));
  return { text: text.slice(start.length), mentions: moved.filter(({ i }) => i >= 0) };
}
