/*
 * Draws a sheet of labelled values and leaves out the rows that have none. When no row is left, a
 * sentence stands in their place and the source is not named either. The optional button lies
 * outside the scrolling part, so it stays in reach below a long list.
 */
import { ScrollView, View } from "react-native";
import { GTxt } from "@/ui/glass/glass-text";
import type { IconName } from "@/ui/kit/icon";
import { Sheet } from "@/ui/kit/sheet";
import { SecondaryButton } from "@/ui/view-kit/secondary-button";

const MAX_HEIGHT = 460;

export interface ProspectusRow {
  /**
   * Must differ between the rows, as React tells them apart by it.
   */
  key: string;
  label: string;
  wert: string | number | null | undefined;
}

export interface ProspectusSheetProps {
  open: boolean;
  onClose: () => void;
  titel: string;
  zeilen: readonly ProspectusRow[];
  /** Shown when no row has a value. */
  leerText: string;
  /** Where the rows come from. */
  quelle?: string | null;
  aktion?: { label: string; icon: IconName; onPress: () => void } | null;
}

/** What an organiser published about a tournament, as labels and values. */
export function AusschreibungSheet({
  open,
  onClose,
  titel,
  zeilen,
  leerText,
  quelle,
  aktion,
}: ProspectusSheetProps) {
  // The number 0 counts as a value because it becomes "0", while null, undefined and blank text
  // drop the row.
  const known = zeilen.filter(({ wert }) => String(wert ?? "").trim() !== "");
  return (
    <Sheet open={open} onClose={onClose} title={titel}>
      <ScrollView style={{ maxHeight: MAX_HEIGHT }} nestedScrollEnabled>
        {known.map(({ key, label, wert }) => (
          <View key={key} className="gap-1 border-gline-hair border-t py-3">
            <GTxt variant="vaMeta">{label}</GTxt>
            <GTxt className="text-[14px] leading-[20px]" selectable>
              {wert}
            </GTxt>
          </View>
        ))}
        {known.length === 0 ? <GTxt variant="vaSub">{leerText}</GTxt> : null}
        {known.length > 0 && quelle ? (
          <GTxt variant="vaMeta" className="pt-2">
            {quelle}
          </GTxt>
        ) : null}
      </ScrollView>
      {aktion ? <SecondaryButton {...aktion} className="mt-3 w-full" /> : null}
    </Sheet>
  );
}
