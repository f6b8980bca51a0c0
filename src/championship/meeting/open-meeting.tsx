/*
 * Puts together the blocks shown for a meeting that is still open: date and hall, the chance, the
 * user's board, travel, lineup, captains and the entry lists. Everything comes from one loaded
 * page object. Travel and lineup write their changes back into it through `changeContext`, while
 * captain changes are given the page's reload. The lineup draft belongs to the parent and is only
 * passed through.
 */
import { useRouter } from "expo-router";
import { View } from "react-native";
import { fmtDate } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { useAction } from "@/loading/use-action";
import type { Load } from "@/loading/use-load";
import { GTxt } from "@/ui/glass/glass-text";
import { LoadError } from "@/ui/loading/load-error";
import { ActionRow } from "@/ui/view-kit/action-row";
import { InfoNote } from "@/ui/view-kit/info-note";
import { ListCard } from "@/ui/view-kit/list-card";
import { Panel } from "@/ui/view-kit/panel";
import type { RescheduleInfo } from "../days/match-days";
import { meetingDateText } from "../league/meeting-date";
import type { MeetingId } from "../league/rows";
import { KapitaensZeile } from "../team/captain-list";
import {
  changeCaptains,
  delegieren,
  kapitaenBeantragen,
  kapitaenEntscheiden,
  kapitaenEntziehen,
} from "../team/captains";
import { ChancePanel } from "./chance-panel";
import { MeldeListe } from "./entry-list";
import type { LineupDraft } from "./lineup/lineup-draft";
import { Lineup } from "./lineup/lineup-section";
import { halfPair } from "./lineup/lineups";
import type { LineupContext } from "./lineup-context";
import type { MeetingPageData, OpenMeeting } from "./load-meeting";
import { Treffpunkt } from "./meeting-point";
import { boardInLineup } from "./my-board";
import { MeinBrettPanel } from "./my-board-panel";

export interface OpenMeetingProps {
  data: MeetingPageData;
  open: OpenMeeting;
  load: Load<MeetingPageData | null>;
  draft: LineupDraft | null;
  /**
   * Takes a function of the draft before, not a finished draft, so that changes in quick
   * succession build on each other.
   */
  setDraft: (next: (before: LineupDraft | null) => LineupDraft | null) => void;
  /** Hears how far down the lineup begins. */
  onLineupPlace: (y: number) => void;
}

/** What there is to know and to settle before a meeting. */
export function OpenMeetingBlocks({ data, open, load, draft, setDraft, onLineupPlace }: OpenMeetingProps) {
  const { t, lang } = useI18n();
  const { meeting, heim, eigenesTeam, fremdesTeam } = data;
  // The three parts can be missing independently of each other, so each block below checks its
  // own. `isIncomplete` adds a retry for the whole page but does not hide what is there.
  const { chance, aufgebot, listen } = open;
  // The meeting stores its names as home and guest, and `heim` says which of them is the own side.
  const [own, other] = heim ? [meeting.home, meeting.guest] : [meeting.guest, meeting.home];
  // Replaces the lineup context inside the page data and copies the objects around it. `next` gets
  // the context that `load.change` hands in, not the one from this render: when a travel reload
  // ends after the lineup has changed, only `travel` is exchanged and the lineup stays. If the
  // page or its context is gone by then, nothing changes.
  const changeContext = (next: (before: LineupContext) => LineupContext) =>
    load.change((before) =>
      before?.offen?.aufgebot
        ? { ...before, offen: { ...before.offen, aufgebot: next(before.offen.aufgebot) } }
        : before,
    );
  // With a context the lineup section stands for the own team, so the own entry list appears only
  // without one. The opponents' list does not depend on it.
  return (
    <>
      <Panel className="gap-1">
        <GTxt variant="vaRow">{meetingDateText(meeting.scheduled, t, lang)}</GTxt>
        {meeting.court_hall ? (
          <GTxt variant="vaSub" numberOfLines={2}>
            {meeting.court_hall}
          </GTxt>
        ) : null}
        {data.hatLiveStand ? null : (
          <InfoNote text={t(data.hasBegun ? "mm.begegnung.ohneErgebnis" : "mm.begegnung.offen")} />
        )}
      </Panel>
      {chance ? <ChancePanel chance={chance} /> : null}
      {open.isIncomplete ? <LoadError inline title={t("va.gemeinsam.fehler")} onRetry={load.reload} /> : null}
      {aufgebot ? (
        <>
          <MeinBrettPanel brett={boardInLineup(aufgebot, chance)} />
          <Rescheduled move={aufgebot.verlegt} />
          <Treffpunkt
            meetingId={meeting.meeting_id}
            teamId={aufgebot.teamId}
            kapitaen={aufgebot.binKapitaen}
            aufListe={aufgebot.aufListe}
            travel={aufgebot.travel}
            onChange={(travel) => changeContext((before) => ({ ...before, travel }))}
            reload={load.reload}
          />
          <View className="gap-4" onLayout={({ nativeEvent }) => onLineupPlace(nativeEvent.layout.y)}>
            <Lineup
              meetingId={meeting.meeting_id}
              context={aufgebot}
              change={changeContext}
              reload={load.reload}
              draft={draft}
              setDraft={setDraft}
            />
          </View>
          <DoublesLink meetingId={meeting.meeting_id} context={aufgebot} />
          <Captains context={aufgebot} reload={load.reload} />
        </>
      ) : null}
      {listen && !aufgebot ? (
        <MeldeListe
          titel={own ?? t("mm.liga.mannschaft")}
          liste={listen.eigene}
          teamId={eigenesTeam?.team_id}
        />
      ) : null}
      {listen ? (
        <MeldeListe
          titel={other ?? t("mm.liga.mannschaft")}
          liste={listen.fremde}
          teamId={fremdesTeam?.team_id}
        />
      ) : null}
    </>
  );
}

