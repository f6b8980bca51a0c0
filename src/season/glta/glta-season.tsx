/*
 * Loads the user's tour matches and titles, settles on one year and shows that year's report as a
 * column of sections. The year asked for by the route is used if it has data, otherwise the newest
 * one that does. A single report object feeds the sections, which drop out where they have nothing
 * to show. Sets and months both lead to the result list of the same year.
 */
import { useLocalSearchParams, useRouter } from "expo-router";
import { useState } from "react";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { einParam } from "@/common/route-param";
import { fmtDezimal, fmtProzent, locale } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { useToday } from "@/i18n/use-today";
import { useLoad } from "@/loading/use-load";
import { loadTourStats } from "@/matches/tour-stats/load-tour-stats";
import type { GltaTitle, TourStatsLoad } from "@/matches/tour-stats/types";
import { featureAktiv } from "@/session/prefs";
import { KategorieBalken, MonatsBilanzBalken } from "@/ui/charts/bars";
import { HeroRing } from "@/ui/charts/rings";
import { GTxt } from "@/ui/glass/glass-text";
import { EmptyState } from "@/ui/kit/states";
import { DataScreen } from "@/ui/loading/data-screen";
import { ActionRow } from "@/ui/view-kit/action-row";
import { ListCard } from "@/ui/view-kit/list-card";
import { Panel } from "@/ui/view-kit/panel";
import { SecondaryButton } from "@/ui/view-kit/secondary-button";
import { SectionRow } from "@/ui/view-kit/section-header";
import { titelSchluessel } from "../badges/badge-texts";
import { gltaAbzeichen } from "../badges/badges";
import { MedaillenRegal } from "../badges/shelf";
import { recordText } from "../record-text";
import { Stat } from "../tournaments/stat";
import { TurnierBilanzAbschnitt } from "../tournaments/tournament-record";
import { YearChips } from "../year-chips";
import { type GltaYearReport, gltaJahre, gltaJahresbericht } from "./year-report";

const PARTNERS_FIRST = 6;

/**
 * Fails the load just when there is no year to show and the GLTA source reported an error. With
 * some data at hand, a failed source is tolerated and the screen shows what arrived; with no data
 * and no error, the user gets the empty state instead of an error.
 */
async function loadTour(): Promise<TourStatsLoad> {
  const load = await loadTourStats();
  const isEmpty = gltaJahre(load.stats.matches, load.titel).length === 0;
  if (isEmpty && load.quellenFehler.glta) throw new Error("The GLTA did not answer");
  return load;
}

/** One year of the user on the GLTA tour. */
export function GltaSeason() {
  const t = useT();
  const load = useLoad("gltaSeason", loadTour, "once");
  // Text that is no number becomes NaN. The year list holds finite years alone, so NaN is not
  // found there and the fallback below applies.
  const wanted = Number(einParam(useLocalSearchParams<{ jahr?: string }>().jahr));
  const today = useToday();
  const tour = load.data?.stats.matches ?? [];
  const titel = load.data?.titel ?? [];
  const jahre = gltaJahre(tour, titel);
  // Asked for 2018 with years 2025 and 2023, this gives 2025. With no years at all it is the
  // current year, read from the first four characters of today's date.
  const jahr = jahre.includes(wanted) ? wanted : (jahre[0] ?? Number(today.slice(0, 4)));
  // Before the data is there, the year list is empty and jahr would be the current year. The title
  // therefore shows the wanted year until then, so it does not jump once a valid year has loaded;
  // NaN falls through to jahr.
  return (
    <DataScreen
      schliessen
      load={load}
      title={t("gltaSaison.titel", { jahr: String(load.data ? jahr : wanted || jahr) })}
      errorBody={t("tourStats.loadError")}
    >
      {() => (
        <>
          <YearChips jahre={jahre} jahr={jahr} />
          <Year report={gltaJahresbericht(tour, titel, jahr)} />
        </>
      )}
    </DataScreen>
  );
}

