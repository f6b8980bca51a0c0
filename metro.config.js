const { getDefaultConfig } = require("expo/metro-config");
const { withUniwindConfig } = require("uniwind/metro");

const config = getDefaultConfig(__dirname);
config.resolver.assetExts.push("wasm");
// The local backend and the browser tests never belong in a bundle.
const root = __dirname.replaceAll(/[.*+?^${}()|[\]\\]/g, "\\$&");
config.resolver.blockList = [
  config.resolver.blockList,
  new RegExp(`^${root}/(server|e2e|scripts|bench|\\.lobbit)/`),
]
  .flat()
  .filter(Boolean);

module.exports = withUniwindConfig(config, {
  cssEntryFile: "./src/global.css",
  dtsFile: "./uniwind-types.d.ts",
});
