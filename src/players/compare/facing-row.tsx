/*
 * Lays out one row of a comparison: the value of one player, the name of the figure, the value of
 * the other. Both values also go into a single spoken label, with the name of the figure in front.
 */
import { View } from "react-native";
import { TABULAR, vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { Spoken } from "@/ui/primitives/spoken";

/** A figure, or the words that stand in its place. */
export type Wert = string | { wort: string };

const textOf = (value: Wert) => (typeof value === "string" ? value : value.wort);

export interface FacingRowProps {
  label: string;
  links: Wert;
  rechts: Wert;
}

/** One figure of two players, who stand on either side of its name. */
export function Gegenueber({ label, links, rechts }: FacingRowProps) {
  return (
    <Spoken
      label={`${label}: ${vorlese(textOf(links), textOf(rechts))}`}
      className="min-h-11 flex-row items-center gap-2 px-4 py-1.5"
    >
      <Value wert={links} />
      <GTxt variant="vaMeta" className="flex-1 text-center">
        {label}
      </GTxt>
      <Value wert={rechts} className="text-right" />
    </Spoken>
  );
}

function Value({ wert, className = "" }: { wert: Wert; className?: string }) {
  // The shape of the value picks the type: a bare string is set like a score, `{ wort }` as small
  // text.
  const isFigure = typeof wert === "string";
  return (
    <View className="flex-1">
      <GTxt variant={isFigure ? "scoreSm" : "vaMeta"} className={className} numberOfLines={2} style={TABULAR}>
        {textOf(wert)}
      </GTxt>
    </View>
  );
}
