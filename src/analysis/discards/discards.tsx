import { useLocalSearchParams, useRouter } from "expo-router";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { einParam } from "@/common/route-param";
import { getMyOetvLink } from "@/federation/oetv/mirror";
import { fmtItn } from "@/federation/rating/itn";
import { STREICH_SATZSTAND, satzLuft } from "@/federation/result-display";
import { fmtDate, fmtDezimal, zusammen } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { DataScreen } from "@/loading/data-screen";
import { type Load, useLoad } from "@/loading/use-load";
import { useWeltTor } from "@/shell/world/use-welt-tor";
import { OHNE_WERT } from "@/ui/display";
import { GlassPanel } from "@/ui/glass/glass-panel";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon } from "@/ui/kit/icon";
import { LoadingState } from "@/ui/kit/states";
import { Touchable } from "@/ui/primitives/touchable";
import { WhenNear } from "@/ui/primitives/when-near";
import { useGlas } from "@/ui/theme/theme";
import { SectionRow } from "@/ui/view-kit/section-header";
import { analysePfadFuerBereich } from "../areas";
import {
  type DiscardRow,
  type DiscardSide,
  eigeneAlsZeile,
  gegnerAlsZeile,
  streichungenJeJahr,
} from "./discard-rows";
import { eigeneStreichungen, meineGegnerStreichungen } from "./load-discards";

const BOTH: readonly DiscardSide[] = ["eigene", "gegner"];

type DiscardLists = Record<DiscardSide, DiscardRow[]>;

async function ownRows(): Promise<DiscardRow[]> {
  const link = await getMyOetvLink().catch(() => null);
  return link?.nu_intern_nr ? (await eigeneStreichungen(link.nu_intern_nr)).map(eigeneAlsZeile) : [];
}

async function opponentRows(): Promise<DiscardRow[]> {
  const discards = await meineGegnerStreichungen().catch(() => null);
  return discards?.zeilen.map(gegnerAlsZeile) ?? [];
}

/** The discarded results; a side that cannot be read counts as having none. */
export const useStreichungen = (sides: readonly DiscardSide[] = BOTH): Load<DiscardLists> =>
  useLoad(
    ["streichungen", ...sides],
    async () => {
      const [eigene, gegner] = await Promise.all([
        sides.includes("eigene") ? ownRows() : [],
        sides.includes("gegner") ? opponentRows() : [],
      ]);
      return { eigene, gegner };
    },
    "once",
  );

/** Both lists of discarded results. */
export function Streichungen() {
  const t = useT();
  return (
    <DataScreen
      title={t("va.analyse.streichungen.titel")}
      subtitle={t("va.analyse.streichungen.untertitel")}
      fallback={analysePfadFuerBereich("wertung")}
      gate={useWeltTor("itn")}
      load={useStreichungen()}
      placeholder={<Loading />}
    >
      {(lists) => (
        <View className="gap-4">
          {BOTH.map((side) => (
            <View key={side} className="gap-2">
              <SectionRow title={t(`va.analyse.streichungen.${side}`)} count={lists[side].length} />
              <StreichungenListe side={side} rows={lists[side]} />
            </View>
          ))}
        </View>
      )}
    </DataScreen>
  );
}

/** One of the lists alone. */
export function DiscardsOfOneSide() {
  const t = useT();
  const { art } = useLocalSearchParams<"/streichungen/[art]">();
  const side = einParam(art) === "gegner" ? "gegner" : "eigene";
  return (
    <DataScreen
      title={t(side === "gegner" ? "streich.listeGegner" : "streich.listeEigene")}
      subtitle={t("va.analyse.streichungen.untertitel")}
      fallback={analysePfadFuerBereich("wertung")}
      load={useStreichungen([side])}
      placeholder={<Loading />}
    >
      {(lists) => <StreichungenListe side={side} rows={lists[side]} />}
    </DataScreen>
  );
}

function Loading() {
  const t = useT();
  return <LoadingState inline label={t("common.loading")} />;
}

interface DiscardListProps {
  side: DiscardSide;
  rows: readonly DiscardRow[];
}

const ROW_HEIGHT = 64;

function StreichungenListe({ side, rows }: DiscardListProps) {
  const t = useT();
  const isOwn = side === "eigene";
  if (rows.length === 0) {
    return <GTxt variant="vaSub">{t(`va.analyse.streichungen.${isOwn ? "leerEigene" : "leerGegner"}`)}</GTxt>;
  }
  return (
    <View className="gap-3">
      {streichungenJeJahr(rows).map(({ jahr, zeilen }) => (
        <View key={jahr} className="gap-1.5">
          <GTxt variant="vaKicker" accessibilityRole="header">
            {jahr}
          </GTxt>
          <WhenNear height={zeilen.length * ROW_HEIGHT}>
            {() => (
              <GlassPanel className="px-4 py-1">
                {zeilen.map((row, i) => (
                  <DiscardLine key={row.key} row={row} isFirst={i === 0} />
                ))}
              </GlassPanel>
            )}
          </WhenNear>
        </View>
      ))}
      <GTxt variant="vaMeta">{t(isOwn ? "streich.fussEigene" : "streich.fussGegner")}</GTxt>
    </View>
  );
}

function DiscardLine({ row, isFirst }: { row: DiscardRow; isFirst: boolean }) {
  const { t, lang } = useI18n();
  const { tinte } = useGlas();
  const router = useRouter();
  const { key, wer, wann, wo, ergebnis, werItn, kosten } = row;
  return (
    <Touchable
      accessibilityRole="link"
      className={`flex-row items-center gap-3 py-2.5 ${isFirst ? "" : "border-gline-hair border-t"}`}
      onPress={() => router.push({ pathname: "/oetv/match/[key]", params: { key } })}
    >
      <View className="min-w-0 flex-1">
        <GTxt variant="vaRow">{wer ?? OHNE_WERT}</GTxt>
        <GTxt variant="vaMeta">{dotted(fmtDate(wann, lang), wo)}</GTxt>
      </View>
      <View className="max-w-[50%] items-end">
        <GTxt variant="vaRow" className="text-right" style={STREICH_SATZSTAND}>
          {satzLuft(ergebnis) ?? OHNE_WERT}
        </GTxt>
        {werItn === null ? null : <GTxt variant="vaMeta">{zusammen(t("oetv.itn"), fmtItn(werItn))}</GTxt>}
        {kosten !== null && kosten > 0 ? (
          <GTxt variant="vaMeta" className="text-right">
            {t("streich.kosten", { v: fmtDezimal(kosten, 3, lang) })}
          </GTxt>
        ) : null}
      </View>
      <Icon name="chevron-right" size={14} color={tinte(0.6)} />
    </Touchable>
  );
}
