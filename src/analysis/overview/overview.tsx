/*
 * Builds the start screen of the analysis. MeineAnalyse loads the data, derives the filter from it
 * and passes both down as `f` and `daten`, so that every part below works from the same choice.
 * Content settles which state is shown: placeholder, not reached, no matches, or the loaded page.
 * Loaded then stacks the filter, the record with its matches, a note on today's rating and the
 * links to the deeper pages.
 */
import { useRouter } from "expo-router";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { fmtItn } from "@/federation/rating/itn";
import { itnVerlauf } from "@/federation/rating/itn-history";
import { useT } from "@/i18n/provider";
import { zaehlt } from "@/matches/history/counting";
import { useAppWorld } from "@/session/app-world";
import { useAuth } from "@/session/use-auth";
import { GTxt } from "@/ui/glass/glass-text";
import { Button } from "@/ui/kit/button";
import { EmptyState } from "@/ui/kit/states";
import { AktionenKnopf } from "@/ui/view-kit/actions";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { OfflineNote } from "@/ui/view-kit/offline-note";
import { Skelett, SkelettBalken, SkelettKarte } from "@/ui/view-kit/skeleton";
import { WeltBereit } from "@/ui/world/world-ready";
import { VERTIEFUNGEN } from "../areas";
import { MatchesFold } from "../counted-matches";
import { AnalyseFilterZeile } from "../filter-row";
import { istNichtErreicht, NotReached } from "../not-reached";
import { useEigeneGltaRangliste } from "../rating/use-own-ranking";
import type { AnalysisData, AnalysisFilter } from "../types";
import { useStatsDaten } from "../use-analysis-data";
import { useAnalyseFilter } from "../use-analysis-filter";
import { medaillenJahr } from "../years";
import { DrillDowns } from "./drill-downs";
import { zaehlbasisText } from "./preview";
import { RecordCard } from "./record-card";
import { gltaNote } from "./year-course";

interface AnalysisProps {
  f: AnalysisFilter;
  daten: AnalysisData;
}

/** The user's record in the world that the app shows, and the way to what lies behind it. */
export function MeineAnalyse() {
  const t = useT();
  // Title and frame show at once, while the subtitle and the action wait for `ready`, since both
  // depend on the world.
  const { ready } = useAppWorld();
  const { displayName } = useAuth();
  const daten = useStatsDaten();
  // Has to follow the data, which it takes as its input.
  const f = useAnalyseFilter(daten);
  return (
    <DetailScreen
      title={t("va.analyse.titel")}
      subtitle={ready ? dotted(displayName.trim(), t(`va.analyse.welt.${f.welt}`)) : null}
      right={ready ? <SeasonAction f={f} /> : null}
    >
      <WeltBereit skelett={<AnalyseSkelett />}>{() => <Content f={f} daten={daten} />}</WeltBereit>
    </DetailScreen>
  );
}

function SeasonAction({ f: { welt, jahr: shown, heute } }: Pick<AnalysisProps, "f">) {
  const t = useT();
  const router = useRouter();
  // Label and route share this one year, so the report that opens is the one the entry names.
  const jahr = medaillenJahr(shown, heute);
  // Both routes take the year under the same parameter name, so the call below serves either
  // world.
  const pathname = welt === "glta" ? "/glta-season/[jahr]" : "/season/[jahr]";
  return (
    <AktionenKnopf
      eintraege={[
        {
          icon: "calendar-star",
          label: t("va.analyse.mehr.jahresbericht", { jahr }),
          caption: t("va.analyse.mehr.jahresberichtText"),
          onPress: () => router.push({ pathname, params: { jahr } }),
        },
      ]}
    />
  );
}

/**
 * Draws one placeholder row for each area, so the list of links keeps its length when the content
 * arrives.
 */
function AnalyseSkelett() {
  return (
    <Skelett className="gap-4">
      <SkelettBalken breite="45%" hoehe={36} />
      <SkelettBalken breite="80%" />
      <SkelettKarte hoehe={240} radius="panel" />
      <SkelettBalken breite="50%" hoehe={18} />
      {VERTIEFUNGEN.map((area) => (
        <SkelettKarte key={area} hoehe={56} />
      ))}
    </Skelett>
  );
}

