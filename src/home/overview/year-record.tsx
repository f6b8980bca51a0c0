/*
 * Draws a year's record as one row a discipline, with matches, wins to losses and win rate, and a
 * note on discarded results below. The rows come from the list of disciplines and not from the
 * record, so their number is the same before and after the record arrives.
 */
import { sum } from "@/common/numbers";
import { DISZIPLINEN, type Disziplin } from "@/federation/discipline";
import { fmtProzent } from "@/i18n/formats";
import { useI18n } from "@/i18n/provider";
import { DiscardsNote } from "@/matches/history/discards-note";
import { OHNE_WERT } from "@/ui/display";
import { StatInline } from "@/ui/view-kit/figures";
import type { YearRecord } from "./figures";

/**
 * Looked up by discipline, so a further one needs its label here.
 */
const YEAR_LABELS = {
  einzel: "va.ueberblick.hero.einzelJahr",
  doppel: "va.ueberblick.hero.doppelJahr",
} as const;

export interface RecordRowsProps {
  /** Undefined while it is not known. */
  bilanz: YearRecord | undefined;
  jahr: number;
  disziplinen?: readonly Disziplin[];
  /** A line above the first row, too. */
  linie?: boolean;
  /** Results may be discarded: the line that says so has its room from the start. */
  hasDiscards?: boolean;
}

/** One row of figures a discipline. */
export function BilanzZeilen({
  bilanz,
  jahr,
  disziplinen = DISZIPLINEN,
  linie = true,
  hasDiscards = false,
}: RecordRowsProps) {
  const { t, lang } = useI18n();
  const rows = disziplinen.map((disziplin, i) => {
    // Undefined until the record is known, which turns each figure into OHNE_WERT. The rate does
    // the same for a null quote, while a quote of 0 is printed as a figure.
    const record = bilanz?.[disziplin];
    // Spoken in place of the bare "3 : 1", which does not tell wins from losses.
    const siege = record && [t("va.gemeinsam.sieg"), record.siege].join(" ");
    const niederlagen = record && [t("va.gemeinsam.niederlage"), record.niederlagen].join(" ");
    return (
      <StatInline
        key={disziplin}
        divider={linie || i > 0}
        items={[
          { value: record ? String(record.partien) : OHNE_WERT, label: t(YEAR_LABELS[disziplin], { jahr }) },
          {
            value: record ? `${record.siege} : ${record.niederlagen}` : OHNE_WERT,
            label: t("va.ueberblick.hero.siegeNiederlagen"),
            accessibilityLabel: record && `${siege}, ${niederlagen}`,
          },
          {
            value: record?.quote == null ? OHNE_WERT : fmtProzent(record.quote, lang),
            label: t("va.ueberblick.hero.siegquote"),
          },
        ]}
      />
    );
  });
  return (
    <>
      {rows}
      <DiscardsNote
        n={sum(disziplinen.map((disziplin) => bilanz?.[disziplin].gestrichen ?? 0))}
        keepsRoom={hasDiscards}
      />
    </>
  );
}
