const files = new Map<string, string>();

/** Where the file of a face lies. */
export const fontFile = (name: string): string | undefined => files.get(name);

/** In a browser a face is the address of its file. */
export async function loadFonts(faces: Record<string, unknown>): Promise<void> {
  const loading = Object.entries(faces).map(([name, address]) => {
    files.set(name, String(address));
    const face = new FontFace(name, `url(${JSON.stringify(address)})`);
    document.fonts.add(face);
    return face.load();
  });
  await Promise.all(loading);
}
