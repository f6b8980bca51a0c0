import { unterzeile } from "@/federation/dates";
import { useT } from "@/i18n/provider";
import { LastRead } from "@/loading/last-read";
import type { GltaFixtureContext } from "@/recording/fixtures/load-glta-fixture";
import { MatchEssentials } from "@/recording/fixtures/match-essentials";
import { fixtureTimeText } from "@/recording/fixtures/termin-text";
import type { GltaFixtureRef } from "@/store/types";
import { gltaTerminOf } from "./glta-match";
import { matchKey } from "./known-draw";

/** A match of a draw, as far as the device remembers. */
export function LastReadMatch({ fixture }: { fixture: GltaFixtureRef }) {
  const t = useT();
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
