import { vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { Spoken } from "@/ui/primitives/spoken";

/** A player with one figure, as a line of a table. */
export const NameValue = ({ name, value }: { name: string; value: string }) => (
  <Spoken label={vorlese(name, value)} className="flex-row items-baseline justify-between gap-3">
    <GTxt variant="vaRow" className="shrink">
      {name}
    </GTxt>
    <GTxt variant="vaSub" className="text-right" style={{ fontVariant: ["tabular-nums"] }}>
      {value}
    </GTxt>
  </Spoken>
);
