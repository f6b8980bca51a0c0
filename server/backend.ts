/*
 * Puts the database, its services and one HTTP server together and closes them in order. A request
 * runs through respond, reply, callOf and route to the service named in its address, inside the
 * fault wrappers. What a service throws becomes a reply in reply, except a ConnectionCut, which
 * travels up to the server's callback and ends the socket. One database, one set of faults and one
 * store of codes are shared by the services and handed out for tests to use.
 */
import { createServer, type IncomingMessage, type Server, type ServerResponse } from "node:http";
import type { AddressInfo } from "node:net";
import type { PGlite } from "@electric-sql/pglite";
import { AuthService } from "./auth/auth";
import { OneTimeCodes } from "./auth/codes";
import { Tokens } from "./auth/tokens";
import { openFolder, openMemory } from "./data-folder";
import { ConnectionCut, Faults } from "./faults";
import { callFunction } from "./functions/registry";
import { type Call, json, Refusal, type Reply, readBody } from "./http";
import { readCatalog } from "./rest/catalog";
import { RestService } from "./rest/rest";
import { StaticFiles } from "./static-files";
import { StorageService } from "./storage";

export interface BackendOptions {
  /** Folder that keeps the data; without one they live in memory. */
  dataDir?: string;
  /** 0 takes a free one. */
  port?: number;
  /** The built web app, served beside the backend. */
  staticDir?: string;
  /** Starts new data with invented people and their tennis instead of empty. */
  demo?: boolean;
  /** An account that signs in with a password, for those who cannot read its mail. */
  reviewer?: { email: string; password: string };
  log?: (line: string) => void;
}

export interface Backend {
  url: string;
  port: number;
  /** The database itself, past all access rules. */
  db: PGlite;
  faults: Faults;
  codes: OneTimeCodes;
  close(): Promise<void>;
}

// The app names up to 200 ids in one address.
const MAX_HEADER_BYTES = 128 * 1024;

/** The headers that let a page use SQLite in a worker; a pop-up needs the same, or its opener loses it. */
const PAGE_HEADERS = {
  "cross-origin-embedder-policy": "credentialless",
  "cross-origin-opener-policy": "same-origin",
  "x-content-type-options": "nosniff",
};

const CORS_HEADERS = {
  "access-control-allow-origin": "*",
  "access-control-expose-headers": "content-range, content-type",
};

/** Starts the backend on this computer only. */
export async function startBackend(options: BackendOptions = {}): Promise<Backend> {
  const { dataDir, port = 0, staticDir, demo = false, log = () => {} } = options;
  const data = dataDir ? await openFolder(dataDir, demo) : await openMemory(demo);
  const { db } = data;
  const faults = new Faults();
  const codes = new OneTimeCodes();
  const auth = new AuthService(db, new Tokens(data.signingKey), codes, log);
  // The catalog is read once, before the server listens, so no request can arrive ahead of it.
  const rest = new RestService(db, await readCatalog(db), faults);
  const storage = new StorageService(db);
  // Done before listening too, so that the password works from the first request on.
  if (options.reviewer) await auth.setPassword(options.reviewer.email, options.reviewer.password);
  const files = staticDir ? new StaticFiles(staticDir) : null;

  const services: Record<string, (call: Call) => Promise<Reply>> = {
    rest: (call) => rest.answer(call, auth.callerOf(call)),
    auth: (call) => auth.answer(call),
    storage: (call) => storage.answer(call, auth.callerOf(call)),
    functions: (call) => callFunction(db, call, auth.callerOf(call)),
  };

  async function route(call: Call): Promise<Reply> {
    // "rest/v1/players" gives the service "rest" and the path "players". The s flag lets the rest
    // of a decoded path hold line breaks. Without a match the service is empty, no answer is
    // found, and the static files or a 404 take over.
    const [, service = "", path = ""] = /^(rest|auth|storage|functions)\/v1\/(.*)$/s.exec(call.path) ?? [];
    const answer = services[service];
    if (!answer) return files ? files.answer(call) : json(404, { message: "Not found" });
    // Browsers send a preflight without the credentials of the real request, so it is answered
    // before any service looks for a caller, and outside the faults.
    if (call.method === "OPTIONS") return preflight(call);
    const writes = call.method !== "GET" && call.method !== "HEAD";
    // A function gets a second name, such as "functions/x" for x, so that a fault can be set
    // around the whole service or around a single function.
    const inner = service === "functions" ? `functions/${path}` : "";
    return faults.around({ name: service, writes }, () =>
      faults.around({ name: inner, writes }, () => answer({ ...call, path })),
    );
  }

  const server = createServer({ maxHeaderSize: MAX_HEADER_BYTES }, (request, response) => {
    // Reached when reply passes an error on or writing the response fails. The client then sees a
    // broken connection instead of a status.
    respond(request, response, route, log).catch(() => request.socket.destroy());
  });
  // The data are already open here, so they are closed before a failure to listen reaches whoever
  // called.
  const usedPort = await listen(server, port).catch(async (error) => {
    await data.close();
    throw error;
  });

  return {
    url: `http://127.0.0.1:${usedPort}`,
    port: usedPort,
    db,
    faults,
    codes,
    async close() {
      // server.close waits for open connections, and kept-alive ones could hold it up, so they are
      // cut first. The data close last, when no request can come in any more.
      server.closeAllConnections();
      await new Promise((resolve) => server.close(resolve));
      await data.close();
    },
  };
}

