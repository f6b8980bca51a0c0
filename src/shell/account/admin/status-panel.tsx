/*
 * Shows one job as a card: a coloured dot beside the title, and the given lines below it.
 */
import { View } from "react-native";
import { GTxt } from "@/ui/glass/glass-text";
import { useGlas } from "@/ui/theme/theme";
import { Panel } from "@/ui/view-kit/panel";

const COLOURS = { good: "#2f8f66", bad: "#b3453c" };

/**
 * Follows the keys of COLOURS, so a new colour there extends the type. "unknown" stays apart
 * because its tint comes from the theme and can't be a constant.
 */
export type Health = keyof typeof COLOURS | "unknown";

export function Dot({ health }: { health: Health }) {
  const { tinte } = useGlas();
  const backgroundColor = health === "unknown" ? tinte(0.35) : COLOURS[health];
  return <View className="size-2.5 rounded-full" style={{ backgroundColor }} />;
}

interface StatusPanelProps {
  health: Health;
  title: string;
  lines: readonly string[];
}

/** How one of the service's jobs is doing. */
export function StatusPanel({ health, title, lines }: StatusPanelProps) {
  return (
    <Panel className="gap-1">
      <View className="flex-row items-center gap-2">
        <Dot health={health} />
        <GTxt variant="vaRow" className="shrink">
          {title}
        </GTxt>
      </View>
      {lines.map((line, i) => (
        <GTxt key={i} variant="vaSub">
          {line}
        </GTxt>
      ))}
    </Panel>
  );
}
