/*
 * Shows a meeting's singles and doubles as rows of number fields and hands on each score while it
 * is being typed. Two loads feed it: the meeting with its format, side and lineup, and the boards
 * with their scores. A row shows the official sets first, else this device's unsent ones, else the
 * live ones. Typed text goes through `setsOf` to `enterSets`, and comes back through the unsent
 * list and `onSetsStored`. What is not a counting set yet stays in the row's own state and is lost
 * with it.
 */
import { useLocalSearchParams } from "expo-router";
import { useEffect, useEffectEvent, useState, useSyncExternalStore } from "react";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { einParam } from "@/common/route-param";
import { useT } from "@/i18n/provider";
import { knownFirst } from "@/loading/last-known";
import { type Load, useLoad } from "@/loading/use-load";
import { useWeltTor } from "@/session/world/use-welt-tor";
import { vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { Input } from "@/ui/kit/input";
import { EmptyState } from "@/ui/kit/states";
import { DataScreen } from "@/ui/loading/data-screen";
import { LoadError } from "@/ui/loading/load-error";
import { useSemantik } from "@/ui/theme/theme";
import { InfoNote } from "@/ui/view-kit/info-note";
import { ListCard } from "@/ui/view-kit/list-card";
import { SecondaryButton } from "@/ui/view-kit/secondary-button";
import { SectionRow } from "@/ui/view-kit/section-header";
import { Skelett, SkelettKarte } from "@/ui/view-kit/skeleton";
import type { BoardRow, MeetingFormat, MeetingId } from "../../league/rows";
import { boardIn } from "../lineup/lineups";
import { type LiveBoard, matchNummer } from "./live-scores";
import {
  type LiveMeeting,
  liveMeetingAtHand,
  loadMeetingBoards,
  type MeetingBoards,
  withSets,
} from "./load-live";
import { fieldsOf, NO_SETS, type SetFields, sameSets, setsOf, winnerOf } from "./set-fields";
import { enterSets, findSets, onSetsStored, sendUnsentSets, type TypedSets, unsentSets } from "./unsent-sets";

/** Where players and captains enter a meeting's sets from the court. */
export function MmLive() {
  const t = useT();
  const params = useLocalSearchParams<{ meetingId?: string; team?: string }>();
  // Without a team in the route `loadLiveMeeting` takes the home team, so the fields then face the
  // home side.
  const [meetingId, team] = [einParam(params.meetingId) ?? "", einParam(params.team)];
  const gate = useWeltTor("itn");
  const load = useLoad(
    gate.bereit ? [meetingId, team] : null,
    knownFirst((read) => liveMeetingAtHand(meetingId, team, read)),
    "once",
  );
  // Kept apart from the meeting's load: `DataScreen` only gets that one, so when the boards fail
  // the title stays and `LiveInhalt` shows the error in its place.
  const boards = useLoad(gate.bereit ? [meetingId] : null, () => loadMeetingBoards(meetingId), "focus");
  // The format says how many singles and doubles there are. When it is null no board could be
  // numbered, so an empty state replaces them all.
  return (
    <DataScreen
      gate={gate}
      load={load}
      keepsOld
      keyboard
      title={t("mm.live.titel")}
      subtitle={load.data?.teams.join(" – ")}
      titleLines={2}
      errorTitle={t("va.gemeinsam.fehler")}
      fallback="/(tabs)/meisterschaft"
      placeholder={<Placeholder />}
    >
      {({ format, ...meeting }: LiveMeeting) =>
        format ? (
          <LiveInhalt {...meeting} meetingId={meetingId} format={format} load={boards} />
        ) : (
          <EmptyState inline tone="neutral" icon="clipboard-alert-outline" title={t("mm.live.keinFormat")} />
        )
      }
    </DataScreen>
  );
}

const Placeholder = () => (
  <Skelett>
    <SkelettKarte hoehe={64} radius="panel" />
    <SkelettKarte hoehe={220} radius="panel" />
  </Skelett>
);

/** A phone does not always notice that its connection works again. */
const AGAIN_AFTER_MS = 15_000;

interface LiveContentProps extends Pick<LiveMeeting, "heim" | "lineup"> {
  meetingId: MeetingId;
  format: MeetingFormat;
  load: Load<MeetingBoards>;
}

/**
 * Joins official, live and unsent sets by match number and gives each board its share. All hooks
 * stand before the return for missing data, so their order stays the same once the boards arrive.
 */
function LiveInhalt({ meetingId, format, heim, lineup, load }: LiveContentProps) {
  const t = useT();
  const { data, failed, change, reload } = load;
  const unsent = useSyncExternalStore(unsentSets.subscribe, unsentSets.current, unsentSets.current);
  useEffect(
    () =>
      onSetsStored((typed) => {
        // The listener hears of other meetings too. For this one the stored sets go into the
        // loaded boards at once, so they stay visible even if the reload behind it fails.
        if (typed.meetingId !== meetingId) return;
        change((boards) => withSets(boards, typed));
        // The other captain may have entered something too.
        void reload();
      }),
    [meetingId, change, reload],
  );
  // They may be from before the app was closed.
  useEffect(() => void sendUnsentSets(), []);
  // Only boards from the device's memory start the timer. A reload that reaches the backend sets
  // `isOld` to false, which clears the interval again; without any data there is no timer, just
  // the retry button.
  const isOld = data?.isOld;
  useEffect(() => {
    if (!isOld) return;
    const timer = setInterval(() => void reload(), AGAIN_AFTER_MS);
    return () => clearInterval(timer);
  }, [isOld, reload]);
  if (!data) {
    return failed ? <LoadError inline title={t("va.gemeinsam.fehler")} onRetry={reload} /> : <Placeholder />;
  }
  // Sets still on their first way out are not late and raise no note. One late entry that was not
  // refused is enough for the "retried" text: with one refused and one cut off, `every` is false.
  const late = unsent.filter((typed) => typed.isLate && typed.meetingId === meetingId);
  const reason = late.every(({ isRefused }) => isRefused) ? "mm.live.refused" : "mm.live.retried";
  const boards = (count: number, doppel: boolean) => (
    <ListCard>
      {Array.from({ length: count }, (_, i) => {
        // With six singles the first double (`i` = 0) becomes match 7. The same number finds the
        // live row, the official row and the unsent sets, so all three must count this way.
        const matchNo = matchNummer(format.einzel, { doppel, position: i + 1 });
        const live = data.live.find(({ match_no }) => match_no === matchNo);
        const official = data.official.find(({ match_no }) => match_no === matchNo);
        // The lineup only steps in when there is no official row or it has no names list; an empty
        // official list stays empty. Home players are on side 1.
        const players =
          (heim ? official?.side1_names : official?.side2_names) ??
          lineup.filter((place) => boardIn(place, doppel) === i + 1).map(({ name }) => name);
        return (
          <MatchZeile
            key={matchNo}
            title={t(doppel ? "mm.begegnung.doppel" : "mm.begegnung.einzel", { n: i + 1 })}
            players={players.join(" / ")}
            heim={heim}
            official={official}
            live={live}
            unsent={findSets(unsent, meetingId, matchNo)}
            // A failure shows as what is not saved yet.
            onEnter={(sets) =>
              void enterSets(meetingId, matchNo, sets, live?.sets ?? []).catch(() => undefined)
            }
          />
        );
      })}
    </ListCard>
  );
  return (
    <>
      <InfoNote text={t("mm.live.hinweis")} />
      {late.length > 0 ? <InfoNote tone="error" text={`${t("mm.live.fehler")} ${t(reason)}`} /> : null}
      <View>
        <SectionRow title={t("mm.live.einzel")} />
        {boards(format.einzel, false)}
      </View>
      {format.doppel > 0 ? (
        <View>
          <SectionRow title={t("mm.live.doppel")} />
          {boards(format.doppel, true)}
        </View>
      ) : null}
      <InfoNote text={t("mm.live.amtlich")} />
    </>
  );
}

const COLON = ":";

interface BoardProps {
  title: string;
  /** The own ones; empty while nobody is lined up. */
  players: string;
  heim: boolean;
  /** The federation's result, which locks the board. */
  official?: BoardRow;
  live?: LiveBoard;
  unsent?: TypedSets;
  onEnter: (sets: ReturnType<typeof setsOf>) => void;
}

/**
 * One board with three pairs of fields, own games on the left whichever side is at home. `setsOf`
 * and `fieldsOf` turn them round for guests.
 */
function MatchZeile({ title, players, heim, official, live, unsent, onEnter }: BoardProps) {
  const t = useT();
  /** What doesn't count yet: half a set, or one behind a set that is missing. */
  const [waiting, setWaiting] = useState<readonly SetFields[]>(NO_SETS);
  // An unsent empty list means the entry was taken back. It is not nullish, so it hides the live
  // sets that are still stored.
  const known = official?.sets ?? unsent?.sets ?? live?.sets ?? [];
  // `fieldsOf` returns three places and `waiting` has three as well. The known sets fill the front
  // and the rest comes from what is waiting, so the index is in range.
  const fields = fieldsOf(known, heim).map((set, i) => (i < known.length ? set : waiting[i]!));
  // Runs at every keystroke. Typed at home, 6:4, :3 and 6:2 give one set; the places behind it go
  // into `waiting`, and nothing is sent if 6:4 was known already. Emptying a field of the first
  // set sends an empty list, while the later sets move to `waiting` instead of vanishing.
  const enter = (next: readonly SetFields[]) => {
    const sets = setsOf(next, heim);
    setWaiting(NO_SETS.map((none, i) => (i < sets.length ? none : next[i]!)));
    if (!sameSets(sets, known)) onEnter(sets);
  };
  // The missing set may come from somebody else.
  const isComplete = !official && setsOf(fields, heim).length > known.length;
  // Say 6:4 is known, the second set is missing and 6:2 waits in third place. When a teammate's
  // 3:6 arrives, three sets count but two are known, so all three are sent. The effect event reads
  // the fields of the latest render without making the effect run at each change of them.
  const enterWaiting = useEffectEvent(() => enter(fields));
  useEffect(() => {
    if (isComplete) enterWaiting();
  }, [isComplete]);
  // Replaces one number and passes all three sets to `enter`, since a change in one set decides
  // whether those behind it count.
  const fieldProps = (set: number, side: keyof SetFields) => ({
    value: fields[set]?.[side],
    editable: !official,
    onChangeText: (games: string) =>
      enter(fields.map((both, i) => (i === set ? { ...both, [side]: games } : both))),
  });
  return (
    <View className="gap-2 px-4 py-3">
      <View className="min-h-5 flex-row items-center justify-between gap-3">
        <GTxt variant="vaRow" className="min-w-0 shrink">
          {dotted(title, players)}
        </GTxt>
        <View className="flex-row items-center gap-2" accessibilityLiveRegion="polite">
          {unsent?.isLate ? <GTxt variant="vaMeta">{t("mm.live.unsaved")}</GTxt> : null}
          {official ? (
            <GTxt variant="vaMeta">{t("mm.live.schonAmtlich")}</GTxt>
          ) : (
            <Outcome winner={winnerOf(known)} heim={heim} />
          )}
        </View>
      </View>
      <View className="flex-row gap-3">
        {fields.map((_, i) => {
          // Both fields of a set would sound alike, so the second one adds the opponent to this
          // label.
          const label = vorlese(title, t("mm.live.satz", { n: i + 1 }));
          return (
            <View key={i} className="min-w-0 flex-1 flex-row items-center gap-1">
              <GamesInput {...fieldProps(i, "mine")} accessibilityLabel={label} />
              <GTxt variant="vaRow">{COLON}</GTxt>
              <GamesInput
                {...fieldProps(i, "theirs")}
                accessibilityLabel={vorlese(label, t("mm.gegner.titel"))}
              />
            </View>
          );
        })}
      </View>
      {!official && known.length > 0 ? (
        <SecondaryButton
          className="w-full"
          label={t("mm.live.zuruecknehmen")}
          onPress={() => enter(NO_SETS)}
        />
      ) : null}
    </View>
  );
}

/**
 * Turns the winning side into the user's view: winner 2 is a win for the guests and a defeat at
 * home. Nothing shows while neither side has two sets.
 */
function Outcome({ winner, heim }: { winner: 1 | 2 | null; heim: boolean }) {
  const t = useT();
  const { success, error } = useSemantik();
  if (winner === null) return null;
  const isWon = winner === (heim ? 1 : 2);
  return (
    <GTxt variant="vaRow" style={{ color: isWon ? success : error }}>
      {t(isWon ? "mm.saison.sieg" : "mm.saison.niederlage")}
    </GTxt>
  );
}

interface GamesInputProps {
  value?: string;
  editable: boolean;
  accessibilityLabel: string;
  onChangeText: (games: string) => void;
}

/**
 * Two characters are the most that `setsOf` accepts as a number of games. The fixed props follow
 * the spread, so a caller can't replace them.
 */
const GamesInput = (props: GamesInputProps) => (
  <Input
    {...props}
    tabular
    keyboardType="number-pad"
    inputMode="numeric"
    maxLength={2}
    selectTextOnFocus
    className={`min-h-11 min-w-0 flex-1 px-0 text-center ${props.editable ? "" : "opacity-60"}`}
  />
);
