/*
 * Offers the backgrounds of `HINTERGRUENDE` as a horizontal row and keeps no choice of its own:
 * the chosen id comes in as `wert`, and a tap only passes the new id to `onChange`. The mark on a
 * swatch therefore moves once the parent hands back the changed `wert`. When the row's content has
 * been measured, it jumps to the chosen swatch.
 */
import { useRef } from "react";
import { ScrollView, View } from "react-native";
import { useT } from "@/i18n/provider";
import { GTxt } from "@/ui/glass/glass-text";
import { Touchable } from "@/ui/primitives/touchable";
import { useTextInk } from "@/ui/theme/readable-colours";
import { useGlas } from "@/ui/theme/theme";
import { HintergrundFlaeche } from "./background-surface";
import { HINTERGRUENDE, type ShareBackground } from "./backgrounds";

export interface BackgroundCarouselProps {
  wert: string;
  onChange: (id: string) => void;
}

/** From one swatch to the next, in px. */
const SWATCH_STEP = 64;

/** A row of swatches to choose a share card's background from. */
export function HintergrundKarussell({ wert, onChange }: BackgroundCarouselProps) {
  const t = useT();
  const row = useRef<ScrollView>(null);
  // The usual background is the last one, which would begin out of sight.
  const showChosen = () => {
    // One less than the index, so that the swatch before the chosen one stays in view. "papier"
    // has index 10, which gives 9 * 64 = 576 px. The first entry gives -1 and an unknown id -2,
    // and `Math.max` turns both into the start of the row. The step of 64 is the swatch's `w-14`
    // (56) plus the `gap-2` (8), so it has to follow those classes.
    const before = HINTERGRUENDE.findIndex(({ id }) => id === wert) - 1;
    row.current?.scrollTo({ x: Math.max(0, before) * SWATCH_STEP, animated: false });
  };
  return (
    <View className="gap-2">
      <GTxt variant="label">{t("hintergrund.titel")}</GTxt>
      <ScrollView
        ref={row}
        horizontal
        showsHorizontalScrollIndicator={false}
        contentContainerClassName="gap-2"
        onContentSizeChange={showChosen}
      >
        {HINTERGRUENDE.map((h) => (
          <Swatch key={h.id} h={h} gewaehlt={h.id === wert} onPress={() => onChange(h.id)} />
        ))}
      </ScrollView>
    </View>
  );
}

interface SwatchProps {
  h: ShareBackground;
  gewaehlt: boolean;
  onPress: () => void;
}

/**
 * The preview has a fixed size and clips, as the surface fills whatever parent it gets.
 */
function Swatch({ h, gewaehlt, onPress }: SwatchProps) {
  const glas = useGlas();
  const textInk = useTextInk();
  return (
    <Touchable
      className="items-center gap-1 active:opacity-70"
      accessibilityLabel={h.name}
      selected={gewaehlt}
      onPress={onPress}
    >
      <View
        className="h-16 w-14 overflow-hidden rounded-gact"
        style={{ borderWidth: gewaehlt ? 2 : 1, borderColor: gewaehlt ? glas.ink : glas.tinte(0.15) }}
      >
        <HintergrundFlaeche h={h} />
      </View>
      <GTxt
        variant="caption"
        className="text-[10.5px]"
        style={{ color: gewaehlt ? glas.ink : textInk(0.55) }}
      >
        {h.name}
      </GTxt>
    </Touchable>
  );
}
