/*
 * Fills the panel at the top of the season: the grade with its scale when there is one, otherwise
 * the reason why there is none. The current report in season.vergleich.jetzt decides between the
 * two. Without a grade, a season still in its opening phase shows a progress bar towards the
 * required number of matches, other cases a sentence, and the counts follow if anything was
 * played.
 */
import { useRouter } from "expo-router";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { ZahlKachel } from "@/ui/charts/number-tile";
import { ScaleBar } from "@/ui/charts/scale-bar";
import { GlassPanel } from "@/ui/glass/glass-panel";
import { GTxt } from "@/ui/glass/glass-text";
import { useGlas, useThema } from "@/ui/theme/theme";
import { notenTonImThema } from "@/ui/theme/tokens";
import { auftaktAnteil, auftaktOffen, notenFarbwert, notenleiste } from "../report/grade-bar";
import { begleiter } from "../report/narrative";
import { MIN_PARTIEN, SAISON_MIN_JAHR } from "../report/report";
import type { SeasonGrade, SeasonReport } from "../report/types";
import { zahl } from "../report/words";
import { inWordsOf, type SeasonModel, spanWords, windowText } from "./season-model";
import { TileRow } from "./tile-row";

/** The colour of a season's grade; without one that of the first series in a chart. */
export function useGradeColour(note: SeasonGrade | null): string {
  // The grade's letter is first turned into a colour value and then into a tone for the current
  // theme, so the result changes with the theme and should not be kept outside of rendering.
  const { thema, glas } = useThema();
  return note ? notenTonImThema(notenFarbwert(note.kuerzel), thema) : glas.series.a;
}

export function GradePanel({ season }: { season: SeasonModel }) {
  // The grade is passed on separately so that Grade receives it as not null and needs no check of
  // its own.
  const { jetzt } = season.vergleich;
  return (
    <GlassPanel tier="active" radius={28} className="gap-4 p-5">
      {jetzt.note ? <Grade season={season} note={jetzt.note} /> : <NoGrade report={jetzt} />}
    </GlassPanel>
  );
}

function Grade({ season, note }: { season: SeasonModel; note: SeasonGrade }) {
  const t = useT();
  const colour = useGradeColour(note);
  const { jetzt } = season.vergleich;
  // Position, ends, band and limit all come from one call and so share one scale. The limit
  // reaches the bar only while offen is false; otherwise the bar gets undefined and marks nothing
  // as blocked.
  const { index, min, max, spanne, erlaubt, offen } = notenleiste(note, jetzt.fenster);
  return (
    <>
      <View className="flex-row items-center gap-4">
        <GTxt
          className="font-manrope-extrabold text-[68px] leading-[72px]"
          style={{ color: colour, fontVariant: ["tabular-nums"] }}
        >
          {note.kuerzel}
        </GTxt>
        <View className="min-w-0 flex-1 gap-1">
          <GTxt variant="label">{t("saison.noteLabel")}</GTxt>
          <Companion season={season} />
        </View>
      </View>
      <View className="gap-2">
        <ScaleBar
          value={index}
          min={min}
          max={max}
          minLabel="F-"
          maxLabel="S+"
          band={spanne}
          gesperrt={offen ? undefined : erlaubt}
        />
        <GTxt variant="caption">{t("saison.spanneKurz", spanWords(spanne))}</GTxt>
        <GTxt variant="caption">{windowText(jetzt, t)}</GTxt>
        <GTxt variant="caption">
          {t("saison.noteWert", { wert: zahl(note.wert, 1, t("saison.dezimaltrenner")) })}
        </GTxt>
      </View>
    </>
  );
}

/** What the season was best at. */
function Companion({ season: { erzaehlung, vergleich } }: { season: SeasonModel }) {
  const t = useT();
  // Three outcomes: an award with title and value, a moment with its text, or nothing, in which
  // case the plain record of wins and losses fills the place.
  const companion = begleiter(erzaehlung);
  if (companion?.art === "auszeichnung") {
    return (
      <>
        <GTxt variant="bodyMedium">{companion.auszeichnung.titel}</GTxt>
        <GTxt variant="caption">{companion.auszeichnung.wert}</GTxt>
      </>
    );
  }
  const { siege, niederlagen } = vergleich.jetzt;
  return (
    <GTxt variant="bodyMedium" numberOfLines={3}>
      {companion ? companion.moment.text : t("saison.teilkarteBilanz", { siege, niederlagen })}
    </GTxt>
  );
}

