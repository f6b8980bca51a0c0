const { getConfig } = require("expo/config");
const { getDefaultConfig } = require("expo/metro-config");
const { withUniwindConfig } = require("uniwind/metro");

const config = getDefaultConfig(__dirname);
config.resolver.assetExts.push("wasm", "woff2");
// The browser's bundle has the app's settings written into it, so none from before a change may be reused.
const { version, extra } = getConfig(__dirname).exp;
config.cacheVersion = JSON.stringify({ version, ...extra, router: null });
// The local backend and the browser tests never belong in a bundle.
const root = __dirname.replaceAll(/[.*+?^${}()|[\]\\]/g, "\\$&");
config.resolver.blockList = [
  config.resolver.blockList,
  new RegExp(`^${root}/(server|e2e|scripts|bench|\\.lobbit)/`),
]
  .flat()
  .filter(Boolean);

// In the browser the styling layer has a library of 110 KB to convert the colours of classes like `accent-…`, which no
// component takes here. One that did would fail at once.
const { resolveRequest } = config.resolver;
config.resolver.resolveRequest = (context, name, platform) => {
  if (platform === "web" && name === "culori") return { type: "empty" };
  return (resolveRequest ?? context.resolveRequest)(context, name, platform);
};

// A module is read when it is first used, so a start reads only what its first screen needs.
const { getTransformOptions } = config.transformer;
config.transformer.getTransformOptions = async (...files) => {
  const options = await getTransformOptions(...files);
  return { ...options, transform: { ...options.transform, inlineRequires: true } };
};

// The browser's screens share a file of code, which Expo loads at the start, before the first screen. That one needs
// none of it. So the page only names the file, and src/shell/start/screen-files.web.ts loads it with the next screen.
const { customSerializer } = config.serializer;
config.serializer.customSerializer = async (...bundle) => {
  const files = await customSerializer(...bundle);
  const shared = files.artifacts?.find(({ type, filename }) => type === "js" && /\/__common-/.test(filename));
  if (!shared) return files;
  shared.metadata.isAsync = true;
  const source = `<link id="shared-code" as="script" href="/${shared.filename}" />`;
  // Expo writes tags of this type into the page's head as they are.
  files.artifacts.push({
    type: "css-external",
    filename: "shared-code",
    originFilename: "",
    metadata: {},
    source,
  });
  return files;
};

module.exports = withUniwindConfig(config, {
  cssEntryFile: "./src/global.css",
  dtsFile: "./uniwind-types.d.ts",
});