function Content({ f, daten }: AnalysisProps) {
  // Comes first, because an empty list means nothing before the matches are there.
  if (!daten.alle) return <AnalyseSkelett />;
  // Asked before the check for emptiness, so that a failed load offers another try instead of
  // claiming that there are no matches.
  if (istNichtErreicht(daten, f)) return <NotReached onRetry={daten.neuLaden} />;
  // Looks at `weltPartien` and not at the filtered record. A choice that counts no match still
  // reaches Loaded, where the filter stays on screen and can be changed.
  if (f.weltPartien.length === 0) return <NoMatches f={f} />;
  return <Loaded f={f} daten={daten} />;
}

function NoMatches({ f: { welt } }: Pick<AnalysisProps, "f">) {
  const t = useT();
  const router = useRouter();
  const { isGuest } = useAuth();
  const { available } = useAppWorld();
  if (welt === "glta") {
    return (
      <EmptyState
        inline
        icon="earth"
        title={t("va.analyse.zustand.leerGltaTitel")}
        body={t("va.analyse.zustand.leerGltaText")}
      />
    );
  }
  // Guests are kept apart, since the button to link an account is only for signed-in users without
  // the ITN world. A guest gets a text of their own and no button; a linked user without matches
  // gets the plain text, also without one.
  const isUnlinked = !isGuest && !available.itn;
  const reason = isGuest ? "leerGastText" : isUnlinked ? "leerOhneText" : "leerItnText";
  return (
    <EmptyState
      inline
      icon="chart-line"
      title={t("va.analyse.zustand.leerItnTitel")}
      body={t(`va.analyse.zustand.${reason}`)}
      action={
        isUnlinked ? (
          <Button
            variant="dark"
            label={t("va.analyse.zustand.verknuepfen")}
            onPress={() => router.push("/oetv/link")}
          />
        ) : null
      }
    />
  );
}

function Loaded({ f, daten }: AnalysisProps) {
  const t = useT();
  const note = useRatingNote(f, daten);
  // Has its own wording for an empty choice, so this line still explains the page when the record
  // card is left out.
  const basis = zaehlbasisText(f.basis, t);
  // The offline note stands above matches that are there all the same, while the record card and
  // its matches need at least one counted match. The links to the deeper pages show in either
  // case.
  return (
    <View className="gap-4">
      <View className="gap-2">
        <AnalyseFilterZeile f={f} />
        <GTxt variant="vaMeta">
          {f.welt === "itn" ? dotted(basis, t("va.analyse.zaehlbasis.nurOffiziell")) : basis}
        </GTxt>
      </View>
      {f.weltNichtErreicht ? <OfflineNote onErneut={daten.neuLaden} /> : null}
      {f.bilanz.partien > 0 ? (
        <View>
          <RecordCard f={f} verband={daten.verband} />
          <MatchesFold matches={() => f.auswahl.filter(zaehlt)} />
        </View>
      ) : null}
      {note ? <GTxt variant="vaMeta">{note}</GTxt> : null}
      <DrillDowns f={f} daten={daten} />
    </View>
  );
}

/** Where the user stands today, whatever year is shown. */
function useRatingNote({ welt }: AnalysisFilter, { meineItn, verband }: AnalysisData): string | null {
  const t = useT();
  // Called in both worlds because hooks must not be skipped; the argument says whether the ranking
  // is wanted.
  const ranking = useEigeneGltaRangliste(welt === "glta");
  if (welt === "glta") {
    // While the ranking is not there, or has no singles entry with a known division, the note is
    // left out. A standing without a rank still names the division.
    const standing = ranking.art === "da" ? gltaNote(ranking.rows) : null;
    if (!standing) return null;
    const { division, rang } = standing;
    return rang === null
      ? t("va.analyse.note.gltaOhneRang", { division })
      : t("va.analyse.note.glta", { division, rang });
  }
  // The user's own ITN goes first, and the value reckoned from the federation's matches fills in
  // when it is missing. With neither there is no note.
  const itn = meineItn ?? itnVerlauf(verband).aktuell;
  return itn === null ? null : t("va.analyse.note.itn", { itn: fmtItn(itn) });
}
