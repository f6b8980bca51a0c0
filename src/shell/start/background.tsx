import { useEffect } from "react";
import { useOfficialItn, usePraesenz, useSyncOnForeground } from "../duties/use-duties";
import { usePushRegistration } from "../push/use-push-registration";
import { loadLaterFonts } from "./fonts";

/** What the app does beside its screens, from the first idle moment on. */
export function Background() {
  usePushRegistration();
  useSyncOnForeground();
  usePraesenz();
  useOfficialItn();
  useEffect(loadLaterFonts, []);
  return null;
}
