/** A text with one blank between its words and none around them. */
export const singleSpaced = (text: string | null | undefined): string =>
  text?.trim().replace(/\s+/g, " ") ?? "";
