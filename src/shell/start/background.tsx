import { useEffect } from "react";
import { useOfficialItn, usePraesenz, useSyncOnForeground } from "../duties/use-duties";
import { usePushRegistration } from "../push/use-push-registration";
import { fetchLaterFiles } from "./later-files";

/** What the app does beside its screens, from the first idle moment on. */
export function Background() {
  usePushRegistration();
  useSyncOnForeground();
  usePraesenz();
  useOfficialItn();
  useEffect(fetchLaterFiles, []);
  return null;
}
