import { PartieKarte } from "@/matches/card/match-card";
import { ausErgebniszeile } from "@/matches/card/result-card";
import type { MyMatch } from "@/matches/history/my-match";
import { chronologisch } from "@/matches/history/order";
import type { OwnPlayerRef } from "@/matches/use-own-identity";
import { JahresAufklapper } from "@/players/oetv/year-folding";
import { WhenNear } from "@/ui/primitives/when-near";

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
