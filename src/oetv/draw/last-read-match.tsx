import { unterzeile } from "@/federation/dates";
import type { OetvDrawMatchRow } from "@/federation/types";
import { useT } from "@/i18n/provider";
import { LastRead } from "@/loading/last-read";
import { fixtureTimeText } from "@/recording/fixtures/termin-text";
import { GTxt } from "@/ui/glass/glass-text";
import { Panel } from "@/ui/view-kit/panel";
import { drawMatchKey } from "./known-match";

/** When and where a match of a draw is and who meets in it, as far as the device remembers. */
export function LastReadDrawMatch({ tournamentId, matchKey }: { tournamentId: string; matchKey: string }) {
  const t = useT();
  return (
    <LastRead<OetvDrawMatchRow> title={t("va.geplant.titel")} of={drawMatchKey(tournamentId, matchKey)}>
      {({ scheduled, side1_names, side2_names, court_name, location_name, competition }) => (
        <Panel className="gap-1">
          <GTxt variant="vaMeta">{fixtureTimeText({ welt: "oetv", ansetzung: scheduled }, t)}</GTxt>
          <GTxt variant="vaRow">
            {[side1_names, side2_names]
              .map((names) => names?.join(" / ") || t("draw.gegnerOffen"))
              .join(" – ")}
          </GTxt>
          <GTxt variant="vaSub">{unterzeile(competition, court_name, location_name)}</GTxt>
        </Panel>
      )}
    </LastRead>
  );
}
