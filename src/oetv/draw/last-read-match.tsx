/*
 * Shows time, names and place of a draw match from the row kept on the device, found by tournament
 * id and match key.
 */
import { drawMatchKey } from "@/draw-matches/known-match";
import { MatchEssentials } from "@/draw-matches/match-essentials";
import { fixtureTimeText } from "@/draw-matches/termin-text";
import type { OetvDrawMatchRow } from "@/federation/types";
import { unterzeile } from "@/i18n/dates";
import { useT } from "@/i18n/provider";
import { LastRead } from "@/ui/loading/last-read";

/** A match of a draw, as far as the device remembers. */
export function LastReadDrawMatch({ tournamentId, matchKey }: { tournamentId: string; matchKey: string }) {
  const t = useT();
  // Only the scheduled time goes into the text: unlike in `DrawMatch`, the tournament's first and
  // last day are not loaded here.
  return (
    <LastRead<OetvDrawMatchRow> title={t("va.geplant.titel")} of={drawMatchKey(tournamentId, matchKey)}>
      {({ scheduled, side1_names, side2_names, court_name, location_name, competition }) => (
        <MatchEssentials
          when={fixtureTimeText({ welt: "oetv", ansetzung: scheduled }, t)}
          sides={[side1_names, side2_names]}
          where={unterzeile(competition, court_name, location_name)}
        />
      )}
    </LastRead>
  );
}
