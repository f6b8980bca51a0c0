/*
 * Draws the user's career as a rated player: best rating and active years, the course of the
 * rating with a table of years, the strength of opponents and the longest streaks. The course
 * arrives ready-made from the page, while the matches behind a figure are looked up here. Most
 * figures can be traced back to matches, so each count and its list have to come from the same
 * rule. The lower cards are handed over as functions with an estimated height, so that WhenNear
 * decides when to build them.
 */
import { useWindowDimensions, View } from "react-native";
import { dotted } from "@/common/dotted";
import { fmtItn, mitKomma } from "@/federation/rating/itn";
import type { OetvMatchRow } from "@/federation/types";
import { fmtDate, fmtMonthYear } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { partienZu } from "@/matches/history/counting";
import type { MyMatch } from "@/matches/history/my-match";
import { useIch } from "@/matches/use-own-identity";
import { ZonenChart } from "@/ui/charts/zone-chart";
import { GlassPanel } from "@/ui/glass/glass-panel";
import { GTxt } from "@/ui/glass/glass-text";
import { SILENT, Spoken } from "@/ui/primitives/spoken";
import { WhenNear } from "@/ui/primitives/when-near";
import { FoldRow } from "@/ui/view-kit/fold-row";
import { CountedFigures, CountedMatches } from "../counted-matches";
import { Curve } from "../rating/curve";
import { ITN_LINE } from "../rating/itn-curve-card";
import type { AnalysisFilter } from "../types";
import {
  type CareerCourse,
  CTB_MIN,
  championsTiebreaks,
  dauerInWorten,
  type FineCourse,
  jahresExtreme,
  type RatingChainPoint,
  serien,
  verlaufsBild,
  type YearExtremes,
} from "./career-course";
import { OpponentStrength } from "./opponent-strength";

export interface CareerProps {
  /**
   * The chosen year reaches only the card on opponents' strength; the other parts cover all years.
   */
  f: Pick<AnalysisFilter, "jahr" | "weltPartien">;
  /** The user's ÖTV matches of all years. */
  verband: readonly OetvMatchRow[];
  course: CareerCourse;
}

/**
 * Estimates in pixels for cards that are not built yet. The course card grows with its table: five
 * active years give 300 + 5 × 44 = 520.
 */
const COURSE_HEIGHT = 300;
const YEAR_HEIGHT = 44;
const STRENGTH_HEIGHT = 220;
const STREAKS_HEIGHT = 120;

/** The user's years as a rated player. */
export function Karriere({ f: { jahr, weltPartien }, verband, course }: CareerProps) {
  // A course needs two points at least; with one there is no card, and the other parts still
  // appear.
  return (
    <View className="gap-3">
      <BestAndYears partien={weltPartien} verband={verband} course={course} />
      {course.punkte.length > 1 ? (
        <WhenNear height={COURSE_HEIGHT + course.aktiveJahre * YEAR_HEIGHT}>
          {() => <CourseCard partien={weltPartien} verband={verband} course={course} />}
        </WhenNear>
      ) : null}
      <WhenNear height={STRENGTH_HEIGHT}>
        {() => <OpponentStrength partien={weltPartien} verband={verband} jahr={jahr} />}
      </WhenNear>
      <WhenNear height={STREAKS_HEIGHT}>{() => <Streaks partien={weltPartien} />}</WhenNear>
    </View>
  );
}

interface OwnMatches {
  /** All matches of the user in this world. */
  partien: readonly MyMatch[];
}

interface RatedMatches extends OwnMatches, Pick<CareerProps, "verband"> {}

/** The matches that led to these ratings. */
function ledTo(points: readonly RatingChainPoint[], { partien, verband }: RatedMatches): MyMatch[] {
  // Ratings are compared exactly, so the points must carry the same unrounded numbers as the rows.
  // The date is cut to its day because a row may hold a time as well. Discarded rows are left out,
  // as they led to no rating.
  const isOne = ({ played_on, itn_after, discarded }: OetvMatchRow) =>
    !discarded && points.some(({ datum, itn }) => itn_after === itn && played_on?.slice(0, 10) === datum);
  // Turns the rows found into the user's matches, which is the form that the lists show.
  return partienZu(partien, verband.filter(isOne));
}

interface CourseProps extends RatedMatches, Pick<CareerProps, "course"> {}

/**
 * Shows two figures, and a third for deciding tiebreaks once there are at least CTB_MIN of them.
 */
