// npm run icons: cuts the fonts down to what the app shows. To be run when an icon is used for the first time.
import { mkdirSync, readdirSync, readFileSync, writeFileSync } from "node:fs";
import { inRoot, install, run } from "./project.mjs";

install();
const { default: subsetFont } = await import("subset-font");

const FONTS = inRoot("assets", "fonts");
const GLYPHS = inRoot("src", "ui", "kit", "icon-glyphs.ts");
const ICONS = inRoot("node_modules", "@expo", "vector-icons", "build", "vendor", "react-native-vector-icons");
const SOURCE = /^(?!i18n|ui.kit.icon-glyphs).*(?<!\.test)\.tsx?$/;

// For browsers, which have to fetch them. Other scripts are left to the fonts of the device.
const LATIN = [
  [0x20, 0x7e],
  [0xa0, 0x17f],
  [0x218, 0x21b],
  [0x2010, 0x2044],
  [0x20ac, 0x20ac],
  [0x2116, 0x215e],
  [0x2190, 0x2193],
  [0x2200, 0x2265],
];
// What browsers apply by themselves, and figures of one width.
const FEATURES = ["calt", "ccmp", "kern", "liga", "locl", "mark", "mkmk", "tnum"];
const FACES = {
  manrope: ["400Regular", "500Medium", "600SemiBold", "700Bold", "800ExtraBold"],
  lexend: ["400Regular", "600SemiBold", "700Bold", "800ExtraBold"],
};

/** Every icon whose name is written somewhere in the sources. A few of these words mean something else there. */
function iconsInUse() {
  const all = JSON.parse(readFileSync(`${ICONS}/glyphmaps/MaterialCommunityIcons.json`, "utf8"));
  const names = new Set();
  for (const file of readdirSync(inRoot("src"), { recursive: true })) {
    if (!SOURCE.test(file)) continue;
    for (const [, word] of readFileSync(inRoot("src", file), "utf8").matchAll(/"([a-z][a-z\d-]*)"/g)) {
      if (Object.hasOwn(all, word)) names.add(word);
    }
  }
  return [...names].sort().map((name) => [name, all[name]]);
}

async function cut(from, characters, to) {
  const targetFormat = to.endsWith(".woff2") ? "woff2" : "truetype";
  const options = { targetFormat, keepFeatures: FEATURES };
  writeFileSync(`${FONTS}/${to}`, await subsetFont(readFileSync(from), characters, options));
}

mkdirSync(FONTS, { recursive: true });

const icons = iconsInUse();
const pictures = String.fromCodePoint(...icons.map(([, code]) => code));
await cut(`${ICONS}/Fonts/MaterialCommunityIcons.ttf`, pictures, "icons.ttf");
await cut(`${ICONS}/Fonts/MaterialCommunityIcons.ttf`, pictures, "icons.woff2");
const glyphs = icons.map(([name, code]) => `"${name}": "\\u{${code.toString(16)}}",`);
writeFileSync(
  GLYPHS,
  `// Written by \`npm run icons\`, which ships every icon that the sources name.

export const iconGlyphs = {
  ${glyphs.join("\n  ")}
};

/** The compiler shows this name where an icon is used that is not shipped yet. */
export interface IconsShippedByNpmRunIcons extends Record<keyof typeof iconGlyphs, string> {}
`,
);
await run("biome", ["format", "--write", GLYPHS], { quiet: true });

const letters = LATIN.flatMap(([first, last]) =>
  Array.from({ length: last - first + 1 }, (_, i) => String.fromCodePoint(first + i)),
).join("");
for (const [family, faces] of Object.entries(FACES)) {
  for (const face of faces) {
    const name = `${family[0].toUpperCase()}${family.slice(1)}_${face}`;
    const file = inRoot("node_modules", "@expo-google-fonts", family, face, `${name}.ttf`);
    await cut(file, letters, `${name}.woff2`);
  }
}
console.log(`${icons.length} icons`);
