import "@expo/metro-runtime";
// In place before any screen is loaded.
import "./start/crash-reporter";
import "./start/fonts";
// Has to hear the browser's back button before the router does.
import "@/platform/browser-back";
import "expo-router/entry";
