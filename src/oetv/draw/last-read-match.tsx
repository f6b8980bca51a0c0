import { unterzeile } from "@/federation/dates";
import type { OetvDrawMatchRow } from "@/federation/types";
import { useT } from "@/i18n/provider";
import { LastRead } from "@/loading/last-read";
import { MatchEssentials } from "@/recording/fixtures/match-essentials";
import { fixtureTimeText } from "@/recording/fixtures/termin-text";
import { drawMatchKey } from "./known-match";

/** A match of a draw, as far as the device remembers. */
export function LastReadDrawMatch({ tournamentId, matchKey }: { tournamentId: string; matchKey: string }) {
  const t = useT();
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
