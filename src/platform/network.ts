import { addNetworkStateListener, getNetworkStateAsync, type NetworkState } from "expo-network";
import { Platform } from "react-native";

let latest = true;
let hasHeard = false;

/** What was heard last, for whoever cannot wait for `networkOnline`. */
export const wasOnline = (): boolean => latest;

// "Unknown" counts as online: a request that fails tells more than a sensor that says nothing.
function isOnlineState(state: NetworkState): boolean {
  latest = state.isConnected !== false && state.isInternetReachable !== false;
  return latest;
}

export async function networkOnline(): Promise<boolean> {
  // An iPhone would set up a monitor of its own for the question, and every request asks it.
  if (hasHeard && Platform.OS === "ios") return latest;
  try {
    return isOnlineState(await getNetworkStateAsync());
  } catch {
    return true;
  }
}

/** Calls back whenever the connection state changes; returns the way to stop. */
export function onNetworkChange(listener: (online: boolean) => void): () => void {
  const subscription = addNetworkStateListener((state) => {
    hasHeard = true;
    listener(isOnlineState(state));
  });
  return () => subscription.remove();
}
