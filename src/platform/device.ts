import * as Application from "expo-application";
import Constants from "expo-constants";
import * as Device from "expo-device";
import { Platform } from "react-native";

const extra = Constants.expoConfig?.extra ?? {};

/** What the app knows of the device and of its own build. */
export const device = {
  platform: Platform.OS,
  isPhysical: Device.isDevice && Platform.OS !== "web",
  model: Device.modelName ?? "",
  osVersion: Device.osVersion ?? "",
  appVersion: Constants.expoConfig?.version ?? "",
  androidVersionCode: (extra.androidVersionCode as number | undefined) ?? null,
  iosBuildNumber: (extra.iosBuildNumber as string | undefined) ?? null,
  nativeBuild: Application.nativeBuildVersion,
};
