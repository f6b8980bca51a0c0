/*
 * Shows the first of the loaded match days as a card that can be answered in place, or what stands
 * in for it. Answers are written back into the same load through useAnswers.
 */
import { useT } from "@/i18n/provider";
import type { Load } from "@/loading/use-load";
import { InfoNote } from "@/ui/view-kit/info-note";
import { SkelettKarte } from "@/ui/view-kit/skeleton";
import { SpieltagKarte } from "./match-day-card";
import type { MatchDay } from "./match-days";
import { useAnswers } from "./use-answers";

/** The user's next match day. Without a team there is none to wait for. */
export function NextMatchDay({ days, hasTeam }: { days: Load<MatchDay[]>; hasTeam: boolean }) {
  const t = useT();
  const { shown, isBusy, answer, hasFailed } = useAnswers(days.change);
  const next = days.data?.[0];
  if (next) {
    return (
      <SpieltagKarte
        tag={shown(next)}
        beschaeftigt={isBusy(next)}
        fehlgeschlagen={hasFailed(next)}
        onWahl={(choice) => void answer(next, choice)}
      />
    );
  }
  // A loaded but empty list ends here too, so below this line the days have either failed or are
  // still on their way.
  if (days.data || !hasTeam) return null;
  return days.failed ? <InfoNote text={t("mm.spieltage.ungeprueftText")} /> : <SkelettKarte hoehe={150} />;
}