function BestAndYears({ partien, verband, course }: CourseProps) {
  const t = useT();
  const { best, aktiveJahre } = course;
  const { gewonnen, verloren } = championsTiebreaks(partien);
  // Asks the counting function about one match at a time, so the list opened from the figure holds
  // the same matches that were counted.
  const hasTiebreak = (match: MyMatch) => {
    const own = championsTiebreaks([match]);
    return own.gewonnen + own.verloren > 0;
  };
  const tiebreaks = {
    label: t("karriere.ctb"),
    wert: `${gewonnen}–${verloren}`,
    sub: dotted(t("karriere.ctbSub"), t("karriere.beide")),
    // Wrapped in a function because filtering counts every match anew.
    matches: () => partien.filter(hasTiebreak),
  };
  return (
    <CountedFigures
      figures={[
        {
          label: t("karriere.best"),
          wert: fmtItn(best.itn),
          sub: dotted(best.datum.slice(0, 4), t("karriere.beide")),
          matches: () => ledTo([best], { partien, verband }),
        },
        { label: t("karriere.jahre"), wert: String(aktiveJahre) },
        ...(gewonnen + verloren >= CTB_MIN ? [tiebreaks] : []),
      ]}
    />
  );
}

/**
 * Chooses between a fine curve, a chart of zones and a sentence that the course is too short. The
 * table of years, the time spent in each zone and the next zone follow in all three cases.
 */
function CourseCard({ partien, verband, course }: CourseProps) {
  const { t, lang } = useI18n();
  const picture = verlaufsBild(verband, course);
  // TypeScript still narrows the picture through this constant, which is what makes picture.fein
  // available below.
  const isFine = picture.art === "fein";
  const zones = course.zonen.map(
    ({ zone, tage }) => `${t("karriere.zoneKurz", { zone })} ${dauerInWorten(tage, lang)}`,
  );
  return (
    <GlassPanel className="gap-3 p-4">
      <View className="flex-row flex-wrap items-baseline justify-between gap-x-3">
        <GTxt variant="label" accessibilityRole="header">
          {t(isFine ? "karriere.verlaufFein" : "karriere.verlauf")}
        </GTxt>
        <GTxt variant="caption">{dotted(t("karriere.beide"), t("karriere.verlaufLegende"))}</GTxt>
      </View>
      {isFine ? <FineChart fein={picture.fein} /> : null}
      {picture.art === "zonen" ? <ZoneChart course={course} /> : null}
      {picture.art === "keins" ? <GTxt variant="caption">{t("karriere.verlaufZuKurz")}</GTxt> : null}
      <YearTable partien={partien} verband={verband} />
      <GTxt variant="caption">{dotted(...zones)}</GTxt>
      <NextZone milestone={course.meilenstein} />
    </GlassPanel>
  );
}

/**
 * Draws the rating by day but labels it by month. The curve expects the field "wert", so each
 * point's rating is renamed on the way in.
 */
function FineChart({ fein: { punkte, best, aktuell, vonMonat, bisMonat } }: { fein: FineCourse }) {
  const { t, lang } = useI18n();
  // Compared as finished texts: a course within a single month shows that month once and not as a
  // span.
  const [von, bis] = [fmtMonthYear(vonMonat, lang), fmtMonthYear(bisMonat, lang)];
  return (
    <View className="gap-1">
      <Curve
        {...ITN_LINE}
        titel={t("karriere.verlaufFein")}
        punkte={punkte.map(({ datum, itn }) => ({ datum, wert: itn }))}
        tag={(day) => fmtMonthYear(day, lang)}
        zahl={fmtItn}
        height={150}
        endLabel={fmtItn(aktuell)}
      />
      <GTxt variant="caption">{von === bis ? von : t("karriere.verlaufSpanne", { von, bis })}</GTxt>
      <GTxt variant="caption">
        {t("extras.itnBestPlain", { v: fmtItn(best.itn), d: fmtDate(best.datum, lang) })}
      </GTxt>
    </View>
  );
}

/**
 * The chart is given one spoken sentence with its first and last rating, since the drawing itself
 * says nothing to a screen reader.
 */
