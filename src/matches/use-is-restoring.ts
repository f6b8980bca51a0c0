import { useLoad } from "@/loading/use-load";
import { firstRestoreEnded } from "@/sync/first-restore";

/** Whether matches that are missing on this device may still come from the account. */
export const useIsRestoring = (): boolean => useLoad("restore", firstRestoreEnded, "once").loading;
