/*
 * Loads one of the user's federation matches, looks for recordings of it and shows both under one
 * head. The loaded detail feeds the search for a recording and then `OwnFile`, which fills in
 * ratings that the match row leaves open. `ownListedMatch` turns all this into the form that the
 * head and the overview tab share. The chosen tab is state of `OwnFile`; the analysis tab can
 * change it too, to lead to the timeline.
 */
import { useState } from "react";
import { dotted } from "@/common/dotted";
import { getOetvStanding } from "@/federation/oetv/mirror";
import { alsWertbareZeile, awaitsRating } from "@/federation/rating/pending-itn";
import { useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { FileTabs } from "@/matches/file/frame/file-tabs";
import { MatchakteSkelett } from "@/matches/file/frame/frame";
import { useAkteTexte } from "@/matches/file/frame/use-akte-texte";
import { useTeilenEintraege } from "@/matches/file/frame/use-share-entries";
import { loadOetvMatchDetail, type OetvMatchDetail } from "@/matches/file/oetv-match-detail";
import { quelleDerAkte, standardReiter } from "@/matches/file/status";
import { RecordedPoints } from "@/matches/file/timeline/recorded-points";
import { NoPoints } from "@/matches/file/timeline/timeline-tab";
import type { MatchFileTab } from "@/matches/file/types";
import { type OwnRecording, useEigeneAufzeichnung } from "@/matches/file/use-own-recording";
import { useIch } from "@/matches/use-own-identity";
import { useAuth } from "@/session/use-auth";
import type { WorldGate } from "@/session/world/use-welt-tor";
import { AnalysisTab } from "./analysis-tab";
import { FileScreen } from "./file-screen";
import { ListedMatchHead } from "./listed-match-head";
import { ownListedMatch } from "./match-facts";
import { OverviewTab } from "./overview-tab";
import { ladePartnerItn } from "./partner-rating";
import { recordedOf } from "./recorded-points";

export interface OwnMatchProps {
  gate: WorldGate;
  matchKey: string;
  /** The recording that a link names. */
  akte: string | null;
  askedTab: MatchFileTab | null;
}

/** One of the user's ÖTV matches. */
export function OwnMatch({ gate, matchKey, akte, askedTab }: OwnMatchProps) {
  const t = useT();
  // The key stays null until the gate is ready. An empty match key resolves to null, so the page
  // says that the match is gone.
  const load = useLoad(
    gate.bereit ? [matchKey] : null,
    async () => (matchKey ? loadOetvMatchDetail(matchKey) : null),
    "once",
  );
  // Runs with null while the match is loading, because a hook may not wait for the data.
  const recording = useRecording(load.data ?? null, akte);
  // The picture's id is undefined until a local recording is found, whereas the match key is there
  // from the start.
  const aktionen = useTeilenEintraege({
    bildMatchId: recording.stand.lokal?.zeile.id,
    posten: { oetvMatchKey: matchKey },
  });
  return (
    <FileScreen load={load} gate={gate} aktionen={aktionen} goneText={t("oetvMatch.goneBody")}>
      {(detail) => <OwnFile detail={detail} recording={recording} askedTab={askedTab} />}
    </FileScreen>
  );
}

/** What was recorded of the match, by the user or by others. */
function useRecording(detail: OetvMatchDetail | null, fileId: string | null): OwnRecording {
  const { session } = useAuth();
  // The empty object leaves both undefined while nothing is loaded, so the anchor and the
  // description below become null.
  const { match, draw } = detail ?? {};
  // Hands over several ways to find a recording: the draw's tournament and match key, the
  // recording named by the link, and the day with the opponents' names. Any of them may be
  // missing; a match without a draw still has its day and opponents.
  return useEigeneAufzeichnung({
    anker: draw ? { world: "itn", tournamentId: draw.tournament_id, matchKey: draw.match_key } : null,
    hinweis: fileId,
    verband: match
      ? { playedOn: match.played_on ?? "", gegner: [match.opponent_name, match.opponent_double_partner] }
      : null,
    uid: session?.user.id ?? null,
  });
}

/** The partner's ITN, looked for where the match itself does not tell it. */
function usePartnerItn({ match, tournamentId, draw, meineSeite }: OetvMatchDetail): number | null {
  // The value in the match row wins. Without a partner's name, as in singles, or with a known
  // value the load key is null and the partner is not looked up.
  const { match_key, double_partner: partnerName, partner_id: partnerId, partner_itn } = match;
  const { data } = useLoad(
    partnerName && partner_itn === null ? match_key : null,
    () =>
      ladePartnerItn({ partnerName, partnerId, playedOn: match.played_on, tournamentId, draw, meineSeite }),
    "once",
  );
  return partner_itn ?? data?.itn ?? null;
}

/** The user's ITN now, for a match that is not rated yet. */
function useCurrentItn({ match }: OetvMatchDetail): number | null {
  // A rated match has its own earlier ITN, so the current one is asked for just while the rating
  // is pending. The key is the same for each match because the standing belongs to the user.
  const isAsked = awaitsRating(alsWertbareZeile(match));
  return useLoad(isAsked ? "standing" : null, getOetvStanding, "once").data?.itn ?? null;
}

interface OwnFileProps {
  detail: OetvMatchDetail;
  recording: OwnRecording;
  askedTab: MatchFileTab | null;
}

/**
 * Mounted once the match is found, while the recording may still be sought: the head shows at
 * once, and a skeleton holds the place of the tabs until `bereit`.
 */
function OwnFile({ detail, recording: { stand, bereit }, askedTab }: OwnFileProps) {
  const texts = useAkteTexte();
  const { name: user } = useIch();
  const partnerItn = usePartnerItn(detail);
  // Null means that nobody has chosen yet. The default then follows the number of recorded points,
  // and a tab from the link or a press overrides it for good.
  const [chosen, setChosen] = useState(askedTab);
  const recorded = recordedOf(stand, detail, user);
  // `useCurrentItn` is a hook inside the argument list, so this call must not move behind a
  // condition.
  const match = ownListedMatch(detail, user, partnerItn, useCurrentItn(detail));
  const { lokal } = stand;
  // The named source depends on whether points were recorded. That is why the head gets null until
  // the search is done, instead of a source that might change a moment later.
  const origin = texts.quelle(
    quelleDerAkte({ fuerAndere: false, verband: "oetv", eigenePunkte: recorded.punkte > 0 }),
  );
  // Where the findings hold a final score of the recording's own, it is added after the source.
  const ownFinalScore = recorded.befund?.endStandEigen;
  return (
    <>
      <ListedMatchHead
        match={match}
        quelle={bereit ? dotted(origin, ownFinalScore && texts.endetMit(ownFinalScore)) : null}
      />
      {bereit ? (
        <FileTabs tab={chosen ?? standardReiter(recorded.punkte)} onTab={setChosen}>
          {(tab) =>
            tab === "overview" ? (
              <OverviewTab {...{ detail, match, stand }} />
            ) : tab === "stats" ? (
              <AnalysisTab recorded={recorded} lokal={lokal} onPunktFuerPunkt={() => setChosen("timeline")} />
            ) : lokal ? (
              <RecordedPoints match={lokal.zeile} record={lokal} />
            ) : (
              <NoPoints />
            )
          }
        </FileTabs>
      ) : (
        <MatchakteSkelett ohneKopf />
      )}
    </>
  );
}
