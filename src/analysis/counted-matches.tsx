import { useState } from "react";
import { useT } from "@/i18n/provider";
import { PartieKarte } from "@/matches/card/match-card";
import { ausErgebniszeile } from "@/matches/card/result-card";
import type { MyMatch } from "@/matches/history/my-match";
import { chronologisch } from "@/matches/history/order";
import { type OwnPlayerRef, useIch } from "@/matches/use-own-identity";
import { JahresAufklapper } from "@/players/oetv/year-folding";
import { GTxt } from "@/ui/glass/glass-text";
import { WhenNear } from "@/ui/primitives/when-near";
import { FoldRow } from "@/ui/view-kit/fold-row";

const CARD_HEIGHT = 170;

export interface CountedMatchesProps {
  matches: readonly MyMatch[];
  ich: OwnPlayerRef;
}

/** The matches behind a figure, newest first. */
export function CountedMatches({ matches, ich }: CountedMatchesProps) {
  const rows = chronologisch(matches).map((match, place) => ({ match, place }));
  return (
    <JahresAufklapper
      zeilen={rows}
      datumVon={({ match }) => match.playedOn}
      render={({ match, place }) => (
        <WhenNear key={place} height={CARD_HEIGHT}>
          {() => <PartieKarte karte={ausErgebniszeile(match, ich)} />}
        </WhenNear>
      )}
    />
  );
}

/** Unfolds the matches that the figures above it were counted from. */
export function MatchesFold({ matches }: Pick<CountedMatchesProps, "matches">) {
  const t = useT();
  const ich = useIch();
  const [open, setOpen] = useState(false);
  return (
    <FoldRow
      open={open}
      onToggle={setOpen}
      head={
        <GTxt variant="vaSub" className="flex-1 text-right font-manrope-bold">
          {t(open ? "va.analyse.gegner.partienVerbergen" : "va.analyse.gegner.partienZeigen")}
        </GTxt>
      }
    >
      <CountedMatches matches={matches} ich={ich} />
    </FoldRow>
  );
}