function ZoneChart({ course }: Pick<CareerProps, "course">) {
  const { t, lang } = useI18n();
  // Gives the rating with its year in brackets, the year being the first four characters of the
  // date. A missing point gives an empty text.
  const end = (point: CareerCourse["best"] | undefined) =>
    point ? `${fmtItn(point.itn)} (${point.datum.slice(0, 4)})` : "";
  const span = { von: end(course.punkte[0]), bis: end(course.punkte.at(-1)) };
  return (
    <Spoken label={`${t("karriere.verlauf")}: ${t("karriere.verlaufSpanne", span)}`}>
      <ZonenChart verlauf={course} lang={lang} />
    </Spoken>
  );
}

/** As wide as a year, which grows with the reader's text size. */
const useYearWidth = () => ({ width: 48 * useWindowDimensions().fontScale });

/**
 * The heading and the lines take their first column from the same width, so they stay aligned when
 * text is enlarged: at a scale of 1.5 it is 72 wide. The column titles are silent because each
 * line speaks them itself.
 */
function YearTable(rated: RatedMatches) {
  const t = useT();
  const yearWidth = useYearWidth();
  return (
    <View>
      <GTxt variant="label" accessibilityRole="header">
        {t("karriere.jahreTitel")}
      </GTxt>
      <View className="flex-row gap-3 pt-1" {...SILENT}>
        <View style={yearWidth} />
        <GTxt variant="caption" className="flex-1 text-right">
          {t("karriere.jahrBeste")}
        </GTxt>
        <GTxt variant="caption" className="flex-1 text-right">
          {t("karriere.jahrSchlechteste")}
        </GTxt>
        <View className="w-[18px]" />
      </View>
      {jahresExtreme(rated.verband).map((year) => (
        <YearLine key={year.jahr} year={year} {...rated} />
      ))}
    </View>
  );
}

interface YearLineProps extends RatedMatches {
  year: YearExtremes;
}

/**
 * One line of the table, which unfolds to the matches behind its ratings. With a single rating in
 * the year, best and worst would be the same number, so it is shown once with a remark.
 */
function YearLine({ year: { jahr, beste, schlechteste, staende }, ...rated }: YearLineProps) {
  const t = useT();
  const ich = useIch();
  const yearWidth = useYearWidth();
  const [best, worst] = [fmtItn(beste.itn), fmtItn(schlechteste.itn)];
  // Used both for the eye and for the spoken label, so the two cannot drift apart.
  const only = dotted(best, t("karriere.jahrEinStand"));
  const both = `${t("karriere.jahrBeste")} ${best}, ${t("karriere.jahrSchlechteste")} ${worst}`;
  return (
    <FoldRow
      className="min-h-11 py-0"
      accessibilityLabel={`${jahr}: ${staende === 1 ? only : both}`}
      head={
        <>
          <GTxt variant="scoreSm" style={yearWidth}>
            {jahr}
          </GTxt>
          {(staende === 1 ? [only] : [best, worst]).map((text, i) => (
            <GTxt key={i} variant="scoreSm" className="flex-1 text-right">
              {text}
            </GTxt>
          ))}
        </>
      }
    >
      <CountedMatches ich={ich} matches={() => ledTo([beste, schlechteste], rated)} />
    </FoldRow>
  );
}

/**
 * Without a milestone nothing is drawn. The flag "zurueck" changes only the sentence; distance and
 * zone are filled in the same way.
 */
function NextZone({ milestone }: { milestone: CareerCourse["meilenstein"] }) {
  const t = useT();
  if (!milestone) return null;
  const { zone, abstand, zurueck } = milestone;
  return (
    <GTxt variant="caption">
      {t(zurueck ? "karriere.meilensteinZurueck" : "karriere.meilenstein", {
        abstand: mitKomma(abstand, 2),
        zone,
      })}
    </GTxt>
  );
}

/**
 * Shows the longest runs of wins and of losses over all years.
 */
function Streaks({ partien }: OwnMatches) {
  const t = useT();
  // The lists of matches are renamed, as "partien" is already the input.
  const { laengsteSiege, laengsteNiederlagen, aktuell, partien: runs } = serien(partien);
  return (
    <CountedFigures
      figures={[
        {
          label: t("karriere.serie"),
          wert: String(laengsteSiege),
          sub: aktuell > 0 ? t("karriere.serieAktuell", { n: aktuell }) : undefined,
          matches: laengsteSiege ? () => runs.siege : undefined,
        },
        {
          label: t("karriere.durststrecke"),
          wert: String(laengsteNiederlagen),
          matches: laengsteNiederlagen ? () => runs.niederlagen : undefined,
        },
      ]}
    />
  );
}
