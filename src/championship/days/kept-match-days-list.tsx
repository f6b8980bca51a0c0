/*
 * Shows the match days that the device has kept, together with the time at which they were read,
 * and works without asking the backend for them. The wait is part of the load, so nothing appears
 * until `afterMs` has passed and the kept days have been read.
 */
import { View } from "react-native";
import { fmtDateTime, fmtWeekdayDate } from "@/i18n/formats";
import { useI18n } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { GTxt } from "@/ui/glass/glass-text";
import { Spoken } from "@/ui/primitives/spoken";
import { ListCard } from "@/ui/view-kit/list-card";
import { SectionRow } from "@/ui/view-kit/section-header";
import { keptMatchDays } from "./kept-match-days";
import { matchDayLines } from "./match-day-lines";
import type { MatchDay } from "./match-days";

/** When and where the user plays next, as far as the device remembers. `afterMs`: not before so long. */
export function KeptMatchDaysList({ afterMs = 0 }: { afterMs?: number }) {
  const { t, lang } = useI18n();
  const { data: kept } = useLoad(
    ["mm.keptDays", afterMs],
    async () => {
      // Even a wait of 0 goes through a timer, so the kept days never come within the same step.
      await new Promise((resolve) => setTimeout(resolve, afterMs));
      return keptMatchDays();
    },
    "once",
  );
  // Also the case when days were kept for another account or all of them are over: `keptMatchDays`
  // answers null for both.
  if (!kept) return null;
  return (
    <View>
      <SectionRow
        title={t("mm.spieltage.titel")}
        count={t("mm.spieltage.stand", { zeit: fmtDateTime(kept.readAt, lang) })}
      />
      <ListCard>
        {kept.days.map((day) => (
          <Day key={day.spieltag} day={day} />
        ))}
      </ListCard>
    </View>
  );
}

function Day({ day }: { day: MatchDay }) {
  const { t, lang } = useI18n();
  const date = fmtWeekdayDate(day.spieltag, lang);
  const lines = matchDayLines(day, t);
  // A day without an answer uses the text for "offen", so there is something to show and to read
  // out.
  const answer = t(`mm.spieltage.${day.antwort ?? "offen"}`);
  return (
    <Spoken label={[date, ...lines, answer].join(". ")} className="gap-0.5 px-4 py-3">
      <View className="flex-row items-baseline justify-between gap-3">
        <GTxt variant="vaRow" className="shrink">
          {date}
        </GTxt>
        <GTxt variant="vaMeta">{answer}</GTxt>
      </View>
      {lines.map((line, i) => (
        <GTxt key={i} variant="vaSub">
          {line}
        </GTxt>
      ))}
    </Spoken>
  );
}
