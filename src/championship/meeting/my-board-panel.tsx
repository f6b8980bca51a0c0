/*
 * Lays out a finished `MyBoard` for the user: the board, the partner if there is one, the
 * opponents with their ratings, the chance and a note on how certain it all is. It works nothing
 * out itself; `boardInLineup` supplies the values.
 */
import { View } from "react-native";
import { fmtItn } from "@/federation/rating/itn";
import { useT } from "@/i18n/provider";
import { GTxt } from "@/ui/glass/glass-text";
import { InfoNote } from "@/ui/view-kit/info-note";
import { Panel } from "@/ui/view-kit/panel";
import { SpielerName } from "@/ui/view-kit/player-name";
import { SiegchanceBalken } from "@/ui/view-kit/win-chance-bar";
import type { MyBoard } from "./my-board";

/** Where the user plays, against whom, and with what chance. Shows nothing without a board. */
export function MeinBrettPanel({ brett }: { brett: MyBoard | null }) {
  const t = useT();
  if (!brett) return null;
  // The two flags are about different sides: `gesetzt` the own lineup, `geschaetzt` the
  // opponents'. The note for a set board needs both to be certain, so a stored own lineup against
  // guessed opponents still gets the note for an estimate.
  const { doppel, position, partner, gegner, chance, gesetzt, geschaetzt } = brett;
  // Gaps are normal here: a doubles partner may still be open, an empty `gegner` gets a line of
  // its own, and an opponent without a rating is shown by name only.
  return (
    <Panel className="gap-3">
      <View className="gap-0.5">
        <GTxt variant="vaMeta">{t("mm.meinBrett.titel")}</GTxt>
        <GTxt variant="vaValue" accessibilityRole="header">
          {t(doppel ? "mm.begegnung.doppel" : "mm.begegnung.einzel", { n: position })}
        </GTxt>
        {partner ? <GTxt variant="vaSub">{t("mm.saison.mit", { name: partner.name })}</GTxt> : null}
      </View>
      <View className="gap-1">
        {gegner.length === 0 ? <GTxt variant="vaSub">{t("mm.meinBrett.gegnerOffen")}</GTxt> : null}
        {gegner.map(({ playerId, name, itn }) => (
          <View key={playerId} className="flex-row items-center justify-between gap-3">
            <SpielerName
              name={name}
              playerId={playerId}
              isCrowded={gegner.length > 1}
              numberOfLines={2}
              className="py-1"
            />
            {itn === null ? null : <GTxt variant="vaSub">{fmtItn(itn)}</GTxt>}
          </View>
        ))}
      </View>
      <SiegchanceBalken kompakt p={chance} />
      <InfoNote text={t(gesetzt && !geschaetzt ? "mm.meinBrett.gesetzt" : "mm.meinBrett.geschaetzt")} />
    </Panel>
  );
}
