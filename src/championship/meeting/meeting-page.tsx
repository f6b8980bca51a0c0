/*
 * Shows one meeting: the result, the boards, the blocks for a meeting without a result, and when
 * the data was synced. loadMeeting supplies a single object, and each part draws from it or
 * renders nothing. New data also goes to keepEssentials, and changes made on other screens lead to
 * a reload once this one is in front again. The captain's draft is held by the screen itself,
 * outside the loaded data.
 */
import { useIsFocused, useLocalSearchParams, useRouter } from "expo-router";
import { useEffect, useState } from "react";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { einParam } from "@/common/route-param";
import { fmtDateTime } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { useAuth } from "@/session/use-auth";
import { GTxt } from "@/ui/glass/glass-text";
import { EmptyState } from "@/ui/kit/states";
import { DataScreen } from "@/ui/loading/data-screen";
import { useSectionScroll } from "@/ui/primitives/use-section-scroll";
import { ActionRow } from "@/ui/view-kit/action-row";
import { DiscardQuestion } from "@/ui/view-kit/discard-question";
import { BigNumber, StatInline } from "@/ui/view-kit/figures";
import { InfoNote } from "@/ui/view-kit/info-note";
import { ListCard } from "@/ui/view-kit/list-card";
import { HeroPanel } from "@/ui/view-kit/panel";
import { matchesJeBegegnung } from "../league/competition";
import { meetingDateText } from "../league/meeting-date";
import { endstandText, pairingText } from "../league/meeting-view";
import type { MeetingId, Score } from "../league/rows";
import { begegnungsStand, tirolerPunkte } from "../league/strength/meeting-score";
import { AUFGEBOT } from "../links";
import { Brett } from "./boards";
import { keepEssentials } from "./essentials";
import { LastReadMeeting } from "./last-read-meeting";
import type { LineupDraft } from "./lineup/lineup-draft";
import { loadMeeting, loadMovements, type MeetingPageData } from "./load-meeting";
import { meetingChanges } from "./meeting-changes";
import { OpenMeetingBlocks } from "./open-meeting";

/** A meeting of two teams, from the side of one of them. */
export function MmBegegnungScreen() {
  const t = useT();
  const params = useLocalSearchParams<{ meetingId?: string; team?: string; abschnitt?: string }>();
  const [meetingId, team] = [einParam(params.meetingId), einParam(params.team)];
  // The team is part of the key because the same meeting reads differently from either side.
  // Without an id the loader gives null, which ends in the empty state below, as an unknown
  // meeting does.
  const load = useLoad(
    ["mm.meeting", meetingId, team],
    async () => (meetingId ? loadMeeting(meetingId, team) : null),
    "shared",
  );
  useFreshAfterChanges(meetingId, load.reload);
  useEssentialsAtHand(load.data);
  // Above what is loaded, so that a failed reload does not take a captain's choice with it.
  const [draft, setDraft] = useState<LineupDraft | null>(null);
  // The lineup block reports its place through `onLage`, so that a link which names this section
  // can be scrolled to it after loading.
  const { scrollRef, onLage } = useSectionScroll(params.abschnitt);
  return (
    <>
      <DataScreen
        load={load}
        title={useTitle(load.data)}
        titleLines={4}
        subtitle={useSubtitle(load.data)}
        fallback="/(tabs)/meisterschaft"
        errorTitle={t("va.gemeinsam.fehler")}
        lastRead={<LastReadMeeting meetingId={meetingId} />}
        keyboard
        scrollRef={scrollRef}
      >
        {(data) =>
          data ? (
            <>
              <Result data={data} />
              <Boards data={data} />
              {data.offen ? (
                <OpenMeetingBlocks
                  data={data}
                  open={data.offen}
                  load={load}
                  draft={draft}
                  setDraft={setDraft}
                  onLineupPlace={(y) => onLage(AUFGEBOT, y)}
                />
              ) : null}
              <SyncedAt data={data} />
            </>
          ) : (
            <EmptyState
              inline
              icon="alert-circle-outline"
              title={t("oetvMatch.gone")}
              body={t("oetvMatch.mirrorGoneBody")}
            />
          )
        }
      </DataScreen>
      <DiscardQuestion hasChanges={draft !== null} />
    </>
  );
}

/** Loads again once the doubles were planned or sets entered on another screen. */
function useFreshAfterChanges(meetingId: MeetingId | null, reload: () => Promise<unknown>): void {
  // A change usually arrives while another screen covers this one. It is only noted then, and
  // several changes before the return cost a single reload.
  const isFocused = useIsFocused();
  const [isStale, setStale] = useState(false);
  // The effect hands back what subscribe returns, for React to call when the id changes or the
  // screen goes away. Otherwise old subscriptions would go on comparing with an old id.
  useEffect(
    () =>
      meetingChanges.subscribe((changed) => {
        if (changed === meetingId) setStale(true);
      }),
    [meetingId],
  );
  useEffect(() => {
    if (!isFocused || !isStale) return;
    // Cleared before the reload starts, so a change that arrives during it sets the mark again and
    // brings another reload. Cleared afterwards, that change would be lost.
    setStale(false);
    void reload();
  }, [isFocused, isStale, reload]);
}

