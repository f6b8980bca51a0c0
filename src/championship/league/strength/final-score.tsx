import { GTxt } from "@/ui/glass/glass-text";
import { endstandText } from "../meeting-view";
import type { Score } from "../rows";

/** How many boards each side won. Shows nothing without a result. */
export function Endstand({ eigene, fremde }: { [Side in keyof Score]: number | null | undefined }) {
  const score = endstandText(eigene, fremde);
  return score ? (
    <GTxt variant="vaRow" style={{ fontVariant: ["tabular-nums"] }} numberOfLines={1}>
      {score}
    </GTxt>
  ) : null;
}
