import { onAppPhase } from "@/platform/app-state";
import { whenIdle } from "@/platform/idle";
import { onNetworkChange } from "@/platform/network";
import { startPush } from "./push-runner";

const RETRY_AFTER_MS = [5_000, 15_000, 45_000];

/**
 * Fetches what an account has elsewhere, then pushes what is new here, and pushes again whenever the app or the
 * connection comes back. Returns the way to stop.
 */
export function keepSynced(account: string): () => void {
  let active = true;
  let retries = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;

  const retryLater = () => {
    const delay = RETRY_AFTER_MS[retries];
    if (!active || timer || delay === undefined) return;
    retries += 1;
    timer = setTimeout(() => {
      timer = undefined;
      void push();
    }, delay);
  };

  const push = async () => {
    const running = active ? startPush() : null;
    if (!running) return;
    const failed = await running.then(
      (result) => result.failed > 0,
      () => true,
    );
    if (failed) retryLater();
    else retries = 0;
  };

  const kick = () => {
    retries = 0;
    clearTimeout(timer);
    timer = undefined;
    void push();
  };

  const restore = async () => {
    const { reconcileLocalData } = await import("@/sync/restore");
    if (active) await reconcileLocalData(account);
  };

  const ends = [
    whenIdle(() => void restore().then(push, push)),
    onAppPhase((phase) => {
      if (phase === "active") kick();
    }),
    onNetworkChange((online) => {
      if (online) kick();
    }),
  ];
  return () => {
    active = false;
    clearTimeout(timer);
    for (const end of ends) end();
  };
}