/**
 * Undefined while nothing has been loaded, null when there is no such meeting.
 */
type Shown = MeetingPageData | null | undefined;

/** Keeps what is shown for the way to the meeting, also what the user has just changed in it. */
function useEssentialsAtHand(data: Shown): void {
  // Null without a session. The account is among the effect's dependencies, so a change of user
  // keeps the shown data again under the new one.
  const account = useAuth().session?.user.id ?? null;
  useEffect(() => {
    if (data) void keepEssentials(account, data);
  }, [account, data]);
}

/**
 * Called in the middle of the screen's JSX. That keeps the order of hooks, as it happens on every
 * render and `useT` comes before the early return. The same holds for the subtitle.
 */
function useTitle(data: Shown): string {
  const t = useT();
  if (!data) return t("mm.titel");
  return pairingText(data.meeting, data.heim);
}

function useSubtitle(data: Shown): string | undefined {
  const { t, lang } = useI18n();
  if (!data) return undefined;
  const { round_name, round_no, scheduled } = data.meeting;
  // A plain number is said in the reader's language; "Finale" stays.
  const isNumbered = round_no !== null && (!round_name || round_name === `Runde ${round_no}`);
  // With number 3, a missing name or "Runde 3" is translated, while "Finale" is shown as it is.
  // Without a number the name is used, even if that is null.
  const round = isNumbered ? t("mm.spielplan.runde", { n: round_no }) : round_name;
  return dotted(round, meetingDateText(scheduled, t, lang), t(data.heim ? "mm.heim" : "mm.auswaerts"));
}

const ratio = ({ eigene, fremde }: Score) => `${eigene}:${fremde}`;

/**
 * Uses the federation's boards alone, so what was entered on court does not count towards this
 * result.
 */
function Result({ data: { meeting, matches, heim, eigenesTeam, format } }: { data: MeetingPageData }) {
  const t = useT();
  const { matches: boards, saetze } = begegnungsStand(meeting, matches, heim);
  // The federation writes 0:0 before there is a result.
  if (!boards || boards.eigene + boards.fremde === 0) return null;
  // May give no points, and the sets may be missing as well. `figure` turns null into an empty
  // list, so a missing figure drops out of the row.
  const points = tirolerPunkte(eigenesTeam?.fed, boards.eigene, boards.fremde, matchesJeBegegnung(format));
  // A ratio such as 5:2 is read badly aloud, so a screen reader gets a sentence made from the
  // label and both numbers.
  const spoken = (was: string, score: Score) => t("mm.begegnung.standVorlese", { was, ...score });
  const figure = (score: Score | null, label: string) =>
    score ? [{ value: ratio(score), label, accessibilityLabel: spoken(label, score) }] : [];
  // Sets come before points. If both are missing the list is empty, and the row below is left out
  // entirely.
  const further = [...figure(saetze, t("mm.begegnung.saetze")), ...figure(points, t("mm.begegnung.punkte"))];
  const caption = t("mm.begegnung.matches");
  return (
    <HeroPanel>
      <BigNumber
        value={endstandText(boards.eigene, boards.fremde) ?? ""}
        caption={caption}
        accessibilityLabel={spoken(caption, boards)}
      />
      {further.length > 0 ? <StatInline items={further} /> : null}
    </HeroPanel>
  );
}

function Boards({ data }: { data: MeetingPageData }) {
  const t = useT();
  const router = useRouter();
  const { meeting, brett, hatLiveStand, offen } = data;
  // Players of both sides, in the order of the boards. They are part of the key below, so other
  // boards or players lead to a load of their own.
  const players = brett.flatMap(({ eigeneIds, fremdeIds }) => [...eigeneIds, ...fremdeIds]);
  // The federation rates a match when it has the result.
  const movements = useLoad(
    offen || players.length === 0 ? null : ["mm.movements", meeting.scheduled, ...players],
    () => loadMovements(meeting, brett),
    "once",
  ).data;
  // Undefined once the meeting has a result and for users without a lineup context. The button
  // below therefore appears just for captains of a meeting that is still open.
  const context = offen?.aufgebot;
  // Passes the team on, so that the next screen takes the same side. The button is only there with
  // a context, so `teamId` is set whenever this runs.
  const enter = () =>
    router.push({
      pathname: "/mm/live/[meetingId]",
      params: { meetingId: meeting.meeting_id, team: context?.teamId },
    });
  return (
    <>
      <Brett zeilen={brett} bewegungen={movements} />
      {hatLiveStand ? <InfoNote text={t("mm.live.standVomPlatz")} /> : null}
      {context?.binKapitaen ? (
        <ListCard>
          <ActionRow icon="scoreboard-outline" label={t("mm.live.knopf")} onPress={enter} />
        </ListCard>
      ) : null}
    </>
  );
}

/**
 * A meeting without a time of syncing gets no line at all, rather than one with a gap.
 */
function SyncedAt({ data }: { data: MeetingPageData }) {
  const { t, lang } = useI18n();
  const { synced_at } = data.meeting;
  if (!synced_at) return null;
  return (
    <View className="items-center py-2">
      <GTxt variant="vaMeta">{t("mm.begegnung.stand", { zeit: fmtDateTime(synced_at, lang) })}</GTxt>
    </View>
  );
}
