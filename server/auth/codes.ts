import { randomInt } from "node:crypto";
import { Tries } from "./tries";

const LIFETIME_MS = 60 * 60 * 1000;
const BETWEEN_MAILS_MS = 30 * 1000;

interface Issued {
  code: string;
  expiresAt: number;
  metadata: Record<string, unknown>;
}

export const normalEmail = (email: string): string => email.trim().toLowerCase();

/** One-time codes that would be e-mailed. Each address has one at a time, and each works once. */
export class OneTimeCodes {
  private readonly issued = new Map<string, Issued>();
  private readonly tries = new Tries();

  /** Null while the last mail to this address is too recent for another one. */
  issue(email: string, metadata: Record<string, unknown> = {}): string | null {
    const address = normalEmail(email);
    this.forgetExpired();
    const last = this.issued.get(address);
    if (last && last.expiresAt - LIFETIME_MS > Date.now() - BETWEEN_MAILS_MS) return null;
    const code = String(randomInt(100_000_000)).padStart(8, "0");
    this.issued.delete(address);
    this.issued.set(address, { code, expiresAt: Date.now() + LIFETIME_MS, metadata });
    return code;
  }

  /** The code last sent to an address, for tests that read the mail. */
  get(email: string): string | undefined {
    return this.issued.get(normalEmail(email))?.code;
  }

  /** Lets time run out for an address. */
  expire(email: string): void {
    const issued = this.issued.get(normalEmail(email));
    if (issued) issued.expiresAt = 0;
  }

  /** What was sent along when the code was asked for, or null when it is wrong, used or too old. */
  redeem(email: string, code: string): Record<string, unknown> | null {
    const address = normalEmail(email);
    const issued = this.issued.get(address);
    if (!issued || !this.tries.take(address) || issued.expiresAt < Date.now() || issued.code !== code)
      return null;
    this.issued.delete(address);
    return issued.metadata;
  }

  /** The oldest come first, because a new code goes to the end. */
  private forgetExpired(): void {
    for (const [address, { expiresAt }] of this.issued) {
      if (expiresAt > Date.now()) return;
      this.issued.delete(address);
    }
  }
}
