import { useNavigation } from "expo-router";
import { usePreventRemove } from "expo-router/react-navigation";
import { useEffect, useState } from "react";
import { useBrowserBack } from "./use-browser-back";

type HeldAction = Parameters<Parameters<typeof usePreventRemove>[1]>[0]["data"]["action"];

export interface DiscardGuard {
  /** The user wants to leave and has not said yet what becomes of the changes. */
  asking: boolean;
  discard: () => void;
  keep: () => void;
}

/** Holds back every way out of the screen while there is something to lose. */
export function useDiscardGuard(hasChanges: boolean): DiscardGuard {
  const navigation = useNavigation();
  const [held, setHeld] = useState<HeldAction | null>(null);
  const [discarded, setDiscarded] = useState(false);
  const isGuarding = hasChanges && !discarded;
  usePreventRemove(isGuarding, ({ data }) => setHeld(data.action));
  useBrowserBack(isGuarding, () => setHeld({ type: "GO_BACK" }));

  // Only once the guard is down does the way out stand open.
  useEffect(() => {
    if (discarded && held) navigation.dispatch(held);
  }, [discarded, held, navigation]);

  return {
    asking: held !== null && !discarded,
    discard: () => setDiscarded(true),
    keep: () => setHeld(null),
  };
}
