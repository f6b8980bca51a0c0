import { useEffect } from "react";
import { useOfficialItn, usePraesenz, useSyncOnForeground } from "../duties/use-duties";
import { usePushListeners } from "../push/use-push-listeners";
import { usePushRegistration } from "../push/use-push-registration";
import { loadLaterFonts } from "./fonts";
import { useZielFlush } from "./target-flush";

/** What the app does beside its screens, from the first idle moment on. */
export default function Background() {
  usePushRegistration();
  useZielFlush(usePushListeners());
  useSyncOnForeground();
  usePraesenz();
  useOfficialItn();
  useEffect(loadLaterFonts, []);
  return null;
}