function Year({ report }: { report: GltaYearReport }) {
  const t = useT();
  const { jahr, einzel, doppel, turniere, laender, titel } = report;
  const partien = einzel.wins + einzel.losses + doppel.wins + doppel.losses;
  // A title is enough for a page. In a year with a title but no match, the sets, months, travels
  // and depth sections leave themselves out or are skipped here.
  if (partien === 0 && titel.length === 0) {
    return (
      <EmptyState
        inline
        icon="earth"
        title={t("gltaSaison.leerTitel")}
        body={t("gltaSaison.leerText", { jahr: String(jahr) })}
      />
    );
  }
  return (
    <>
      <GTxt variant="title">{t("gltaSaison.satz", { turniere, laender: laender.length, partien })}</GTxt>
      <Sets {...report} />
      {titel.length > 0 ? <Titles {...report} /> : null}
      {featureAktiv("abzeichen") ? <Badges report={report} /> : null}
      {laender.length > 0 ? <Travels {...report} /> : null}
      <Months {...report} />
      {report.tiefe === null ? null : <Depth {...report} tiefe={report.tiefe} />}
      <Partners partner={report.partner} />
      <TurnierBilanzAbschnitt jahr={jahr} welt="glta" />
      <GTxt variant="vaSub">{t("gltaSaison.grenze")}</GTxt>
    </>
  );
}

/**
 * Returns the press handler shared by the sets ring and the months panel, so both open the same
 * year and the same tour.
 */
function useOpenResults(jahr: number) {
  const router = useRouter();
  return () => router.push({ pathname: "/my-results", params: { jahr: String(jahr), welt: "glta" } });
}

function Sets({ jahr, saetze: { gewonnen, verloren }, einzel, doppel }: GltaYearReport) {
  const t = useT();
  const { lang } = useI18n();
  const open = useOpenResults(jahr);
  const played = gewonnen + verloren;
  // Guards the division, as 0 / 0 would give NaN. With 8 sets won and 4 lost the ring is filled to
  // two thirds and the text gets 67.
  if (played === 0) return null;
  return (
    <HeroRing
      anteil={gewonnen / played}
      label={t("gltaSaison.saetze")}
      wert={fmtProzent(Math.round((gewonnen / played) * 100), lang)}
      sub={t("gltaSaison.saetzeSub", { g: gewonnen, v: verloren })}
      fussLinks={{ wert: recordText(einzel), label: t("titel.einzel") }}
      fussRechts={{ wert: recordText(doppel), label: t("titel.doppel") }}
      onPress={open}
    />
  );
}

function Titles({ titel, titelEinzel, titelDoppel }: GltaYearReport) {
  const t = useT();
  const router = useRouter();
  // The partner is named for doubles with a known partner alone. Filtering city and country before
  // joining avoids a stray comma when one is missing: just "Graz", not "Graz, ".
  const about = ({ doubles, partner, city, country }: GltaTitle) =>
    dotted(
      t(doubles ? "titel.doppel" : "titel.einzel"),
      doubles && partner && t("titel.mit", { n: partner }),
      [city, country].filter(Boolean).join(", "),
    );
  return (
    <View>
      <SectionRow title={t("gltaSaison.titelTitel")} />
      <ListCard>
        <View className="flex-row gap-4 p-4">
          <Stat value={titelEinzel} label={t("titel.einzel")} />
          <Stat value={titelDoppel} label={t("titel.doppel")} />
          <Stat value={titel.length} label={t("titel.gesamt")} />
        </View>
        {titel.map((title, i) => (
          <ActionRow
            key={i}
            label={title.tournamentName ?? t("titel.unbenannt")}
            caption={about(title)}
            onPress={() =>
              router.push({ pathname: "/gltaworld/[guid]", params: { guid: title.tournamentGuid } })
            }
          />
        ))}
      </ListCard>
    </View>
  );
}

function Badges({ report }: { report: GltaYearReport }) {
  const t = useT();
  // The report yields badge states with keys; the translated title is added here because the shelf
  // expects finished text. The family "neu" given to the shelf applies to states that bring none
  // of their own.
  const staende = gltaAbzeichen(report).map((state) => ({ ...state, titel: t(titelSchluessel(state.key)) }));
  return (
    <View>
      <SectionRow title={t("abzeichen.regalTitel")} />
      <Panel>
        <MedaillenRegal familie="neu" jahr={report.jahr} welt="glta" staende={staende} />
      </Panel>
    </View>
  );
}

