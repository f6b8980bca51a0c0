import { useFocusEffect } from "expo-router";
import { useCallback, useEffect, useRef, useState } from "react";
import { useAuth } from "@/shell/session";
import type { AppWorld } from "@/shell/types";
import { GUEST } from "@/shell/world/availability";
import {
  abonniereAngesehen,
  angesehenSchluessel,
  ladeAngesehen,
  type RecentlyViewedPlayer,
} from "./recently-viewed";

/** The players whom the account looked at last in a world, newest first; null until they are read. */
export function useZuletztAngesehen(welt: AppWorld): RecentlyViewedPlayer[] | null {
  const account = useAuth().session?.user.id ?? GUEST;
  const [read, setRead] = useState<{ from: string; list: RecentlyViewedPlayer[] } | null>(null);
  const latest = useRef(0);

  const load = useCallback(async () => {
    latest.current += 1;
    const own = latest.current;
    const list = await ladeAngesehen(account, welt);
    if (own === latest.current) setRead({ from: angesehenSchluessel(account, welt), list });
  }, [account, welt]);

  useFocusEffect(
    useCallback(() => {
      void load();
    }, [load]),
  );
  useEffect(() => abonniereAngesehen(() => void load()), [load]);
  return read?.from === angesehenSchluessel(account, welt) ? read.list : null;
}
