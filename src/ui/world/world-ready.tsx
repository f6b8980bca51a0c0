/*
 * Shows a placeholder until both the `useSoon` flag and the readiness check let the content
 * through. The content is a function, so nothing in it is built before then. Once the time limit
 * has passed it can be drawn while `ready` is still false, so it must cope with `welt` changing
 * later.
 */
import type { ReactNode } from "react";
import { View } from "react-native";
import { useIsLate } from "@/common/use-is-late";
import { useAppWorld } from "@/session/app-world";
import type { AppWorld } from "@/session/types";
import { WELT_BEREIT_NOTAUSGANG_MS, weltBereitZeigen } from "@/session/world/world-state";
import { useSoon } from "@/ui/primitives/use-soon";
import { Skelett, SkelettBalken, SkelettKarte } from "@/ui/view-kit/skeleton";

export interface WorldReadyProps {
  children: (welt: AppWorld) => ReactNode;
  /**
   * Null counts as not given here and brings the default placeholder.
   */
  skelett?: ReactNode;
  fill?: boolean;
}

/** Holds a tab's content back until the app world is known, but not for ever. */
export function WeltBereit({ children, skelett, fill = false }: WorldReadyProps) {
  const { world, ready } = useAppWorld();
  const isOverdue = useIsLate(WELT_BEREIT_NOTAUSGANG_MS, !ready);
  const isDue = useSoon();
  return (
    <View className={fill ? "flex-1" : ""}>
      {isDue && weltBereitZeigen(ready, isOverdue) ? children(world) : (skelett ?? <Placeholder />)}
    </View>
  );
}

function Placeholder() {
  return (
    <Skelett>
      <SkelettBalken breite="100%" hoehe={46} />
      <SkelettKarte hoehe={96} />
      <SkelettKarte hoehe={96} />
    </Skelett>
  );
}
