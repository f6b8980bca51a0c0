/*
 * Draws what stands above a list of the user's matches: a panel with wins and losses, rate and
 * number played, a row of chips to pick a year, and a placeholder for both. Nothing here keeps
 * state of its own. The matches and the chosen year come in as props, and a tap on a chip reports
 * its choice to the caller, who has to pass the new year back in.
 */
import { ScrollView, View } from "react-native";
import { fmtProzent } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { SelectChip } from "@/ui/kit/select-chip";
import { StatInline } from "@/ui/view-kit/figures";
import { Panel } from "@/ui/view-kit/panel";
import { Skelett, SkelettBalken, SkelettKarte } from "@/ui/view-kit/skeleton";
import { DiscardsNote } from "../history/discards-note";
import type { MyMatch } from "../history/my-match";
import { discardedIn, recordOf, siegquote } from "../history/scope";

export function ResultsRecord({ matches }: { matches: readonly MyMatch[] }) {
  const { t, lang } = useI18n();
  const record = recordOf(matches);
  // Null when there is no rate to tell; the panel then shows a dash in place of a percentage.
  const quote = siegquote(record);
  return (
    <Panel>
      <StatInline
        divider={false}
        items={[
          { value: `${record.wins}–${record.losses}`, label: t("myResults.record") },
          { value: quote === null ? "—" : fmtProzent(quote, lang), label: t("myResults.rate") },
          { value: String(record.played), label: t("stats.played", { n: record.played }) },
        ]}
      />
      <DiscardsNote n={discardedIn(matches)} />
    </Panel>
  );
}

/** Keeps the room of the record, and of the years when the device has matches of one only. */
export const HeaderSkeleton = ({ withYears }: { withYears: boolean }) => (
  <Skelett>
    <SkelettKarte hoehe={73} radius="panel" />
    {withYears ? <SkelettBalken breite="60%" hoehe={36} /> : null}
  </Skelett>
);

export interface YearsProps {
  /**
   * Without duplicates, since each year is also the React key of its chip.
   */
  jahre: readonly string[];
  /** Null for all of them. */
  jahr: string | null;
  onJahr: (jahr: string | null) => void;
}

export function Years({ jahre, jahr, onJahr }: YearsProps) {
  const t = useT();
  // With one year or none there is nothing to choose. From two years on there is a chip for each,
  // after the one for all.
  if (jahre.length < 2) return null;
  return (
    // As high as the chips are to the touch, of which the list would cut off the rim.
    <View className="-mx-4 -my-1">
      <ScrollView
        horizontal
        contentContainerClassName="gap-2 px-4 py-1"
        showsHorizontalScrollIndicator={false}
      >
        <SelectChip label={t("myResults.all")} selected={jahr === null} onPress={() => onJahr(null)} />
        {jahre.map((year) => (
          <SelectChip key={year} label={year} selected={year === jahr} onPress={() => onJahr(year)} />
        ))}
      </ScrollView>
    </View>
  );
}
