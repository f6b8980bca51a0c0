/*
 * Shows the essentials of a match from what the device has kept of it. It reads under the key that
 * `loadDrawMatch` stores with, so the two must go on sharing `matchKey`. The time text comes from
 * the same request as on the full page.
 */
import type { GltaFixtureContext } from "@/draw-matches/load-glta-fixture";
import { MatchEssentials } from "@/draw-matches/match-essentials";
import { fixtureTimeText } from "@/draw-matches/termin-text";
import { unterzeile } from "@/i18n/dates";
import { useT } from "@/i18n/provider";
import type { GltaFixtureRef } from "@/store/types";
import { LastRead } from "@/ui/loading/last-read";
import { gltaTerminOf } from "./glta-match";
import { matchKey } from "./known-draw";

/** A match of a draw, as far as the device remembers. */
export function LastReadMatch({ fixture }: { fixture: GltaFixtureRef }) {
  const t = useT();
  // The bottom side can be null, and its names are undefined then; the top side is present in each
  // row.
  return (
    <LastRead<GltaFixtureContext> title={t("va.geplant.titel")} of={matchKey(fixture)}>
      {({ match, tournament }) => (
        <MatchEssentials
          when={fixtureTimeText(gltaTerminOf(match, tournament), t)}
          sides={[match.side_top.names, match.side_bottom?.names]}
          where={unterzeile(match.draw_label, match.court, tournament.title, tournament.city)}
        />
      )}
    </LastRead>
  );
}
