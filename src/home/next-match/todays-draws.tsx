import type { Outlook } from "@/draw-matches/load-next-match";
import type { FixtureAnchor } from "@/draw-matches/own-recording";
import { useToday, useViennaToday } from "@/i18n/use-today";
import { useDrawsAtHand } from "@/recording/setup/use-draws-at-hand";
import type { AppWorld } from "@/session/types";
import { useNaechstesMatch } from "./use-next-match";

/** The matches that may be recorded today; one without a time may be as well. */
const dueOn = (today: string, { vorschlaege }: Outlook): FixtureAnchor[] =>
  vorschlaege.flatMap(({ startbar, tag, kontext }) =>
    startbar && kontext && (tag ?? today) === today ? kontext : [],
  );

/** Prepares the phone for the court while it still has a connection. Shows nothing. */
export function TodaysDraws({ world }: { world: AppWorld }) {
  const outlook = useNaechstesMatch(world);
  const days = { itn: useViennaToday(), glta: useToday() };
  useDrawsAtHand(outlook ? dueOn(days[world], outlook) : []);
  return null;
}
