/*
 * Shows the balance against one opponent with two separate touch targets: the name opens the
 * player's page, the record folds the matches out below. Both draw on the same `worldMatches`,
 * once to find the federation's number of the opponent and once to collect the meetings. Whether
 * the row is open is its own state, so several rows can be open together.
 */
import { useRouter } from "expo-router";
import { useState } from "react";
import { View } from "react-native";
import { fmtDate, fmtProzent } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { PartieKarte } from "@/matches/card/match-card";
import type { OpponentBalance, TourMatch } from "@/matches/tour-stats/types";
import type { OwnPlayerRef } from "@/matches/use-own-identity";
import { JahresAufklapper } from "@/players/oetv/year-folding";
import { GTxt } from "@/ui/glass/glass-text";
import { Touchable } from "@/ui/primitives/touchable";
import { FoldArrow } from "@/ui/view-kit/fold-row";
import { recordText } from "../record-text";
import { meetingsWith, opponentPage } from "./record-figures";
import { partieKarte } from "./tour-card";

export interface OpponentRowProps {
  opponent: OpponentBalance;
  /** The day of the last singles match of the year. */
  zuletzt?: string;
  /**
   * Expected to hold one world's matches over all years, since the meetings are folded by year and
   * not filtered here.
   */
  worldMatches: readonly TourMatch[];
  gltaName: string | null;
  ich: OwnPlayerRef;
}

/** Somebody met more than once: the name leads to their page, the record unfolds all matches. */
export function GegnerZeile({ opponent, zuletzt, ...matches }: OpponentRowProps) {
  const t = useT();
  const { lang } = useI18n();
  const router = useRouter();
  // `Meetings` is mounted only while this is true, so a closed row does not search the matches.
  const [isOpen, setOpen] = useState(false);
  // The share of wins is taken from these two, so at least one must be above zero: 2 wins and 1
  // loss give 67 percent, while 0 and 0 would divide by zero.
  const { name, wins, losses } = opponent;
  const record = recordText(opponent);
  return (
    <>
      <View className="flex-row items-center gap-3">
        <Touchable
          className="min-h-12 min-w-0 flex-1 justify-center py-1.5"
          accessibilityRole="link"
          accessibilityLabel={name}
          onPress={() => router.push(opponentPage(name, matches.worldMatches))}
        >
          <GTxt variant="vaRow" numberOfLines={1}>
            {name}
          </GTxt>
          {zuletzt ? (
            <GTxt variant="vaSub">{t("tourStats.zuletzt", { d: fmtDate(zuletzt, lang) })}</GTxt>
          ) : null}
        </Touchable>
        <Touchable
          className="min-h-12 min-w-11 flex-row items-center gap-2 py-1.5"
          accessibilityLabel={record}
          accessibilityHint={name}
          aria-expanded={isOpen}
          onPress={() => setOpen(!isOpen)}
        >
          <View className="items-end">
            <GTxt variant="vaRow">{record}</GTxt>
            <GTxt variant="vaSub">{fmtProzent(Math.round((wins / (wins + losses)) * 100), lang)}</GTxt>
          </View>
          <FoldArrow open={isOpen} />
        </Touchable>
      </View>
      {isOpen ? <Meetings name={name} {...matches} /> : null}
    </>
  );
}

/**
 * Searches by the exact spelling of the name, so it must be written as in the `opponents` of the
 * matches.
 */
function Meetings({
  name,
  worldMatches,
  gltaName,
  ich,
}: Omit<OpponentRowProps, "opponent" | "zuletzt"> & { name: string }) {
  const t = useT();
  const { einzel, doppel } = meetingsWith(name, worldMatches);
  // The headings appear only if both disciplines were played against this person; a single list
  // needs none.
  const isMixed = einzel.length > 0 && doppel.length > 0;
  // A match without a `matchKey` is keyed by its event, draw, round and index instead.
  const cards = (matches: readonly TourMatch[]) => (
    <JahresAufklapper
      zeilen={matches}
      datumVon={({ date }) => date}
      render={(match) => (
        <PartieKarte
          key={match.matchKey ?? `${match.eventKey}:${match.drawNo}:${match.round}:${match.matchIdx}`}
          karte={partieKarte(match, gltaName, ich, t)}
        />
      )}
    />
  );
  return (
    <View className="gap-3 pb-3">
      {isMixed ? <GTxt variant="label">{t("tourStats.singles")}</GTxt> : null}
      {einzel.length > 0 ? cards(einzel) : null}
      {isMixed ? <GTxt variant="label">{t("tourStats.doubles")}</GTxt> : null}
      {doppel.length > 0 ? cards(doppel) : null}
    </View>
  );
}
