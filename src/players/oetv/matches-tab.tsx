/*
 * Lists the matches of one player in the chosen discipline, folded by year, below the federation's
 * totals and above the common opponents. The switch changes only the list: the totals come from
 * the player's stats and name singles and doubles together. While nothing is there to list,
 * placeholders or a sentence take its place.
 */
import { View } from "react-native";
import { gehoertZuDisziplin, nurDisziplin } from "@/federation/discipline";
import { ordneFremdePartien } from "@/federation/rating/foreign-itn";
import { useT } from "@/i18n/provider";
import { DisziplinUmschalter } from "@/matches/discipline-switch";
import { useDisziplin } from "@/matches/use-disziplin";
import { GTxt } from "@/ui/glass/glass-text";
import { WhenNear } from "@/ui/primitives/when-near";
import { SkelettKarte } from "@/ui/view-kit/skeleton";
import { CommonOpponents } from "../opponents/common-opponents";
import type { OetvTabProps } from "./overview-tab";
import { matchKeyOf, PlayerMatchCard } from "./player-matches";
import { JahresAufklapper } from "./year-folding";

const CARD = 160;

/**
 * Wins and losses from a total and its wins: 5 played and 3 won give 3:2. Null counts as 0.
 */
const record = (count: number | null, won: number | null) => `${won ?? 0}:${(count ?? 0) - (won ?? 0)}`;

export function OetvMatchesReiter({ d, stand }: OetvTabProps) {
  const t = useT();
  const { disziplin, setDisziplin } = useDisziplin();
  // One value feeds both the switch and the list, so the two cannot disagree.
  const shown = nurDisziplin(disziplin);
  const { stats } = d;
  return (
    <>
      <View className="flex-row items-center justify-between gap-3">
        <GTxt variant="vaSection" className="shrink" accessibilityRole="header">
          {t("va.dossier.matches.alle")}
        </GTxt>
        <DisziplinUmschalter disziplin={shown} onDisziplin={setDisziplin} />
      </View>
      {stats ? (
        <GTxt variant="vaMeta">
          {t("va.dossier.matches.verbandGesamt", {
            e: record(stats.single_count, stats.single_win),
            d: record(stats.double_count, stats.double_win),
          })}
        </GTxt>
      ) : null}
      <Matches d={d} stand={stand} doppel={shown === "doppel"} />
      <CommonOpponents common={d.common} namen={{ theirs: d.name }} />
    </>
  );
}

function Matches({ d, stand, doppel }: OetvTabProps & { doppel: boolean }) {
  const t = useT();
  // Matches already at hand are shown even while more are being loaded; the checks below are
  // reached only with an empty list.
  const played = d.history.filter((row) => gehoertZuDisziplin(row, doppel ? "doppel" : "einzel"));
  if (played.length > 0) {
    return (
      <>
        <JahresAufklapper
          key={String(doppel)}
          zeilen={ordneFremdePartien(played)}
          datumVon={({ played_on }) => played_on}
          monatsKoepfe
          render={(row) => (
            <WhenNear key={matchKeyOf(row)} height={CARD}>
              {() => <PlayerMatchCard row={row} player={d} turnierZiele={stand.turnierZiele} />}
            </WhenNear>
          )}
        />
        <GTxt variant="vaMeta">{t("opp.tapHistoryHint")}</GTxt>
      </>
    );
  }
  if (stand.nachziehenLaeuft) {
    return (
      <View className="gap-3">
        <SkelettKarte hoehe={112} />
        <SkelettKarte hoehe={112} />
        <SkelettKarte hoehe={112} />
      </View>
    );
  }
  // Names the discipline only if the history holds other matches; with no history at all the
  // general sentence is used.
  const none = doppel ? "va.dossier.matches.keineDoppel" : "va.dossier.matches.keineEinzel";
  return <GTxt variant="vaSub">{t(d.history.length > 0 ? none : "opp.noHistory")}</GTxt>;
}
