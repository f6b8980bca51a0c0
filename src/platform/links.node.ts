const listeners = new Set<(url: string) => void>();

/** Tests open the app by a link. */
export function receiveLink(url: string): void {
  for (const listener of listeners) listener(url);
}

export const openLink = async (_address: string): Promise<boolean> => false;
export const canOpenLink = async (_address: string): Promise<boolean> => false;
export const openSystemSettings = async (): Promise<void> => undefined;
export const launchLink = async (): Promise<string | null> => null;

export function onLink(listener: (url: string) => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}
