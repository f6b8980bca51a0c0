import Constants from "expo-constants";
import { buildSettings } from "./build-settings";
import type { device as nativeDevice } from "./device";

// A browser tells little of its device, and reading even that from its name would delay the start.
export const device: typeof nativeDevice = {
  platform: "web",
  isPhysical: false,
  model: "",
  osVersion: "",
  appVersion: Constants.expoConfig?.version ?? "",
  androidVersionCode: buildSettings.androidVersionCode ?? null,
  iosBuildNumber: buildSettings.iosBuildNumber ?? null,
  nativeBuild: null,
};
