/*
 * Draws one detail page of the analysis, chosen by the route. AnalyseVertiefung checks the route
 * parameter, and Page then loads the data, derives the filter from it and hands both down, so that
 * title, subtitle and content speak of the same selection. Content decides between skeleton, error
 * and the sections from CONTENTS. A link may also name a year, which is written into the filter,
 * and a section, to which the page scrolls once its position has been reported through onLage.
 */
import { Redirect, useLocalSearchParams } from "expo-router";
import { type ComponentType, useEffect, useEffectEvent } from "react";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import type { RouteParam } from "@/common/route-param";
import { useT } from "@/i18n/provider";
import { useMatchesChanged } from "@/matches/history/use-matches-changed";
import { useLocalMatches } from "@/matches/use-local-matches";
import { useAppWorld } from "@/session/app-world";
import { useAuth } from "@/session/use-auth";
import { useKontoUndWelt } from "@/session/world/use-world-state";
import { useSectionScroll } from "@/ui/primitives/use-section-scroll";
import { ScrollNewsContext } from "@/ui/primitives/when-near";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { OfflineNote } from "@/ui/view-kit/offline-note";
import { Skelett, SkelettBalken, SkelettKarte } from "@/ui/view-kit/skeleton";
import { WeltBereit } from "@/ui/world/world-ready";
import { ANALYSE_HREF, type AnalysisDrillDown, vertiefungAusParam, vertiefungsInhalt } from "../areas";
import { VertiefungErfolge } from "../career/achievements";
import { AnalyseFilterZeile } from "../filter-row";
import { istNichtErreicht, NotReached } from "../not-reached";
import { VertiefungGegnerPartner } from "../opponents/opponents";
import { VertiefungMeta } from "../points/points-section";
import { VertiefungWertungForm } from "../rating/rating";
import type { AnalysisData, AnalysisFilter, DrillDownProps } from "../types";
import { useStatsDaten } from "../use-analysis-data";
import { useAnalyseFilter } from "../use-analysis-filter";
import { ALLE_JAHRE, jahrAusParam } from "../years";

/**
 * The Record type demands an entry for every area, so a new one without a component does not
 * compile.
 */
const CONTENTS: Record<AnalysisDrillDown, ComponentType<DrillDownProps>> = {
  meta: VertiefungMeta,
  gegner: VertiefungGegnerPartner,
  wertung: VertiefungWertungForm,
  erfolge: VertiefungErfolge,
};

/** One of the pages behind the overview. */
export function AnalyseVertiefung() {
  const { vertiefung, abschnitt, jahr } = useLocalSearchParams<
    "/analyse/[vertiefung]",
    { abschnitt?: string; jahr?: string }
  >();
  const area = vertiefungAusParam(vertiefung);
  // A parameter that names no known area leads back to the overview, so Page can rely on a valid
  // one.
  if (!area) return <Redirect href={ANALYSE_HREF} />;
  return <Page area={area} section={abschnitt} jahr={jahr} />;
}

interface PageProps {
  area: AnalysisDrillDown;
  section: RouteParam;
  jahr: RouteParam;
}

function Page({ area, section, jahr }: PageProps) {
  const t = useT();
  const { ready } = useAppWorld();
  const daten = useStatsDaten();
  const f = useAnalyseFilter(daten);
  useYearFromLink(jahr, f.setJahr);
  // The sections report their position through onLage, which has to reach them by way of Content,
  // or the scroll has no target to go to.
  const { scrollRef, onLage } = useSectionScroll(section);
  // The title depends on the world in the filter as well as on the area. useSubtitle is a hook
  // although it stands within the JSX, so no early return may be put before this one.
  return (
    <DetailScreen
      title={t(`va.analyse.vertiefen.${vertiefungsInhalt(area, f.welt)}`)}
      subtitle={useSubtitle(f, ready)}
      fallback={ANALYSE_HREF}
      scrollRef={scrollRef}
    >
      <WeltBereit skelett={<VertiefungSkelett />}>
        {() => {
          const content = <Content area={area} f={f} daten={daten} onLage={onLage} />;
          // A section's place is known only once all above it is drawn.
          return section ? <ScrollNewsContext value={null}>{content}</ScrollNewsContext> : content;
        }}
      </WeltBereit>
    </DetailScreen>
  );
}

/** What is shown, in words. */
function useSubtitle({ welt, jahr, dz }: AnalysisFilter, ready: boolean): string | null {
  const t = useT();
  const { displayName } = useAuth();
  // The hooks stand above this return, because their order must be the same whether the world is
  // ready or not.
  if (!ready) return null;
  return dotted(
    displayName.trim(),
    t(`va.analyse.welt.${welt}`),
    jahr === ALLE_JAHRE ? t("va.analyse.filter.alleJahre") : jahr,
    t(`va.analyse.filter.${dz}`),
  );
}

/** A link may name the year. It is then the year of all pages, until the user chooses another one. */
function useYearFromLink(param: RouteParam, setJahr: (jahr: string) => void): void {
  const { konto, welt } = useKontoUndWelt();
  // A year that jahrAusParam does not accept is falsy and leaves the filter alone.
  const jahr = jahrAusParam(param);
  // The effect event calls the latest setJahr without being a dependency. As a dependency, a
  // setter that changes its identity would run the effect again and overwrite the year the user
  // has chosen since.
  const take = useEffectEvent(setJahr);
  // A change of account or world takes the year from the link again, for the filter that then
  // applies.
  useEffect(() => {
    if (jahr) take(jahr);
  }, [jahr, konto, welt]);
}

function VertiefungSkelett() {
  return (
    <Skelett className="gap-4">
      <SkelettBalken breite="45%" hoehe={36} />
      <SkelettBalken breite="60%" hoehe={18} />
      <SkelettKarte hoehe={160} radius="panel" />
      <SkelettBalken breite="50%" hoehe={18} />
      <SkelettKarte hoehe={160} radius="panel" />
    </Skelett>
  );
}

interface ContentProps {
  area: AnalysisDrillDown;
  f: AnalysisFilter;
  daten: AnalysisData;
  onLage: DrillDownProps["onLage"];
}

function Content({ area, f, daten, onLage }: ContentProps) {
  // Local matches are read here and passed on to the sections, and a change in the matches
  // triggers reload.
  const { matches: lokale, loading: lokaleLaden, reload } = useLocalMatches();
  // On a new device they arrive only after a while.
  useMatchesChanged(reload);
  // What was recorded point by point is on the device, whatever the federations say.
  const isOnDevice = area === "meta" && lokale.length > 0;
  // The order matters: while the data is still missing the skeleton stands, and only after that
  // can a source count as not reached. Recorded matches on the "meta" page skip both checks and
  // also the offline note, so that page appears without any answer from the network.
  if (!daten.alle && !isOnDevice) return <VertiefungSkelett />;
  if (istNichtErreicht(daten, f) && !isOnDevice) return <NotReached onRetry={daten.neuLaden} />;
  // The capital letter is needed, since JSX would take a lower-case name for a built-in element.
  const Sections = CONTENTS[area];
  return (
    <View className="gap-4">
      <AnalyseFilterZeile f={f} />
      {f.weltNichtErreicht && !isOnDevice ? <OfflineNote onErneut={daten.neuLaden} /> : null}
      <Sections f={f} daten={daten} lokale={lokale} lokaleLaden={lokaleLaden} onLage={onLage} />
    </View>
  );
}
