/** Width times height of a PNG, GIF, WebP or JPEG as its first bytes tell; null for anything else. */
export function pixelsOf(file: Uint8Array): number | null {
  const bytes = Buffer.from(file.buffer, file.byteOffset, file.byteLength);
  const starts = (text: string, at = 0) => bytes.toString("latin1", at, at + text.length) === text;
  try {
    if (starts("\x89PNG")) return bytes.readUInt32BE(16) * bytes.readUInt32BE(20);
    if (starts("GIF8")) return bytes.readUInt16LE(6) * bytes.readUInt16LE(8);
    if (starts("WEBPVP8X", 8)) return (bytes.readUIntLE(24, 3) + 1) * (bytes.readUIntLE(27, 3) + 1);
    if (starts("WEBPVP8L", 8)) {
      const sides = bytes.readUInt32LE(21);
      return ((sides & 0x3fff) + 1) * (((sides >> 14) & 0x3fff) + 1);
    }
    if (starts("WEBPVP8 ", 8)) return (bytes.readUInt16LE(26) & 0x3fff) * (bytes.readUInt16LE(28) & 0x3fff);
    return starts("\xff\xd8") ? pixelsOfJpeg(bytes) : null;
  } catch {
    // It ends before it tells.
    return null;
  }
}

/** A JPEG is a chain of segments; the one that begins its picture holds the size. */
function pixelsOfJpeg(bytes: Buffer): number | null {
  for (let at = 2; bytes[at] === 0xff; at += 2 + bytes.readUInt16BE(at + 2)) {
    const marker = bytes[at + 1] ?? 0;
    const beginsPicture = marker >= 0xc0 && marker <= 0xcf && ![0xc4, 0xc8, 0xcc].includes(marker);
    if (beginsPicture) return bytes.readUInt16BE(at + 5) * bytes.readUInt16BE(at + 7);
  }
  return null;
}
