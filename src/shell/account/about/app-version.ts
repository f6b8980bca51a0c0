import { device } from "@/platform/device";

export const appVersion = (): string => device.appVersion || "1.0.0";

/** The version with its build number, as someone who reports a fault would read it out. */
export function versionWithBuild({
  iosBuildNumber,
  androidVersionCode,
}: Pick<typeof device, "iosBuildNumber" | "androidVersionCode"> = device): string {
  const build = iosBuildNumber ?? androidVersionCode;
  return build ? `${appVersion()} (${build})` : appVersion();
}
