import { lokalerKalendertag } from "@/i18n/dates";

export type TournamentDayStatus = "demnaechst" | "laeuft" | "beendet";

/** Whether a tournament is being played on the day `heute` (YYYY-MM-DD). One known day is first and last. */
export function turnierStatus(
  start: string | null,
  ende: string | null,
  heute: string,
): TournamentDayStatus | null {
  const first = lokalerKalendertag(start ?? ende);
  const last = lokalerKalendertag(ende ?? start);
  if (!first || !last) return null;
  if (heute < first) return "demnaechst";
  return heute > last ? "beendet" : "laeuft";
}

/** The ones that pass come first; both groups keep their order. */
export const eigeneZuerst = <T>(list: readonly T[], isOwn: (one: T) => boolean): T[] => [
  ...list.filter(isOwn),
  ...list.filter((one) => !isOwn(one)),
];
