import "@expo/metro-runtime";
// In place before any screen is loaded.
import "@/shell/start/crash-reporter";
import "@/shell/start/use-first-files";
// Has to hear the browser's back button before the router does.
import "@/platform/browser-back";
import "@/platform/list-growth";
import "expo-router/entry";
// Part of the browser's first file, like everything that the entry names. Its other screens have files of their own.
import "@/routes/_layout";
import "@/routes/(auth)/_layout";
import "@/routes/(tabs)/_layout";
import "@/routes/onboarding";