/** Says that a meeting was moved, until the user has answered for the new day. */
function Rescheduled({ move }: { move: RescheduleInfo | null }) {
  const { t, lang } = useI18n();
  // Also empty for a meeting that was never moved.
  if (!move || move.neue_antwort) return null;
  const days = { alt: fmtDate(move.alt, lang), neu: fmtDate(move.neu, lang) };
  // Somebody who had answered for the old day gets the note in the error tone, since that answer
  // was for another date. Without an old answer it is a plain note.
  return move.alte_antwort ? (
    <InfoNote tone="error" text={t("mm.verlegt.mitAntwort", days)} />
  ) : (
    <InfoNote text={t("mm.verlegt.ohneAntwort", days)} />
  );
}

function DoublesLink({ meetingId, context }: { meetingId: MeetingId; context: LineupContext }) {
  const t = useT();
  const router = useRouter();
  // No link when the format has no doubles, and none while the format is unknown.
  if (!context.format?.doppel) return null;
  // A board number when the stored lineup has a half-filled pair. The caption then names that
  // board instead of offering a recommendation. Missing places count as an empty lineup.
  const board = halfPair(context.places ?? []);
  // The meeting alone does not say whose doubles are meant, so the team goes along as a parameter.
  const open = () =>
    router.push({ pathname: "/mm/doppel/[meetingId]", params: { meetingId, team: context.teamId } });
  return (
    <ListCard>
      <ActionRow
        icon="account-multiple-outline"
        label={t("mm.doppel.titel")}
        caption={board ? t("mm.doppel.halb", { n: board }) : t("mm.doppel.empfehlung")}
        onPress={open}
      />
    </ListCard>
  );
}

function Captains({ context, reload }: { context: LineupContext; reload: () => Promise<unknown> }) {
  // One action serves all four captain changes: while one runs, `laeuft` is set for the whole row,
  // and the latest error appears below it.
  const { busy, error, run } = useAction();
  const { teamId, meineNu } = context;
  // `changeCaptains` gets the reload together with the work, because a change of captain can alter
  // what the user may do elsewhere on the page, such as editing the meeting point.
  const change = (work: () => Promise<unknown>) => void run(() => changeCaptains(work, reload));
  return (
    <>
      <KapitaensZeile
        {...context}
        laeuft={busy}
        onErnennen={(player) => change(() => delegieren(teamId, player))}
        onEntziehen={(player) => change(() => kapitaenEntziehen(teamId, player))}
        onBeantragen={() => change(() => kapitaenBeantragen(teamId, meineNu))}
        onEntscheiden={(player, approve) => change(() => kapitaenEntscheiden(teamId, player, approve))}
      />
      {error ? <InfoNote tone="error" text={error} /> : null}
    </>
  );
}
