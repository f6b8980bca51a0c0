/*
 * Shows what keepEssentials in essentials.ts has remembered of a meeting, found again through the
 * same essentialsKey. LastRead hands the stored value to a render function, which spreads the one
 * object into three sections: date and place, the way there, and the lineup. Each section picks
 * its own fields, and the last two vanish when they have nothing to tell.
 */
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { useI18n, useT } from "@/i18n/provider";
import { GTxt } from "@/ui/glass/glass-text";
import { LastRead } from "@/ui/loading/last-read";
import { Panel } from "@/ui/view-kit/panel";
import { SectionRow } from "@/ui/view-kit/section-header";
import { meetingDateText } from "../league/meeting-date";
import { pairingText } from "../league/meeting-view";
import type { MeetingId } from "../league/rows";
import { essentialsKey, type MeetingEssentials } from "./essentials";
import { aufstellungsSatz, lineupTexts } from "./lineup/lineup-sentence";
import { PointText } from "./meeting-point";
import { RideText } from "./ride-list";
import { hasPoint } from "./rides";

/** When and where a meeting is, how the team gets there and who plays, as far as the device remembers. */
export function LastReadMeeting({ meetingId }: { meetingId: MeetingId | null }) {
  const t = useT();
  return (
    <LastRead<MeetingEssentials> title={t("mm.ueberblick.spieltag")} of={essentialsKey(meetingId)}>
      {(meeting) => (
        <>
          <Appointment {...meeting} />
          <Journey {...meeting} />
          <Lineup {...meeting} />
        </>
      )}
    </LastRead>
  );
}

/**
 * The rest object carries home and guest on to pairingText. heim is taken out because it also
 * picks the word for home or away.
 */
function Appointment({ heim, scheduled, court_hall, ...teams }: MeetingEssentials) {
  const { t, lang } = useI18n();
  return (
    <Panel className="gap-1">
      <GTxt variant="vaRow">
        {dotted(meetingDateText(scheduled, t, lang), t(heim ? "mm.heim" : "mm.auswaerts"))}
      </GTxt>
      <GTxt variant="vaSub">{pairingText(teams, heim)}</GTxt>
      {court_hall ? <GTxt variant="vaSub">{court_hall}</GTxt> : null}
    </Panel>
  );
}

function Journey({ point, rides }: MeetingEssentials) {
  const t = useT();
  // A meeting point or a single ride is enough for the section. The point is tested again below
  // because rides may be known without one.
  if (!hasPoint(point) && rides.length === 0) return null;
  return (
    <View>
      <SectionRow title={t("mm.treffpunkt.titel")} />
      <Panel className="gap-3">
        {hasPoint(point) ? <PointText point={point} /> : null}
        {rides.map((ride) => (
          <RideText key={ride.id} ride={ride} />
        ))}
      </Panel>
    </View>
  );
}

/**
 * essentialsOf puts a name in place of the player's id, so no id is left for a key and the index
 * serves. The rest of the place goes to aufstellungsSatz as a list of one, for a text about this
 * player alone.
 */
function Lineup({ lineup }: MeetingEssentials) {
  const t = useT();
  if (lineup.length === 0) return null;
  return (
    <View>
      <SectionRow title={t("mm.aufgebot.titel")} />
      <Panel className="gap-2">
        {lineup.map(({ name, ...place }, i) => (
          <View key={i} className="flex-row items-baseline justify-between gap-3">
            <GTxt variant="vaRow" className="shrink">
              {name}
            </GTxt>
            <GTxt variant="vaSub">{aufstellungsSatz([place], lineupTexts(t))}</GTxt>
          </View>
        ))}
      </Panel>
    </View>
  );
}
