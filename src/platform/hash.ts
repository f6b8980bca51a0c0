import { CryptoDigestAlgorithm, digestStringAsync } from "expo-crypto";

/** SHA-256 of a text, as lower-case hex. In browsers it exists on https pages and on localhost only. */
export const sha256Hex = (text: string): Promise<string> =>
  digestStringAsync(CryptoDigestAlgorithm.SHA256, text);
