import { useLocalSearchParams } from "expo-router";
import { useAppWorld } from "../app-world";
import type { AppWorld } from "../types";
import { gepruefteWelt } from "./world-access";

/** The world that a link names, or else the one that the app shows. */
export function useLinkedWorld(): AppWorld {
  const { welt } = useLocalSearchParams<{ welt?: string | string[] }>();
  const { world, available } = useAppWorld();
  return gepruefteWelt(welt, available) ?? world;
}
