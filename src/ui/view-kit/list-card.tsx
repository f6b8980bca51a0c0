import { Children, createContext, type ReactNode, use } from "react";
import { View } from "react-native";
import { GlassPanel } from "@/ui/glass/glass-panel";
import { VA_RADIUS } from "./constants";

/** Whether a row stands inside a card. */
export const InCard = createContext(false);

/** A panel that stacks its children with a hairline between them. */
export function ListCard({ children }: { children?: ReactNode }) {
  return (
    <InCard value={true}>
      <GlassPanel radius={VA_RADIUS.karte}>
        {Children.toArray(children).map((kind, i) => (
          <View key={i} className={i ? "border-gline-hair border-t" : ""}>
            {kind}
          </View>
        ))}
      </GlassPanel>
    </InCard>
  );
}

export const useInCard = (): boolean => use(InCard);

/** The side padding of a row: inside a card it keeps clear of the border. */
export const useKartenAbstand = (): "px-4" | "" => (useInCard() ? "px-4" : "");
