const OPENABLE = /^(https?:\/\/|mailto:|tel:)/i;

export async function openLink(address: string): Promise<boolean> {
  const url = address.trim();
  if (!OPENABLE.test(url)) return false;
  window.open(url, "_blank", "noopener,noreferrer");
  return true;
}

/** A browser has no such page; its own menu holds the permissions. */
export const openSystemSettings = async (): Promise<void> => undefined;

// In the browser an address is a route and reaches the router by itself.
export const launchLink = async (): Promise<string | null> => null;

// One for both directions: a channel does not hear what it says itself.
const windows = new BroadcastChannel("lobbit-auth");

/** Hands a link to the app's other windows. */
export const passLink = (url: string): void => windows.postMessage(url);

export function onLink(listener: (url: string) => void): () => void {
  const hear = ({ data }: MessageEvent<string>) => listener(data);
  windows.addEventListener("message", hear);
  return () => windows.removeEventListener("message", hear);
}