const listen = (server: Server, port: number): Promise<number> =>
  new Promise((resolve, reject) => {
    server.once("error", (error: NodeJS.ErrnoException) =>
      reject(
        error.code === "EADDRINUSE" ? new Error(`Port ${port} is taken. PORT chooses another one.`) : error,
      ),
    );
    // With port 0 the system picks a port, so the number is read back from the server instead of
    // taken from the argument.
    server.listen(port, "127.0.0.1", () => resolve((server.address() as AddressInfo).port));
  });

async function respond(
  request: IncomingMessage,
  response: ServerResponse,
  route: (call: Call) => Promise<Reply>,
  log: (line: string) => void,
): Promise<void> {
  const { status, headers, body = "" } = await reply(request, route, log);
  // Replies with 204 or 304 have no body, hence no length. For the others bytes count, not
  // characters: "ü" makes 2. A HEAD request gets the length of the body that is left out below.
  const length = status === 204 || status === 304 ? {} : { "content-length": Buffer.byteLength(body) };
  // The reply's own headers come last and so win over the common ones.
  response.writeHead(status, { ...PAGE_HEADERS, ...CORS_HEADERS, ...length, ...headers });
  response.end(request.method === "HEAD" ? undefined : body);
}

async function reply(
  request: IncomingMessage,
  route: (call: Call) => Promise<Reply>,
  log: (line: string) => void,
): Promise<Reply> {
  try {
    // Without await here, a rejected promise would pass by the catch below.
    return await route(callOf(request));
  } catch (error) {
    if (error instanceof Refusal) return json(error.status, error.body);
    if (error instanceof ConnectionCut) throw error;
    // The query is cut off the logged address, since it can hold what a user typed or a token.
    log(
      `${request.method} ${request.url?.split("?")[0]} failed: ${error instanceof Error ? error.stack : error}`,
    );
    return json(500, { code: "XX000", message: "Internal error", details: null, hint: null });
  }
}

function callOf(request: IncomingMessage): Call {
  const origin = `http://${request.headers.host ?? "127.0.0.1"}`;
  const malformed = new Refusal(400, {
    code: "400",
    message: "Malformed address",
    details: null,
    hint: null,
  });
  if (!URL.canParse(request.url ?? "", origin)) throw malformed;
  const url = new URL(request.url ?? "", origin);
  let path: string;
  try {
    // The first slash goes, as route matches without it. A broken escape such as "%zz" makes
    // decodeURIComponent throw, which becomes the same 400 as an address that can't be parsed.
    path = decodeURIComponent(url.pathname.slice(1));
  } catch {
    throw malformed;
  }
  let body: Promise<Buffer> | undefined;
  return {
    method: request.method ?? "GET",
    path,
    query: url.searchParams,
    headers: request.headers,
    origin,
    body: (maxBytes) => {
      // A request's stream can be read just once, so later calls share the first promise, and with
      // it the first call's limit.
      body ??= readBody(request, maxBytes);
      return body;
    },
  };
}

/**
 * Allows whichever headers the browser asks for, by sending its own list back, and lets it keep
 * the answer for a day.
 */
const preflight = ({ headers }: Call): Reply => ({
  status: 204,
  headers: {
    "access-control-allow-methods": "GET, HEAD, POST, PUT, PATCH, DELETE",
    "access-control-allow-headers": String(headers["access-control-request-headers"] ?? "*"),
    "access-control-max-age": "86400",
  },
});
