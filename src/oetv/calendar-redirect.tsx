import { useLocalSearchParams } from "expo-router";
import { oetvKalenderZiel } from "@/session/world/world-access";
import { WorldRedirect } from "@/ui/world/world-redirect";

/** The ÖTV has no page of its own: its address leads to the calendar. */
export function OetvKalenderWeiterleitung() {
  const { neu } = useLocalSearchParams<{ neu?: string | string[] }>();
  return <WorldRedirect world="itn" to={oetvKalenderZiel(neu)} />;
}
