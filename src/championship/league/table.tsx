/*
 * Draws a group's table with one row per team and, against each opponent, either the result or the
 * chance of winning. Tabelle picks the meeting for a row with begegnungGegen, sets a labelled
 * divider where linieZwischen finds one, and passes both on to Row. Row shows the score once the
 * meeting has a result and the chance until then. Heading and rows share Cells, which keeps their
 * columns aligned.
 */
import { Fragment, type ReactNode } from "react";
import { View } from "react-native";
import { fmtProzent } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { Touchable } from "@/ui/primitives/touchable";
import { Panel } from "@/ui/view-kit/panel";
import { Pill } from "@/ui/view-kit/pill";
import { siegchanceAnzeige } from "@/ui/view-kit/win-chance";
import { katalogGeprueft } from "./competition";
import { Trennlinie } from "./divider";
import { ausSicht, endstandText, ergebnisDa, gespielt } from "./meeting-view";
import type { MeetingRow, StandingRow, TeamId } from "./rows";
import { ChanceKachel } from "./strength/chance-tile";
import { Endstand } from "./strength/final-score";
import { linieZwischen } from "./table-lines";

/** The meeting that counts against another team: the next one, else the last. */
export function begegnungGegen(
  meetings: readonly MeetingRow[],
  own: TeamId | null,
  opponent: TeamId,
): MeetingRow | null {
  // The own team's row has no meeting against itself, and without an own team there is nothing to
  // compare.
  if (!own || own === opponent) return null;
  const against = meetings.filter((meeting) => ausSicht(meeting, own).gegnerId === opponent);
  // Nothing is sorted here, so the meetings must come in order of date: the first unplayed one is
  // then the next, and the last entry the latest played. With a first leg played and a second one
  // open, the second is returned.
  return against.find((meeting) => !gespielt(meeting)) ?? against.at(-1) ?? null;
}

export interface TableProps {
  /**
   * In table order, because a divider depends on the row directly above.
   */
  zeilen: readonly StandingRow[];
  eigenesTeamId: TeamId | null;
  /** Those of the own team. */
  begegnungen: readonly MeetingRow[];
  fed?: string | null;
  /**
   * A team that is missing and one with null are treated alike: no chance is known.
   */
  chanceJeTeam?: ReadonlyMap<TeamId, number | null>;
  /**
   * Without it the rows are plain views that cannot be pressed.
   */
  onTeam?: (team: TeamId) => void;
}

/** A group's table, with what the own team may expect against each. */
export function Tabelle({ zeilen, eigenesTeamId, begegnungen, fed, chanceJeTeam, onTeam }: TableProps) {
  const t = useT();
  if (zeilen.length === 0) {
    return (
      <Panel>
        <GTxt variant="vaSub">{t("mm.liga.leer")}</GTxt>
      </Panel>
    );
  }
  // The loose comparison rules out undefined as well as null, while a chance of 0 still counts as
  // one.
  const hasChances = zeilen.some(({ team_id }) => chanceJeTeam?.get(team_id) != null);
  // A note on the chances comes first. Without any, the table explains their absence only if
  // katalogGeprueft does not hold for the federation.
  const note = hasChances ? "mm.liga.hinweisGespielt" : katalogGeprueft(fed) ? null : "mm.liga.ohneKatalog";
  return (
    <Panel className="py-3">
      <Cells
        name={<GTxt variant="vaMeta">{t("mm.liga.mannschaft")}</GTxt>}
        chance={<GTxt variant="vaMeta">{t("mm.liga.siegchance")}</GTxt>}
        points={<GTxt variant="vaMeta">{t("mm.liga.punkteKurz")}</GTxt>}
      />
      {zeilen.map((row, i) => {
        // The first row has nothing above it, so it gets no divider.
        const line = i === 0 ? null : linieZwischen(zeilen[i - 1]?.rise_fall_state, row.rise_fall_state);
        return (
          <Fragment key={row.team_id}>
            {line ? <Trennlinie label={t(`mm.liga.${line}`)} /> : null}
            <Row
              row={row}
              own={eigenesTeamId}
              meeting={begegnungGegen(begegnungen, eigenesTeamId, row.team_id)}
              chance={chanceJeTeam?.get(row.team_id) ?? null}
              hasLineAbove={i > 0 && !line}
              onPress={onTeam && (() => onTeam(row.team_id))}
            />
          </Fragment>
        );
      })}
      {note ? (
        <GTxt variant="vaSub" className="mt-2 border-gline-hair border-t pt-3">
          {t(note)}
        </GTxt>
      ) : null}
    </Panel>
  );
}

