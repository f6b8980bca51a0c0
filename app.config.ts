/*
 * Puts together the Expo configuration: names and versions, permissions with their German texts,
 * plugins, and the values the running app reads from `extra`. What depends on the publisher comes
 * from environment variables through `setting`, whose `||` treats an empty variable like a missing
 * one. Some values are used in several places on purpose: the web domain serves the links of both
 * phone systems and the contact address, and the version counters go into the native sections as
 * well as into `extra`. `satisfies BuildSettings` lets the compiler check `extra` against the type
 * the app uses.
 */
import type { ExpoConfig } from "expo/config";
import type { BuildSettings } from "./src/platform/build-settings";

// What depends on who publishes the app. Everything has a value that works for development.
const setting = (name: string, fallback: string): string => process.env[name] || fallback;

const webDomain = setting("LOBBIT_WEB_DOMAIN", "lobbit.example");
const androidPackage = setting("LOBBIT_ANDROID_ID", "app.lobbit");
/**
 * When empty, `extra.eas` is undefined instead of an object with an empty id.
 */
const pushProjectId = setting("LOBBIT_PUSH_PROJECT_ID", "");
/**
 * When set, the app fetches updates from here on the channel `production`; when empty, updates are
 * switched off altogether.
 */
const updatesUrl = setting("LOBBIT_UPDATES_URL", "");
/**
 * A path. `|| undefined` below turns an empty one into no setting, so that Expo does not look for
 * a file without a name.
 */
const googleServicesFile = setting("LOBBIT_GOOGLE_SERVICES", "");

// Read at run time too, where a browser is not told the settings of phones.
const androidVersionCode = 100;
/**
 * A string, as iOS wants it, while Android's counter has to be an integer.
 */
const iosBuildNumber = "75";

/**
 * Behind the app, the adaptive icon and the splash image alike, so that the start does not flash
 * from one colour to another.
 */
const NIGHT = "#0D1220";
const GOLD = "#E9BA4F";

/**
 * Shown by iOS when it asks for the location during use; both variants for permanent access are
 * switched off with `false`. The text promises a rough place only, which fits the coarse
 * permission, the blocked fine one and `CoarseLocation` in the privacy manifest. Change them
 * together.
 */
const LOCATION_TEXT =
  "Lobbit speichert beim Matchstart optional den groben Aufnahmeort (Ort/Region), damit du deine Matches in der Historie zuordnen kannst, zum Beispiel „Dienstagsmatch in Wien-Döbling“. In den Einstellungen einschaltbar; ab Werk ist die Ortserfassung aus.";
/**
 * Speaks of photos only. The image picker gets `false` for the microphone and Android blocks
 * `RECORD_AUDIO`, so recording video with sound would need changes there too.
 */
const CAMERA_TEXT =
  "Lobbit öffnet die Kamera nur, wenn du selbst ein Foto zu einem Match aufnimmst, zum Beispiel vom Spielstand auf der Anzeigetafel oder ein Siegerfoto nach dem Match. Das Bild wird an dieses Match gehängt und erscheint in deiner Match-Historie sowie in deinem Beitrag, wenn du ihn teilst.";
const PHOTOS_TEXT =
  "Lobbit öffnet deine Fotos nur, wenn du selbst ein Bild auswählst, zum Beispiel als Profilbild oder als Foto zu einem Match. Verwendet wird ausschließlich das eine Bild, das du auswählst; es wird an deinem Profil bzw. an diesem Match gespeichert.";

/**
 * The location plugin takes a text for motion data as well. This one denies any use, so it has to
 * change before a feature reads such data.
 */
const MOTION_TEXT = "Lobbit fragt nicht nach deinen Bewegungsdaten und verwendet sie nicht.";

/** What Apple's privacy manifest says of one kind of data. */
const collected = (kind: string, isLinked = true) => ({
  NSPrivacyCollectedDataType: `NSPrivacyCollectedDataType${kind}`,
  NSPrivacyCollectedDataTypeLinked: isLinked,
  NSPrivacyCollectedDataTypeTracking: false,
  NSPrivacyCollectedDataTypePurposes: ["NSPrivacyCollectedDataTypePurposeAppFunctionality"],
});

/**
 * `version` is what people see, `runtimeVersion` decides which installed builds accept an update:
 * raise it when native code changes, or older builds get JavaScript that does not fit them.
 * LOBBIT_GALLERY switches three things together: the folder of routes, loading routes on demand in
 * the browser, and the generated route types.
 */
