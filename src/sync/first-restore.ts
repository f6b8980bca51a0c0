import { eigeneKontoId } from "@/backend/account";

// On a phone that has just signed in, the account's matches arrive some time after the first screens.

interface Attempt {
  ended: Promise<void>;
  end: () => void;
  /** Whether the last one fetched all matches. */
  isComplete: boolean;
}

const attempts = new Map<string, Attempt>();

function attemptOf(account: string): Attempt {
  const known = attempts.get(account);
  if (known) return known;
  let end = () => {};
  const ended = new Promise<void>((resolve) => {
    end = resolve;
  });
  const attempt = { ended, end, isComplete: false };
  attempts.set(account, attempt);
  return attempt;
}

export function endFirstRestore(account: string, isComplete: boolean): void {
  const attempt = attemptOf(account);
  attempt.isComplete = isComplete;
  attempt.end();
}

/** The matches of all other accounts leave this device. Whoever comes back waits for them anew. */
export function forgetOtherRestores(account: string): void {
  for (const [other, attempt] of attempts) {
    if (other === account) continue;
    attempt.end();
    attempts.delete(other);
  }
}

/**
 * Settles once the app has tried to fetch the account's matches, and answers whether all of them are here. As long as
 * they are not, one that is missing may still come.
 */
export async function firstRestoreEnded(): Promise<boolean> {
  const account = await eigeneKontoId();
  if (!account) return true;
  const attempt = attemptOf(account);
  await attempt.ended;
  return attempt.isComplete;
}
