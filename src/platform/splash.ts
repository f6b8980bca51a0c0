import { hideAsync, preventAutoHideAsync } from "expo-splash-screen";

/** Keeps the start picture until `hideSplash`. */
export const holdSplash = (): void => void preventAutoHideAsync().catch(() => undefined);

export const hideSplash = (): void => void hideAsync().catch(() => undefined);
