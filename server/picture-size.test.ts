/*
 * Feeds the first bytes of small sample files to `pixelsOf` and compares the pixel count.
 */
import { expect, test } from "vitest";
import { pixelsOf } from "./picture-size";

// The complete pictures measure 300 by 200. Two WebP kinds store each side less one, 299 and 199,
// hence the `+ 1` in the reader.
test.each([
  ["PNG", "89504e470d0a1a0a0000000d494844520000012c000000c8", 60_000],
  ["JPEG", "ffd8ffe000104a46494600010100000100010000ffc000110800c8012c03012200021101031101", 60_000],
  ["GIF", "4749463839612c01c800", 60_000],
  ["WebP", "524946460000000057454250565038209a0000007010009d012a2c01c800", 60_000],
  ["WebP without loss", "5249464600000000574542505650384c0e0000002f2bc13100", 60_000],
  ["WebP with a profile", "524946460000000057454250565038580a000000200000002b0100c70000", 60_000],
  ["JPEG that ends too early", "ffd8ffe000104a46494600010100000100010000ffc00011", null],
  ["text", "68616c6c6f", null],
])("%s", (_kind, start, pixels) => expect(pixelsOf(Buffer.from(start, "hex"))).toBe(pixels));
