/*
 * Serves files from one folder to GET and HEAD requests, and falls back to index.html for paths
 * that name no file. A request is first mapped to a path inside the folder, then the file's size
 * and change time give the headers, and the content is read only after the tag check. Endings
 * listed in COMPRESSED go out gzipped from a memory cache that lives as long as the instance.
 */
import { readFile, stat } from "node:fs/promises";
import { extname, join, normalize, sep } from "node:path";
import { promisify } from "node:util";
import { gzip as gzipCallback } from "node:zlib";
import { type Call, headerText, type Reply } from "./http";

const gzip = promisify(gzipCallback);

const TYPES: Record<string, string> = {
  ".css": "text/css; charset=utf-8",
  ".html": "text/html; charset=utf-8",
  ".ico": "image/x-icon",
  ".jpg": "image/jpeg",
  ".js": "text/javascript; charset=utf-8",
  ".json": "application/json; charset=utf-8",
  ".map": "application/json; charset=utf-8",
  ".png": "image/png",
  ".svg": "image/svg+xml",
  ".ttf": "font/ttf",
  ".txt": "text/plain; charset=utf-8",
  ".wasm": "application/wasm",
  ".webmanifest": "application/manifest+json",
  ".woff2": "font/woff2",
};

/**
 * The .jpg, .png and .woff2 formats are compressed already, so gzip would gain them next to
 * nothing.
 */
const COMPRESSED = new Set([
  ".css",
  ".html",
  ".ico",
  ".js",
  ".json",
  ".map",
  ".svg",
  ".ttf",
  ".txt",
  ".wasm",
]);
/**
 * At least 20 hex digits between a dot or dash and a dot, as in "entry-0123456789abcdef0123.js".
 * Such a name is cached for a year without asking again.
 */
const HASHED = /[.-][0-9a-f]{20,}\./;

/** The built web app. Addresses of screens all get its one page. */
export class StaticFiles {
  private readonly compressed = new Map<string, { changedAt: number; bytes: Buffer }>();

  constructor(private readonly folder: string) {}

  async answer(call: Call): Promise<Reply> {
    if (call.method !== "GET" && call.method !== "HEAD") return { status: 405 };
    const path = normalize(join(this.folder, call.path));
    // Any ".." is resolved by now. The added separator matters: with the folder "/srv/web", the
    // path "/srv/web2/a.js" would pass a bare prefix test.
    const isInside = path.startsWith(normalize(this.folder) + sep) && !call.path.includes("\0");
    const found = isInside ? await this.file(path, call) : null;
    if (found) return found;
    // A missing script must not be answered with a page; a screen's address has no file ending.
    if (TYPES[extname(call.path)]) return { status: 404, body: "Not found" };
    return (await this.file(join(this.folder, "index.html"), call)) ?? { status: 404, body: "Not found" };
  }

  private async file(path: string, call: Call): Promise<Reply | null> {
    const info = await stat(path).catch(() => null);
    if (!info?.isFile()) return null;
    const ending = extname(path);
    // Size and change time in base 36: 1000 bytes changed at 1000.4 ms give "rs-rs", with the
    // quotes as part of the tag.
    const tag = `"${info.size.toString(36)}-${Math.round(info.mtimeMs).toString(36)}"`;
    const headers: Record<string, string> = {
      "content-type": TYPES[ending] ?? "application/octet-stream",
      "cache-control": HASHED.test(path) ? "public, max-age=31536000, immutable" : "no-cache",
      etag: tag,
      vary: "accept-encoding",
    };
    if (headerText(call.headers, "if-none-match") === tag) return { status: 304, headers };
    const zipped = COMPRESSED.has(ending) && headerText(call.headers, "accept-encoding").includes("gzip");
    if (!zipped) return { status: 200, headers, body: await readFile(path) };
    const body = await this.zip(path, info.mtimeMs);
    return { status: 200, headers: { ...headers, "content-encoding": "gzip" }, body };
  }

  private async zip(path: string, changedAt: number): Promise<Buffer> {
    const known = this.compressed.get(path);
    // Another change time means another content, so the file is compressed again and replaces its
    // entry; a path keeps one copy at most.
    if (known?.changedAt === changedAt) return known.bytes;
    const bytes = await gzip(await readFile(path));
    this.compressed.set(path, { changedAt, bytes });
    return bytes;
  }
}
