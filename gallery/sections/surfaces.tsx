/*
 * Compares the surfaces that content can sit on, from plain cards and tiles to the glass panels
 * and the opaque share surface. Nothing here holds state; the texts are constants and the one
 * press handler does nothing.
 */
import { GlassPanel, ShareSurface } from "@/ui/glass/glass-panel";
import { Card, Divider, PressableCard, Tile } from "@/ui/kit/surfaces";
import { Txt } from "@/ui/kit/text";
import { Specimen } from "../specimen";

const TEXTS = {
  event: "Vereinsmeisterschaft",
  place: "Samstag, 14:30 · Platz 3",
  next: "Deine nächste Partie gegen Marlene Gruber.",
  draw: "Zum Raster",
  score: "6:4",
  opaque: "Opaque, for pictures",
};

export function Surfaces() {
  // The tier names serve as key, prop and visible text. The "as const" on them is needed for the
  // prop: without it their type would widen to string and no longer name a particular tier.
  return (
    <>
      <Specimen title="Card">
        <Card style={{ gap: 8 }}>
          <Txt variant="title">{TEXTS.event}</Txt>
          <Txt variant="caption">{TEXTS.place}</Txt>
          <Divider />
          <Txt>{TEXTS.next}</Txt>
        </Card>
      </Specimen>
      <Specimen title="PressableCard">
        <PressableCard onPress={() => undefined}>
          <Txt variant="bodyStrong">{TEXTS.draw}</Txt>
        </PressableCard>
      </Specimen>
      <Specimen title="Tile" row>
        {["1. Satz", "2. Satz", "Tiebreak"].map((name) => (
          <Tile key={name}>
            <Txt variant="caption">{name}</Txt>
            <Txt variant="stat">{TEXTS.score}</Txt>
          </Tile>
        ))}
      </Specimen>
      <Specimen title="GlassPanel, ShareSurface">
        {(["quiet", "mid", "active"] as const).map((tier) => (
          <GlassPanel key={tier} tier={tier} className="p-4">
            <Txt>{tier}</Txt>
          </GlassPanel>
        ))}
        <ShareSurface className="p-4">
          <Txt>{TEXTS.opaque}</Txt>
        </ShareSurface>
      </Specimen>
    </>
  );
}
