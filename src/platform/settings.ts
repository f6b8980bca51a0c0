import Constants from "expo-constants";
import { Platform } from "react-native";

/** Who stands behind the app, and under what names the stores know it. */
export interface Publisher {
  makers: string;
  contactMail: string;
  appStoreId: string;
  testerGroup: string;
  androidPackage: string;
}

const NOBODY: Publisher = {
  makers: "",
  contactMail: "",
  appStoreId: "",
  testerGroup: "",
  androidPackage: "",
};

/** Where the tennis federation shows its tournaments, and where players enter them. */
export interface FederationSites {
  site: string;
  portal: string;
}

const extra = (Constants.expoConfig?.extra ?? {}) as {
  backendUrl?: string;
  backendKey?: string;
  reviewAccountEmail?: string;
  publisher?: Publisher;
  federation?: FederationSites;
};

// In the browser the backend answers at the page's own address unless the build names another.
const pageOrigin = Platform.OS === "web" && typeof window !== "undefined" ? window.location.origin : "";

/** What the build fixes: where the backend is and how the app names itself to it. */
export const settings = {
  backendUrl: extra.backendUrl || pageOrigin || "http://localhost:8080",
  backendKey: extra.backendKey || "lobbit-local",
  /** The account of the stores' reviewers, who cannot read its mail. In lower case. */
  reviewAccountEmail: extra.reviewAccountEmail ?? "",
  publisher: extra.publisher ?? NOBODY,
  federation: extra.federation ?? { site: "", portal: "" },
};
