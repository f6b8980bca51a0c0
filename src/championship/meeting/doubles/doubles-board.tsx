/*
 * Draws one board of a doubles plan: our pair on top, the chance as a compact bar, and the
 * opposing pair below, or a text when there is none. Both pairs go through the same component,
 * which takes names and mean rating from the pair alone.
 */
import { View } from "react-native";
import { fmtItn } from "@/federation/rating/itn";
import { useT } from "@/i18n/provider";
import { GTxt } from "@/ui/glass/glass-text";
import { SpielerName } from "@/ui/view-kit/player-name";
import { SiegchanceBalken } from "@/ui/view-kit/win-chance-bar";
import type { DoublesPair, PlannedBoard } from "./plans";

/** "2+5", the singles boards of both players. */
const ziffern = ({ spieler: [a, b] }: DoublesPair): string | null =>
  a.tagesPosition === null || b.tagesPosition === null ? null : `${a.tagesPosition}+${b.tagesPosition}`;

/** One board of a plan: our pair, its chance, theirs. */
export function DoppelBrett({ brett: { nr, paar, gegner, p } }: { brett: PlannedBoard }) {
  // ziffern gives null as soon as one of the two has no singles place, and the right end of the
  // head line then stays blank.
  const t = useT();
  return (
    <View className="gap-2 px-4 py-3">
      <View className="flex-row justify-between gap-3">
        <GTxt variant="vaMeta">{t("mm.begegnung.doppel", { n: nr })}</GTxt>
        <GTxt variant="vaMeta">{ziffern(paar)}</GTxt>
      </View>
      <PaarNamen paar={paar} />
      <SiegchanceBalken p={p} kompakt />
      {gegner ? <PaarNamen paar={gegner} /> : <GTxt variant="vaSub">{t("mm.doppel.gegnerOffen")}</GTxt>}
    </View>
  );
}

/**
 * Rendered as a text of its own, so that each name stays a separate component with its own player
 * number.
 */
const BETWEEN = " / ";

function PaarNamen({ paar: { spieler, itnMittel } }: { paar: DoublesPair }) {
  const [a, b] = spieler;
  return (
    <View className="flex-row items-center justify-between gap-3">
      <View className="min-w-0 flex-1 flex-row flex-wrap">
        <SpielerName isCrowded name={a.name} playerId={a.playerId} numberOfLines={2} />
        <GTxt variant="vaRow">{BETWEEN}</GTxt>
        <SpielerName isCrowded name={b.name} playerId={b.playerId} numberOfLines={2} />
      </View>
      {itnMittel === null ? null : (
        <GTxt variant="vaSub" style={{ fontVariant: ["tabular-nums"] }}>
          {fmtItn(itnMittel)}
        </GTxt>
      )}
    </View>
  );
}
