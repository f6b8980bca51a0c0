import { keptUntil, knownFirst } from "./last-known";
import { type Load, useLoad } from "./use-load";

/** Like `useLoad`, but begins with what the account read last time, and stays with it without a connection. */
export const useKeptLoad = <T>(key: string | null, load: () => Promise<T>): Load<T> =>
  useLoad(
    key,
    knownFirst((read) => read([key], load, keptUntil)),
  );