function NoGrade({ report }: { report: SeasonReport }) {
  const t = useT();
  // The title asks the same auftaktOffen as the explanation below it. Counts are left out for a
  // season without matches, where they would all be zero.
  return (
    <>
      <View className="gap-2">
        <GTxt variant="label">
          {t(auftaktOffen(report) ? "saison.auftaktTitel" : "saison.keineNoteTitel")}
        </GTxt>
        <WhyNoGrade report={report} />
      </View>
      {report.partien > 0 ? <Counts report={report} /> : null}
    </>
  );
}

function WhyNoGrade({ report }: { report: SeasonReport }) {
  const t = useT();
  const { jahr, laufend, partien, auftakt, ohneNote, disziplin, achsen } = report;
  const year = String(jahr);
  // The order of the cases matters. Zero matches are excluded here, so that an empty season gets a
  // sentence and not an empty bar.
  if (partien > 0 && auftaktOffen(report)) return <Opening report={report} />;
  const text = () => {
    if (partien === 0) return t(laufend ? "saison.keineDaten" : "saison.keineDatenVorbei", { jahr: year });
    // An opening phase that gets this far is no longer open, since the open one has returned
    // above. The text therefore speaks of a season that ended short of the required matches.
    if (auftakt) {
      // Taken from the counters of the axes and not from the partien of the report, which only
      // served to tell an empty season apart.
      const counted = achsen.einsatz.zaehler.partien;
      return t(inWordsOf(disziplin, "saison.auftaktVorbei"), {
        jahr: year,
        partien: counted,
        noetig: MIN_PARTIEN,
      });
    }
    // What remains has matches and no opening phase: either the year lies before the first one
    // that is graded, or the axes did not yield a grade.
    if (ohneNote === "vor_2019") return t("saison.keineNoteVor", { jahr: String(SAISON_MIN_JAHR) });
    return t("saison.keineNoteAchsen");
  };
  return <GTxt>{text()}</GTxt>;
}

/** How far it is to the first grade of the season. */
function Opening({ report: { partien, auftakt, disziplin } }: { report: SeasonReport }) {
  const t = useT();
  const { ink } = useGlas();
  // The share is a fraction, so 0.5 becomes "50%". The const assertion keeps the type a percentage
  // and not just any string, as the style demands.
  const width = `${100 * auftaktAnteil(auftakt)}%` as const;
  return (
    <>
      <GTxt variant="display">
        {t(inWordsOf(disziplin, "saison.auftaktBalken"), { partien, noetig: MIN_PARTIEN })}
      </GTxt>
      <View className="h-2 overflow-hidden rounded-full bg-gtrack">
        <View className="h-full rounded-full" style={{ width, backgroundColor: ink }} />
      </View>
      <GTxt variant="caption">
        {t(inWordsOf(disziplin, "saison.auftaktErklaerung"), { noetig: MIN_PARTIEN })}
      </GTxt>
    </>
  );
}

function Counts({ report: { jahr, siege, niederlagen, achsen } }: { report: SeasonReport }) {
  const t = useT();
  const router = useRouter();
  const { bewerbe, gegner } = achsen.einsatz.zaehler;
  // Route parameters travel as text, so the year is converted once for both links.
  const year = String(jahr);
  // Kept in a variable because its length also sets the minimum width of the tiles: 10 characters
  // give 50 + 8 × 10 = 130.
  const opponents = t("statsHub.gegner", { n: gegner });
  return (
    // As wide as the longest label in capitals needs, with its arrow.
    <TileRow minWidth={50 + 8 * opponents.length}>
      <ZahlKachel
        label={t("saison.bilanzTitel")}
        wert={t("saison.teilkarteBilanz", { siege, niederlagen })}
        onPress={() =>
          router.push({ pathname: "/(tabs)/match-center", params: { ansicht: "ergebnisse", jahr: year } })
        }
      />
      <ZahlKachel label={t("saisonKarten.bewerbe", { n: bewerbe })} wert={String(bewerbe)} />
      <ZahlKachel
        label={opponents}
        wert={String(gegner)}
        onPress={() =>
          router.push({ pathname: "/analyse/[vertiefung]", params: { vertiefung: "gegner", jahr: year } })
        }
      />
    </TileRow>
  );
}
