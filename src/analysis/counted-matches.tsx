/*
 * Shows the matches that a figure was counted from, either below a row that folds or below a group
 * of tiles. Callers hand over a function instead of a list, and it runs when CountedMatches
 * renders, so a closed group of tiles does not compute its matches. From there the matches are put
 * in order, split into years and drawn as cards through WhenNear.
 */
import { useState } from "react";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { PartieKarte } from "@/matches/card/match-card";
import { ausErgebniszeile } from "@/matches/card/result-card";
import type { MyMatch } from "@/matches/history/my-match";
import { chronologisch } from "@/matches/history/order";
import { type OwnPlayerRef, useIch } from "@/matches/use-own-identity";
import { JahresAufklapper } from "@/players/oetv/year-folding";
import { ZahlKachel } from "@/ui/charts/number-tile";
import { GTxt } from "@/ui/glass/glass-text";
import { WhenNear } from "@/ui/primitives/when-near";
import { FoldRow } from "@/ui/view-kit/fold-row";

/**
 * Handed to WhenNear as the height of each card, so it should stay close to what a card really
 * takes.
 */
const CARD_HEIGHT = 170;

export interface CountedMatchesProps {
  /** Asked for only once they are shown. */
  matches: () => readonly MyMatch[];
  /**
   * Whose side the result cards are drawn from.
   */
  ich: OwnPlayerRef;
}

/** The matches behind a figure, newest first. */
export function CountedMatches({ matches, ich }: CountedMatchesProps) {
  // The place is fixed before the years are split and serves as the React key, so it is unique
  // over the whole list.
  const rows = chronologisch(matches()).map((match, place) => ({ match, place }));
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

export interface CountedFigure {
  /**
   * Also the React key and the mark of the open tile, so labels must differ within a group.
   */
  label: string;
  wert: string;
  sub?: string;
  /** A figure that was counted from matches unfolds them. */
  matches?: CountedMatchesProps["matches"];
}

/** Figures side by side, as long as their labels have room. One at a time shows its matches below them. */
export function CountedFigures({ figures }: { figures: readonly CountedFigure[] }) {
  const ich = useIch();
  // Holds the label of the open tile, or null. One value for the group is what closes a tile when
  // another opens.
  const [open, setOpen] = useState<string | null>(null);
  // Looked up anew on each render: if the open figure disappears or loses its matches, nothing is
  // unfolded.
  const shown = figures.find(({ label }) => label === open)?.matches;
  return (
    <View className="gap-3">
      <View className="flex-row flex-wrap gap-3">
        {figures.map(({ matches, ...figure }) => {
          // A figure without matches gets undefined for both expanded and onPress, so its tile has
          // nothing to open. Pressing the open tile sets null and closes it.
          const expanded = figure.label === open;
          return (
            <View key={figure.label} className="min-w-[164px] flex-1 flex-row">
              <ZahlKachel
                {...figure}
                expanded={matches && expanded}
                onPress={matches && (() => setOpen(expanded ? null : figure.label))}
              />
            </View>
          );
        })}
      </View>
      {shown ? <CountedMatches key={open} matches={shown} ich={ich} /> : null}
    </View>
  );
}
