/*
 * Lists discarded results by year, on one screen for both sides and on another for a single side.
 * useStreichungen loads the sides asked for, brings them into one row shape and notes whether
 * something may be unread. The screens use that note to offer a retry and to hold back the
 * statement that there are none, while StreichungenListe draws the years the same way for both.
 */
import { useLocalSearchParams, useRouter } from "expo-router";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { einParam } from "@/common/route-param";
import { getMyOetvLink } from "@/federation/oetv/mirror";
import { fmtItn } from "@/federation/rating/itn";
import { fmtDate, fmtDezimal, zusammen } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { useBackOnline } from "@/loading/use-back-online";
import { type Load, useLoad } from "@/loading/use-load";
import { networkOnline } from "@/platform/network";
import { useWeltTor } from "@/session/world/use-welt-tor";
import { OHNE_WERT } from "@/ui/display";
import { GlassPanel } from "@/ui/glass/glass-panel";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon } from "@/ui/kit/icon";
import { LoadingState } from "@/ui/kit/states";
import { DataScreen } from "@/ui/loading/data-screen";
import { Touchable } from "@/ui/primitives/touchable";
import { WhenNear } from "@/ui/primitives/when-near";
import { STREICH_SATZSTAND, satzLuft } from "@/ui/result-display";
import { useGlas } from "@/ui/theme/theme";
import { SectionRow } from "@/ui/view-kit/section-header";
import { analysePfadFuerBereich } from "../areas";
import { PartlyReached } from "../not-reached";
import {
  type DiscardRow,
  type DiscardSide,
  eigeneAlsZeile,
  gegnerAlsZeile,
  streichungenJeJahr,
} from "./discard-rows";
import { eigeneStreichungen, meineGegnerStreichungen } from "./load-discards";

/**
 * Also the order in which the two lists stand on the screen.
 */
const BOTH: readonly DiscardSide[] = ["eigene", "gegner"];

interface DiscardLists extends Record<DiscardSide, DiscardRow[]> {
  /** Something could not be read, so "none" may be wrong. */
  unread: boolean;
}

/**
 * No linked number and a link that could not be read both give an empty list here. The network
 * check in useStreichungen can still mark the result as unread.
 */
async function ownRows(): Promise<DiscardRow[]> {
  const link = await getMyOetvLink().catch(() => null);
  return link?.nu_intern_nr ? (await eigeneStreichungen(link.nu_intern_nr)).map(eigeneAlsZeile) : [];
}

/**
 * Having no answer gives an empty list, but a failure is passed on, so that the caller can tell
 * the two apart.
 */
async function opponentRows(): Promise<DiscardRow[]> {
  return (await meineGegnerStreichungen())?.zeilen.map(gegnerAlsZeile) ?? [];
}

/** The discarded results; a side that cannot be read counts as having none. */
export function useStreichungen(sides: readonly DiscardSide[] = BOTH): Load<DiscardLists> {
  // The sides belong to the key, because a load of one side holds an empty list for the other and
  // must not stand in for both.
  const load = useLoad(
    ["streichungen", ...sides],
    async () => {
      // A side that was not asked for is empty without a request. For the opponents null means a
      // failed read and nothing else, which the next line relies on.
      const [eigene, gegner] = await Promise.all([
        sides.includes("eigene") ? ownRows() : [],
        sides.includes("gegner") ? opponentRows().catch(() => null) : [],
      ]);
      // The network is asked after the reads, and not at all if the opponents' side has already
      // failed. Being offline marks the lists as unread even when rows came back.
      return { eigene, gegner: gegner ?? [], unread: !gegner || !(await networkOnline()) };
    },
    "once",
  );
  // Armed while something is unread, so a complete load is not repeated.
  useBackOnline(!!load.data?.unread, load.reload);
  return load;
}

/** Nothing was read, which does not mean that there is nothing. */
const isUnread = (lists: DiscardLists, side: DiscardSide) => lists.unread && lists[side].length === 0;

