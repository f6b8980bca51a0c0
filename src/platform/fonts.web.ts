const files = new Map<string, string>();

/** Where the file of a face lies. */
export const fontFile = (name: string): string | undefined => files.get(name);

/**
 * In a browser a face is the address of its file. Those in `onUse` are fetched when a text is set in them. Faces from a
 * style sheet would be dropped and loaded again whenever the sheets change.
 */
export async function loadFonts(
  faces: Record<string, unknown>,
  onUse: Record<string, unknown> = {},
): Promise<void> {
  const faceOf = ([name, file]: [string, unknown]) => {
    files.set(name, String(file));
    return new FontFace(name, `url(${JSON.stringify(file)})`);
  };
  const first = Object.entries(faces).map(faceOf);
  const rare = Object.entries(onUse).map(faceOf);
  await Promise.allSettled(first.map((face) => face.load()));
  // Together, because each change makes the browser lay out its texts again.
  for (const face of [...first, ...rare]) document.fonts.add(face);
}
