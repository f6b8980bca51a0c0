import Constants from "expo-constants";
import type { device as nativeDevice } from "./device";

// A browser tells little of its device, and reading even that from its name would delay the start.
export const device: typeof nativeDevice = {
  platform: "web",
  isPhysical: false,
  model: "",
  osVersion: "",
  appVersion: Constants.expoConfig?.version ?? "",
  androidVersionCode: Constants.expoConfig?.android?.versionCode ?? null,
  iosBuildNumber: Constants.expoConfig?.ios?.buildNumber ?? null,
  nativeBuild: null,
};