function Travels({ turniere, laender, staedte }: GltaYearReport) {
  const t = useT();
  // The report lists the most visited country first, so its count is the common maximum for the
  // bars. The 1 covers an empty list, which the caller already excludes.
  const most = laender[0]?.turniere ?? 1;
  return (
    <View className="gap-2.5">
      <SectionRow title={t("gltaSaison.reise")} />
      <Panel className="gap-4">
        <View className="flex-row gap-4">
          <Stat value={turniere} label={t("gltaSaison.turniere", { n: turniere })} />
          <Stat value={laender.length} label={t("gltaSaison.laender", { n: laender.length })} />
          <Stat value={staedte.length} label={t("gltaSaison.staedte", { n: staedte.length })} />
        </View>
        <KategorieBalken zeilen={laender.map(({ name, turniere: wert }) => ({ name, wert, max: most }))} />
      </Panel>
    </View>
  );
}

function Months({ jahr, monate }: GltaYearReport) {
  const t = useT();
  const { lang } = useI18n();
  const open = useOpenResults(jahr);
  // A year without any counted match has no chart. One match is enough to draw all twelve months,
  // empty ones included.
  if (monate.every(({ siege, niederlagen }) => siege + niederlagen === 0)) return null;
  const narrow = new Intl.DateTimeFormat(locale(lang), { month: "narrow" });
  // The index serves as the month because the report has all twelve in calendar order. The date is
  // built from local parts and formatted in local time, so no time zone can push it into the month
  // before.
  const bars = monate.map(({ siege, niederlagen }, i) => ({
    label: narrow.format(new Date(jahr, i, 1)),
    siege,
    niederlagen,
  }));
  return (
    <Panel className="gap-3" onPress={open}>
      <GTxt variant="label">{t("cockpit.monate")}</GTxt>
      <MonatsBilanzBalken monate={bars} height={88} />
    </Panel>
  );
}

/**
 * The caller passes tiefe again after its null check; the intersection narrows the report's
 * nullable number, so formatting needs no further check.
 */
function Depth({ tiefe, turniere, makellos }: GltaYearReport & { tiefe: number }) {
  const t = useT();
  const { lang } = useI18n();
  return (
    <View>
      <SectionRow title={t("gltaSaison.tiefeTitel")} />
      <Panel className="gap-1">
        <GTxt variant="stat">{fmtDezimal(tiefe, 1, lang)}</GTxt>
        <GTxt variant="vaSub">{t("gltaSaison.tiefeZeile", { n: turniere })}</GTxt>
        {makellos > 0 ? <GTxt variant="vaSub">{t("gltaSaison.makellos", { n: makellos })}</GTxt> : null}
      </Panel>
    </View>
  );
}

function Partners({ partner }: Pick<GltaYearReport, "partner">) {
  const t = useT();
  const [isWhole, setWhole] = useState(false);
  if (partner.length === 0) return null;
  // Seven partners show six rows and the button, six or fewer show no button. Once pressed, the
  // list stays whole and the button goes, since shown is then as long as partner. Names can serve
  // as row keys because the report merges equal names.
  const shown = isWhole ? partner : partner.slice(0, PARTNERS_FIRST);
  return (
    <View className="gap-2.5">
      <SectionRow title={t("gltaSaison.partner")} />
      <ListCard>
        {shown.map((record) => (
          <View key={record.name} className="flex-row justify-between gap-3 px-4 py-3" accessible>
            <GTxt variant="vaRow" className="shrink">
              {record.name}
            </GTxt>
            <GTxt variant="scoreSm">{recordText(record)}</GTxt>
          </View>
        ))}
      </ListCard>
      {shown.length < partner.length ? (
        <SecondaryButton
          className=""
          label={t("gltaSaison.partnerAlle", { n: partner.length })}
          onPress={() => setWhole(true)}
        />
      ) : null}
    </View>
  );
}
