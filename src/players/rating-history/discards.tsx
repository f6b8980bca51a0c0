/*
 * Shows a panel about the results a player has had discarded: a verdict on how often it happens,
 * and the matches themselves behind a row that opens. Both come from the same history but stand
 * independently, so either can appear without the other. The matches are handed to
 * JahresAufklapper with their playing dates.
 */
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import type { EventTournamentRef } from "@/matches/dossier/match-links";
import { bilanzAusZeilen, type DiscardBalance, istGestrichen } from "@/matches/history/discard-balance";
import { GTxt } from "@/ui/glass/glass-text";
import { useTextInk } from "@/ui/theme/readable-colours";
import { Panel } from "@/ui/view-kit/panel";
import { SiegchanceZeile } from "@/ui/view-kit/win-chance-row";
import { matchKeyOf, PlayerMatchCard } from "../oetv/player-matches";
import { JahresAufklapper } from "../oetv/year-folding";
import type { OpponentDossier } from "../opponents/load-opponent";

export interface DiscardsProps {
  d: OpponentDossier;
  turnierZiele: EventTournamentRef;
}

/** How often the player takes results out of the rating, and which ones. */
export function Discards({ d, turnierZiele }: DiscardsProps) {
  const t = useT();
  const balance = bilanzAusZeilen(d.history);
  const discarded = d.history.filter(istGestrichen);
  // The panel goes only when there is neither a verdict nor a match to list. A player with one
  // discarded match but no verdict still gets the list.
  if (balance.einordnung === null && discarded.length === 0) return null;
  return (
    <Panel className="gap-2">
      <StreichquoteZeile {...balance} />
      {discarded.length > 0 ? (
        <SiegchanceZeile
          icon="format-strikethrough-variant"
          label={t("streichquote.welche", { k: discarded.length })}
          divider={false}
        >
          <JahresAufklapper
            zeilen={discarded}
            datumVon={({ played_on }) => played_on}
            render={(row) => (
              <PlayerMatchCard key={matchKeyOf(row)} row={row} player={d} turnierZiele={turnierZiele} />
            )}
          />
        </SiegchanceZeile>
      ) : null}
    </Panel>
  );
}

/** Says nothing about players with too few losses to tell. */
function StreichquoteZeile({ einordnung, quote, gestrichen: k, niederlagen: n }: DiscardBalance) {
  const t = useT();
  const ink = useTextInk();
  // Both values are tested because the text key needs einordnung and the percentage needs quote;
  // Discards itself checks only the former.
  if (einordnung === null || quote === null) return null;
  // Without discards this is false and the verdict stands alone. Otherwise the share becomes a
  // whole percentage: a quote of 0.254 gives p = 25.
  const count = k > 0 && t("streichquote.zahl", { k, n, p: Math.round(quote * 100) });
  return (
    <View className="gap-0.5">
      <GTxt variant="vaMeta">{t("streichquote.titel")}</GTxt>
      <GTxt variant="vaRow">
        {t(`streichquote.wort_${einordnung}`)}
        <GTxt variant="vaSub" style={{ color: ink(0.6) }}>
          {count ? ` · ${count}` : ""}
        </GTxt>
      </GTxt>
      <GTxt variant="vaSub">
        {t(einordnung === "nie" ? "streichquote.hinweisNie" : "streichquote.hinweis")}
      </GTxt>
    </View>
  );
}
