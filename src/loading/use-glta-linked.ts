import { hasGltaAccess } from "@/federation/glta/link";
import { useLoad } from "./use-load";

/** Whether the account is linked to a GLTA player; null until known. */
export const useGltaLinked = (): boolean | null => useLoad("glta", hasGltaAccess, "focus").data ?? null;
