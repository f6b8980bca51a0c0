/*
 * Draws a player's standing in two panels: the current singles and doubles ranking, and the win
 * and loss record of each year. The same panels serve freshly loaded data and the standing
 * remembered on the device, which is found by the key made from the player. They load nothing
 * themselves, since both disciplines are already part of the standing.
 */
import { useState } from "react";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import type { Disziplin } from "@/federation/discipline";
import type { GltaPerson } from "@/federation/glta/person";
import { useT } from "@/i18n/provider";
import { DisziplinUmschalter } from "@/matches/discipline-switch";
import { siegquote } from "@/matches/dossier/figures";
import { rankingZeileFuer } from "@/matches/dossier/glta-figures";
import { GltaRankingKachel } from "@/ui/charts/glta-ranking-tile";
import { GTxt } from "@/ui/glass/glass-text";
import { LastRead } from "@/ui/loading/last-read";
import { ActionRow } from "@/ui/view-kit/action-row";
import { Panel } from "@/ui/view-kit/panel";
import { type GltaStanding, standingKey } from "./standing";

/** Where a player of the tour stands, and the record of each year. */
export function StandingPanels({ rankings, jahre }: GltaStanding) {
  return (
    <View className="gap-4">
      <CurrentRankings rankings={rankings} />
      <Years jahre={jahre} />
    </View>
  );
}

/** The standing as far as the device remembers. */
export const LastReadStanding = ({ player }: { player: GltaPerson }) => (
  <LastRead<GltaStanding> title={player.name} of={standingKey(player)}>
    {(standing) => <StandingPanels {...standing} />}
  </LastRead>
);

function Heading({ title }: { title: string }) {
  return (
    <GTxt variant="vaRow" className="shrink" accessibilityRole="header">
      {title}
    </GTxt>
  );
}

function CurrentRankings({ rankings }: Pick<GltaStanding, "rankings">) {
  const t = useT();
  // Each discipline is looked up on its own and falls back to its own sentence. With only a
  // singles row, the tile appears above the line and the note about the missing doubles ranking
  // below it.
  const ranking = (disziplin: Disziplin) => {
    const row = rankingZeileFuer(rankings, disziplin);
    if (row) return <GltaRankingKachel row={row} />;
    const none = disziplin === "einzel" ? "ohneEinzelRanking" : "ohneDoppelRanking";
    return <GTxt variant="vaSub">{t(`va.dossier.ranglisteSeite.${none}`)}</GTxt>;
  };
  // No rows at all is a case of its own: one text covers both disciplines, where the helper would
  // otherwise print two separate notes.
  return (
    <Panel className="gap-4">
      <Heading title={t("va.dossier.ranglisteSeite.aktuell")} />
      {rankings.length === 0 ? (
        <GTxt variant="vaSub">{t("gw.rankingsPendingBody")}</GTxt>
      ) : (
        <>
          {ranking("einzel")}
          <View className="h-px bg-gline-hair" />
          {ranking("doppel")}
        </>
      )}
    </Panel>
  );
}

function Years({ jahre }: Pick<GltaStanding, "jahre">) {
  const t = useT();
  // Applies to the years only; the panel above shows both disciplines at once.
  const [disziplin, setDisziplin] = useState<Disziplin>("einzel");
  // Both lists are in the standing already, so switching just picks the other one. The years come
  // sorted, newest first, and without those in which the discipline was not played; the order is
  // kept as it is.
  const years = jahre[disziplin];
  const none = disziplin === "einzel" ? "ohneJahreEinzel" : "ohneJahreDoppel";
  return (
    <Panel className="gap-2">
      <View className="flex-row items-center justify-between gap-3">
        <Heading title={t("va.dossier.ranglisteSeite.jahre")} />
        <DisziplinUmschalter disziplin={disziplin} onDisziplin={setDisziplin} />
      </View>
      {years.length === 0 ? <GTxt variant="vaSub">{t(`va.dossier.ranglisteSeite.${none}`)}</GTxt> : null}
      {years.map(({ jahr, bilanz }, i) => {
        // The short names are the placeholders of the translated text, so they have to match it.
        const { siege: s, niederlagen: n } = bilanz;
        // Null means that there is no rate to tell, and the caption then consists of the record
        // alone. The check is against null because a year without a win has a rate of 0, which
        // should be shown.
        const p = siegquote(bilanz);
        // A divider follows each row but the last: with three years, the rows 0 and 1 have one.
        // The row has no press handler and therefore no trailing sign either.
        return (
          <ActionRow
            key={jahr}
            label={jahr}
            caption={dotted(
              t("va.dossier.kennzahl.bilanz", { s, n }),
              p !== null && t("va.dossier.kennzahl.quote", { p }),
            )}
            trailing="none"
            divider={i < years.length - 1}
          />
        );
      })}
    </Panel>
  );
}
