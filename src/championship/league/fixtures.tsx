/*
 * Draws a panel of tappable rows, one for each meeting passed in, as one team sees it. Nothing is
 * loaded or sorted here: the rows keep the order of the array, and a press hands the whole meeting
 * back to the caller. Each row takes opponent and side from `ausSicht` and ends in the final score
 * once there is a result, otherwise in the chance handed down from the map.
 */
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { useI18n, useT } from "@/i18n/provider";
import { vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon } from "@/ui/kit/icon";
import { Touchable } from "@/ui/primitives/touchable";
import { useGlas } from "@/ui/theme/theme";
import { Panel } from "@/ui/view-kit/panel";
import { meetingDateText } from "./meeting-date";
import { ausSicht, endstandText, ergebnisDa } from "./meeting-view";
import type { MeetingId, MeetingRow, TeamId } from "./rows";
import { ChanceKachel } from "./strength/chance-tile";
import { Endstand } from "./strength/final-score";

export interface FixturesProps {
  begegnungen: readonly MeetingRow[];
  eigenesTeamId: TeamId | null;
  /**
   * A missing map, a missing entry and a stored null all reach the row as null.
   */
  chanceJeBegegnung?: ReadonlyMap<MeetingId, number | null>;
  onBegegnung: (meeting: MeetingRow) => void;
}

/** A team's meetings with their results, or the chances in them. */
export function Spielplan({ begegnungen, eigenesTeamId, chanceJeBegegnung, onBegegnung }: FixturesProps) {
  const t = useT();
  // Past this check `eigenesTeamId` is a real id, which the rows need to pick a side.
  if (!eigenesTeamId || begegnungen.length === 0) {
    return (
      <Panel>
        <GTxt variant="vaSub">{t("mm.spielplan.leer")}</GTxt>
      </Panel>
    );
  }
  return (
    <Panel className="py-1">
      {begegnungen.map((meeting) => (
        <Row
          key={meeting.meeting_id}
          meeting={meeting}
          teamId={eigenesTeamId}
          chance={chanceJeBegegnung?.get(meeting.meeting_id) ?? null}
          onPress={() => onBegegnung(meeting)}
        />
      ))}
      <GTxt variant="vaSub" className="py-3">
        {t("mm.spielplan.hinweis")}
      </GTxt>
    </Panel>
  );
}

interface RowProps {
  meeting: MeetingRow;
  teamId: TeamId;
  chance: number | null;
  onPress: () => void;
}

function Row({ meeting, teamId, chance, onPress }: RowProps) {
  const { t, lang } = useI18n();
  const { tinte } = useGlas();
  const { gegner, heim, eigene, fremde } = ausSicht(meeting, teamId);
  // Two counts of 0 or null are no result, so such a row keeps its chance even after its date.
  const isPlayed = ergebnisDa(meeting);
  const label = dotted(gegner, t(heim ? "mm.heim" : "mm.auswaerts"));
  // Only null falls back to the round's name; a round 0 would still be shown by number.
  const round =
    meeting.round_no === null ? meeting.round_name : t("mm.spielplan.runde", { n: meeting.round_no });
  const date = meetingDateText(meeting.scheduled, t, lang);
  return (
    <Touchable
      className={`min-h-14 flex-row items-center gap-3 border-gline-hair border-b py-2 ${isPlayed ? "opacity-75" : ""}`}
      accessibilityLabel={vorlese(label, round, date, isPlayed && endstandText(eigene, fremde))}
      onPress={onPress}
    >
      <View className="min-w-0 flex-1 gap-0.5">
        <GTxt variant="vaRow" numberOfLines={2}>
          {label}
        </GTxt>
        <GTxt variant="vaSub">{dotted(round, date)}</GTxt>
      </View>
      {isPlayed ? <Endstand eigene={eigene} fremde={fremde} /> : <ChanceKachel chance={chance} />}
      <Icon name="chevron-right" size={18} color={tinte(0.55)} />
    </Touchable>
  );
}
