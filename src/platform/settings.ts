import { Platform } from "react-native";
import { buildSettings, type Publisher } from "./build-settings";

const NOBODY: Publisher = {
  makers: "",
  contactMail: "",
  appStoreId: "",
  testerGroup: "",
  androidPackage: "",
};

// In the browser the backend answers at the page's own address unless the build names another.
const pageOrigin = Platform.OS === "web" && typeof window !== "undefined" ? window.location.origin : "";

/** What the build fixes: where the backend is and how the app names itself to it. */
export const settings = {
  backendUrl: buildSettings.backendUrl || pageOrigin || "http://localhost:8080",
  backendKey: buildSettings.backendKey || "lobbit-local",
  /** The account of the stores' reviewers, who cannot read its mail. In lower case. */
  reviewAccountEmail: buildSettings.reviewAccountEmail ?? "",
  publisher: buildSettings.publisher ?? NOBODY,
  federation: buildSettings.federation ?? { site: "", portal: "" },
};
