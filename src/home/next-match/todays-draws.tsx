import type { Outlook } from "@/draw-matches/load-next-match";
import type { FixtureAnchor } from "@/draw-matches/own-recording";
import { heuteLokal } from "@/i18n/formats";
import { useDrawsAtHand } from "@/recording/setup/use-draws-at-hand";
import type { AppWorld } from "@/session/types";
import { useNaechstesMatch } from "./use-next-match";

/** The matches that may be recorded today; one without a time may be as well. */
const dueToday = ({ vorschlaege }: Outlook): FixtureAnchor[] =>
  vorschlaege.flatMap(({ startbar, tag, kontext }) =>
    startbar && kontext && (tag ?? heuteLokal()) === heuteLokal() ? kontext : [],
  );

/** Prepares the phone for the court while it still has a connection. Shows nothing. */
export function TodaysDraws({ world }: { world: AppWorld }) {
  const outlook = useNaechstesMatch(world);
  useDrawsAtHand(outlook ? dueToday(outlook) : []);
  return null;
}
