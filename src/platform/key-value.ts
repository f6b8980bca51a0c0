import AsyncStorage from "@react-native-async-storage/async-storage";

/** Small named texts that outlive the app: session, settings, flags, little caches. */
export const keyValue = {
  get: (key: string): Promise<string | null> => AsyncStorage.getItem(key),
  set: (key: string, value: string): Promise<void> => AsyncStorage.setItem(key, value),
  remove: (key: string): Promise<void> => AsyncStorage.removeItem(key),
  keys: async (): Promise<string[]> => [...(await AsyncStorage.getAllKeys())],
};

export type KeyValue = typeof keyValue;
