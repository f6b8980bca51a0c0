/**
 * A text that is kept at once, for a page that may be gone before it can do more. An app on a phone is not reloaded
 * in the middle of a tap, so there is nothing to keep here.
 */
export const pageNote = (_name: string) => ({
  write(_text: string): void {},
  read: (): string | null => null,
  erase(): void {},
});
