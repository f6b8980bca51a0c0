import { memo, type ReactNode, useDeferredValue, useState } from "react";
import { View } from "react-native";
import { besuchteReiter } from "@/ui/display";
import { SILENT } from "@/ui/primitives/spoken";

export interface TabContentsProps<V extends string> {
  value: V;
  children: (value: V) => ReactNode;
  /** Gives the content all the height that is left. */
  fill?: boolean;
}

/**
 * Shows one tab and keeps those seen before as they were left: data, scroll position and inputs. The tab before stays
 * until the next one is drawn, and the phone goes on answering meanwhile.
 */
export function ReiterInhalt<V extends string>({
  value: chosen,
  children,
  fill = false,
}: TabContentsProps<V>) {
  const value = useDeferredValue(chosen);
  const [visited, setVisited] = useState<readonly V[]>([value]);
  const alle = besuchteReiter(visited, value);
  if (alle !== visited) setVisited(alle);
  return alle.map((reiter) => (
    <Tab key={reiter} aktiv={reiter === value} fill={fill} inhalt={() => children(reiter)} />
  ));
}

interface TabProps {
  aktiv: boolean;
  fill: boolean;
  inhalt: () => ReactNode;
}

// A hidden tab is drawn again when it is shown again, not with every change of the visible one.
const Tab = memo(
  function Tab({ aktiv, fill, inhalt }: TabProps) {
    return (
      <View className={`${fill ? "flex-1" : ""} ${aktiv ? "" : "hidden"}`} {...(aktiv ? {} : SILENT)}>
        {inhalt()}
      </View>
    );
  },
  (vorher, nachher) => !vorher.aktiv && !nachher.aktiv,
);
