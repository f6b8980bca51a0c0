/*
 * Starts a real backend on a temporary web folder and checks over HTTP how it serves static files:
 * status, type, body, isolation headers, caching and compression. The tests share the folder and
 * the backend, and only read from them.
 */
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterAll, beforeAll, expect, test } from "vitest";
import { type Backend, startBackend } from "./backend";

const HASH = "0123456789abcdef0123456789abcdef";
let folder: string;
let backend: Backend;

beforeAll(async () => {
  folder = mkdtempSync(join(tmpdir(), "lobbit-"));
  const web = join(folder, "web");
  mkdirSync(web);
  writeFileSync(join(web, "index.html"), "<p>app</p>");
  // 5000 repetitive characters, which compress to far less than the 200 bytes checked below.
  writeFileSync(join(web, `entry-${HASH}.js`), "run()".repeat(1000));
  writeFileSync(join(web, "sqlite.wasm"), "wasm");
  // Lies beside the served folder, so a path that climbs out of it would find a real file.
  writeFileSync(join(folder, "secret.txt"), "secret");
  backend = await startBackend({ staticDir: web });
});
afterAll(async () => {
  // The backend is closed before its folder is removed.
  await backend.close();
  rmSync(folder, { recursive: true, force: true });
});

// The encoded slash in `..%2f` keeps `fetch` from resolving the dots itself, so the path reaches
// the server as written.
test.each([
  ["a screen gets the one page", "/match/5?x=1", 200, "text/html; charset=utf-8", "<p>app</p>"],
  ["the sign-in return too", "/auth-callback", 200, "text/html; charset=utf-8", "<p>app</p>"],
  ["SQLite keeps its type", "/sqlite.wasm", 200, "application/wasm", "wasm"],
  ["a missing script is no page", "/entry-old.js", 404, null, "Not found"],
  ["nothing outside the folder", "/..%2fsecret.txt", 404, null, "Not found"],
])("%s", async (_, path, status, type, body) => {
  const response = await fetch(backend.url + path);
  expect([response.status, response.headers.get("content-type"), await response.text()]).toEqual([
    status,
    type,
    body,
  ]);
  // Expected on the 404 answers too.
  expect(response.headers.get("cross-origin-embedder-policy")).toBe("credentialless");
  expect(response.headers.get("cross-origin-opener-policy")).toBe("same-origin");
});

test("named by their content, files are kept for good and sent small", async () => {
  const { headers } = await fetch(`${backend.url}/entry-${HASH}.js`);
  expect(headers.get("cache-control")).toContain("immutable");
  expect(headers.get("content-encoding")).toBe("gzip");
  expect(Number(headers.get("content-length"))).toBeLessThan(200);
  const page = await fetch(backend.url);
  expect(page.headers.get("cache-control")).toBe("no-cache");
  // Sending the page's own etag back must give 304.
  const again = await fetch(backend.url, { headers: { "if-none-match": page.headers.get("etag") ?? "" } });
  expect(again.status).toBe(304);
});
