import { type ReactNode, useEffect, useState } from "react";
import { View } from "react-native";
import { useAppWorld } from "@/session/app-world";
import type { AppWorld } from "@/session/types";
import { WELT_BEREIT_NOTAUSGANG_MS, weltBereitZeigen } from "@/session/world/world-state";
import { useSoon } from "@/ui/primitives/use-soon";
import { Skelett, SkelettBalken, SkelettKarte } from "@/ui/view-kit/skeleton";

export interface WorldReadyProps {
  children: (welt: AppWorld) => ReactNode;
  skelett?: ReactNode;
  fill?: boolean;
}

/** Holds a tab's content back until the app world is known, but not for ever. */
export function WeltBereit({ children, skelett, fill = false }: WorldReadyProps) {
  const { world, ready } = useAppWorld();
  const [isOverdue, setOverdue] = useState(false);
  const isDue = useSoon();

  useEffect(() => {
    if (ready) return;
    const timer = setTimeout(() => setOverdue(true), WELT_BEREIT_NOTAUSGANG_MS);
    return () => clearTimeout(timer);
  }, [ready]);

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
