/*
 * Sets the season beside the one before in two parts. The upper part compares the axes of both
 * grades under a headline, or gives the reason why that cannot be done. The lower part lists
 * countable figures and appears in either case, with a second column only if the year before has
 * values. whyNotCompared makes the choice for the upper part, and the code below it relies on that
 * answer.
 */
import { useWindowDimensions, View } from "react-native";
import type { Disziplin } from "@/federation/discipline";
import { NBSP } from "@/i18n/formats";
import { useT } from "@/i18n/provider";
import type { Translate } from "@/i18n/translate";
import { OHNE_WERT, TABULAR } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { Panel } from "@/ui/view-kit/panel";
import { achsenDiff, diffText, harteZahlen, vorjahrAchsenKey, vorjahrFuehrung } from "../report/comparison";
import type { AxisDiff, SeasonReport } from "../report/types";
import { SectionHead } from "../section-head";
import { dayWords, type SeasonModel, spanWords, wertungsspanne, whyNotCompared } from "./season-model";

/** The season beside the one before, as far as both can be compared. */
export function LastYear({ season }: { season: SeasonModel }) {
  const t = useT();
  const { jetzt, vorjahr } = season.vergleich;
  // A text here means no comparison. Axes is rendered with vorjahr asserted as present, so
  // whyNotCompared must return a text whenever the year before or its grade is missing.
  const obstacle = whyNotCompared(season, t);
  return (
    <View className="gap-2">
      <SectionHead title={t("saison.vorjahrTitel")} note={countedUntil(season, t)} />
      <Panel className="gap-4">
        {obstacle ? <GTxt>{obstacle}</GTxt> : <Axes jetzt={jetzt} vorjahr={vorjahr!} />}
        <Numbers season={season} />
        {obstacle ? null : <GTxt variant="caption">{t("saison.vorjahrWarumAchsen")}</GTxt>}
      </Panel>
    </View>
  );
}

/** Which part of the year before is counted. */
function countedUntil({ jahr, vergleich: { vorjahr, stichtag } }: SeasonModel, t: Translate): string | null {
  // No note without a year before. Without a cut-off day the whole year is named, for 2025 that is
  // 2024; with one, the note says up to which day it counts.
  if (!vorjahr) return null;
  if (!stichtag) return t("saison.vorjahrVollKlein", { jahr: String(jahr - 1) });
  return t("saison.vorjahrBisKlein", dayWords(stichtag, t));
}

// --- The axes ---

function headline(diffs: readonly AxisDiff[], disziplin: Disziplin, t: Translate): string {
  // Either side can be missing: both give a sentence with two axes, a single one a shorter
  // sentence, none the text for no change.
  const { hoch, tief } = vorjahrFuehrung(diffs);
  const words = (diff: AxisDiff) => t(vorjahrAchsenKey(diff), { partien: t(`saison.partien_${disziplin}`) });
  if (hoch && tief) {
    return t("saison.vorjahrKopfZwei", {
      hoch: words(hoch),
      hochDiff: diffText(hoch.diff),
      tief: words(tief),
      tiefDiff: diffText(tief.diff),
    });
  }
  // At most one of the two is set at this point, so the order of the fallback does not matter.
  const one = hoch ?? tief;
  if (!one) return t("saison.vorjahrKopfGleich");
  return t("saison.vorjahrKopfEins", { achse: words(one), diff: diffText(one.diff) });
}

function Axes({ jetzt, vorjahr }: { jetzt: SeasonReport; vorjahr: SeasonReport }) {
  const t = useT();
  const diffs = achsenDiff(jetzt.achsen, vorjahr.achsen);
  // Holds only because LastYear renders this component when nothing stands in the way of the
  // comparison.
  const { kuerzel, spanne } = vorjahr.note!;
  return (
    <View className="gap-2">
      <GTxt variant="title">{headline(diffs, jetzt.disziplin, t)}</GTxt>
      <GTxt variant="caption">{t("saison.vorjahrNoteKlein", { note: kuerzel, ...spanWords(spanne) })}</GTxt>
      <View className="gap-1.5 pt-1">
        {diffs.map((diff) => (
          <DiffZeile key={diff.key} diff={diff} />
        ))}
      </View>
    </View>
  );
}

/**
 * The same minimum width in every row makes the numbers stand in columns, though each row is laid
 * out by itself.
 */
const NUMBER = "min-w-11 text-right";

