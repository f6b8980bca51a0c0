/*
 * Lists the match days last read, one row for each meeting, and opens a meeting when its row is
 * pressed. `LastRead` hands over what was kept for `MATCH_DAYS`; days that are over are dropped
 * while drawing. A day with two meetings becomes two rows, and the position of a line within its
 * day is what ties it to its meeting and team.
 */
import { useRouter } from "expo-router";
import { View } from "react-native";
import { fmtWeekdayDate } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { GTxt } from "@/ui/glass/glass-text";
import { LastRead } from "@/ui/loading/last-read";
import { Touchable } from "@/ui/primitives/touchable";
import { ListCard } from "@/ui/view-kit/list-card";
import { begegnungZiel } from "../links";
import { matchDayLines } from "./match-day-lines";
import { isToCome, MATCH_DAYS, type MatchDay } from "./match-days";

/** When and where the user plays next, as far as the device remembers. */
export function LastReadMatchDays() {
  const t = useT();
  return (
    <LastRead<MatchDay[]> title={t("mm.spieltage.titel")} of={MATCH_DAYS}>
      {(days) => (
        <ListCard>
          {days
            .filter(isToCome)
            .flatMap((day) =>
              matchDayLines(day, t).map((line, i) => (
                <Meeting key={day.meeting_ids[i]} day={day} at={i} line={line} />
              )),
            )}
        </ListCard>
      )}
    </LastRead>
  );
}

/**
 * `at` counts within the day, not within the whole list. The second meeting of a day has `at` 1
 * and opens `meeting_ids[1]` for `team_ids[1]`, so both lists must keep the order of the lines.
 */
function Meeting({ day, at, line }: { day: MatchDay; at: number; line: string }) {
  const { t, lang } = useI18n();
  const router = useRouter();
  const date = fmtWeekdayDate(day.spieltag, lang);
  // The answer is given for the day, so all of its meetings show the same one.
  const answer = t(`mm.spieltage.${day.antwort ?? "offen"}`);
  return (
    <Touchable
      accessibilityLabel={[date, line, answer].join(". ")}
      className="gap-0.5 px-4 py-3"
      onPress={() => router.push(begegnungZiel(day.meeting_ids[at] ?? "", day.team_ids[at]))}
    >
      <View className="flex-row items-baseline justify-between gap-3">
        <GTxt variant="vaRow" className="shrink">
          {date}
        </GTxt>
        <GTxt variant="vaMeta">{answer}</GTxt>
      </View>
      <GTxt variant="vaSub">{line}</GTxt>
    </Touchable>
  );
}
