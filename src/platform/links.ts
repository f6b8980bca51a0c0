import { addEventListener, getInitialURL, openSettings, openURL } from "expo-linking";

const OPENABLE = /^(https?:\/\/|mailto:|tel:)/i;

/** Opens an address from outside: web pages, mail and phone numbers only. False when it was not opened. */
export async function openLink(address: string): Promise<boolean> {
  const url = address.trim();
  if (!OPENABLE.test(url)) return false;
  try {
    await openURL(url);
    return true;
  } catch {
    return false;
  }
}

/** The system's page for this app's permissions. */
export const openSystemSettings = (): Promise<void> => openSettings().catch(() => undefined);

/** The address that started the app, if any. */
export const launchLink = (): Promise<string | null> => getInitialURL().catch(() => null);

export function onLink(listener: (url: string) => void): () => void {
  const subscription = addEventListener("url", ({ url }) => listener(url));
  return () => subscription.remove();
}
