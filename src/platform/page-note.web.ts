import type { pageNote as PageNote } from "./page-note";

const KEY = "lb.note";

/** Runs on the page's storage, where there is any. */
function inStorage<Result>(work: (storage: Storage) => Result): Result | null {
  try {
    return work(window.localStorage);
  } catch {
    return null;
  }
}

export const pageNote: typeof PageNote = {
  write: (text) => void inStorage((storage) => storage.setItem(KEY, text)),
  read: () => inStorage((storage) => storage.getItem(KEY)),
  erase: () => void inStorage((storage) => storage.removeItem(KEY)),
};
