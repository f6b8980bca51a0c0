import { useLocalSearchParams, useRouter } from "expo-router";
import { useState } from "react";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { einParam, type RouteParam } from "@/common/route-param";
import { FormPille } from "@/federation/form-view/form-pill";
import { formWertungText } from "@/federation/rating/form";
import { fmtItn } from "@/federation/rating/itn";
import { heuteLokal } from "@/i18n/formats";
import { useT } from "@/i18n/provider";
import { LoadError } from "@/loading/load-error";
import { useBackOnline } from "@/loading/use-back-online";
import { letzteErgebnisse, oetvDossierKennzahlen } from "@/matches/dossier/oetv-figures";
import { useAppWorld } from "@/shell/app-world";
import { useWeltTor } from "@/shell/world/use-welt-tor";
import { GTxt } from "@/ui/glass/glass-text";
import { EmptyState } from "@/ui/kit/states";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { backOr } from "@/ui/view-kit/navigation";
import { Skelett, SkelettBalken, SkelettKarte } from "@/ui/view-kit/skeleton";
import { WeltGesperrt } from "@/ui/world/world-locked";
import { DossierSchale } from "../dossier/dossier-shell";
import { type DossierTab, dossierReiterAus } from "../dossier/dossier-tab";
import type { OpponentDossier } from "../opponents/load-opponent";
import { useSpielerGesicht } from "../use-faces";
import { useFavorit } from "../use-favorit";
import { OetvMatchesReiter } from "./matches-tab";
import { OetvUeberblickReiter } from "./overview-tab";
import { OetvTurniereReiter } from "./tournaments-tab";
import { type OetvDossierState, useOetvDossier } from "./use-oetv-dossier";

const FALLBACK = "/(tabs)/people";

const textOf = (param: RouteParam): string => einParam(param)?.trim() ?? "";

function useFrame() {
  const t = useT();
  return {
    title: t("va.dossier.titel"),
    subtitle: t("va.gemeinsam.kickerItn"),
    fallback: FALLBACK,
  } as const;
}

/** The dossier of any ÖTV player. */
export function OetvPlayerDetail() {
  const params = useLocalSearchParams<{ pid?: string | string[]; reiter?: string | string[] }>();
  const gate = useWeltTor("itn");
  const frame = useFrame();
  const pid = textOf(params.pid);
  if (!gate.bereit) {
    return (
      <DetailScreen {...frame}>
        <WeltGesperrt laedt={!gate.gesperrt} fallback={FALLBACK} />
      </DetailScreen>
    );
  }
  // Nothing of one player may reach the next.
  return <OetvDossierInhalt key={pid} pid={pid} start={dossierReiterAus(params.reiter)} />;
}

function OetvDossierInhalt({ pid, start }: { pid: string; start: DossierTab }) {
  const t = useT();
  const frame = useFrame();
  const stand = useOetvDossier(pid);
  const { d, loading, fehler, nachziehenLaeuft } = stand;
  useBackOnline(fehler, stand.load);
  if (d) return <Dossier d={d} stand={stand} start={start} />;
  // Whom the mirror does not know, the federation may.
  if (loading || nachziehenLaeuft) {
    return (
      <DetailScreen {...frame}>
        <Skelett>
          <SkelettBalken breite="60%" hoehe={24} />
          <SkelettBalken breite="40%" />
          <SkelettKarte hoehe={72} />
          <SkelettKarte hoehe={160} radius="panel" />
        </Skelett>
      </DetailScreen>
    );
  }
  return (
    <DetailScreen {...frame} scroll={false}>
      {fehler ? (
        <LoadError title={t("gw.playerErrorTitle")} body={t("va.gemeinsam.fehler")} onRetry={stand.load} />
      ) : (
        <EmptyState
          icon="account-question-outline"
          title={t("va.dossier.nichtGefunden")}
          body={t("oetv.noPlayerEntries")}
        />
      )}
    </DetailScreen>
  );
}

interface DossierProps {
  d: OpponentDossier;
  stand: OetvDossierState;
  start: DossierTab;
}

function Dossier({ d, stand, start }: DossierProps) {
  const t = useT();
  const router = useRouter();
  const { both } = useAppWorld();
  const [tab, setTab] = useState(start);
  const { playerId, glta, history, stats } = d;
  const { eigeneNu, nachziehenLaeuft } = stand;
  const merken = useFavorit("oetv", playerId, d.name);
  const uri = useSpielerGesicht("itn", playerId);
  const alter = d.alter === null ? null : t("oetv.ageYears", { n: d.alter });

  const vergleichen = () =>
    router.push({
      pathname: "/h2h/vergleich",
      params: { a: eigeneNu === playerId ? "" : (eigeneNu ?? ""), b: playerId, welt: "itn", von: "spieler" },
    });
  const auchGlta = glta && {
    icon: "earth" as const,
    label: t("va.dossier.menue.auchGlta"),
    onPress: () =>
      router.push({ pathname: "/gltaworld/player", params: { guid: glta.profileGuid, name: glta.name } }),
  };
  return (
    <DossierSchale
      welt="itn"
      onBack={() => backOr(router, FALLBACK)}
      menue={[both && auchGlta]}
      name={d.name}
      unterzeile={dotted(d.club, d.federation, alter)}
      uri={uri}
      ersteKennzahl={{
        wert: d.itn === null ? null : fmtItn(d.itn),
        label: t("va.dossier.kennzahl.aktuelleItn"),
      }}
      kennzahlen={oetvDossierKennzahlen({ history, stats, heute: heuteLokal(), nachziehenLaeuft })}
      kennzahlZusatz={<FormRow d={d} laedt={nachziehenLaeuft} />}
      letzteDoppel={letzteErgebnisse(history, undefined, "doppel")}
      leerHinweis={t("opp.noHistory")}
      merken={merken}
      onVergleichen={vergleichen}
      reiter={tab}
      onReiter={setTab}
    >
      {(shown) => {
        if (shown === "matches") return <OetvMatchesReiter d={d} stand={stand} />;
        if (shown === "turniere") return <OetvTurniereReiter d={d} stand={stand} />;
        return <OetvUeberblickReiter d={d} stand={stand} onAlle={() => setTab("matches")} />;
      }}
    </DossierSchale>
  );
}

function FormRow({ d: { form, itn }, laedt }: { d: OpponentDossier; laedt: boolean }) {
  const t = useT();
  if (form && formWertungText(itn, form, t)) {
    return (
      <View className="flex-row items-center gap-2">
        <GTxt variant="vaMeta">{t("va.dossier.form")}</GTxt>
        <FormPille form={form} wertung={itn} />
      </View>
    );
  }
  if (!laedt) return null;
  return (
    <Skelett className="flex-row items-center gap-2">
      <SkelettBalken breite={30} hoehe={10} />
      <SkelettBalken breite={76} hoehe={18} />
    </Skelett>
  );
}
