import type { DisziplinWahl, Verfuegbarkeit } from "@/federation/discipline";
import type { OetvMatchRow } from "@/federation/types";
import type { MyMatch } from "@/matches/history/my-match";
import type { GltaTitle, TourMatch } from "@/matches/tour-stats/types";
import type { AppWorld, MatchSource, StatScope } from "@/session/types";
import type { MatchRow } from "@/store/types";

/** What the analysis is made from. Null: not known yet. */
export interface AnalysisData {
  alle: MyMatch[] | null;
  /** The user's matches as the ÖTV has them. */
  verband: OetvMatchRow[];
  titel: GltaTitle[] | null;
  tour: TourMatch[] | null;
  /** How many results can still be discarded. */
  offeneStreichungen: number;
  meineItn: number | null;
  /** The ITN that the last matches were worth, and the official one beside it. */
  formWie: { wie: number; amtlich: number } | null;
  gltaVerknuepft: boolean;
  /** Which source of the matches could not be read. */
  quellenFehler: Record<MatchSource, boolean>;
  /** There is no match, and at least one source could not be asked. */
  nichtErreicht: boolean;
  neuLaden: () => void;
}

export interface AnalysisRecord {
  siege: number;
  niederlagen: number;
  partien: number;
  quote: number | null;
}

/** What a figure was counted from. */
export type CountBasis =
  | { art: "leer"; jahr: string | null; disziplin: DisziplinWahl }
  | { art: AppWorld; anzahl: number; disziplin: DisziplinWahl };

/** The matches that the user looks at, by world, year and discipline. */
export interface AnalysisFilter {
  welt: AppWorld;
  heute: string;
  geltend: StatScope;
  weltNichtErreicht: boolean;
  /** "2026" or "alle". */
  jahr: string;
  /** The year just chosen: its matches follow in a moment. */
  gewaehltesJahr: string;
  jahre: string[];
  setJahr: (jahr: string) => void;
  dz: DisziplinWahl;
  dzVerfuegbar: Verfuegbarkeit | null;
  setDisziplin: (dz: DisziplinWahl) => void;
  weltPartien: MyMatch[];
  imJahr: MyMatch[];
  auswahl: MyMatch[];
  basis: CountBasis;
  bilanz: AnalysisRecord;
}

export interface DrillDownProps {
  f: AnalysisFilter;
  daten: AnalysisData;
  lokale: readonly MatchRow[];
  lokaleLaden: boolean;
  /** Says where a section begins, for links that lead to it. */
  onLage: (abschnitt: string, y: number) => void;
}
