/*
 * Fills the season cards with what they tell: how much was played, where the rating went, and how
 * the season ended. The parts only render what they are handed, a finished report or rating
 * series, and compute no statistics of their own. Colours come from the ink of the surrounding
 * card, through the card texts or `useCardInk`, so they have to be rendered inside a `SeasonCard`.
 * The curve and the moment also need the width of the contents, because their geometry and text
 * size are calculated before layout.
 */
import { View } from "react-native";
import Svg, { Circle, Path } from "react-native-svg";
import { fmtItn, fmtItnDelta } from "@/federation/rating/itn";
import type { ItnSeries } from "@/federation/rating/itn-history";
import { fmtDayMonth } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { spanWords } from "../itn/season-model";
import { saisonWertung } from "../report/rating-curve";
import { MIN_PARTIEN } from "../report/report";
import type { SeasonReport } from "../report/types";
import { LINE_HEIGHT, ratingLine } from "./rating-line";
import { CARD_PADDING, CARD_RATIO, CardCaption, CardFigure, CardText, useCardInk } from "./season-card";

const recordText = ({ siege, niederlagen }: SeasonReport) => `${siege}–${niederlagen}`;

const HUGE = "font-manrope-extrabold text-[56px] leading-[62px] tracking-[-2px]";

// --- How much was played ---

export function MatchesCard({ bericht }: { bericht: SeasonReport }) {
  const t = useT();
  // `zaehler` holds the real counts. `teile` has the same type but holds scores from 0 to 100, so
  // the compiler would not notice a mix-up.
  const { partien, bewerbe, gegner } = bericht.achsen.einsatz.zaehler;
  return (
    <>
      <CardFigure className="font-manrope-extrabold text-[104px] leading-[108px] tracking-[-4px]">
        {partien}
      </CardFigure>
      <CardText opacity={0.8} className="-mt-1 font-manrope-semibold text-[16px]">
        {t("saisonKarten.partien", { n: partien })}
      </CardText>
      <View className="mt-[26px] flex-row gap-4">
        <Zahl value={recordText(bericht)} label={t("saisonKarten.bilanz")} />
        <Zahl value={bewerbe} label={t("saisonKarten.bewerbe", { n: bewerbe })} />
        <Zahl value={gegner} label={t("statsHub.gegner", { n: gegner })} />
      </View>
    </>
  );
}

function Zahl({ value, label }: { value: string | number; label: string }) {
  return (
    <View className="min-w-0 flex-1">
      <CardFigure className="font-manrope-extrabold text-[24px] leading-[28px]">{value}</CardFigure>
      <CardCaption>{label}</CardCaption>
    </View>
  );
}

// --- Where the rating went ---

export interface RatingCardProps {
  verlauf: ItnSeries;
  /**
   * Not null here: the caller leaves the card out when there is no current rating.
   */
  aktuell: number;
  /** Of the curve. */
  width: number;
}

/**
 * The change since the start is left out when it is 0, just as when it is missing. The line about
 * the best rating depends on `saisonWertung` finding one.
 */
export function RatingCard({ verlauf, aktuell, width }: RatingCardProps) {
  const { t, lang } = useI18n();
  const best = saisonWertung(verlauf)?.beste;
  return (
    <>
      <CardCaption>{t("saisonKarten.wertung")}</CardCaption>
      <View className="flex-row items-baseline gap-2">
        <CardFigure className={`shrink ${HUGE}`}>{fmtItn(aktuell)}</CardFigure>
        {verlauf.seitStart ? (
          <CardText opacity={0.8} className="font-manrope-bold text-[18px]">
            {fmtItnDelta(verlauf.seitStart)}
          </CardText>
        ) : null}
      </View>
      <View className="mt-3.5">
        <Kurve itns={verlauf.punkte.map(({ itn }) => itn)} width={width} />
      </View>
      {best ? (
        <CardText opacity={0.8} className="mt-2.5 font-manrope-medium text-[13px] leading-[18px]">
          {t("saisonKarten.beste", { itn: fmtItn(best.itn), datum: fmtDayMonth(best.datum, lang) })}
        </CardText>
      ) : null}
    </>
  );
}

/**
 * `ratingLine` gives null for an empty list, and then nothing is drawn. The ink hook has to run
 * before that return, as hooks must be called in the same order on each render.
 */
