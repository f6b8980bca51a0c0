const PLAIN = /^[ -~]*$/;
const MARKS = /[\u0300-\u036f]/g;

/** A text without its accents: "Jiří Müller" becomes "Jiri Muller". Letters such as "ł" stay as they are. */
export function withoutMarks(text: string): string {
  // Phones normalise slowly, and a long history holds thousands of names.
  if (PLAIN.test(text)) return text;
  try {
    return text.normalize("NFD").replace(MARKS, "");
  } catch {
    return text;
  }
}
