/*
 * Draws a remembered player as a row with the outcome of the last match, one key figure, and lines
 * for the last and the next match. FavoriteRow words the next match once and hands that text both
 * to favoriteSpoken and to FavoriteLines, so the spoken and the visible row agree on it. The other
 * parts read what they need from the same FavoritePlayer. OutcomeBar is exported because the rows
 * of favorite-pulse.tsx use it as well.
 */
import type { ReactNode } from "react";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { fmtItnDelta } from "@/federation/rating/itn";
import { fmtDate } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import type { Translate } from "@/i18n/translate";
import { oetvRoundText } from "@/matches/round-labels";
import { TABULAR, vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { BETWEEN, PressLayer, Through } from "@/ui/primitives/press-layer";
import { itnDeltaStil, satzLuft } from "@/ui/result-display";
import { useTextInk } from "@/ui/theme/readable-colours";
import { useGlas, useSemantik } from "@/ui/theme/theme";
import { ergebnisWort, opponentsText, recordWords, timeText } from "./match-texts";
import type { FavoritePlayer } from "./pulse";

/** The side of a row: strong for a win, faint for a loss, hardly there when nobody knows. */
export function OutcomeBar({ won }: { won: boolean | null | undefined }) {
  // won has three states here. Only a strict false gives the 0.25 tint; null and undefined both
  // fall to 0.1, so a player without a last match gets the faintest bar.
  const { tinte, ink } = useGlas();
  return (
    <Through
      className="w-[3px] self-stretch rounded-full"
      style={{ backgroundColor: won ? ink : tinte(won === false ? 0.25 : 0.1) }}
    />
  );
}

/** The one figure of a favourite: the wins at the last tournament, its only result, or the standing. */
export function FavoriteFigure({ row }: { row: FavoritePlayer }) {
  const semantik = useSemantik();
  const textInk = useTextInk();
  const t = useT();
  const record = row.eventRecord;
  // A record counts only from two matches on. With 3 wins and 1 loss the sum is 4, and recordWords
  // gets 3 and 0; with 0 wins and 2 losses it gets 0 and 2, so the losses show only when there is
  // no win. With one match or none, the last score is taken, and the standing if there is no
  // score.
  const figure =
    record && record.won + record.lost > 1
      ? // Wins and losses together would leave no room for the name.
        recordWords(record.won, record.won > 0 ? 0 : record.lost, t)
      : (satzLuft(row.last?.score) ?? row.standing);
  // Without a figure the ITN change is left out too, even if the row has one.
  if (!figure) return null;
  return (
    <Through className="shrink-0 flex-row items-baseline gap-2">
      <GTxt variant="vaRow" style={TABULAR}>
        {figure}
      </GTxt>
      {row.itnDelta !== null ? (
        <GTxt variant="vaMeta" style={itnDeltaStil(row.itnDelta, semantik) ?? { color: textInk(0.5) }}>
          {fmtItnDelta(row.itnDelta)}
        </GTxt>
      ) : null}
    </Through>
  );
}

/** What a favourite played last, and what comes next as the caller puts it. */
export function FavoriteLines({ row, next }: { row: FavoritePlayer; next: string | null }) {
  const { t, lang } = useI18n();
  const { last, resultsLoaded, resultsComplete } = row;
  // That there are no matches is claimed only once the results are loaded and complete. Otherwise
  // the line is left out, since a match might still turn up.
  const nothingYet = resultsLoaded && resultsComplete ? t("favPulse.noMatches") : null;
  const lastLine = last
    ? dotted(opponentsText(last.opponents, t), last.tournament, last.playedOn && fmtDate(last.playedOn, lang))
    : nothingYet;
  return (
    <Through className="gap-1">
      {lastLine ? (
        <GTxt variant="vaSub" numberOfLines={2}>
          {lastLine}
        </GTxt>
      ) : null}
      {next ? (
        <View className="flex-row gap-1.5">
          <View className="mt-1.5 size-1.5 rounded-full bg-gink" />
          <GTxt variant="vaSub" className="shrink text-gink" numberOfLines={2}>
            {next}
          </GTxt>
        </View>
      ) : null}
    </Through>
  );
}

/** The row as a screen reader says it. */
export const favoriteSpoken = (
  { name, standing, last, next }: FavoritePlayer,
  nextText: string | null,
  t: Translate,
): string =>
  vorlese(
    name,
    standing,
    ergebnisWort(last?.won, t),
    satzLuft(last?.score),
    last && opponentsText(last.opponents, t),
    last?.tournament,
    next && nextText,
  );

export interface FavoriteRowProps {
  row: FavoritePlayer;
  onPress: () => void;
  /**
   * Sits beside the pressable area rather than in it, so a star placed here gets its own presses.
   */
  trailing?: ReactNode;
}

/** A remembered player: how it went last and what comes next. */
export function FavoriteRow({ row, onPress, trailing }: FavoriteRowProps) {
  const { t, lang } = useI18n();
  const { next } = row;
  // Stays empty when there is no next match, which makes FavoriteLines drop its second line. A
  // next match without a usable time still gets a text, with the wording for an unknown time in
  // front.
  const nextText =
    next &&
    dotted(
      timeText(next.whenAt, t, lang) ?? t("favPulse.noTime"),
      opponentsText(next.opponents, t),
      oetvRoundText(next.roundInfo, t, next.drawRounds),
      next.court,
    );
  return (
    <View className="flex-row items-center gap-1 pr-2">
      <View className="min-w-0 flex-1 flex-row items-center gap-3 py-3 pl-4" style={BETWEEN}>
        <PressLayer label={favoriteSpoken(row, nextText, t)} onPress={onPress} />
        <OutcomeBar won={row.last?.won} />
        <View className="min-w-0 flex-1 gap-1" style={BETWEEN}>
          <Through className="flex-row items-center justify-between gap-3">
            <GTxt variant="vaRow" className="shrink py-1" numberOfLines={1}>
              {row.name}
            </GTxt>
            <FavoriteFigure row={row} />
          </Through>
          <FavoriteLines row={row} next={nextText} />
        </View>
      </View>
      {trailing}
    </View>
  );
}
