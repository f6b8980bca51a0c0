import { randomBytes } from "./ids";

// Without 0, O, 1 and I, so that a code can be read aloud and typed. 32 letters divide a byte evenly.
const ALPHABET = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";

export const newShortCode = (length = 6): string =>
  Array.from(randomBytes(length), (byte) => ALPHABET[byte % ALPHABET.length]).join("");
