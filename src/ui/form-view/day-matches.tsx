/*
 * Lists the matches of one day under a line, headed by an optional title and the ITN before that
 * day. The list and the ITN come straight from `tagesPartien`, whose result a caller can spread
 * into the props.
 */
import { View } from "react-native";
import { fmtItn } from "@/federation/rating/itn";
import { useT } from "@/i18n/provider";
import { GTxt } from "../glass/glass-text";
import type { tagesPartien } from "./history";
import { PartieZeile } from "./match-row";

export interface DayMatchesProps extends ReturnType<typeof tagesPartien> {
  /** Stands above the matches, beside the ITN before the day. */
  titel?: string | null;
  /**
   * Handed on to each match row as it is.
   */
  mitStand: boolean;
}

/** The matches of one day, below a line. */
export function DayMatches({ titel, partien, basis, mitStand }: DayMatchesProps) {
  // The ITN belongs to the title's line: without a title it is not shown, even when `basis` has a
  // value.
  const t = useT();
  return (
    <View className="border-gline-hair border-t pt-2">
      {titel ? (
        <View className="flex-row justify-between gap-2">
          <GTxt variant="caption" className="text-[10px]">
            {titel}
          </GTxt>
          {basis === null ? null : (
            <GTxt variant="caption" className="text-[10px]">
              {t("stats.verlaufAb", { v: fmtItn(basis) })}
            </GTxt>
          )}
        </View>
      ) : null}
      {partien.map((dayMatch) => (
        <PartieZeile key={dayMatch.partie.match_key} {...dayMatch} mitStand={mitStand} />
      ))}
    </View>
  );
}
