import { useEffect } from "react";
import { onNetworkChange } from "@/platform/network";
import { useOfficialItn, usePraesenz, useSyncOnForeground } from "../duties/use-duties";
import { usePushRegistration } from "../push/use-push-registration";
import { fetchOtherScreens } from "./screen-files";

/** What the app does beside its screens, from the first idle moment on. */
export function Background() {
  usePushRegistration();
  useSyncOnForeground();
  usePraesenz();
  useOfficialItn();
  useEffect(() => {
    void fetchOtherScreens();
    return onNetworkChange((online) => {
      if (online) void fetchOtherScreens();
    });
  }, []);
  return null;
}
