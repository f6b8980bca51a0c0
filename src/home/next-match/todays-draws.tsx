import { heuteLokal } from "@/i18n/formats";
import type { FixtureAnchor } from "@/recording/fixtures/own-recording";
import { useDrawsAtHand } from "@/recording/setup/use-draws-at-hand";
import type { AppWorld } from "@/shell/types";
import type { Outlook } from "./load-next-match";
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
