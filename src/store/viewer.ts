// Apart from the store: the session says at the app's start who looks at it, long before the database is needed.

// Undefined until the session is known.
let viewer: string | null | undefined;
let changes = 0;

/**
 * Says whose matches and own tournaments the screens see. Somebody else's stay on the device until they are backed up,
 * but only their owner gets to see them. Null stands for a guest.
 */
export function showMatchesOf(account: string | null): void {
  if (viewer === account) return;
  viewer = account;
  changes += 1;
}

export const mayBeSeen = (owner: string | null): boolean =>
  viewer === undefined || !owner || owner === viewer;

export const viewerChanges = (): number => changes;
