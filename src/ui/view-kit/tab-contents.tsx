import { memo, type ReactNode, useState } from "react";
import { View } from "react-native";
import { besuchteReiter } from "@/ui/display";
import { STUMM } from "./spoken";

export interface ReiterInhaltProps<V extends string> {
  value: V;
  children: (value: V) => ReactNode;
  /** Gives the content all the height that is left. */
  fill?: boolean;
}

/** Shows one tab and keeps those seen before as they were left: data, scroll position and inputs. */
export function ReiterInhalt<V extends string>({ value, children, fill = false }: ReiterInhaltProps<V>) {
  const [besucht, setBesucht] = useState<readonly V[]>([value]);
  const alle = besuchteReiter(besucht, value);
  if (alle !== besucht) setBesucht(alle);
  return alle.map((reiter) => (
    <Reiter key={reiter} aktiv={reiter === value} fill={fill} inhalt={() => children(reiter)} />
  ));
}

interface ReiterProps {
  aktiv: boolean;
  fill: boolean;
  inhalt: () => ReactNode;
}

// A hidden tab is drawn again when it is shown again, not with every change of the visible one.
const Reiter = memo(
  function Reiter({ aktiv, fill, inhalt }: ReiterProps) {
    return (
      <View className={`${fill ? "flex-1" : ""} ${aktiv ? "" : "hidden"}`} {...(aktiv ? {} : STUMM)}>
        {inhalt()}
      </View>
    );
  },
  (vorher, nachher) => !vorher.aktiv && !nachher.aktiv,
);
