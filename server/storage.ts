/*
 * Stores, serves and deletes the files of buckets, with both the records and the bytes in the
 * database. A request's path is split into bucket and name, and its method then picks reading,
 * uploading or removing. What a caller may see or change is settled by queries that run as that
 * caller, while bucket settings and bytes are handled with the service's own connection. Failures
 * of the database are turned into refusals in one place, and other errors pass through unchanged.
 */
import type { PGlite } from "@electric-sql/pglite";
import { asCaller, type Caller } from "./auth/caller";
import { type Call, headerText, json, MAX_BYTES, Refusal, type Reply } from "./http";
import { pixelsOf } from "./picture-size";
import { isDatabaseFailure } from "./rest/errors";

interface Bucket {
  id: string;
  file_size_limit: number | null;
  allowed_mime_types: string[] | null;
}

interface File {
  type: string;
  content: Uint8Array;
}

/**
 * The two codes can differ: a missing object is sent with HTTP status 400 and with "404" in the
 * body.
 */
const storageError = (status: number, statusCode: string, error: string, message: string): Refusal =>
  new Refusal(status, { statusCode, error, message });

/** A few kilobytes can unfold to a picture that no phone has the memory for. */
const MOST_PIXELS = 100_000_000;

const notFound = () => storageError(400, "404", "not_found", "Object not found");

// The client's own driver turns bytes into text one by one, which takes a second for a photo.
const AS_BYTES = { serializers: { 17: (bytes: Uint8Array) => `\\x${Buffer.from(bytes).toString("hex")}` } };
/**
 * PostgreSQL writes bytes as text with a leading "\x", which the slice drops: "\x4869" becomes the
 * two bytes 48 and 69 in hex.
 */
const FROM_BYTES = { parsers: { 17: (text: string) => Buffer.from(text.slice(2), "hex") } };

/** Files in buckets. Who may write and remove which is decided by the rules on `storage.objects`. */
export class StorageService {
  constructor(private readonly db: PGlite) {}

  async answer(call: Call, caller: Caller): Promise<Reply> {
    // "object/public/avatars/a/b.png" gives the access "public", the bucket "avatars" and the name
    // "a/b.png", as only the first slash splits. "authenticated" is read the same way as no access
    // word at all.
    const [, access, place] = /^object\/(?:(public|authenticated)\/)?(.+)$/s.exec(call.path) ?? [];
    if (!place) throw storageError(404, "404", "not_found", "Not found");
    const slash = place.indexOf("/");
    const bucket = slash < 0 ? place : place.slice(0, slash);
    const name = slash < 0 ? "" : place.slice(slash + 1);
    // The awaits on the returns below are needed: without them a rejected promise would leave this
    // block before the catch could translate it.
    try {
      if (call.method === "GET" || call.method === "HEAD")
        return await this.read(bucket, name, caller, access === "public");
      if (call.method === "POST" && name)
        return await this.upload(bucket, name, await readFile(call), caller);
      if (call.method === "DELETE")
        return await this.remove(bucket, name ? [name] : await readPrefixes(call), caller);
    } catch (error) {
      throw isDatabaseFailure(error) ? refusalOf(error) : error;
    }
    // Reached by other methods, and by a POST that names a bucket but no file.
    throw storageError(405, "405", "method_not_allowed", "Method not allowed");
  }

  private async read(bucket: string, name: string, caller: Caller, isPublic: boolean): Promise<Reply> {
    // This step finds only the id. A public read depends on the bucket's flag, any other on
    // whether the caller's own query finds the row.
    const visible = isPublic
      ? await this.db.query<{ id: string }>(
          `select o.id from storage.objects o join storage.buckets b on b.id = o.bucket_id
            where b.public and o.bucket_id = $1 and o.name = $2`,
          [bucket, name],
        )
      : await asCaller(this.db, caller, { readOnly: true }, (tx) =>
          tx.query<{ id: string }>("select id from storage.objects where bucket_id = $1 and name = $2", [
            bucket,
            name,
          ]),
        );
    // Runs without the caller's role, so it must be given nothing but the id found above. With no
    // id the parameter is null, which equals no row in SQL, and so a hidden object and a missing
    // one get the same answer.
    const { rows } = await this.db.query<{ type: string; content: Uint8Array }>(
      `select o.metadata ->> 'mimetype' as type, c.content from storage.objects o
        join storage.contents c on c.object_id = o.id where o.id = $1`,
      [visible.rows[0]?.id ?? null],
      FROM_BYTES,
    );
    const [file] = rows;
    if (!file) throw notFound();
    return {
      status: 200,
      headers: {
        "content-type": file.type,
        "cache-control": "public, max-age=3600",
        "cross-origin-resource-policy": "cross-origin",
        // A picture that is really a page must not run under the app's own address.
        "content-security-policy": "default-src 'none'; sandbox",
      },
      body: file.content,
    };
  }

