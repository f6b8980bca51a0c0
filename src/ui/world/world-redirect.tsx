import { type Href, useIsFocused, useRouter } from "expo-router";
import { useEffect } from "react";
import { useT } from "@/i18n/provider";
import { useAppWorld } from "@/session/app-world";
import type { AppWorld } from "@/session/types";
import { Screen } from "../kit/screen";
import { LoadingState } from "../kit/states";

/** For an address without a page of its own: leads to another one, in this world if the account has it. */
export function WorldRedirect({ world, to }: { world: AppWorld; to: Href }) {
  const t = useT();
  const router = useRouter();
  const isFocused = useIsFocused();
  const { ready, setWorld } = useAppWorld();

  useEffect(() => {
    if (!ready) return;
    setWorld(world);
    router.replace(to);
  }, [ready]);

  return (
    <Screen glass>
      {/* It may stay below the page that it led to, where nobody sees the wheel turn. */}
      {isFocused ? <LoadingState label={t("common.loading")} /> : null}
    </Screen>
  );
}
