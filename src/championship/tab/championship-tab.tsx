/*
 * Shows the championship tab. The teams, the match days and the account's sign-ups are loaded
 * separately, and news of a change reloads just the load concerned. tabView turns the teams' data,
 * the chosen club and the time into one view, from which the header, the club switch and the
 * sections are drawn. Before that, the world's gate and the linked account are checked. The chosen
 * club is kept as a key at the top; what lies below gets it through the view.
 */
import { useRouter } from "expo-router";
import { useRef, useState } from "react";
import { ScrollView, View } from "react-native";
import { dotted } from "@/common/dotted";
import { locale } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { useNow } from "@/i18n/use-today";
import { alleWidgetsNeuLaden } from "@/loading/use-focus-reload";
import { type Load, useLoad } from "@/loading/use-load";
import { useNews } from "@/loading/use-news";
import { useAppWorld } from "@/session/app-world";
import { useWeltTor } from "@/session/world/use-welt-tor";
import { Button } from "@/ui/kit/button";
import { Screen } from "@/ui/kit/screen";
import { EmptyState } from "@/ui/kit/states";
import { WhenSlow } from "@/ui/loading/last-read";
import { LoadError } from "@/ui/loading/load-error";
import { useZiehen } from "@/ui/loading/use-ziehen";
import { PageHeader } from "@/ui/view-kit/page-header";
import { Panel } from "@/ui/view-kit/panel";
import { Skelett, SkelettBalken, SkelettKarte } from "@/ui/view-kit/skeleton";
import { KompaktSchalter } from "@/ui/view-kit/switches";
import { WeltGesperrt } from "@/ui/world/world-locked";
import { onClubsChange } from "../clubs/clubs";
import { LastReadMatchDays } from "../days/last-read-match-days";
import { kommendeSpieltage, type MatchDay, onAnswer } from "../days/match-days";
import { NextMatchDay } from "../days/next-match-day";
import { vereinKurz } from "../league/league-names";
import { Cockpits } from "./cockpits";
import { type Interest, meinInteresse, onSignUp } from "./interest";
import { type ChampionshipTabData, loadTab } from "./load-tab";
import { More } from "./more";
import { SignUps } from "./sign-ups";
import { type TabClub, type TabView, tabView } from "./tab-view";
import { PossibleTeams, TeamCards, useStrengths } from "./team-list";

/** The user's teams in the federation's championship, and what is due for them. */
export function Meisterschaft() {
  const { t, lang } = useI18n();
  const gate = useWeltTor("itn");
  const { available, undecided, refresh } = useAppWorld();
  const [chosen, setChosen] = useState<string | null>(null);
  const { data, failed, reload } = useLoad(available.itn ? "mm.tab" : null, loadTab);
  useNews(onClubsChange, reload);
  const days = useLoad(available.itn ? "mm.days" : null, kommendeSpieltage);
  useNews(onAnswer, days.reload);
  const interests = useLoad(available.itn ? "mm.interest" : null, meinInteresse, "once");
  // People sign up on a team's page as well.
  useNews(onSignUp, interests.reload);
  const now = useNow();
  // Worked out at each render, so choosing another club or a later time needs no new load. While
  // there is no data there is no view either.
  const view = data && tabView(data, chosen, now);

  // The order of the checks matters. The gate and the link come first, as the loads have no key
  // without a link. A failure is asked for before missing data: a failed first load has none, and
  // the placeholder would stay instead of the button to try again.
  const content = () => {
    if (!gate.bereit) return <WeltGesperrt laedt={!gate.gesperrt} fallback="/(tabs)" />;
    // Undecided offers another try; only a settled no asks the user to link an account.
    if (!available.itn) return undecided ? <NotLoaded onRetry={refresh} /> : <LinkFirst />;
    if (failed) {
      return (
        <>
          <NotLoaded onRetry={reload} />
          <LastReadMatchDays />
        </>
      );
    }
    if (!data || !view) return <Placeholder />;
    return (
      <>
        {view.club && view.clubs.length > 1 ? (
          <ClubSwitch clubs={view.clubs} shown={view.club} onChange={setChosen} />
        ) : null}
        <Content {...{ data, view, days, interests }} />
      </>
    );
  };
  // The header is drawn before the data is there, so the club may be missing; the kicker is then
  // left out.
  const club = view?.club;
  return (
    <Screen glass keyboard>
      <View className="px-4 pt-2">
        <PageHeader
          title={t("mm.titel")}
          welt="itn"
          kicker={club ? dotted(club.name, club.fed).toLocaleUpperCase(locale(lang)) : undefined}
        />
      </View>
      <Screen edges={[]} scroll contentClassName="pt-3" refreshControl={useZiehen(alleWidgetsNeuLaden)}>
        {content()}
      </Screen>
    </Screen>
  );
}