interface RowProps {
  row: StandingRow;
  own: TeamId | null;
  meeting: MeetingRow | null;
  chance: number | null;
  /**
   * False for the first row and also below a labelled divider, which would otherwise be doubled by
   * the hairline.
   */
  hasLineAbove: boolean;
  onPress?: () => void;
}

function Row({ row, own, meeting, chance, hasLineAbove, onPress }: RowProps) {
  const { t, lang } = useI18n();
  const { rank, team_id, team_name, points } = row;
  const isOurs = team_id === own;
  const isPlayed = meeting !== null && ergebnisDa(meeting);
  // Turns home and guest into own and other, so a 2:5 at an opponent's place reads as 5:2 for the
  // own team when it was the guest.
  const score = isPlayed ? ausSicht(meeting, own) : null;
  const cells = (
    <Cells
      rank={
        <GTxt variant="vaRow" style={{ fontVariant: ["tabular-nums"] }}>
          {rank}
        </GTxt>
      }
      name={
        <View className="flex-row flex-wrap items-center gap-x-2 gap-y-0.5">
          <GTxt variant="vaRow" className={`shrink ${isOurs ? "font-manrope-extrabold" : ""}`}>
            {team_name}
          </GTxt>
          {isOurs ? <Pill label={t("mm.liga.wir")} /> : null}
        </View>
      }
      chance={score ? <Endstand {...score} /> : isOurs ? null : <ChanceKachel chance={chance} />}
      points={<GTxt variant="vaValue">{points}</GTxt>}
    />
  );
  const className = `min-h-12 justify-center py-1 ${hasLineAbove ? "border-gline-hair border-t" : ""} ${isPlayed ? "opacity-75" : ""}`;
  // The spoken label and hint below are needed for the pressable row alone.
  if (!onPress) return <View className={className}>{cells}</View>;
  const shown = isOurs ? null : siegchanceAnzeige(chance);
  // Spoken as the hint: the final score if there is one, else the chance in per cent. It stays
  // empty for the own row and where no chance can be shown.
  const against = score
    ? endstandText(score.eigene, score.fremde)
    : shown && `${t("mm.liga.siegchance")} ${fmtProzent(shown.prozent, lang)}`;
  // Checks for null and not for falsy, so that 0 points are still read out.
  const spokenPoints = points === null ? null : `${t("mm.liga.punkteKurz")} ${points}`;
  return (
    <Touchable
      className={className}
      accessibilityLabel={vorlese(rank, team_name, spokenPoints)}
      accessibilityHint={against ?? undefined}
      onPress={onPress}
    >
      {cells}
    </Touchable>
  );
}

interface CellsProps {
  /**
   * The heading leaves it out; its column keeps the width all the same, so the names line up.
   */
  rank?: ReactNode;
  name: ReactNode;
  chance: ReactNode;
  points: ReactNode;
}

/**
 * The name takes the space that is left and may shrink below its content, so a long team name does
 * not push the chance and the points out of the row.
 */
const Cells = ({ rank, name, chance, points }: CellsProps) => (
  <View className="flex-row items-center gap-2">
    <View className="w-6">{rank}</View>
    <View className="min-w-0 flex-1">{name}</View>
    <View className="min-w-[64px] items-center">{chance}</View>
    <View className="min-w-7 items-end">{points}</View>
  </View>
);
