import { type Href, useLocalSearchParams } from "expo-router";
import { useState } from "react";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { einParam } from "@/common/route-param";
import type { GltaPerson } from "@/federation/glta/person";
import { useT } from "@/i18n/provider";
import { DataScreen } from "@/loading/data-screen";
import { useLoad } from "@/loading/use-load";
import { gltaSpielerZiel } from "@/matches/card/glta-card";
import type { Disziplin } from "@/matches/discipline";
import { DisziplinUmschalter } from "@/matches/discipline-switch";
import { siegquote } from "@/matches/dossier/figures";
import { rankingZeileFuer } from "@/matches/dossier/glta-figures";
import { GltaGateSperre } from "@/shell/world/glta-gate";
import { useGltaAccess } from "@/shell/world/use-glta-access";
import { useWeltTor } from "@/shell/world/use-welt-tor";
import { GltaRankingKachel } from "@/ui/charts/glta-ranking-tile";
import { GTxt } from "@/ui/glass/glass-text";
import { ActionRow } from "@/ui/view-kit/action-row";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { Panel } from "@/ui/view-kit/panel";
import { type GltaStanding, jahresBilanzen, loadGltaStanding } from "./standing";

const PEOPLE = "/(tabs)/people";

/** Where a player of the tour stands, and the record of each year. */
export function GltaRangliste() {
  const t = useT();
  const params = useLocalSearchParams<{ guid?: string | string[]; name?: string | string[] }>();
  const player = { name: einParam(params.name)?.trim() ?? "", guid: einParam(params.guid) };
  const gate = useWeltTor("glta");
  const access = useGltaAccess();
  const frame = {
    title: t("va.dossier.ranglisteSeite.titel"),
    subtitle: player.name ? t("va.dossier.ranglisteSeite.untertitel", { name: player.name }) : null,
    fallback: player.name ? gltaSpielerZiel(player) : (PEOPLE as Href),
  };
  if (gate.bereit && access.status !== "granted") {
    return (
      <DetailScreen {...frame} scroll={false}>
        <GltaGateSperre {...access} />
      </DetailScreen>
    );
  }
  return <RanglisteInhalt player={player} frame={frame} gate={gate} />;
}

interface ContentProps {
  player: GltaPerson;
  frame: { title: string; subtitle: string | null; fallback: Href };
  gate: ReturnType<typeof useWeltTor>;
}

function RanglisteInhalt({ player, frame, gate }: ContentProps) {
  const t = useT();
  const { name, guid } = player;
  const load = useLoad(gate.bereit ? [name, guid] : null, () => loadGltaStanding(player));
  return (
    <DataScreen
      {...frame}
      gate={gate}
      load={load}
      keepsOld
      errorTitle={t("gw.playerErrorTitle")}
      errorBody={t("gw.playerErrorBody")}
    >
      {({ rankings, partien }) => (
        <>
          <CurrentRankings rankings={rankings} />
          <Years partien={partien} />
        </>
      )}
    </DataScreen>
  );
}

function Heading({ title }: { title: string }) {
  return (
    <GTxt variant="vaRow" className="shrink" accessibilityRole="header">
      {title}
    </GTxt>
  );
}

function CurrentRankings({ rankings }: Pick<GltaStanding, "rankings">) {
  const t = useT();
  const ranking = (disziplin: Disziplin) => {
    const row = rankingZeileFuer(rankings, disziplin);
    if (row) return <GltaRankingKachel row={row} />;
    const none = disziplin === "einzel" ? "ohneEinzelRanking" : "ohneDoppelRanking";
    return <GTxt variant="vaSub">{t(`va.dossier.ranglisteSeite.${none}`)}</GTxt>;
  };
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

function Years({ partien }: Pick<GltaStanding, "partien">) {
  const t = useT();
  const [disziplin, setDisziplin] = useState<Disziplin>("einzel");
  const years = jahresBilanzen(partien, disziplin);
  const none = disziplin === "einzel" ? "ohneJahreEinzel" : "ohneJahreDoppel";
  return (
    <Panel className="gap-2">
      <View className="flex-row items-center justify-between gap-3">
        <Heading title={t("va.dossier.ranglisteSeite.jahre")} />
        <DisziplinUmschalter disziplin={disziplin} onDisziplin={setDisziplin} />
      </View>
      {years.length === 0 ? <GTxt variant="vaSub">{t(`va.dossier.ranglisteSeite.${none}`)}</GTxt> : null}
      {years.map(({ jahr, bilanz }, i) => {
        const { siege: s, niederlagen: n } = bilanz;
        const p = siegquote(bilanz);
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
