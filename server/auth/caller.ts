import type { PGlite, Transaction } from "@electric-sql/pglite";

/** Who sends a request, as the database's access rules see it. */
export interface Caller {
  role: "anon" | "authenticated" | "service_role";
  /** The account, when one is signed in. */
  id: string | null;
  sessionId: string | null;
  claims: Record<string, unknown>;
}

export const ANONYMOUS: Caller = { role: "anon", id: null, sessionId: null, claims: { role: "anon" } };

/** Runs a transaction with the caller's rights. */
export const asCaller = <T>(
  db: PGlite,
  { role, claims }: Caller,
  { readOnly }: { readOnly: boolean },
  work: (tx: Transaction) => Promise<T>,
): Promise<T> =>
  db.transaction(async (tx) => {
    await tx.query(
      `select set_config('role', $1, true), set_config('request.jwt.claims', $2, true),
        set_config('transaction_read_only', $3, true)`,
      [role, JSON.stringify(claims), readOnly ? "on" : "off"],
    );
    return work(tx);
  });
