/*
 * Draws the recordings of a match as a card of rows under a heading with their number. The caller
 * hands over finished texts and callbacks, so nothing is loaded, worded or deleted here. Each row
 * opens its recording when pressed and shows a delete button if its entry brings a handler for
 * that.
 */
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { IconButton } from "@/ui/kit/icon-button";
import { Touchable } from "@/ui/primitives/touchable";
import { VA_SIEGERPUNKT } from "@/ui/view-kit/constants";
import { ListCard } from "@/ui/view-kit/list-card";
import { SectionRow } from "@/ui/view-kit/section-header";

export interface RecordingListEntry {
  id: string;
  /** The score as the draw counts the sides. */
  stand: string;
  /** Who recorded it, and whether it is still going on. */
  zeile: string;
  /**
   * Only adds the dot before the score. The dot has no label of its own, so `zeile` has to say it
   * in words for those who listen.
   */
  live: boolean;
  onOeffnen: () => void;
  /** Only for the user's own recording. */
  onLoeschen?: () => void;
}

/** What people recorded of a draw match. */
export function Aufzeichnungen({ eintraege }: { eintraege: readonly RecordingListEntry[] }) {
  const t = useT();
  // Without entries the heading goes too, instead of standing there with a count of 0.
  if (eintraege.length === 0) return null;
  return (
    <View className="gap-1">
      <SectionRow title={t("va.geplant.aufzeichnungen")} count={eintraege.length} />
      <ListCard>
        {eintraege.map((eintrag) => (
          <Zeile key={eintrag.id} {...eintrag} />
        ))}
      </ListCard>
    </View>
  );
}

/**
 * The delete button sits beside the touchable area and not inside it, so pressing it does not open
 * the recording as well.
 */
function Zeile({ stand, zeile, live, onOeffnen, onLoeschen }: RecordingListEntry) {
  const t = useT();
  return (
    <View className="flex-row items-center pr-2">
      <Touchable
        className="min-h-14 min-w-0 flex-1 flex-row items-center gap-3 py-2 pl-4"
        accessibilityLabel={vorlese(stand, zeile)}
        onPress={onOeffnen}
      >
        {live ? (
          <View className="rounded-full bg-error" style={{ width: VA_SIEGERPUNKT, height: VA_SIEGERPUNKT }} />
        ) : null}
        <View className="min-w-0 flex-1 gap-0.5">
          <GTxt variant="vaValue">{stand}</GTxt>
          <GTxt variant="vaSub" numberOfLines={2}>
            {zeile}
          </GTxt>
        </View>
      </Touchable>
      {onLoeschen ? (
        <IconButton name="delete-outline" accessibilityLabel={t("common.delete")} onPress={onLoeschen} />
      ) : null}
    </View>
  );
}
