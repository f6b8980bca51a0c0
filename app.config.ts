import type { ExpoConfig } from "expo/config";

const WEB_DOMAIN = "lobbit.app";

const config: ExpoConfig = {
  name: "Lobbit",
  slug: "lobbit",
  version: "1.0.0",
  scheme: "lobbit",
  orientation: "portrait",
  userInterfaceStyle: "automatic",
  icon: "./assets/images/icon.png",
  locales: { de: "./assets/locales/de.json", en: "./assets/locales/en.json" },
  ios: {
    bundleIdentifier: "app.lobbit",
    buildNumber: "1",
    supportsTablet: false,
    usesAppleSignIn: true,
    associatedDomains: [`applinks:${WEB_DOMAIN}`],
  },
  android: {
    package: "app.lobbit",
    versionCode: 1,
    adaptiveIcon: {
      foregroundImage: "./assets/images/adaptive-icon.png",
      backgroundColor: "#0b1512",
    },
    intentFilters: [
      {
        action: "VIEW",
        autoVerify: true,
        data: ["/c/", "/oetv/"].map((pathPrefix) => ({
          scheme: "https",
          host: WEB_DOMAIN,
          pathPrefix,
        })),
        category: ["BROWSABLE", "DEFAULT"],
      },
    ],
  },
  web: { bundler: "metro", output: "single", favicon: "./assets/images/favicon.png" },
  plugins: [
    ["expo-router", { root: "./src/routes", asyncRoutes: { web: true, default: false } }],
    "expo-sqlite",
    "expo-localization",
    ["expo-splash-screen", { image: "./assets/images/splash.png", backgroundColor: "#0b1512" }],
    "expo-notifications",
    "expo-image-picker",
    "expo-location",
    "expo-apple-authentication",
  ],
  experiments: { reactCompiler: true, typedRoutes: false },
  extra: {
    backendUrl: process.env.LOBBIT_BACKEND_URL ?? "",
    backendKey: process.env.LOBBIT_BACKEND_KEY ?? "",
  },
};

export default config;
