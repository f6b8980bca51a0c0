/*
 * Lists the players of a doubles match, team P1 above team P2, each with a name, a line of shots
 * and a line about the serve. Team matches members with names by position and adds how much of the
 * play was attributed to a person; PersonRow builds the two lines from the counters of one player.
 */
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { totalUnforced, totalWinners } from "@/engine/stats";
import type { PersonStatCounters, PersonStats, TeamPersonStats } from "@/engine/types";
import { fmtProzent, zusammen } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { OHNE_WERT } from "@/ui/display";
import { Divider } from "@/ui/kit/surfaces";
import { Txt } from "@/ui/kit/text";
import { pct } from "./comparison";

export interface PersonBreakdownProps {
  persons: PersonStats;
  /**
   * In the order of the team's members, as the name at index 0 goes to the first of them. A
   * missing or empty name shows as OHNE_WERT.
   */
  namesA: readonly string[];
  namesB: readonly string[];
}

/** What each player of a doubles match did. */
export function PersonBreakdown({ persons: { perTeam }, namesA, namesB }: PersonBreakdownProps) {
  return (
    <View className="gap-3">
      <Team team={perTeam.P1} names={namesA} />
      <Divider />
      <Team team={perTeam.P2} names={namesB} />
    </View>
  );
}

function Team({ team, names }: { team: TeamPersonStats; names: readonly string[] }) {
  const t = useT();
  // The caption needs something attributable: 18 attributed of 24 give 75, while a whole of zero
  // would read as no coverage at all.
  const { members, attributed, attributable } = team;
  return (
    <View className="gap-2.5">
      {members.map((person, i) => (
        <PersonRow key={i} name={names[i] || OHNE_WERT} person={person} />
      ))}
      {attributable > 0 ? (
        <Txt variant="caption">{t("stats.coverage", { pct: pct(attributed, attributable) })}</Txt>
      ) : null}
    </View>
  );
}

function PersonRow({ name, person }: { name: string; person: PersonStatCounters }) {
  const { t, lang } = useI18n();
  const { aces, doubleFaults, firstServeIn, firstServeTotal, servicePointsWon, servicePointsTotal } = person;
  const share = (part: number, whole: number) => fmtProzent(pct(part, whole), lang);
  // Put together without a condition, so zeros count here, unlike in the serve line.
  const shots = [
    zusammen(totalWinners(person), "W"),
    zusammen(totalUnforced(person), "UE"),
    zusammen(person.forcedErrors, "FE"),
  ];
  // A figure with nothing to count becomes false instead of a text. A player without any serve
  // figures gets OHNE_WERT for the whole line.
  const serve = [
    servicePointsTotal > 0 &&
      `${zusammen(t("stats.serveShort"), share(servicePointsWon, servicePointsTotal))} · ${servicePointsWon}/${servicePointsTotal}`,
    firstServeTotal > 0 && zusammen(t("stats.serveInShort"), share(firstServeIn, firstServeTotal)),
    aces > 0 && zusammen(aces, "Ace"),
    doubleFaults > 0 && zusammen(doubleFaults, "DF"),
  ];
  return (
    <View className="gap-0.5">
      <View className="flex-row flex-wrap items-baseline justify-between gap-x-3">
        <Txt variant="bodyStrong" className="shrink" numberOfLines={1}>
          {name}
        </Txt>
        <Txt variant="scoreSm">{dotted(...shots)}</Txt>
      </View>
      <Txt variant="caption">{dotted(...serve) || OHNE_WERT}</Txt>
    </View>
  );
}
