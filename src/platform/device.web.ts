import Constants from "expo-constants";
import type { device as nativeDevice } from "./device";

const extra = Constants.expoConfig?.extra ?? {};

// A browser tells little of its device, and reading even that from its name would delay the start.
export const device: typeof nativeDevice = {
  platform: "web",
  isPhysical: false,
  model: "",
  osVersion: "",
  appVersion: Constants.expoConfig?.version ?? "",
  androidVersionCode: (extra.androidVersionCode as number | undefined) ?? null,
  iosBuildNumber: (extra.iosBuildNumber as string | undefined) ?? null,
  nativeBuild: null,
};
