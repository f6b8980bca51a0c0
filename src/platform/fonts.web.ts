const files = new Map<string, string>();

/** Where the file of a face lies. */
export const fontFile = (name: string): string | undefined => files.get(name);

const ruleOf = ([name, file]: [string, string]): string =>
  `@font-face{font-family:"${name}";src:url(${JSON.stringify(file)})}`;

/** In a browser a face is the address of its file. */
export async function loadFonts(faces: Record<string, unknown>): Promise<void> {
  for (const [name, file] of Object.entries(faces)) files.set(name, String(file));
  const style = document.createElement("style");
  style.textContent = [...files].map(ruleOf).join("");
  document.head.append(style);
  await Promise.all([...files.keys()].map((name) => document.fonts.load(`16px "${name}"`)));
}