/**
 * The columns are this season, the year before and the difference. The rounding is for display
 * only; the difference comes from the axis comparison and is not worked out from the rounded
 * numbers.
 */
function DiffZeile({ diff: { key, jetzt, vorjahr, diff } }: { diff: AxisDiff }) {
  const t = useT();
  return (
    <View className="flex-row items-baseline gap-1" accessible>
      <GTxt variant="vaRow" className="min-w-0 flex-1" numberOfLines={1}>
        {t(`saison.achse_${key}`)}
      </GTxt>
      <GTxt variant="scoreSm" className={NUMBER}>
        {Math.round(jetzt)}
      </GTxt>
      <GTxt variant="caption" className={NUMBER} style={TABULAR}>
        {Math.round(vorjahr)}
      </GTxt>
      <GTxt variant="scoreSm" className={NUMBER}>
        {diffText(diff)}
      </GTxt>
    </View>
  );
}

// --- What can be counted ---

/** Keeps an opponent's ITN on one line. */
const unbroken = (value: string | null) => value?.replace("ITN ", `ITN${NBSP}`) ?? OHNE_WERT;

function Numbers({ season: { jahr, disziplin, zeilen, vergleich, wertung } }: { season: SeasonModel }) {
  const t = useT();
  const rows = harteZahlen(zeilen, vergleich, {
    jetzt: wertungsspanne(wertung.jetzt),
    vorjahr: wertungsspanne(wertung.vorjahr),
  });
  if (rows.length === 0) return null;
  // One value from the year before is enough for the second column. Rows that lack theirs then
  // show the placeholder from unbroken; if all lack it, null removes the column and the head row
  // with it.
  const hasBoth = rows.some(({ vorjahr }) => vorjahr !== null);
  return (
    <View className="gap-2 border-gline-hair border-t pt-4">
      <GTxt variant="label">{t("saison.zahlenTitel")}</GTxt>
      {hasBoth ? <Zahlenzeile label="" jetzt={String(jahr)} vorjahr={String(jahr - 1)} isHead /> : null}
      {rows.map(({ key, jetzt, vorjahr }) => (
        <Zahlenzeile
          key={key}
          label={t(`saison.zahl_${key}`)}
          jetzt={unbroken(jetzt)}
          vorjahr={hasBoth ? unbroken(vorjahr) : null}
        />
      ))}
      <GTxt variant="caption">
        {t(disziplin === "doppel" ? "disziplin.nurDoppel" : "disziplin.nurEinzel")}
      </GTxt>
    </View>
  );
}

interface NumberRowProps {
  label: string;
  jetzt: string;
  /** Null where only this season has values. */
  vorjahr: string | null;
  isHead?: boolean;
}

/** The window's width, with letters of the usual size, in which a label fits beside its values. */
const ROOM_FOR_LABELS = 360;

function Zahlenzeile({ label, jetzt, vorjahr, isHead = false }: NumberRowProps) {
  const variant = isHead ? "vaMeta" : "vaRow";
  // Dividing by the font scale measures the window in letters: 390 wide at a scale of 1.2 gives
  // 325, below 360, so the label moves above its values. At a scale of 1 the same window keeps
  // them side by side.
  const { width, fontScale } = useWindowDimensions();
  // Where words and numbers would break in the middle, the label stands above the values.
  const isNarrow = width / fontScale < ROOM_FOR_LABELS;
  // Two values need more of the row than one. Inside this share they divide the space 3 to 2 in
  // favour of the current season.
  const share = vorjahr === null ? "w-[55%]" : "w-[66%]";
  const align = isNarrow ? "" : "text-right";
  // The head row has an empty label. It is kept in the wide layout, where it holds the columns in
  // place, and dropped in the narrow one, where it would be a blank line.
  return (
    <View className={isNarrow ? "" : "flex-row items-center gap-2"} accessible>
      {isNarrow && isHead ? null : (
        <GTxt variant="vaSub" className={isNarrow ? "" : "min-w-0 flex-1"}>
          {label}
        </GTxt>
      )}
      <View className={`flex-row items-center gap-2 ${isNarrow ? "" : share}`}>
        <GTxt variant={variant} className={`min-w-0 flex-3 ${align}`} style={TABULAR}>
          {jetzt}
        </GTxt>
        {vorjahr === null ? null : (
          <GTxt variant="vaSub" className={`min-w-0 flex-2 ${align}`} style={TABULAR}>
            {vorjahr}
          </GTxt>
        )}
      </View>
    </View>
  );
}
