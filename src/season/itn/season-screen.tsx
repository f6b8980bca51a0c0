/*
 * Builds the screen of one season, from loading the matches to the last section. The matches and
 * the chosen year and discipline go into one season model, from which the sections are fed.
 * Drawing happens in two steps: title, choice, grade and axes come first, the long remainder
 * follows from a deferred copy of the same model. Sections further down share one evidence sheet,
 * whose content is held in a single state. A user without matches gets a hint and a button that
 * leads to the account.
 */
import { useFocusEffect, useRouter } from "expo-router";
import { useCallback, useDeferredValue, useState } from "react";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import type { OetvMatchRow } from "@/federation/types";
import { useT } from "@/i18n/provider";
import { DisziplinUmschalter } from "@/matches/discipline-switch";
import { featureAktiv } from "@/session/prefs";
import { GTxt } from "@/ui/glass/glass-text";
import { Button } from "@/ui/kit/button";
import { EmptyState } from "@/ui/kit/states";
import { DataScreen } from "@/ui/loading/data-screen";
import { WhenNear } from "@/ui/primitives/when-near";
import { TurnierBilanzAbschnitt } from "../tournaments/tournament-record";
import { useSeason } from "../use-season";
import { YearChips } from "../year-chips";
import { AgainstRating } from "./against-rating";
import { AxesPanel } from "./axes-panel";
import { SeasonBadges } from "./badge-shelf";
import { Details } from "./details";
import { type Evidence, EvidenceSheet } from "./evidence-sheet";
import { Extras } from "./extras";
import { GradePanel } from "./grade-panel";
import { LastYear } from "./last-year";
import { Months } from "./months";
import { RatingCourse } from "./rating-course";
import { Moments, ReportText } from "./report-text";
import { type SeasonModel, seasonModel } from "./season-model";
import { SharedSeason } from "./share-card";
import { useChosenSeason } from "./use-chosen-season";

/** One season of the user's ÖTV matches: judged, compared with the one before, and told. */
export function SeasonScreen() {
  const t = useT();
  const load = useSeason();
  // An empty list is a successful load, so it leads to NoMatches and not to the error text.
  return (
    <DataScreen load={load} title={t("saison.navTitel")} errorBody={t("tourStats.loadError")}>
      {(partien) => (partien.length > 0 ? <Season partien={partien} /> : <NoMatches />)}
    </DataScreen>
  );
}

function NoMatches() {
  const t = useT();
  const router = useRouter();
  return (
    <EmptyState
      inline
      icon="link-variant"
      tone="neutral"
      title={t("saison.navTitel")}
      body={t("saison.nichtVerknuepft")}
      action={<Button size="sm" label={t("saison.zumKonto")} onPress={() => router.push("/oetv/me")} />}
    />
  );
}

function Season({ partien }: { partien: readonly OetvMatchRow[] }) {
  const t = useT();
  const choice = useChosenSeason(partien);
  // Title, year chips and switch read these values directly, while the model is made from the
  // deferred choice. For a moment the title can say 2023 while the grade below still belongs to
  // 2024.
  const { jahre, jahr, verfuegbar, disziplin, setDisziplin } = choice;
  // A season of a long career takes a moment to reckon and to draw: the choice shows at once, and what is seen first does
  // not wait for the rest.
  const season = seasonModel(partien, useDeferredValue(choice), t);
  // The first render gets null, so nothing below the axes is drawn until React renders again in
  // the background. On a later change the previous model stays in place until the new one is
  // ready, so the lower part does not vanish in between.
  const seasonBelow = useDeferredValue<SeasonModel | null>(season, null);
  return (
    <>
      <GTxt variant="display">{t("saison.titel", { jahr: String(jahr) })}</GTxt>
      <View className="min-h-9 flex-row items-center justify-between gap-3">
        <GTxt variant="caption" className="shrink" numberOfLines={1}>
          {dotted(t("scope.onlyOetv"), t(`disziplin.${disziplin}`))}
        </GTxt>
        <DisziplinUmschalter disziplin={disziplin} verfuegbar={verfuegbar} onDisziplin={setDisziplin} />
      </View>
      <YearChips label={t("saison.jahrwahl")} jahre={jahre} jahr={jahr} />
      <GradePanel season={season} />
      <AxesPanel vergleich={season.vergleich} />
      {seasonBelow ? <BelowTheGrade season={seasonBelow} /> : null}
    </>
  );
}

/**
 * Goes to WhenNear along with a function instead of finished elements, so Extras and AgainstRating
 * are created only when that function is called.
 */
const EXTRAS_HEIGHT = 800;

/**
 * Year and discipline are taken from the model passed in, not from the current choice, which keeps
 * these sections in step with one another while a new season is still being reckoned. In doubles a
 * caption takes the place of the two sections that exist for singles only.
 */
function BelowTheGrade({ season }: { season: SeasonModel }) {
  const t = useT();
  // Null means that no evidence is open. Details and Extras both write here, so opening one piece
  // replaces the other.
  const [evidence, setEvidence] = useState<Evidence | null>(null);
  // The effect does nothing on focus and only returns a cleanup, which closes the sheet when the
  // screen loses focus; coming back then shows the season without it. useCallback is needed: with
  // a new function on each render the cleanup would run after each one, and the sheet would close
  // as soon as it opened.
  useFocusEffect(useCallback(() => () => setEvidence(null), []));
  return (
    <>
      <Details season={season} onEvidence={setEvidence} />
      <TurnierBilanzAbschnitt jahr={season.jahr} welt="itn" partien={season.partien} />
      <LastYear season={season} />
      <Moments season={season} />
      {featureAktiv("abzeichen") ? <SeasonBadges season={season} /> : null}
      <RatingCourse series={season.wertung.jetzt} />
      {season.disziplin === "einzel" ? (
        <WhenNear height={EXTRAS_HEIGHT}>
          {() => (
            <>
              <Extras season={season} onEvidence={setEvidence} />
              <AgainstRating season={season} />
            </>
          )}
        </WhenNear>
      ) : (
        <GTxt variant="caption">{t("saison.nurEinzelSektionen")}</GTxt>
      )}
      <Months months={season.vergleich.jetzt.chronik} />
      <ReportText season={season} />
      <SharedSeason season={season} />
      <GTxt variant="caption">{t("saison.bezug")}</GTxt>
      <EvidenceSheet evidence={evidence} onClose={() => setEvidence(null)} />
    </>
  );
}