/**
 * The shown club must be the very object from the list, not a copy, because its place is found
 * with indexOf. onChange gets the club's key.
 */
interface ClubSwitchProps {
  clubs: readonly TabClub[];
  shown: TabClub;
  onChange: (key: string) => void;
}

/** How much of the clubs before it shows beside the chosen one. */
const BEFORE = 100;

/** People who follow many clubs have more of them than fit beside each other. */
function ClubSwitch({ clubs, shown, onChange }: ClubSwitchProps) {
  const t = useT();
  const row = useRef<ScrollView>(null);
  // The position is an estimate that takes all options as equally wide. With 3 clubs in a row 900
  // wide, the third is taken to start at 600 and the row scrolls to 500.
  const showChosen = (width: number) =>
    row.current?.scrollTo({ x: (width * clubs.indexOf(shown)) / clubs.length - BEFORE, animated: false });
  // The content's width is known only after layout, so the row scrolls from onContentSizeChange
  // and not while rendering.
  return (
    <ScrollView
      ref={row}
      horizontal
      showsHorizontalScrollIndicator={false}
      className="grow-0"
      onContentSizeChange={showChosen}
    >
      <KompaktSchalter
        options={clubs.map(({ key, name, clubNr }) => ({ value: key, label: vereinKurz(name) || clubNr }))}
        value={shown.key}
        onChange={onChange}
        accessibilityLabel={t("mm.vereine.wechseln")}
      />
    </ScrollView>
  );
}

/**
 * Serves both an undecided link and a failed load; the caller says what is tried again.
 */
function NotLoaded({ onRetry }: { onRetry: () => unknown }) {
  const t = useT();
  return <LoadError inline title={t("va.gemeinsam.fehler")} onRetry={onRetry} />;
}

function LinkFirst() {
  const t = useT();
  const router = useRouter();
  return (
    <EmptyState
      inline
      icon="link-variant-off"
      title={t("mm.ohneItn.titel")}
      body={t("mm.ohneItn.text")}
      action={
        <Button label={t("mm.ohneItn.knopf")} icon="link-variant" onPress={() => router.push("/oetv/link")} />
      }
    />
  );
}

/**
 * The match days read last are wrapped in WhenSlow here, since an answer may still come soon.
 * After a failed load they are shown without it.
 */
function Placeholder() {
  return (
    <>
      <Skelett>
        <SkelettBalken breite="45%" hoehe={14} />
        <SkelettKarte hoehe={132} />
        <SkelettKarte hoehe={132} />
      </Skelett>
      <WhenSlow>
        <LastReadMatchDays />
      </WhenSlow>
    </>
  );
}

/**
 * The match days and interests are passed as whole loads, since they can still be waiting or have
 * failed when data and view are already there.
 */
interface ContentProps {
  data: ChampionshipTabData;
  view: TabView;
  days: Load<MatchDay[]>;
  interests: Load<Interest[]>;
}

/**
 * The date handed to the sign-ups is the first of the federation's list whose tage is not below 0,
 * so 0 itself still counts and the order of the list matters.
 */
function Content({ data, view, days, interests }: ContentProps) {
  // Which boards are needed follows from the cards and their next opponents, so the strengths
  // can't be part of the first load.
  const strengths = useStrengths(view.cards, data.meetings, data.profile?.nu ?? null);
  const { club, planned, split } = view;
  // Each card lands in exactly one of the two lists, and the sign-ups for the planned season stand
  // between them.
  const running = view.cards.filter(({ zustand }) => zustand === "laeuft");
  const others = view.cards.filter(({ zustand }) => zustand !== "laeuft");
  // Teams in split.uebrige don't count here: a user who has only those still gets the empty state,
  // but with a different text.
  const hasNone = split.meine.length + split.gefuehrt.length + split.moeglich.length === 0;
  return (
    <>
      <NextMatchDay days={days} hasTeam={split.meine.length > 0} />
      <Cockpits entries={view.cockpits} />
      <TeamCards cards={running} strengths={strengths} />
      {planned ? (
        <SignUps
          competitions={view.competitions}
          season={planned}
          nextDate={data.dates.get(club?.fed ?? "")?.find(({ tage }) => tage >= 0)}
          interests={interests}
        />
      ) : null}
      <TeamCards cards={others} strengths={strengths} />
      <PossibleTeams cards={view.possible} />
      {hasNone ? <NoTeam hasClubTeams={split.uebrige.length > 0} /> : null}
      <More view={view} days={days.data} />
    </>
  );
}

function NoTeam({ hasClubTeams }: { hasClubTeams: boolean }) {
  const t = useT();
  return (
    <Panel>
      <EmptyState
        onCard
        tone="neutral"
        icon="shield-outline"
        title={t("mm.leer.titel")}
        body={t(hasClubTeams ? "mm.leer.nichtGemeldet" : "mm.leer.gruende")}
      />
    </Panel>
  );
}
