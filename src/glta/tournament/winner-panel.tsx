/*
 * Shows a tournament's winners in one card, grouped by discipline and gender. Winners takes the
 * raw rows through winnerGroups and passes the groups to WinnerPanel, which titles them and cleans
 * the names. When no group results, Winners decides between showing nothing and saying that no
 * details are published.
 */
import { useRouter } from "expo-router";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { useT } from "@/i18n/provider";
import type { TextKey } from "@/i18n/translate";
import { gltaSpielerZiel } from "@/matches/card/glta-card";
import { GTxt } from "@/ui/glass/glass-text";
import { EmptyState } from "@/ui/kit/states";
import { ListCard } from "@/ui/view-kit/list-card";
import { SectionRow } from "@/ui/view-kit/section-header";
import { NameLine, type NameLineProps } from "../name-line";
import type { GltaTournamentData } from "./load-tournament";
import { cleanName, type WinnerGroup, winnerGroups } from "./winners";

const DISCIPLINES = { singles: "tourStats.singles", doubles: "tourStats.doubles" } as const;
const GENDERS = {
  men: "gw.genderMen",
  women: "gw.genderWomen",
  mixed: "gw.genderMixed",
  ag: "gw.genderAg",
} as const;

/**
 * Doubles for women gives two keys, which the panel joins into one title. A label that told only
 * one of the two gives one key, and one that told neither falls back to "gw.genderOther", so a
 * group is never without a title.
 */
function titleKeys({ disziplin, geschlecht }: WinnerGroup): TextKey[] {
  const keys: TextKey[] = [];
  if (disziplin) keys.push(DISCIPLINES[disziplin]);
  if (geschlecht) keys.push(GENDERS[geschlecht]);
  return keys.length > 0 ? keys : ["gw.genderOther"];
}

interface WinnerPanelProps {
  gruppen: readonly WinnerGroup[];
  onPlayer: NonNullable<NameLineProps["onPlayer"]>;
}

/**
 * Discipline and gender make a sufficient key, as winnerGroups returns each pair at most once.
 * Winner rows bring names without a guid, so each person is handed on with guid null. A line
 * without a division shows the event's full label instead.
 */
function WinnerPanel({ gruppen, onPlayer }: WinnerPanelProps) {
  const t = useT();
  return (
    <ListCard>
      {gruppen.map((gruppe) => (
        <View key={`${gruppe.disziplin} ${gruppe.geschlecht}`} className="px-4 py-3">
          <GTxt variant="label" accessibilityRole="header">
            {dotted(...titleKeys(gruppe).map((key) => t(key)))}
          </GTxt>
          {gruppe.zeilen.map(({ row_idx, division, event, players }, i) => (
            <View key={row_idx} className={`py-2 ${i > 0 ? "border-gline-hair border-t" : ""}`}>
              <GTxt variant="vaSub">{division ?? event}</GTxt>
              <View className="flex-row">
                <NameLine
                  people={players.map((name) => ({ name: cleanName(name), guid: null }))}
                  onPlayer={onPlayer}
                />
              </View>
            </View>
          ))}
        </View>
      ))}
    </ListCard>
  );
}

/** Who won, or a word about a tournament of which nothing is published. */
export function Winners({ data, guid }: { data: GltaTournamentData; guid: string }) {
  const t = useT();
  const router = useRouter();
  const { events, draws, winners } = data;
  const gruppen = winnerGroups(winners);
  if (gruppen.length > 0) {
    return (
      <View>
        <SectionRow title={t("gw.winnersTitle")} />
        <WinnerPanel gruppen={gruppen} onPlayer={(person) => router.push(gltaSpielerZiel(person, guid))} />
      </View>
    );
  }
  // The message is for a tournament with nothing to show at all. Winner rows with players but
  // without a first place also count as something published, so they suppress it although no panel
  // appears.
  if (events.length > 0 || draws.length > 0 || winners.some(({ players }) => players?.length)) return null;
  return (
    <EmptyState
      inline
      tone="neutral"
      icon="tournament"
      title={t("gw.noDetailsTitle")}
      body={t("gw.noDetailsBody")}
    />
  );
}
