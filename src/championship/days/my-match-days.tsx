import { useState } from "react";
import { dotted } from "@/common/dotted";
import { useT } from "@/i18n/provider";
import { DataScreen } from "@/loading/data-screen";
import { useLoad } from "@/loading/use-load";
import { useWeltTor } from "@/shell/world/use-welt-tor";
import { EmptyState } from "@/ui/kit/states";
import { InfoNote } from "@/ui/view-kit/info-note";
import { SectionRow } from "@/ui/view-kit/section-header";
import { aufstellungsSatz, lineupTexts } from "../meeting/lineup/lineup-sentence";
import { meineAufstellungen } from "../meeting/lineup/lineups";
import { SpieltagKarte } from "./match-day-card";
import { type MatchDay, type MatchDayAnswer, meineSpieltage } from "./match-days";
import { useAnswers } from "./use-answers";

/** All of the user's coming match days, each with one answer. */
export function MmSpieltage() {
  const t = useT();
  const gate = useWeltTor("itn");
  const days = useLoad(gate.bereit ? "mm.days" : null, () => meineSpieltage());
  const clubs = new Set(days.data?.flatMap(({ vereine }) => vereine));
  return (
    <DataScreen
      load={days}
      gate={gate}
      title={t("mm.spieltage.titel")}
      subtitle={dotted(...clubs)}
      fallback="/(tabs)/meisterschaft"
      errorTitle={t("va.gemeinsam.fehler")}
    >
      {(data) =>
        data.length > 0 ? (
          <Days days={data} change={days.change} />
        ) : (
          <EmptyState inline icon="calendar-blank-outline" tone="neutral" title={t("mm.spieltage.leer")} />
        )
      }
    </DataScreen>
  );
}

function Days({ days, change }: { days: readonly MatchDay[]; change: Parameters<typeof useAnswers>[0] }) {
  const t = useT();
  const lineups = useLoad("mm.lineups", meineAufstellungen).data ?? [];
  const { shown, isBusy, answer } = useAnswers(change);
  const [isRefused, setRefused] = useState(false);

  const choose = async (day: MatchDay, choice: MatchDayAnswer) => {
    setRefused(false);
    if (!(await answer(day, choice))) setRefused(true);
  };
  return (
    <>
      <SectionRow title={t("mm.spieltage.frage")} />
      {isRefused ? <InfoNote tone="error" text={t("mm.spieltage.fehler")} /> : null}
      {days.map((day) => (
        <SpieltagKarte
          key={day.spieltag}
          tag={shown(day)}
          beschaeftigt={isBusy(day)}
          aufstellung={aufstellungsSatz(
            lineups.filter(({ spieltag }) => spieltag === day.spieltag),
            lineupTexts(t),
          )}
          onWahl={(choice) => void choose(day, choice)}
        />
      ))}
      <InfoNote text={t("mm.spieltage.hinweis")} />
    </>
  );
}
