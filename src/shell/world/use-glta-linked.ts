import { hasGltaAccess } from "@/federation/glta/link";
import { useFocusLoad } from "../use-load";

/** Whether the account is linked to a GLTA player; null until known. */
export const useGltaLinked = (): boolean | null => useFocusLoad(hasGltaAccess);