/** Both lists of discarded results. */
export function Streichungen() {
  const t = useT();
  // While unread, a side with rows is still shown, but an empty one is left out with its heading:
  // a count of 0 could be wrong.
  const load = useStreichungen();
  return (
    <DataScreen
      title={t("va.analyse.streichungen.titel")}
      subtitle={t("va.analyse.streichungen.untertitel")}
      fallback={analysePfadFuerBereich("wertung")}
      gate={useWeltTor("itn")}
      load={load}
      placeholder={<Loading />}
    >
      {(lists) => (
        <View className="gap-4">
          {lists.unread ? <PartlyReached onRetry={load.reload} /> : null}
          {BOTH.filter((side) => !isUnread(lists, side)).map((side) => (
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
  // Any value but "gegner" opens the own list, so an unknown parameter still leads to a screen.
  const side = einParam(art) === "gegner" ? "gegner" : "eigene";
  // The other side stays empty in the result and must not be read here.
  const load = useStreichungen([side]);
  return (
    <DataScreen
      title={t(side === "gegner" ? "streich.listeGegner" : "streich.listeEigene")}
      subtitle={t("va.analyse.streichungen.untertitel")}
      fallback={analysePfadFuerBereich("wertung")}
      load={load}
      placeholder={<Loading />}
    >
      {(lists) => (
        <View className="gap-4">
          {lists.unread ? <PartlyReached onRetry={load.reload} /> : null}
          {isUnread(lists, side) ? null : <StreichungenListe side={side} rows={lists[side]} />}
        </View>
      )}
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

/**
 * An estimate for one line, multiplied by the number of lines: a year with 5 results is given to
 * WhenNear as 320 high. A change to the layout of DiscardLine should be matched here.
 */
const ROW_HEIGHT = 64;

function StreichungenListe({ side, rows }: DiscardListProps) {
  const t = useT();
  const isOwn = side === "eigene";
  // Reached when the list is known to be empty, since both screens leave out an unread one. The
  // footnote is dropped with the rows.
  if (rows.length === 0) {
    return <GTxt variant="vaSub">{t(`va.analyse.streichungen.${isOwn ? "leerEigene" : "leerGegner"}`)}</GTxt>;
  }
  // Each year is one unit for WhenNear, so its lines appear together. Line keys are match keys and
  // must be unique within the year.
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
  // The key is the match key on both sides, so it can address the match page. Opponents' rows
  // carry neither werItn nor kosten, so those two texts appear for own discards alone, and the
  // cost just when it is above zero.
  const { key, wer, wann, wo, ergebnis, werItn, kosten } = row;
  return (
    <Touchable
      accessibilityRole="link"
      className={`flex-row items-center gap-3 py-2.5 ${isFirst ? "" : "border-gline-hair border-t"}`}
      onPress={() => router.push({ pathname: "/oetv/match/[key]", params: { key } })}
    >
      <View className="min-w-0 flex-1">
        {/* The score stands below a name that leaves it no room. */}
        <View className="flex-row flex-wrap justify-between gap-x-3">
          <GTxt variant="vaRow">{wer ?? OHNE_WERT}</GTxt>
          <GTxt variant="vaRow" style={STREICH_SATZSTAND}>
            {satzLuft(ergebnis) ?? OHNE_WERT}
          </GTxt>
        </View>
        <GTxt variant="vaMeta">{dotted(fmtDate(wann, lang), wo)}</GTxt>
        <View className="flex-row flex-wrap gap-x-3">
          {werItn === null ? null : <GTxt variant="vaMeta">{zusammen(t("oetv.itn"), fmtItn(werItn))}</GTxt>}
          {kosten !== null && kosten > 0 ? (
            <GTxt variant="vaMeta">{t("streich.kosten", { v: fmtDezimal(kosten, 3, lang) })}</GTxt>
          ) : null}
        </View>
      </View>
      <Icon name="chevron-right" size={14} color={tinte(0.6)} />
    </Touchable>
  );
}
