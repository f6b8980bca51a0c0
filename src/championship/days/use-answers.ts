import { useState } from "react";
import type { Load } from "@/loading/use-load";
import { usePendingWrites } from "@/loading/use-pending-writes";
import {
  antworten,
  antwortLoeschen,
  kommendeSpieltage,
  type MatchDay,
  type MatchDayAnswer,
} from "./match-days";

type Answered = Pick<MatchDay, "antwort" | "antwort_am">;

export interface Answers {
  /** The day with the answer that is being stored. */
  shown: (day: MatchDay) => MatchDay;
  isBusy: (day: MatchDay) => boolean;
  /** Stores an answer; the one that already holds is taken back. */
  answer: (day: MatchDay, choice: MatchDayAnswer) => Promise<void>;
  /** The last answer was for this day and could not be stored. */
  hasFailed: (day: MatchDay) => boolean;
}

const NONE: Answered = { antwort: null, antwort_am: null };

/** What holds once the own answer is taken back: a captain may have entered one too. */
const answerLeft = (spieltag: string): Promise<Answered> =>
  kommendeSpieltage().then(
    (days) => days.find((day) => day.spieltag === spieltag) ?? NONE,
    () => NONE,
  );

/** The user's answers for the match days that `change` belongs to. */
export function useAnswers(change: Load<MatchDay[]>["change"]): Answers {
  const { pending, write } = usePendingWrites<Answered>();
  const [failed, setFailed] = useState<string | null>(null);

  const answer = async ({ spieltag, antwort: before }: MatchDay, choice: MatchDayAnswer) => {
    setFailed(null);
    const answered = choice === before ? NONE : { antwort: choice, antwort_am: new Date().toISOString() };
    const isStored = await write(spieltag, answered, async () => {
      await (answered.antwort ? antworten(spieltag, answered.antwort) : antwortLoeschen(spieltag));
      const { antwort, antwort_am } = answered.antwort ? answered : await answerLeft(spieltag);
      change((days) =>
        days.map((day) => (day.spieltag === spieltag ? { ...day, antwort, antwort_am } : day)),
      );
    });
    if (!isStored) setFailed(spieltag);
  };
  return {
    shown: (day) => ({ ...day, ...pending.get(day.spieltag) }),
    isBusy: ({ spieltag }) => pending.has(spieltag),
    answer,
    hasFailed: ({ spieltag }) => spieltag === failed,
  };
}
