import { useLoad } from "@/loading/use-load";
import { type FixtureRecordingLink, KEINE_AKTE_ZUR_PARTIE } from "./resolve";

/**
 * The user's own files of a federation match, looked for whenever the screen gains the focus. Without a key there
 * is nothing to look for; another key is another match or other players.
 */
export function useAkteZurPartie(
  key: string | null,
  load: () => Promise<FixtureRecordingLink>,
): { akte: FixtureRecordingLink; bereit: boolean } {
  const { data, failed } = useLoad(key, load, "focus");
  return { akte: data ?? KEINE_AKTE_ZUR_PARTIE, bereit: key === null || data !== undefined || failed };
}
