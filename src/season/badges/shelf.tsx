/*
 * Lays out medals in centred, wrapping rows and opens the badge's route on a press, handing over
 * the state the shelf already has.
 */
import { useRouter } from "expo-router";
import { View } from "react-native";
import type { BadgeFamily } from "./badges";
import { Medaille, type ShelfEntry } from "./medal";

export interface MedalShelfProps {
  staende: readonly ShelfEntry[];
  familie: BadgeFamily;
  jahr?: number | string;
  welt?: string;
}

/** A player's badges, those earned first. Each leads to what it takes. */
export function MedaillenRegal({ staende, familie, jahr, welt }: MedalShelfProps) {
  const router = useRouter();
  if (staende.length === 0) return null;
  // Flags and years become text for the route: verdient is "1" or "0", a missing wert is "". jahr
  // and welt are left out when unset.
  const open = ({ key, titel, wert, verdient, familie: own }: ShelfEntry) =>
    router.push({
      pathname: "/abzeichen/[key]",
      params: {
        key,
        titel,
        wert: wert ?? "",
        verdient: verdient ? "1" : "0",
        familie: own ?? familie,
        ...(jahr !== undefined && { jahr: String(jahr) }),
        ...(welt && { welt }),
      },
    });
  // Copied because sort works in place. Equal entries keep their given order within both groups.
  const earnedFirst = [...staende].sort((a, b) => Number(b.verdient) - Number(a.verdient));
  return (
    <View className="flex-row flex-wrap justify-center gap-x-2 gap-y-4">
      {earnedFirst.map((stand) => (
        <Medaille key={stand.key} stand={stand} onPress={() => open(stand)} />
      ))}
    </View>
  );
}
