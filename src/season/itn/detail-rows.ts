/*
 * Turns a season's contents into one flat list of rows, ready to be drawn from top to bottom.
 * Singles, doubles, team and tournaments each get a row in that fixed order, even when not played.
 * The team and tournament rows may be followed by two indented ones that split them by discipline.
 * The figures and matches come from the evidence, the texts from the translator passed in.
 */
import type { OetvMatchRow } from "@/federation/types";
import type { Translate } from "@/i18n/translate";
import type { WinLossRecord } from "@/store/local-matches";
import type { SeasonContents, SeasonEvidence, SeasonGroup } from "../report/types";

/** One part of a season with its record, and the matches that prove it. */
export interface SeasonDetailRow {
  key: string;
  label: string;
  /** Null: that part was not played. */
  bilanz: WinLossRecord | null;
  /**
   * Small text that goes with the record, here the number of competitions or tournaments.
   */
  zusatz: string | null;
  /**
   * Set only on the team row, and only when the season has no team part.
   */
  leerSatz: string | null;
  /** A part of the row above. */
  eingerueckt: boolean;
  /**
   * Title for the list of matches when the row is opened.
   */
  belegTitel: string;
  partien: readonly OetvMatchRow[];
}

type Words = Pick<SeasonDetailRow, "key" | "label" | "belegTitel"> & Partial<SeasonDetailRow>;

/**
 * The words are spread last so that they replace the defaults. Missing evidence, null or
 * undefined, gives a null record and an empty list, which tells the view that there is nothing to
 * open.
 */
const rowOf = (evidence: SeasonEvidence | null | undefined, words: Words): SeasonDetailRow => ({
  bilanz: evidence?.bilanz ?? null,
  partien: evidence?.partien ?? [],
  zusatz: null,
  leerSatz: null,
  eingerueckt: false,
  ...words,
});

export function detailRows(
  { einzel, doppel, mannschaft, turniere }: SeasonContents,
  jahr: number,
  t: Translate,
): SeasonDetailRow[] {
  const year = { jahr: String(jahr) };
  const belegEinzel = t("va.analyse.saison.belegEinzel", year);
  const belegDoppel = t("va.analyse.saison.belegDoppel", year);
  /** Only both together say more than the row above. */
  const parts = (key: string, group: SeasonGroup | null) =>
    group?.einzel && group.doppel
      ? [
          rowOf(group.einzel, {
            key: `${key}-unterEinzel`,
            label: t("va.analyse.saison.unterEinzel"),
            belegTitel: belegEinzel,
            eingerueckt: true,
          }),
          rowOf(group.doppel, {
            key: `${key}-unterDoppel`,
            label: t("va.analyse.saison.unterDoppel"),
            belegTitel: belegDoppel,
            eingerueckt: true,
          }),
        ]
      : [];
  // Order matters: an indented row carries no link to its parent and belongs to whatever stands
  // above it.
  return [
    rowOf(einzel, { key: "einzel", label: t("va.analyse.saison.einzel"), belegTitel: belegEinzel }),
    rowOf(doppel, { key: "doppel", label: t("va.analyse.saison.doppel"), belegTitel: belegDoppel }),
    rowOf(mannschaft?.gesamt, {
      key: "mannschaft",
      label: t("va.analyse.saison.mannschaft"),
      belegTitel: t("va.analyse.saison.belegMannschaft", year),
      zusatz: mannschaft && t("va.analyse.saison.bewerbe", { n: mannschaft.anzahl }),
      leerSatz: mannschaft ? null : t("va.analyse.saison.mannschaftLeer"),
    }),
    ...parts("mannschaft", mannschaft),
    rowOf(turniere?.gesamt, {
      key: "turniere",
      label: t("va.analyse.saison.turniere"),
      belegTitel: t("va.analyse.saison.belegTurniere", year),
      zusatz: turniere && t("va.analyse.saison.turniereZahl", { n: turniere.anzahl }),
    }),
    ...parts("turniere", turniere),
  ];
}
