import type { KeyValue } from "./key-value";

// A browser may refuse storage (private windows, blocked cookies, no room); the app then remembers until it closes.
const memory = new Map<string, string>();

function storage(): Storage | null {
  try {
    return window.localStorage;
  } catch {
    return null;
  }
}

export const keyValue: KeyValue = {
  // What storage refused is newer than what it holds.
  get: async (key) => memory.get(key) ?? storage()?.getItem(key) ?? null,
  set: async (key, value) => {
    try {
      window.localStorage.setItem(key, value);
      memory.delete(key);
    } catch {
      memory.set(key, value);
    }
  },
  remove: async (key) => {
    memory.delete(key);
    storage()?.removeItem(key);
  },
  keys: async () => [...new Set([...Object.keys(storage() ?? {}), ...memory.keys()])],
};
