import { eigeneKontoId } from "./account";
import { backend } from "./client";

/**
 * Calls back whenever another account (or none) is signed in. Watching begins with the first call of the answer and
 * only once.
 */
export function onAccountChange(onChange: () => void): () => void {
  let isInstalled = false;
  let zuletzt: string | null | undefined;
  return () => {
    if (isInstalled) return;
    isInstalled = true;
    // The client tells at its start who is signed in. What was loaded for that account by then stays.
    void eigeneKontoId().then((id) => {
      if (zuletzt === undefined) zuletzt = id;
    });
    try {
      backend.auth.onAuthStateChange((_event, session) => {
        const id = session?.user.id ?? null;
        if (id === zuletzt) return;
        zuletzt = id;
        onChange();
      });
    } catch {
      // Without the watch the caches only age.
    }
  };
}
