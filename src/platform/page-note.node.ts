import type { pageNote as PageNote } from "./page-note";

let note: string | null = null;

export const pageNote: typeof PageNote = {
  write(text) {
    note = text;
  },
  read: () => note,
  erase() {
    note = null;
  },
};
