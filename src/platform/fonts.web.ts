const files = new Map<string, string>();

/** A face of the device that takes about as much room as one of the app's. */
const standIn = (name: string): FontFace => {
  const weight = /[678]00/.test(name) ? " Bold" : "";
  return new FontFace(name, `local("Arial${weight}"), local("Roboto${weight}")`);
};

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
  // For texts that are shown meanwhile.
  const standIns = Object.keys(faces).map(standIn);
  for (const face of standIns) document.fonts.add(face);
  await Promise.allSettled(first.map((face) => face.load()));
  // Together, because each change makes the browser lay out its texts again.
  for (const face of [...first, ...rare]) document.fonts.add(face);
  for (const face of standIns) document.fonts.delete(face);
}
