import { randomInt } from "node:crypto";

const LIFETIME_MS = 60 * 60 * 1000;
const MAX_ATTEMPTS = 10;

interface Issued {
  code: string;
  expiresAt: number;
  attempts: number;
  metadata: Record<string, unknown>;
}

export const normalEmail = (email: string): string => email.trim().toLowerCase();

/** One-time codes that would be e-mailed. Each address has one at a time, and each works once. */
export class OneTimeCodes {
  private readonly issued = new Map<string, Issued>();

  issue(email: string, metadata: Record<string, unknown> = {}): string {
    const code = String(randomInt(100_000_000)).padStart(8, "0");
    this.issued.set(normalEmail(email), { code, expiresAt: Date.now() + LIFETIME_MS, attempts: 0, metadata });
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
    if (!issued) return null;
    if (issued.expiresAt < Date.now() || ++issued.attempts > MAX_ATTEMPTS) {
      this.issued.delete(address);
      return null;
    }
    if (issued.code !== code) return null;
    this.issued.delete(address);
    return issued.metadata;
  }
}
