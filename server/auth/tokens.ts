import { createHmac, timingSafeEqual } from "node:crypto";

const encode = (value: unknown): string => Buffer.from(JSON.stringify(value)).toString("base64url");

/** Signs and checks the tokens that tell who a request comes from. */
export class Tokens {
  constructor(private readonly key: Buffer) {}

  sign(claims: Record<string, unknown>): string {
    const content = `${encode({ alg: "HS256", typ: "JWT" })}.${encode(claims)}`;
    return `${content}.${this.signature(content).toString("base64url")}`;
  }

  /** The claims of a token of our own, or null. Whether it has expired is for the caller to see. */
  read(token: string): Record<string, unknown> | null {
    const [, content = "", payload = "", signature = ""] = /^([\w-]+\.([\w-]+))\.([\w-]+)$/.exec(token) ?? [];
    const given = Buffer.from(signature, "base64url");
    const right = this.signature(content);
    if (given.length !== right.length || !timingSafeEqual(given, right)) return null;
    return JSON.parse(Buffer.from(payload, "base64url").toString("utf8"));
  }

  private signature(content: string): Buffer {
    return createHmac("sha256", this.key).update(content).digest();
  }
}