const config: ExpoConfig = {
  name: "Lobbit",
  slug: "lobbit",
  version: "1.64.2",
  runtimeVersion: "1.18",
  updates: updatesUrl
    ? { url: updatesUrl, requestHeaders: { "expo-channel-name": "production" } }
    : { enabled: false },
  scheme: "lobbit",
  orientation: "portrait",
  userInterfaceStyle: "automatic",
  icon: "./assets/images/icon.png",
  backgroundColor: NIGHT,
  locales: { de: "./assets/locales/de.json", en: "./assets/locales/en.json" },
  ios: {
    bundleIdentifier: setting("LOBBIT_IOS_ID", "app.lobbit"),
    buildNumber: iosBuildNumber,
    supportsTablet: true,
    usesAppleSignIn: true,
    associatedDomains: [`applinks:${webDomain}`],
    config: { usesNonExemptEncryption: false },
    privacyManifests: {
      NSPrivacyTracking: false,
      NSPrivacyCollectedDataTypes: [
        collected("Name"),
        collected("EmailAddress"),
        collected("UserID"),
        collected("DeviceID"),
        collected("CoarseLocation"),
        collected("PhotosorVideos"),
        collected("OtherUserContent"),
        collected("ProductInteraction"),
        collected("CrashData", false),
      ],
    },
  },
  android: {
    package: androidPackage,
    versionCode: androidVersionCode,
    googleServicesFile: googleServicesFile || undefined,
    adaptiveIcon: { foregroundImage: "./assets/images/adaptive-icon.png", backgroundColor: NIGHT },
    permissions: [
      "android.permission.ACCESS_COARSE_LOCATION",
      "android.permission.CAMERA",
      // Without it a reminder may come up to an hour late. From Android 14 on, users have to allow it in the system's
      // settings.
      "android.permission.SCHEDULE_EXACT_ALARM",
    ],
    blockedPermissions: [
      "android.permission.RECORD_AUDIO",
      "android.permission.SYSTEM_ALERT_WINDOW",
      "android.permission.ACCESS_FINE_LOCATION",
    ],
    predictiveBackGestureEnabled: false,
    intentFilters: [
      {
        action: "VIEW",
        autoVerify: true,
        category: ["BROWSABLE", "DEFAULT"],
        data: ["/c/", "/oetv/", "/t/"].map((pathPrefix) => ({
          scheme: "https",
          host: webDomain,
          pathPrefix,
        })),
      },
    ],
  },
  web: { bundler: "metro", output: "single", favicon: "./assets/images/favicon.png" },
  plugins: [
    [
      "expo-router",
      {
        root: process.env.LOBBIT_GALLERY ? "./gallery/routes" : "./src/routes",
        // See src/shell/start/screen-files.web.ts for when the browser fetches which screen.
        asyncRoutes: { web: !process.env.LOBBIT_GALLERY, default: false },
        // The browser's SQLite needs shared memory, which only isolated pages get.
        headers: {
          "Cross-Origin-Embedder-Policy": "credentialless",
          "Cross-Origin-Opener-Policy": "same-origin",
        },
      },
    ],
    "expo-sqlite",
    "expo-localization",
    ["expo-splash-screen", { image: "./assets/images/splash.png", imageWidth: 76, backgroundColor: NIGHT }],
    ["expo-notifications", { icon: "./assets/images/notification-icon.png", color: GOLD }],
    [
      "expo-image-picker",
      { photosPermission: PHOTOS_TEXT, cameraPermission: CAMERA_TEXT, microphonePermission: false },
    ],
    [
      "expo-location",
      {
        locationWhenInUsePermission: LOCATION_TEXT,
        locationAlwaysPermission: false,
        locationAlwaysAndWhenInUsePermission: false,
        motionUsagePermission: MOTION_TEXT,
      },
    ],
    "expo-apple-authentication",
  ],
  // The gallery has routes of its own, which would overwrite the types of the app's.
  experiments: { reactCompiler: true, typedRoutes: !process.env.LOBBIT_GALLERY },
  extra: {
    backendUrl: setting("LOBBIT_BACKEND_URL", ""),
    backendKey: setting("LOBBIT_BACKEND_KEY", ""),
    reviewAccountEmail: setting("LOBBIT_REVIEW_EMAIL", "review@lobbit.example"),
    publisher: {
      makers: setting("LOBBIT_MAKERS", "Judith Aigner & Paul Reindl"),
      contactMail: setting("LOBBIT_CONTACT_MAIL", `hallo@${webDomain}`),
      appStoreId: setting("LOBBIT_APP_STORE_ID", "1000000000"),
      testerGroup: setting("LOBBIT_TESTER_GROUP", "lobbit-tester"),
      androidPackage,
    },
    federation: {
      site: setting("LOBBIT_FEDERATION_SITE", "https://verband.lobbit.example"),
      portal: setting("LOBBIT_FEDERATION_PORTAL", "https://portal.lobbit.example"),
    },
    androidVersionCode,
    iosBuildNumber,
    eas: pushProjectId ? { projectId: pushProjectId } : undefined,
  } satisfies BuildSettings,
};

/**
 * Expo evaluates this while it starts or builds, so the environment variables have to be set by
 * then. Setting them on a phone later has no effect.
 */
export default config;
