/*
 * Draws what a set of tournament statistics tells beyond the plain record, as a stack of panels
 * that vanish when their figures are missing. TourDetailBlock takes finished figures and hands
 * parts of them to the panels below; the form alone arrives as a function, worked out when its
 * panel renders. The best wins and the hardest opponent lead on to other pages, while the form
 * panel opens an explanation in place.
 */
import { useRouter } from "expo-router";
import { useState } from "react";
import { View } from "react-native";
import { spielerRoute } from "@/backend/identity";
import { dotted } from "@/common/dotted";
import { fmtItn, fmtSpieltWie } from "@/federation/rating/itn";
import { fmtProzent, zusammen } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import type { Nemesis, TourBalance, TourMatch, TourStats } from "@/matches/tour-stats/types";
import { LineChart } from "@/ui/charts/line-chart";
import { OHNE_WERT, TABULAR, vorlese } from "@/ui/display";
import { FormErklaerung } from "@/ui/form-view/form-explanation";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon } from "@/ui/kit/icon";
import { Spoken } from "@/ui/primitives/spoken";
import { WhenNear } from "@/ui/primitives/when-near";
import { useGlas } from "@/ui/theme/theme";
import { Panel } from "@/ui/view-kit/panel";
import { recordText } from "../record-text";
import { opponentPage, type YearForm } from "./record-figures";
import { SeasonBars } from "./season-bars";
import { Stat } from "./stat";

const FORM_HEIGHT = 250;

export interface TourDetailBlockProps {
  s: TourStats | null;
  /** Asked for once the reader comes near, because it takes every match before into account. */
  form: (() => YearForm | null) | null;
}

/** What the matches tell beyond wins and losses: form, comebacks, best wins, nerve, seasons, the hardest opponent. */
export function TourDetailBlock({ s, form }: TourDetailBlockProps) {
  const t = useT();
  // The hook above has to run before this return, since React expects the same hooks in each
  // render.
  if (!s) return null;
  // They are counted in singles alone, so doubles would have none.
  const hasFirstSets = s.firstSet.wonFirst.matches + s.firstSet.lostFirst.matches > 0;
  // A strictly larger count is needed to replace the one held, so the first of equal seasons
  // stays: 4, 7 and 7 events give the second. No seasons give null, which hides the whole panel; a
  // single one shows its bar without the sentence about the busiest.
  const busiest = s.seasons.reduce<(typeof s.seasons)[number] | null>(
    (most, season) => (!most || season.events > most.events ? season : most),
    null,
  );
  return (
    <>
      {form ? <WhenNear height={FORM_HEIGHT}>{() => <YearFormPanel form={form} />}</WhenNear> : null}
      {hasFirstSets ? (
        <Panel>
          <Stat
            value={s.firstSet.lostFirst.wins}
            label={t("tourStats.comebacks", { n: s.firstSet.lostFirst.wins })}
            hint={t("tourStats.comebacksHint")}
          />
        </Panel>
      ) : null}
      <BestWin match={s.bestWinSingles} label={t("tourStats.bestWinSingles")} />
      <BestWin match={s.bestWinDoubles} label={t("tourStats.bestWinDoubles")} />
      <Nerve {...s} />
      {busiest ? (
        <Panel className="gap-3">
          <GTxt variant="label">{t("tourStats.seasons")}</GTxt>
          <SeasonBars seasons={s.seasons} />
          {s.seasons.length > 1 ? (
            <GTxt variant="vaSub">{t("tourStats.busiestSeason", { year: String(busiest.year) })}</GTxt>
          ) : null}
        </Panel>
      ) : null}
      {s.nemesis ? <NemesisPanel nemesis={s.nemesis} matches={s.matches} /> : null}
    </>
  );
}

/**
 * Calls form while rendering and doesn't keep the result, so this has to stay a component of its
 * own: WhenNear decides when it renders, and the open state sits in FormPanel, where a tap doesn't
 * work the year out again. Null draws nothing.
 */
function YearFormPanel({ form }: { form: () => YearForm | null }) {
  const year = form();
  return year && <FormPanel {...year} />;
}

function FormPanel({ form, formAlsWertung, wert, itn, wie, isNow }: YearForm) {
  const t = useT();
  const { series } = useGlas();
  const [isOpen, setOpen] = useState(false);
  // The label at the end of the curve is the bare value unless isNow is set, which adds today's
  // wording. The same flag makes the panel pressable, so isOpen stays false for other years.
  const v = fmtSpieltWie(wie);
  const end = isNow ? t("tourStats.formJetzt", { v }) : v;
  // Both lines are read from the same rows, so they share their dates and have the same length.
  const points = (art: "wie" | "amtlich") =>
    formAlsWertung.map((point) => ({ label: point.date, value: point[art] }));
  return (
    <>
      <Panel
        className="gap-3"
        // What explains the form speaks of today's.
        onPress={isNow ? () => setOpen(true) : undefined}
        accessibilityLabel={vorlese(t("tourStats.form"), t("tourStats.formVsItn"), end)}
      >
        <View className="flex-row flex-wrap items-baseline justify-between gap-x-3">
          <GTxt variant="label">{t("tourStats.form")}</GTxt>
          <GTxt variant="vaMeta">{t("tourStats.formVsItn")}</GTxt>
        </View>
        <LineChart
          points={points("wie")}
          pointsB={points("amtlich")}
          color={series.a}
          height={120}
          unit=""
          decimals={2}
          yFloor={1}
          yCeil={10.3}
          minSpanne={0.25}
          endLabel={end}
        />
        <GTxt variant="vaSub">
          {[t("tourStats.formVsItnLegende"), isNow && t("tourStats.formAntippen")].filter(Boolean).join(" ")}
        </GTxt>
      </Panel>
      <FormErklaerung
        open={isOpen}
        onClose={() => setOpen(false)}
        form={wert}
        kurve={form}
        selbst
        wertung={itn}
      />
    </>
  );
}

