import { useLocalSearchParams } from "expo-router";
import { useState } from "react";
import { useAppWorld } from "@/session/app-world";
import { scopeFuerWelt } from "@/session/world/stat-scope";
import { useAppStatScope } from "@/session/world/use-app-stat-scope";
import { gepruefteWelt } from "@/session/world/world-access";

/** What a link asks for, until the user chooses otherwise. A newer link asks again. */
export function useFromLink<T>(asked: T | null) {
  const [own, setOwn] = useState<{ asked: T | null; choice: T | null } | null>(null);
  const choose = (choice: T | null) => setOwn({ asked, choice });
  return [own?.asked === asked ? own.choice : asked, choose] as const;
}

/** The world that the link names, else the one that the whole app shows. A choice made here is the whole app's. */
export function useLinkedScope() {
  const { available } = useAppWorld();
  const { welt } = useLocalSearchParams<{ welt?: string }>();
  const [world, setWorld] = useFromLink(gepruefteWelt(welt, available));
  const app = useAppStatScope();
  return {
    scope: world ? scopeFuerWelt(world, app.scope.fun) : app.scope,
    setScope: (next: typeof app.scope) => {
      setWorld(null);
      app.setScope(next);
    },
  };
}
