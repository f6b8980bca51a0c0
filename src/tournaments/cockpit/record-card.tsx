/*
 * Sums up a tournament for the user on one card. Played, won and tracked are counted at once from
 * results and matches; the shot figures are loaded asynchronously from the counted recordings and
 * join as a second line when they are there. First serves are shown as a rounded share, 31 of 50
 * as 62 percent, and as a placeholder when none was counted, which also avoids dividing by zero.
 */
import { totalUnforced, totalWinners } from "@/engine/stats";
import type { PlayerStatCounters } from "@/engine/types";
import { fmtProzent } from "@/i18n/formats";
import { useI18n } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import type { Tournament } from "@/store/tournament";
import type { MatchRow } from "@/store/types";
import { OHNE_WERT } from "@/ui/display";
import { Card } from "@/ui/kit/surfaces";
import { Txt } from "@/ui/kit/text";
import { aggregateOf, countedMatches, recordOf } from "./own-record";

/** Adds up what was counted in the tournament's recordings, again when one of them has changed. */
function useAggregate(tournament: Tournament, matches: readonly MatchRow[]): PlayerStatCounters | null {
  const counted = countedMatches(tournament, matches);
  // `countedMatches` builds a new array on each render, so the load is keyed by these texts
  // instead. A new score or finishing time changes the text and with it the key.
  const signature = counted.map(({ id, finished_at, score_summary }) =>
    [id, finished_at, score_summary].join(":"),
  );
  const load = useLoad(counted.length > 0 ? signature : null, () => aggregateOf(counted), "focus");
  return load.data ?? null;
}

/** The user's matches of a tournament in numbers; nothing before the first one. */
export function RecordCard({
  tournament,
  matches,
}: {
  tournament: Tournament;
  matches: readonly MatchRow[];
}) {
  const { t, lang } = useI18n();
  const aggregate = useAggregate(tournament, matches);
  const record = recordOf(tournament, matches);
  // Stands below `useAggregate`, since hooks have to run in the same order on each render.
  if (record.played === 0) return null;
  return (
    <Card className="gap-1.5">
      <Txt variant="title">{t("tournament.statsTitle")}</Txt>
      <Txt>{t("tournament.statsLine", { ...record })}</Txt>
      {aggregate ? (
        <Txt variant="caption">
          {t("tournament.aggLine", {
            winners: totalWinners(aggregate),
            ue: totalUnforced(aggregate),
            aces: aggregate.aces,
            first: aggregate.firstServeTotal
              ? fmtProzent(Math.round((aggregate.firstServeIn / aggregate.firstServeTotal) * 100), lang)
              : OHNE_WERT,
          })}
        </Txt>
      ) : null}
    </Card>
  );
}
