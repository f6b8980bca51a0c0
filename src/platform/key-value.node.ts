/*
 * Keeps the values in a map that lives as long as the module, with null for an absent key.
 */
import type { KeyValue } from "./key-value";

const values = new Map<string, string>();

export const keyValue: KeyValue = {
  get: async (key) => values.get(key) ?? null,
  set: async (key, value) => {
    values.set(key, value);
  },
  remove: async (key) => {
    values.delete(key);
  },
  keys: async () => [...values.keys()],
};
