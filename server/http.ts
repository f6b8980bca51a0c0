import type { IncomingHttpHeaders, IncomingMessage } from "node:http";

/** One request, as the parts of the backend see it. */
export interface Call {
  method: string;
  /** Path below the service's own prefix, without a leading slash. */
  path: string;
  query: URLSearchParams;
  headers: IncomingHttpHeaders;
  /** Address under which the client reached this server. */
  origin: string;
  /** What was sent along; more than the service has use for is refused. */
  body(maxBytes: number): Promise<Buffer>;
}

export interface Reply {
  status: number;
  headers?: Record<string, string>;
  body?: string | Uint8Array;
}

/** A request that is answered with an error. The body is already in the dialect of the service. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    readonly body: Record<string, unknown>,
  ) {
    super(String(body.message ?? body.msg ?? "refused"));
  }
}

export const json = (status: number, value: unknown, headers: Record<string, string> = {}): Reply => ({
  status,
  headers: { "content-type": "application/json; charset=utf-8", ...headers },
  body: JSON.stringify(value),
});

/** How many bytes a request may carry. Few are enough for most, and one thread reads them for everybody. */
export const MAX_BYTES = {
  form: 16 * 1024,
  procedure: 256 * 1024,
  rows: 5 * 1024 * 1024,
  file: 16 * 1024 * 1024,
};

export async function readBody(request: IncomingMessage, maxBytes: number): Promise<Buffer> {
  const chunks: Buffer[] = [];
  let size = 0;
  // Read to the end all the same: a client that is cut off while it sends never sees the answer.
  for await (const chunk of request as AsyncIterable<Buffer>) {
    size += chunk.length;
    if (size <= maxBytes) chunks.push(chunk);
  }
  if (size <= maxBytes) return Buffer.concat(chunks);
  const message = "The request is too large";
  throw new Refusal(413, { code: "413", msg: message, message, details: null, hint: null });
}

export const headerText = (headers: IncomingHttpHeaders, name: string): string => {
  const value = headers[name];
  return Array.isArray(value) ? value.join(", ") : (value ?? "");
};
