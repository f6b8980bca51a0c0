/*
 * Shows one recorded match: a head card above tabs for the overview, the list of points and the
 * analysis. The evaluated points arrive through the props, while the federation's match is looked
 * up here, and a skeleton fills the frame until that lookup is ready. The federation's result and
 * the replayed score then go into one completeness finding, which the head card and the analysis
 * share. Discarding, annotating and the changes of the overview pass through one helper that tells
 * the user about failures.
 */
import { useRouter } from "expo-router";
import { laeuftNoch } from "@/draw-matches/own-recording";
import { useT } from "@/i18n/provider";
import { tellFailure } from "@/loading/tell-failure";
import { useAuth } from "@/session/use-auth";
import { isDoubles } from "@/store/local-matches";
import { matchSystemLabel } from "@/store/rating-systems";
import { namenDerSeite, sideName } from "@/store/side-names";
import type { MatchRow } from "@/store/types";
import { discardMatch } from "@/sync/discard";
import { backOr } from "@/ui/view-kit/navigation";
import { confirmDiscard } from "../confirm-discard";
import { MatchStatistics } from "../statistics/match-statistics";
import { befundDerAkte } from "./completeness";
import { correctMatch } from "./correct-match";
import { FileTabs } from "./frame/file-tabs";
import { FILE_FALLBACK, MatchakteRahmen, MatchakteSkelett } from "./frame/frame";
import { Punktanalyse, PunktanalyseLeer } from "./frame/point-analysis";
import { useAkteTexte } from "./frame/use-akte-texte";
import { useTeilenEintraege } from "./frame/use-share-entries";
import { HeadCard } from "./head-card";
import type { MatchFile, MatchFileView } from "./match-file";
import { OverviewTab } from "./overview/overview-tab";
import type { LocalRecordEvaluation } from "./resolve";
import { RecordedPoints } from "./timeline/recorded-points";
import type { CompletenessFinding, MatchFileTab } from "./types";
import { useVerbandZurAkte } from "./use-official-match";

export interface RecordedMatchProps {
  file: MatchFile;
  view: MatchFileView;
  match: MatchRow;
  record: LocalRecordEvaluation;
  tab: MatchFileTab;
  /**
   * The open tab is held by the caller. The analysis also uses this to send the user to the
   * timeline.
   */
  onTab: (tab: MatchFileTab) => void;
}

/** Everything that is known of a recorded match, and what can be done with it. */
export function RecordedMatch({ file, view, match, record, tab, onTab }: RecordedMatchProps) {
  const t = useT();
  const router = useRouter();
  const texts = useAkteTexte();
  const { session } = useAuth();
  const { verband, bereit } = useVerbandZurAkte(match, session?.user.id ?? null);
  // Worked out on each render, even before the lookup is ready, but it reaches the screen only
  // past the skeleton check below.
  const finding = befundDerAkte({
    m: match,
    stats: record.stats,
    nachgespielterStand: record.nachgespielterStand,
    verbandsErgebnisEigen: verband?.result ?? null,
  });

  // Turns work that may fail into a plain answer: true when it went through, false once the user
  // has been told of the error. Callers can therefore wait for the outcome without catching the
  // failure of the work themselves.
  const report = (work: Promise<void>): Promise<boolean> =>
    work.then(
      () => true,
      (error) => tellFailure(error, t).then(() => false),
    );
  const discard = async () => {
    if (!(await confirmDiscard(t))) return;
    // The page is left only after the match is really gone. After a failure the user stays on it
    // and can try again.
    if (await report(discardMatch(match))) backOr(router, FILE_FALLBACK);
  };
  // The hook has to run before the early return below, since React needs the same hooks in the
  // same order on each render. The skeleton's frame shows these entries too.
  const aktionen = useTeilenEintraege({
    bildMatchId: match.id,
    posten: { matchId: match.id },
    onLoeschen: () => void discard(),
  });
  const untertitel = texts.untertitel(matchSystemLabel(match), isDoubles(match));

  // Without this wait the page would first appear as if the federation had no result, and then
  // change.
  if (!bereit) {
    return (
      <MatchakteRahmen untertitel={untertitel} aktionen={aktionen}>
        <MatchakteSkelett />
      </MatchakteRahmen>
    );
  }
  return (
    <MatchakteRahmen untertitel={untertitel} aktionen={aktionen}>
      <HeadCard {...{ match, record, finding, verband }} tournament={view.tournament} />
      <FileTabs tab={tab} onTab={onTab}>
        {(shown) =>
          shown === "overview" ? (
            <OverviewTab {...{ file, view, match, record, verband, report }} />
          ) : shown === "timeline" ? (
            <RecordedPoints
              match={match}
              record={record}
              onAnnotate={(annotation) => void report(file.annotate(annotation))}
            />
          ) : (
            <Analysis
              match={match}
              record={record}
              stufe={finding.stufe}
              verbandHinweis={verband !== null}
              onPunktFuerPunkt={() => onTab("timeline")}
              onBearbeiten={() => void correctMatch(match.id, { t, router }).then(() => file.load())}
            />
          )
        }
      </FileTabs>
    </MatchakteRahmen>
  );
}

interface AnalysisProps {
  match: MatchRow;
  record: LocalRecordEvaluation;
  /**
   * Comes from the finding of the whole match, so the analysis and the head card judge
   * completeness alike.
   */
  stufe: CompletenessFinding["stufe"];
  /** The federation has the result. */
  verbandHinweis: boolean;
  onPunktFuerPunkt: () => void;
  onBearbeiten: () => void;
}

/**
 * The rest in analyse goes to the point analysis untouched. The edit handler is taken out because
 * it is withheld while the match is still running.
 */
function Analysis({ match, record, onBearbeiten, ...analyse }: AnalysisProps) {
  const t = useT();
  const { stats, persons, punkte: n } = record;
  // A recording without a tracker side was made for other players, which changes the wording
  // below.
  const isOwn = match.tracker_side !== null;
  // Has to come before the check for zero points: a log that only the backend has is evaluated as
  // an empty one, so n is 0 here as well, and the user would read that nothing was recorded.
  if (record.pointsFollow) return <PunktanalyseLeer text={t("va.matchakte.analyse.folgt")} />;
  if (n === 0) {
    return (
      <PunktanalyseLeer
        text={t(isOwn ? "va.matchakte.analyse.keineEigene" : "va.matchakte.analyse.keinePunkte")}
        verbandHinweis={analyse.verbandHinweis}
      />
    );
  }
  return (
    <Punktanalyse
      {...analyse}
      quelle={t(
        isOwn && !match.recorder_name
          ? "va.matchakte.analyse.quelleEigene"
          : "va.matchakte.analyse.quelleFuerAndere",
        { n },
      )}
      recorder={match.recorder_name}
      onBearbeiten={laeuftNoch(match.status) ? undefined : onBearbeiten}
    >
      <MatchStatistics
        stats={stats}
        source={match}
        nameA={sideName(match, "P1")}
        nameB={sideName(match, "P2")}
        advanced={match.advanced_stats}
        persons={
          persons && { stats: persons, namesA: namenDerSeite(match, "A"), namesB: namenDerSeite(match, "B") }
        }
      />
    </Punktanalyse>
  );
}
