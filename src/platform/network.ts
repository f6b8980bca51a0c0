import { addNetworkStateListener, getNetworkStateAsync, type NetworkState } from "expo-network";

// "Unknown" counts as online: a request that fails tells more than a sensor that says nothing.
const isOnlineState = (state: NetworkState): boolean =>
  state.isConnected !== false && state.isInternetReachable !== false;

export async function networkOnline(): Promise<boolean> {
  try {
    return isOnlineState(await getNetworkStateAsync());
  } catch {
    return true;
  }
}

/** Calls back whenever the connection state changes; returns the way to stop. */
export function onNetworkChange(listener: (online: boolean) => void): () => void {
  const subscription = addNetworkStateListener((state) => listener(isOnlineState(state)));
  return () => subscription.remove();
}
