import { useLoad } from "@/loading/use-load";
import { useNews } from "@/loading/use-news";
import type { AppWorld } from "@/session/types";
import { useAuth } from "@/session/use-auth";
import { GUEST } from "@/session/world/availability";
import { abonniereAngesehen, ladeAngesehen, type RecentlyViewedPlayer } from "./recently-viewed";

/** The players whom the account looked at last in a world, newest first; null until they are read. */
export function useZuletztAngesehen(welt: AppWorld): RecentlyViewedPlayer[] | null {
  const account = useAuth().session?.user.id ?? GUEST;
  const { data, reload } = useLoad(welt, () => ladeAngesehen(account, welt), "focus");
  useNews(abonniereAngesehen, reload);
  return data ?? null;
}
