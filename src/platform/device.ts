import * as Application from "expo-application";
import Constants from "expo-constants";
import * as Device from "expo-device";
import { Platform } from "react-native";

/** What the app knows of the device and of its own build. */
export const device = {
  platform: Platform.OS,
  isPhysical: Device.isDevice && Platform.OS !== "web",
  model: Device.modelName ?? "",
  osVersion: Device.osVersion ?? "",
  appVersion: Constants.expoConfig?.version ?? "",
  androidVersionCode: Constants.expoConfig?.android?.versionCode ?? null,
  iosBuildNumber: Constants.expoConfig?.ios?.buildNumber ?? null,
  nativeBuild: Application.nativeBuildVersion,
};
