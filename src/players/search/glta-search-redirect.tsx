import { useRouter } from "expo-router";
import { useEffect } from "react";
import { useT } from "@/i18n/provider";
import { useAppWorld } from "@/shell/app-world";
import { gltaSpielerSucheZiel } from "@/shell/world/world-access";
import { Screen } from "@/ui/kit/screen";
import { LoadingState } from "@/ui/kit/states";

/** The tour's player search has no page of its own: its address leads to the players tab, in the GLTA world. */
export function GltaSpielerSucheWeiterleitung() {
  const t = useT();
  const router = useRouter();
  const { ready, setWorld } = useAppWorld();

  useEffect(() => {
    if (!ready) return;
    setWorld("glta");
    router.replace(gltaSpielerSucheZiel());
  }, [ready]);

  return (
    <Screen glass>
      <LoadingState label={t("common.loading")} />
    </Screen>
  );
}