function BestWin({ match, label }: { match: TourMatch | null; label: string }) {
  const t = useT();
  const router = useRouter();
  // fmtItn below needs a number, so a match without the opponent's rating draws no panel.
  if (!match || match.opponentItn === null) return null;
  const names = match.opponents.join(" / ");
  // In doubles the route is looked up with both names joined, as in "A / B". Without a route the
  // panel can't be pressed.
  const route = spielerRoute(names);
  const about = dotted(zusammen(t("oetv.itn"), fmtItn(match.opponentItn)), match.eventName);
  return (
    <Panel
      className="gap-1"
      onPress={route ? () => router.push(route) : undefined}
      accessibilityLabel={vorlese(label, names, about)}
    >
      <GTxt variant="label">{label}</GTxt>
      <GTxt variant="bodyStrong">{names}</GTxt>
      <GTxt variant="vaSub">{about}</GTxt>
    </Panel>
  );
}

function Nerve({ firstSet: { wonFirst, lostFirst }, deciders }: Pick<TourStats, "firstSet" | "deciders">) {
  const t = useT();
  // This also hides the deciders when no first set is counted, even if there are some. With first
  // sets but no deciders, just the lower line goes.
  if (wonFirst.matches + lostFirst.matches === 0) return null;
  return (
    <Panel className="gap-2">
      <GTxt variant="label">{t("tourStats.nerve")}</GTxt>
      <NerveLine label={t("tourStats.afterWinningFirst")} record={wonFirst} />
      <NerveLine label={t("tourStats.afterLosingFirst")} record={lostFirst} />
      {deciders.matches > 0 ? (
        <View className="border-gline-hair border-t pt-2">
          <NerveLine label={t("tourStats.deciders")} record={deciders} />
        </View>
      ) : null}
    </Panel>
  );
}

function NerveLine({ label, record }: { label: string; record: TourBalance }) {
  const { lang } = useI18n();
  // The rate is a fraction or null: 0.667 becomes 66.7 and shows as 67 percent, null shows as the
  // placeholder.
  const share = record.rate === null ? OHNE_WERT : fmtProzent(Math.round(record.rate * 100), lang);
  return (
    <View className="flex-row items-baseline justify-between gap-3" accessible>
      <GTxt variant="vaSub" className="shrink">
        {label}
      </GTxt>
      <GTxt variant="vaRow" className="shrink-0" style={TABULAR}>
        {dotted(recordText(record), share)}
      </GTxt>
    </View>
  );
}

function NemesisPanel({ nemesis, matches }: { nemesis: Nemesis; matches: readonly TourMatch[] }) {
  const t = useT();
  const router = useRouter();
  const { tinte } = useGlas();
  const { name, letzte } = nemesis;
  const course = t("tourStats.nemesisVerlauf", { n: letzte.length });
  // The bars run opposite to the order of letzte. It is copied first because reverse works in
  // place and the array belongs to the statistics: without the copy each render would flip it.
  // Wins get full ink, losses a quarter of it.
  return (
    <Panel
      className="gap-2"
      onPress={() => router.push(opponentPage(name, matches))}
      accessibilityLabel={vorlese(t("tourStats.nemesis"), name, recordText(nemesis))}
    >
      <View className="flex-row items-center gap-2">
        <Icon name="sword-cross" size={16} color={tinte(0.7)} />
        <GTxt variant="label" className="flex-1">
          {t("tourStats.nemesis")}
        </GTxt>
        <GTxt variant="vaMeta">{t("tourStats.h2hNurEinzel")}</GTxt>
      </View>
      <View className="flex-row items-baseline justify-between gap-3">
        <GTxt variant="bodyStrong" className="shrink">
          {name}
        </GTxt>
        <GTxt variant="scoreSm">{recordText(nemesis)}</GTxt>
      </View>
      <Spoken label={course} className="gap-1.5">
        <View className="flex-row gap-1">
          {[...letzte].reverse().map((won, i) => (
            <View
              key={i}
              className="h-1.5 w-5 rounded-full"
              style={{ backgroundColor: tinte(won ? 1 : 0.25) }}
            />
          ))}
        </View>
        <GTxt variant="vaMeta">{course}</GTxt>
      </Spoken>
    </Panel>
  );
}
