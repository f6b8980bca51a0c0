import { useLocalSearchParams, useRouter } from "expo-router";
import { useEffect } from "react";
import { useT } from "@/i18n/provider";
import { useAppWorld } from "@/shell/app-world";
import { oetvKalenderZiel } from "@/shell/world/world-access";
import { Screen } from "@/ui/kit/screen";
import { LoadingState } from "@/ui/kit/states";

/** The ÖTV has no page of its own: its address leads to the calendar, in the ITN world. */
export function OetvKalenderWeiterleitung() {
  const t = useT();
  const router = useRouter();
  const { neu } = useLocalSearchParams<{ neu?: string | string[] }>();
  const { ready, setWorld } = useAppWorld();

  useEffect(() => {
    if (!ready) return;
    setWorld("itn");
    router.replace(oetvKalenderZiel(neu));
  }, [ready]);

  return (
    <Screen glass>
      <LoadingState label={t("common.loading")} />
    </Screen>
  );
}
