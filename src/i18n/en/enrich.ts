/*
 * English texts for adding, saving and deleting a personal note on a result card.
 */
import type { enrich as de } from "@/i18n/de/enrich";

/**
 * The empty message asks for text or a photo, so either is enough. Deleting removes both but
 * leaves the result.
 */
export const enrich: typeof de = {
  title: "Add a note",
  hint: "The result stands. What you write goes underneath it, with your name. In doubles you both add your own.",
  placeholder: "How did it go? One line about the match…",
  save: "Save",
  empty: "Write something or attach a photo.",
  delete: "Delete my note",
  gone: "This card is gone.",
  deleteTitle: "Delete note?",
  deleteBody: "Your text and photo disappear from this card. The result stays.",
};