  private async upload(
    bucketId: string,
    name: string,
    { type, content }: File,
    caller: Caller,
  ): Promise<Reply> {
    const { rows } = await this.db.query<Bucket>("select * from storage.buckets where id = $1", [bucketId]);
    const [bucket] = rows;
    if (!bucket) throw storageError(400, "404", "Bucket not found", "Bucket not found");
    // A null limit means none, and content of exactly the limit still passes.
    if (bucket.file_size_limit !== null && content.length > bucket.file_size_limit) {
      throw storageError(400, "413", "Payload too large", "The object exceeded the maximum allowed size");
    }
    // A null list allows every type, an empty one none.
    if (bucket.allowed_mime_types && !bucket.allowed_mime_types.includes(type)) {
      throw storageError(400, "415", "invalid_mime_type", `mime type ${type} is not supported`);
    }
    // 10,000 by 10,000 pixels is just allowed. Content without a pixel count is taken as 0 and
    // passes.
    if ((pixelsOf(content) ?? 0) > MOST_PIXELS) {
      throw storageError(400, "413", "Payload too large", "The picture has too many pixels");
    }
    // The record comes first and as the caller, so the rules on it decide before any bytes are
    // stored, and its id links the two.
    const id = await asCaller(this.db, caller, { readOnly: false }, async (tx) => {
      const stored = await tx.query<{ id: string }>(
        "insert into storage.objects (bucket_id, name, owner_id, metadata) values ($1, $2, $3, $4) returning id",
        [bucketId, name, caller.id, { mimetype: type, size: content.length }],
      );
      // Goes back to the connection's own role for the content. Moved above the first insert, it
      // would take the caller's role away from the check.
      await tx.exec("reset role");
      await tx.query("insert into storage.contents values ($1, $2)", [stored.rows[0]?.id, content], AS_BYTES);
      return stored.rows[0]?.id;
    });
    return json(200, { Id: id, Key: `${bucketId}/${name}` });
  }

  private async remove(bucket: string, names: string[], caller: Caller): Promise<Reply> {
    // Names are compared whole, not as beginnings. Names that match no row the caller may delete
    // are missing from the reply and cause no error.
    const removed = await asCaller(this.db, caller, { readOnly: false }, (tx) =>
      tx.query(
        "delete from storage.objects where bucket_id = $1 and name = any ($2) returning id, name, bucket_id",
        [bucket, names],
      ),
    );
    return json(200, removed.rows);
  }
}

function refusalOf({ code, message }: { code: string; message: string }): Refusal {
  // PostgreSQL's code for insufficient privilege, which also covers a row refused by a row-level
  // rule.
  if (code === "42501") return storageError(400, "403", "Unauthorized", message);
  if (code === "23505") return storageError(400, "409", "Duplicate", "The resource already exists");
  return storageError(400, "400", "invalid_request", message);
}

/** A file comes as it is, or as the one part of a form. */
async function readFile(call: Call): Promise<File> {
  const type = headerText(call.headers, "content-type");
  const content = await call.body(MAX_BYTES.file);
  // Parameters are cut off, so "image/png; x=1" is stored as "image/png"; an empty type becomes
  // the general one.
  if (!type.startsWith("multipart/form-data")) {
    return { type: type.split(";")[0]?.trim() || "application/octet-stream", content };
  }
  // The full header is handed on because it holds the boundary between the parts. A form that
  // cannot be parsed becomes null, then an empty list, and ends in the refusal below.
  const form = await new Response(new Uint8Array(content), { headers: { "content-type": type } })
    .formData()
    .catch(() => null);
  // The app's own types know a phone's forms only, which cannot be read.
  const parts = [...((form ?? []) as unknown as Iterable<[string, Blob | string]>)];
  // Text fields are skipped and the first file wins; later files are ignored.
  for (const [, value] of parts) {
    if (typeof value === "string") continue;
    return {
      type: value.type.split(";")[0] || "application/octet-stream",
      content: new Uint8Array(await value.arrayBuffer()),
    };
  }
  throw storageError(400, "400", "invalid_request", "The form holds no file");
}

async function readPrefixes(call: Call): Promise<string[]> {
  try {
    const { prefixes } = JSON.parse((await call.body(MAX_BYTES.procedure)).toString("utf8"));
    // An empty list passes and removes nothing.
    if (Array.isArray(prefixes) && prefixes.every((one) => typeof one === "string")) return prefixes;
  } catch {
    // Answered below, like a list of the wrong kind.
  }
  throw storageError(400, "400", "invalid_request", "body must have a list of prefixes");
}
