import { eigeneKontoId } from "@/backend/account";

// On a phone that has just signed in, the account's matches arrive some time after the first screens, and its own
// tournaments after them.
type Part = "matches" | "tournaments";

interface Attempt {
  ended: Promise<void>;
  end: () => void;
  /** Whether the last one fetched everything. */
  isComplete: boolean;
}

const attempts = new Map<string, Attempt>();

const keyOf = (account: string, part: Part): string => `${part} ${account}`;

function attemptOf(account: string, part: Part): Attempt {
  const known = attempts.get(keyOf(account, part));
  if (known) return known;
  let end = () => {};
  const ended = new Promise<void>((resolve) => {
    end = resolve;
  });
  const attempt = { ended, end, isComplete: false };
  attempts.set(keyOf(account, part), attempt);
  return attempt;
}

export function endFirstRestore(account: string, part: Part, isComplete: boolean): void {
  const attempt = attemptOf(account, part);
  attempt.isComplete = isComplete;
  attempt.end();
}

/** What all other accounts have leaves this device. Whoever comes back waits for it anew. */
export function forgetOtherRestores(account: string): void {
  for (const [key, attempt] of attempts) {
    if (key.endsWith(account)) continue;
    attempt.end();
    attempts.delete(key);
  }
}

/**
 * Settles once the app has tried to fetch what the account has, and answers whether all of it is here. As long as it is
 * not, what is missing may still come.
 */
export async function firstRestoreEnded(part: Part): Promise<boolean> {
  const account = await eigeneKontoId();
  if (!account) return true;
  const attempt = attemptOf(account, part);
  await attempt.ended;
  return attempt.isComplete;
}
