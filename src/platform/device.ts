import * as Application from "expo-application";
import Constants from "expo-constants";
import * as Device from "expo-device";
import { Platform } from "react-native";
import { buildSettings } from "./build-settings";

/** What the app knows of the device and of its own build. */
export const device = {
  platform: Platform.OS,
  isPhysical: Device.isDevice && Platform.OS !== "web",
  model: Device.modelName ?? "",
  osVersion: Device.osVersion ?? "",
  appVersion: Constants.expoConfig?.version ?? "",
  androidVersionCode: buildSettings.androidVersionCode ?? null,
  iosBuildNumber: buildSettings.iosBuildNumber ?? null,
  nativeBuild: Application.nativeBuildVersion,
};
