import Constants from "expo-constants";

/** Who stands behind the app, and under what names the stores know it. */
export interface Publisher {
  makers: string;
  contactMail: string;
  appStoreId: string;
  testerGroup: string;
  androidPackage: string;
}

/** Where the tennis federation shows its tournaments, and where players enter them. */
export interface FederationSites {
  site: string;
  portal: string;
}

/** What `app.config.ts` hands to the running app. */
export interface BuildSettings {
  /** Empty when the backend answers at the page's own address. */
  backendUrl: string;
  backendKey: string;
  reviewAccountEmail: string;
  publisher: Publisher;
  federation: FederationSites;
  androidVersionCode: number;
  iosBuildNumber: string;
  eas?: { projectId: string };
}

/** Lacks everything where the app runs without its build, as in a development client. */
export const buildSettings: Partial<BuildSettings> = Constants.expoConfig?.extra ?? {};
