import { fileURLToPath } from "node:url";
import { defineConfig } from "vitest/config";

process.env.TZ ??= "Europe/Vienna";

export default defineConfig({
  resolve: { alias: { "@": fileURLToPath(new URL("./src", import.meta.url)) } },
  test: {
    include: ["e2e/**/*.test.ts"],
    testTimeout: 120_000,
    hookTimeout: 120_000,
    expect: { poll: { timeout: 30_000 } },
    // Each file runs a browser and a backend of its own.
    maxWorkers: 4,
  },
});
