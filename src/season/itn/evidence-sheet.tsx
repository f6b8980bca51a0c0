/*
 * Shows the matches behind a figure in a layer over the page, as cards under month headings.
 * Whoever holds the evidence controls the layer: a value opens it, null closes it, and onClose
 * asks the holder to clear it.
 */
import type { OetvMatchRow } from "@/federation/types";
import { useI18n } from "@/i18n/provider";
import { PartieKarte } from "@/matches/card/match-card";
import { ausErgebniszeile } from "@/matches/card/result-card";
import { fromTour } from "@/matches/history/my-match";
import { mitMonatsKoepfen } from "@/matches/tour-stats/by-month";
import { MonatsKopf } from "@/matches/tour-stats/month-heading";
import { oetvToTourMatch } from "@/matches/tour-stats/tour-match";
import { useIch } from "@/matches/use-own-identity";
import { AppBar } from "@/ui/kit/app-bar";
import { Layer } from "@/ui/kit/layer";
import { Screen } from "@/ui/kit/screen";
import { WhenNear } from "@/ui/primitives/when-near";

const EDGES = ["top", "bottom"] as const;
/**
 * Height handed to WhenNear for a card; the card itself comes from a function, so building it can
 * wait until it is needed.
 */
const CARD_HEIGHT = 170;

/** The matches behind a figure. */
export interface Evidence {
  titel: string;
  zeilen: readonly OetvMatchRow[];
}

export type ShowEvidence = (evidence: Evidence) => void;

export function EvidenceSheet({ evidence, onClose }: { evidence: Evidence | null; onClose: () => void }) {
  // The content has to cope with null evidence too: the title is then undefined and the list
  // empty.
  return (
    <Layer aria-label={evidence?.titel} open={evidence !== null} onClose={onClose}>
      <Screen glass edges={EDGES}>
        <AppBar title={evidence?.titel} onClose={onClose} />
        <Screen scroll edges={[]} contentClassName="gap-3">
          <Matches rows={evidence?.zeilen ?? []} />
        </Screen>
      </Screen>
    </Layer>
  );
}

function Matches({ rows }: { rows: readonly OetvMatchRow[] }) {
  const { lang } = useI18n();
  const ich = useIch();
  // The result mixes two kinds of entries, told apart by art: a month heading, or a match whose
  // row is converted step by step into what the card takes.
  return mitMonatsKoepfen(rows, ({ played_on }) => played_on).map((entry) =>
    entry.art === "monat" ? (
      <MonatsKopf key={entry.key} datum={entry.datum} className="pt-2" />
    ) : (
      <WhenNear key={entry.key} height={CARD_HEIGHT}>
        {() => <PartieKarte karte={ausErgebniszeile(fromTour(oetvToTourMatch(entry.zeile, lang)), ich)} />}
      </WhenNear>
    ),
  );
}
