import "@expo/metro-runtime";
// In place before any screen is loaded.
import "./start/crash-reporter";
import "./start/fonts";
import "expo-router/entry";
