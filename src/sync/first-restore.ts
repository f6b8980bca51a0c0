import { eigeneKontoId } from "@/backend/account";

// On a phone that has just signed in, the account's matches arrive some time after the first screens.

interface Attempt {
  ended: Promise<void>;
  end: () => void;
}

const attempts = new Map<string, Attempt>();

function attemptOf(account: string): Attempt {
  const known = attempts.get(account);
  if (known) return known;
  let end = () => {};
  const ended = new Promise<void>((resolve) => {
    end = resolve;
  });
  const attempt = { ended, end };
  attempts.set(account, attempt);
  return attempt;
}

export const endFirstRestore = (account: string): void => attemptOf(account).end();

/** The matches of all other accounts leave this device. Whoever comes back waits for them anew. */
export function forgetOtherRestores(account: string): void {
  for (const [other, attempt] of attempts) {
    if (other === account) continue;
    attempt.end();
    attempts.delete(other);
  }
}

/** Settles once the app has tried to fetch the account's matches. Until then, one that is missing may still come. */
export async function firstRestoreEnded(): Promise<void> {
  const account = await eigeneKontoId();
  if (account) await attemptOf(account).ended;
}
