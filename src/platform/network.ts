import { addNetworkStateListener, getNetworkStateAsync, type NetworkState } from "expo-network";
import { Platform } from "react-native";
import { Listeners } from "@/common/listeners";

let latest = true;
let hasHeard = false;
/** What is no news: the connection that listeners were told of last, or that the app has started with. */
let known: string | undefined;
const changes = new Listeners<boolean>();

/** What was heard last, for whoever cannot wait for `networkOnline`. */
export const wasOnline = (): boolean => latest;

/** Names the connection: whether there is one, and its kind. */
function hear({ type, isConnected, isInternetReachable }: NetworkState): string {
  // "Unknown" counts as online: a request that fails tells more than a sensor that says nothing.
  latest = isConnected !== false && isInternetReachable !== false;
  return `${latest} ${type}`;
}

export async function networkOnline(): Promise<boolean> {
  // An iPhone would set up a monitor of its own for the question, and every request asks it.
  if (hasHeard && Platform.OS === "ios") return latest;
  try {
    const heard = hear(await getNetworkStateAsync());
    // Whoever finds no connection waits to be told of one, however short the gap was.
    known = latest ? (known ?? heard) : "";
    return latest;
  } catch {
    return true;
  }
}

// Android tells of every change of the signal too. Listeners would load everything anew each time.
addNetworkStateListener((state) => {
  hasHeard = true;
  const heard = hear(state);
  if (heard === known) return;
  known = heard;
  changes.tell(latest);
});

/** Calls back when the connection is lost, found, or of another kind; returns the way to stop. */
export const onNetworkChange = changes.subscribe;
