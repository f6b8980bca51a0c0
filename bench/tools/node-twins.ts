import { existsSync } from "node:fs";
import Module from "node:module";

// Device modules have a Node twin beside them. Import this first, and everything after it gets the twins.

type Resolve = (this: unknown, request: string, ...rest: unknown[]) => string;

const resolver = Module as unknown as { _resolveFilename: Resolve };
const resolve = resolver._resolveFilename;

resolver._resolveFilename = function (request, ...rest) {
  const file = resolve.call(this, request, ...rest);
  const twin = file.replace(/\.ts$/, ".node.ts");
  return twin !== file && existsSync(twin) ? twin : file;
};
