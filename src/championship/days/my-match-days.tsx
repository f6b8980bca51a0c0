/*
 * Shows the user's coming match days as cards that can be answered in place. Days and lineup
 * places are read together under one shared key, and both wait for the gate. An answer goes
 * through useAnswers, which rewrites only the days within the loaded data, so the lineups beside
 * them stay as they are. News from onAnswer loads both again.
 */
import { dotted } from "@/common/dotted";
import { useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { useNews } from "@/loading/use-news";
import { useWeltTor } from "@/session/world/use-welt-tor";
import { EmptyState } from "@/ui/kit/states";
import { DataScreen } from "@/ui/loading/data-screen";
import { InfoNote } from "@/ui/view-kit/info-note";
import { SectionRow } from "@/ui/view-kit/section-header";
import { type MyLineupEntry, meineAufstellungen } from "../meeting/lineup/lineups";
import { LastReadMatchDays } from "./last-read-match-days";
import { SpieltagKarte } from "./match-day-card";
import { ownPlaces } from "./match-day-lines";
import { kommendeSpieltage, type MatchDay, onAnswer } from "./match-days";
import { useAnswers } from "./use-answers";

interface MyMatchDays {
  days: MatchDay[];
  /** The user's places in the lineups; none when they cannot be read. */
  lineups: MyLineupEntry[];
}

async function loadDays(): Promise<MyMatchDays> {
  // The reads run side by side. A failed lineup read turns into an empty list and the days still
  // appear, while a failed read of the days rejects and fails the whole load.
  const [days, lineups] = await Promise.all([kommendeSpieltage(), meineAufstellungen().catch(() => [])]);
  return { days, lineups };
}

/** All of the user's coming match days, each with one answer. */
export function MmSpieltage() {
  const t = useT();
  const gate = useWeltTor("itn");
  const load = useLoad(gate.bereit ? "mm.days" : null, loadDays, "shared");
  // One that was given elsewhere may still have been on its way.
  useNews(onAnswer, load.reload);
  // A club that stands behind several match days is named once. Before there is data the set is
  // built from undefined, which gives an empty one.
  const clubs = new Set(load.data?.days.flatMap(({ vereine }) => vereine));
  return (
    <DataScreen
      load={load}
      gate={gate}
      title={t("mm.spieltage.titel")}
      subtitle={dotted(...clubs)}
      fallback="/(tabs)/meisterschaft"
      errorTitle={t("va.gemeinsam.fehler")}
      lastRead={<LastReadMatchDays />}
    >
      {(data) =>
        data.days.length > 0 ? (
          <Days
            {...data}
            change={(next) => load.change((before) => ({ ...before, days: next(before.days) }))}
          />
        ) : (
          <EmptyState inline icon="calendar-blank-outline" tone="neutral" title={t("mm.spieltage.leer")} />
        )
      }
    </DataScreen>
  );
}

interface DaysProps extends MyMatchDays {
  change: Parameters<typeof useAnswers>[0];
}

function Days({ days, lineups, change }: DaysProps) {
  const t = useT();
  // One useAnswers serves all cards, so its failure mark is shared: it holds a single day, and
  // answering another day clears it.
  const { shown, isBusy, answer, hasFailed } = useAnswers(change);
  return (
    <>
      <SectionRow title={t("mm.spieltage.frage")} />
      {days.map((day) => (
        <SpieltagKarte
          key={day.spieltag}
          tag={shown(day)}
          beschaeftigt={isBusy(day)}
          fehlgeschlagen={hasFailed(day)}
          aufstellung={ownPlaces(day, lineups, t)}
          onWahl={(choice) => void answer(day, choice)}
        />
      ))}
      <InfoNote text={t("mm.spieltage.hinweis")} />
    </>
  );
}
