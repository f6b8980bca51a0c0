/*
 * Keeps notes in one map, so the same name reaches the same text from anywhere.
 */
import type { pageNote as PageNote } from "./page-note";

const notes = new Map<string, string>();

export const pageNote: typeof PageNote = (name) => ({
  write: (text) => void notes.set(name, text),
  read: () => notes.get(name) ?? null,
  erase: () => void notes.delete(name),
});
