import { fileURLToPath } from "node:url";
import { defineConfig } from "vitest/config";

process.env.TZ ??= "Europe/Vienna";

export default defineConfig({
  define: { __DEV__: "false" },
  resolve: {
    alias: { "@": fileURLToPath(new URL("./src", import.meta.url)) },
    // Device modules have a Node twin beside them.
    extensions: [".node.ts", ".ts", ".tsx", ".mjs", ".js", ".json"],
  },
  test: {
    include: ["src/**/*.test.ts", "server/**/*.test.ts"],
    // Many of them start a backend of their own, all at the same time.
    testTimeout: 120_000,
    hookTimeout: 120_000,
    expect: { poll: { timeout: 20_000 } },
  },
});
