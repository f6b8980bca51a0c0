/*
 * Keeps each note in the browser's local storage under a prefixed name. Writing and erasing fail
 * silently, and a failed read looks like an absent note.
 */
import type { pageNote as PageNote } from "./page-note";

/** Runs on the page's storage, where there is any. */
function inStorage<Result>(work: (storage: Storage) => Result): Result | null {
  try {
    // Even reaching for the storage can throw, so that happens inside the try.
    return work(window.localStorage);
  } catch {
    return null;
  }
}

export const pageNote: typeof PageNote = (name) => {
  const key = `lb.note.${name}`;
  return {
    write: (text) => void inStorage((storage) => storage.setItem(key, text)),
    read: () => inStorage((storage) => storage.getItem(key)),
    erase: () => void inStorage((storage) => storage.removeItem(key)),
  };
};
