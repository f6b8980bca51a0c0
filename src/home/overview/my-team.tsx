/*
 * Shows what the team championship asks of the user: a card for each team with a captain's
 * cockpit, followed by the next match day. Match days and cockpits are loaded separately, and
 * whichever arrives first is drawn without the other. News of an answer reloads the match days but
 * not the cockpits. The lineups merely add the user's own place to the match day, so failing to
 * read them doesn't hide it.
 */
import { type Href, useRouter } from "expo-router";
import { View } from "react-native";
import { ownPlaces } from "@/championship/days/match-day-lines";
import { type MatchDay, matchDaysAtHand, onAnswer } from "@/championship/days/match-days";
import { type CaptainCockpitEntry, cockpitsLaden } from "@/championship/league/seasons/load-cockpits";
import { PHASE_NAME, PHASE_SCHRITT, schrittZiel } from "@/championship/league/seasons/phase";
import { begegnungZiel, cockpitZiel } from "@/championship/links";
import { loadOwnLineups, type MyLineupEntry } from "@/championship/meeting/lineup/lineups";
import { dotted } from "@/common/dotted";
import { useT } from "@/i18n/provider";
import { knownFirst, lastKnown, overTheWeekend, type Read } from "@/loading/last-known";
import { useLoad } from "@/loading/use-load";
import { useNews } from "@/loading/use-news";
import { useAppWorld } from "@/session/app-world";
import { datumsTeile } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { Touchable } from "@/ui/primitives/touchable";
import { useSemantik } from "@/ui/theme/theme";
import { NextMatchCard } from "@/ui/view-kit/next-match-card";
import { SectionRow } from "@/ui/view-kit/section-header";
import { lokalesDatum } from "./figures";

/**
 * Names the kept lineups for both the read and the fallback. The two must use the same key, or the
 * fallback would look in the wrong place.
 */
const LINEUPS = ["mm.lineups"];

/**
 * Fails only with the match days. A failed read of the lineups falls back to the last known ones,
 * and to an empty list where none were kept.
 */
async function loadDays(read: Read) {
  const [spieltage, lineups] = await Promise.all([
    matchDaysAtHand(read),
    // Without the lineup the match day is still worth knowing.
    read(LINEUPS, loadOwnLineups, overTheWeekend).catch(
      async () => (await lastKnown<MyLineupEntry[]>(LINEUPS))?.found ?? [],
    ),
  ]);
  return { spieltage, lineups };
}

/** What is due in the team championship: for captains, and on the next match day. Others see nothing. */
export function MeineMannschaftBlock() {
  const t = useT();
  const router = useRouter();
  const { available } = useAppWorld();
  // Both loads hang on the ITN world being available; otherwise they get null in place of a key.
  const load = available.itn ? "myTeam" : null;
  const { data: days, reload } = useLoad(load, knownFirst(loadDays));
  useNews(onAnswer, reload);
  // Cockpits that are pending or could not be read count as none here, so the match day can still
  // be shown.
  const cockpits = useLoad(load, cockpitsLaden).data ?? [];
  // Takes the first entry as the next match day and so relies on the order that matchDaysAtHand
  // gives.
  const next = days?.spieltage[0];
  // Nothing is drawn while both parts are empty, which includes the time of loading, so there is
  // no placeholder and no error for those who play in no team.
  if (!next && cockpits.length === 0) return null;
  return (
    <View>
      <SectionRow
        title={t("mm.ueberblick.titel")}
        linkLabel={t("mm.tab")}
        onLinkPress={() => router.push("/(tabs)/meisterschaft")}
      />
      <View className="gap-3">
        {cockpits.map((entry) => (
          <CaptainCard key={entry.team.team_id} {...entry} />
        ))}
        {days && next ? (
          <SpieltagTeil
            tag={next}
            ohneAntwort={days.spieltage.filter(({ antwort }) => antwort === null).length}
            lineups={days.lineups}
          />
        ) : null}
      </View>
    </View>
  );
}

function CaptainCard({ team, lage }: CaptainCockpitEntry) {
  const t = useT();
  const router = useRouter();
  // The card leads to the step that is due in this phase, or to the team's cockpit when the phase
  // has no target of its own.
  return (
    <NextMatchCard
      icon="shield-account-outline"
      title={t(PHASE_SCHRITT[lage.phase])}
      subtitle={t("mm.ueberblick.fuehrst", { name: team.name, phase: t(PHASE_NAME[lage.phase]) })}
      onPress={() => router.push(schrittZiel(lage) ?? cockpitZiel(team.team_id))}
    />
  );
}

/**
 * A single meeting opens directly, seen from the first of the user's teams. With two meetings on
 * one day, or with none, the list of match days opens instead.
 */
function matchDayHref({ meeting_ids, team_ids }: MatchDay): Href {
  const [meetingId, another] = meeting_ids;
  if (!meetingId || another) return "/mm/spieltage";
  return begegnungZiel(meetingId, team_ids[0]);
}

/**
 * `tag` is the one day on the card, while `ohneAntwort` counts over all loaded days. It can be 2
 * although the day shown is answered.
 */
interface MatchDayPartProps {
  tag: MatchDay;
  /** How many of the coming match days the user has not answered. */
  ohneAntwort: number;
  lineups: readonly MyLineupEntry[];
}

export function SpieltagTeil({ tag, ohneAntwort, lineups }: MatchDayPartProps) {
  const t = useT();
  const router = useRouter();
  const { success, error } = useSemantik();
  // Null for a missing or unreadable day. Then `day` and `monat` stay undefined, and the card
  // shows the shield icon in place of a date.
  const date = lokalesDatum(tag.spieltag);
  const { tag: day, monat } = date ? datumsTeile(date, t("va.gemeinsam.monateKurz")) : {};
  // Empty names are dropped first, so they neither count as opponents nor leave gaps in the
  // subtitle.
  const opponents = tag.gegner.filter(Boolean);
  // The title names an opponent just when the day has exactly one meeting and its opponent is
  // known. Two meetings give the general title, and two known opponents are then listed in the
  // subtitle.
  const [only] = tag.meeting_ids.length === 1 ? opponents : [];
  // An empty result, as when no lineup gives the user a place, leaves out the line below the card.
  const place = ownPlaces(tag, lineups, t);
  return (
    <View className="gap-1">
      <NextMatchCard
        date={day && monat ? { day, month: monat } : null}
        icon={date ? undefined : "shield-outline"}
        title={only ? t("mm.ueberblick.gegen", { gegner: only }) : t("mm.ueberblick.spieltag")}
        subtitle={dotted(tag.mannschaften[0], opponents.length > 1 && dotted(...opponents))}
        onPress={() => router.push(matchDayHref(tag))}
      />
      {place ? (
        <GTxt variant="vaSub" className="pt-1 pl-4" style={{ color: success }}>
          {place}
        </GTxt>
      ) : null}
      {ohneAntwort > 0 ? (
        <Touchable className="min-h-11 justify-center pl-4" onPress={() => router.push("/mm/spieltage")}>
          <GTxt variant="vaSub" style={{ color: error }}>
            {t("mm.ueberblick.antwortFehlt", { n: ohneAntwort })}
          </GTxt>
        </Touchable>
      ) : null}
    </View>
  );
}
