/*
 * Shows the year and discipline selectors and writes a choice straight back through the setters of
 * the filter it is given. It holds no state of its own, so whatever shares that filter follows.
 */
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { DisziplinUmschalter } from "@/matches/discipline-switch";
import { FilterSelect } from "@/ui/view-kit/filter";
import type { AnalysisFilter } from "./types";
import { ALLE_JAHRE } from "./years";

/** The year and the discipline that all pages of the analysis share. */
export function AnalyseFilterZeile({ f }: { f: AnalysisFilter }) {
  const t = useT();
  // While dzVerfuegbar is null the available disciplines are not known yet, and the switch is
  // marked as not ready.
  const { gewaehltesJahr: jahr, jahre, setJahr, dz, dzVerfuegbar, setDisziplin } = f;
  const labelOf = (year: string) => (year === ALLE_JAHRE ? t("va.analyse.filter.alleJahre") : year);
  // The chosen year is added because it may be absent from jahre, for instance when a link named
  // it. With 2019 chosen and matches in 2024 and 2025, the options are "alle", 2025, 2024, 2019.
  // The Set removes duplicates, which the sort below relies on, as its comparison has no case for
  // equal values.
  const years = new Set([ALLE_JAHRE, jahr, ...jahre]);
  return (
    <View className="flex-row flex-wrap items-center justify-between gap-3">
      <FilterSelect
        active
        raster
        label={labelOf(jahr)}
        title={t("va.analyse.filter.jahrTitel")}
        options={[...years].sort(newestFirst).map((value) => ({ value, label: labelOf(value) }))}
        value={jahr}
        onChange={setJahr}
      />
      <DisziplinUmschalter
        mitAlle
        disziplin={dz}
        onDisziplin={setDisziplin}
        verfuegbar={dzVerfuegbar ?? undefined}
        bereit={dzVerfuegbar !== null}
        accessibilityLabel={t("va.analyse.filter.disziplinTitel")}
      />
    </View>
  );
}

/** "alle" stands before the years. */
const newestFirst = (a: string, b: string) => (a < b ? 1 : -1);