function Kurve({ itns, width }: { itns: readonly number[]; width: number }) {
  const ink = useCardInk();
  const drawn = ratingLine(itns, width);
  if (!drawn) return null;
  const { line, area, best } = drawn;
  // The best point can lie 8 below the top edge, while its ring reaches 9.75 out from the centre
  // (radius 9 and half the stroke), so the overflow must stay visible or the ring is cut. The
  // surface comes first so that the line and the marker lie on top of it.
  return (
    <Svg width={width} height={LINE_HEIGHT} style={{ overflow: "visible" }}>
      <Path d={area} fill={ink(0.12)} />
      <Path
        d={line}
        fill="none"
        stroke={ink()}
        strokeWidth={2.5}
        strokeLinejoin="round"
        strokeLinecap="round"
      />
      <Circle cx={best.x} cy={best.y} r={9} fill="none" stroke={ink(0.4)} strokeWidth={1.5} />
      <Circle cx={best.x} cy={best.y} r={5} fill={ink()} />
    </Svg>
  );
}

// --- How it ended ---

/** How high everything but the moment is. */
const RECORD_HEIGHT = 216;
/** A letter's width and a line's height, in shares of the text's size; a little more, as lines end with a word. */
const LETTER_AREA = 0.55 * 1.35 * 1.15;

/** Moments with long names are written smaller, so that the card holds them. */
function momentSize(text: string, width: number): number {
  // Rebuilds the card's full height from the width of its contents, then takes off the rest of the
  // card. A content width of 336 gives 380 * 1.25 - 216 = 259. The result must be positive, or the
  // square root below has no value.
  const room = (width + 2 * CARD_PADDING) * CARD_RATIO - RECORD_HEIGHT;
  // A text covers about length * LETTER_AREA * size², and solving that for the size fills the
  // room. With 259 by 336, 400 letters get about 16, while 200 would get 22.6 and are held at 17.
  return Math.min(17, Math.sqrt((room * width) / (text.length * LETTER_AREA)));
}

export interface RecordCardProps {
  bericht: SeasonReport;
  /** Of the contents. */
  width: number;
  /** The greatest moment of the season. */
  moment: string | undefined;
}

export function RecordCard({ bericht, width, moment }: RecordCardProps) {
  // Without a moment the size is never used, and skipping the call avoids dividing by a length of
  // 0. The line height of 1.35 below is the same factor as in LETTER_AREA; change both together.
  const fontSize = moment ? momentSize(moment, width) : 0;
  const ink = useCardInk();
  const t = useT();
  return (
    <>
      <CardCaption>{t("saisonKarten.bilanz")}</CardCaption>
      <View className="flex-row items-baseline justify-between gap-3">
        <CardFigure className={`shrink ${HUGE}`}>{recordText(bericht)}</CardFigure>
        <Grade bericht={bericht} />
      </View>
      <View
        className="mt-3 h-2.5 flex-row overflow-hidden rounded-full"
        style={{ backgroundColor: ink(0.18) }}
      >
        <View style={{ flex: Math.max(bericht.siege, EMPTY), backgroundColor: ink() }} />
        <View style={{ flex: Math.max(bericht.niederlagen, EMPTY) }} />
      </View>
      {moment ? (
        <CardText className="mt-5 font-manrope-bold" style={{ fontSize, lineHeight: fontSize * 1.35 }}>
          {moment}
        </CardText>
      ) : null}
    </>
  );
}

/** A bar without any matches is still drawn, one half each. */
const EMPTY = 0.0001;

/**
 * Shows the grade with its span, or how many matches are still needed for one, or nothing.
 */
function Grade({ bericht: { note, laufend, partien } }: { bericht: SeasonReport }) {
  const t = useT();
  const small = "font-manrope-medium text-[10.5px]";
  if (note) {
    return (
      <View className="items-end">
        <CardText className="font-manrope-extrabold text-[34px] leading-[38px]">{note.kuerzel}</CardText>
        <CardText opacity={0.65} className={small}>
          {t("saisonKarten.spanne", spanWords(note.spanne))}
        </CardText>
      </View>
    );
  }
  // The countdown only makes sense while the season runs and matches are what is lacking. From
  // MIN_PARTIEN on the grade is absent for another reason, and the number would be 0 or negative.
  if (!laufend || partien >= MIN_PARTIEN) return null;
  return (
    <CardText opacity={0.65} className={small}>
      {t("saisonKarten.nochBisNote", { n: MIN_PARTIEN - partien })}
    </CardText>
  );
}
