const files = new Map<string, string>();

/** Where the file of a face lies. */
export const fontFile = (name: string): string | undefined => files.get(name);

const ruleOf = ([name, file]: [string, unknown]): string =>
  `@font-face{font-family:"${name}";src:url(${JSON.stringify(file)})}`;

/**
 * In a browser a face is the address of its file. Those in `onUse` are fetched when a text is set in them; they are
 * named here all the same, because a later rule would make the browser load every face again.
 */
export async function loadFonts(
  faces: Record<string, unknown>,
  onUse: Record<string, unknown> = {},
): Promise<void> {
  const all = Object.entries({ ...faces, ...onUse });
  for (const [name, file] of all) files.set(name, String(file));
  const style = document.createElement("style");
  style.textContent = all.map(ruleOf).join("");
  document.head.append(style);
  await Promise.all(Object.keys(faces).map((name) => document.fonts.load(`16px "${name}"`)));
}
