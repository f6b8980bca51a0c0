/*
 * Subscribes once per mount, yet hands each change to the latest render's callback.
 */
import { useEffect, useEffectEvent } from "react";
import { onPostChange, type PostChange } from "./changes";

export function usePostChanges(apply: (change: PostChange) => void): void {
  const listener = useEffectEvent(apply);
  useEffect(() => onPostChange((change) => listener(change)), []);
}
