/**
 * Fixed values for Node that report a physical iOS device.
 */
export const device = {
  platform: "ios",
  isPhysical: true,
  model: "Test",
  osVersion: "1",
  appVersion: "1.0.0",
  androidVersionCode: 1,
  iosBuildNumber: "1",
  nativeBuild: "1",
};
