import { tagPlus } from "@/common/days";
import type { Outlook } from "@/draw-matches/load-next-match";
import type { FixtureAnchor } from "@/draw-matches/own-recording";
import { useToday, useViennaToday } from "@/i18n/use-today";
import { useDrawsAtHand } from "@/recording/setup/use-draws-at-hand";
import type { AppWorld } from "@/session/types";
import { useNaechstesMatch } from "./use-next-match";

/** The matches that may be recorded until tomorrow: who comes early has last looked the evening before. */
const dueFrom = (today: string, { vorschlaege }: Outlook): FixtureAnchor[] =>
  vorschlaege.flatMap(({ startbar, tag, kontext }) =>
    startbar && kontext && (tag ?? today) <= (tagPlus(today, 1) ?? today) ? kontext : [],
  );

/** Prepares the phone for the court while it still has a connection. Shows nothing. */
export function NextDraws({ world }: { world: AppWorld }) {
  const outlook = useNaechstesMatch(world);
  const days = { itn: useViennaToday(), glta: useToday() };
  useDrawsAtHand(outlook ? dueFrom(days[world], outlook) : []);
  return null;
}
