import { keptUntil, lastKnown, loadAndKeep } from "./last-known";
import { type Load, useLoad } from "./use-load";

/** Like `useLoad`, but begins with what the account read last time, and stays with it without a connection. */
export function useKeptLoad<T>(key: string | null, load: () => Promise<T>): Load<T> {
  const answer = useLoad(key, () => loadAndKeep([key], load, keptUntil));
  const before = useLoad(key && ["kept", key], () => lastKnown<T>([key]), "once").data?.found;
  return answer.data === undefined && before !== undefined
    ? { ...answer, data: before, failed: false }
    : answer;
}
