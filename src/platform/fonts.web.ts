const files = new Map<string, string>();

/** Where the file of a face lies. */
export const fontFile = (name: string): string | undefined => files.get(name);

const ruleOf = ([name, file]: [string, unknown]): string =>
  `@font-face{font-family:"${name}";src:url(${JSON.stringify(file)})}`;

/** In a browser a face is the address of its file. */
export async function loadFonts(faces: Record<string, unknown>): Promise<void> {
  const added = Object.entries(faces);
  for (const [name, file] of added) files.set(name, String(file));
  const style = document.createElement("style");
  style.textContent = added.map(ruleOf).join("");
  document.head.append(style);
  await Promise.all(added.map(([name]) => document.fonts.load(`16px "${name}"`)));
}
