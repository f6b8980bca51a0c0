import { onAppPhase } from "@/platform/app-state";
import { whenIdle } from "@/platform/idle";
import { onNetworkChange } from "@/platform/network";
import { startPush } from "@/sync/push-runner";

const RETRY_AFTER_MS = [5_000, 15_000, 45_000];

/**
 * Fetches what an account has elsewhere, then pushes what is new here, and pushes again whenever the app or the
 * connection comes back. What could not be fetched is fetched then too. Returns the way to stop.
 */
export function keepSynced(account: string): () => void {
  let active = true;
  /** Whether everything is here that the account has elsewhere; undefined until an attempt has ended. */
  let isComplete: boolean | undefined;
  let retries = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;

  const retryLater = () => {
    const delay = RETRY_AFTER_MS[retries];
    if (!active || timer || delay === undefined) return;
    retries += 1;
    timer = setTimeout(attempt, delay);
  };

  const fetchMissing = async () => {
    isComplete = undefined;
    const restore = import("@/sync/restore");
    const isListed = await restore
      .then(({ reconcileLocalData }) => active && reconcileLocalData(account))
      .catch(() => false);
    // The points of the restored matches follow in the background; the push does not wait for them.
    void restore
      .then(({ restoreLogs }) => active && restoreLogs(account))
      .catch(() => false)
      .then((hasLogs) => {
        isComplete = isListed && hasLogs;
        if (!isComplete) retryLater();
      });
  };

  const push = async () => {
    const running = active ? startPush() : null;
    if (!running) return;
    const failed = await running.then(
      (result) => result.failed > 0,
      () => true,
    );
    if (failed) retryLater();
    else if (isComplete) retries = 0;
  };

  const attempt = () => {
    clearTimeout(timer);
    timer = undefined;
    void push();
    if (isComplete === false) void fetchMissing();
  };

  const kick = () => {
    retries = 0;
    attempt();
  };

  const ends = [
    whenIdle(() => void fetchMissing().then(push)),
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
