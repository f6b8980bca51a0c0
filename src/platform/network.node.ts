let online = true;
const listeners = new Set<(online: boolean) => void>();

export const networkOnline = async (): Promise<boolean> => online;

export function onNetworkChange(listener: (online: boolean) => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

export function setNetworkOnline(value: boolean): void {
  online = value;
  for (const listener of listeners) listener(value);
}
