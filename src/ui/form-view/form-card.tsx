/*
 * Shows a player's form as a pressable row and, on a card, also as marks on a scale and as a curve
 * over time. The row turns form and rating into either a number or a text about the distance, and
 * opens the explanation when pressed. Below the curve, a chosen point leads to its date, and the
 * date to the matches of that day. The open explanation and the chosen point are the only state,
 * each held by the part that uses it.
 */
import { useState } from "react";
import { View } from "react-native";
import {
  type FormCurvePoint,
  type FormValue,
  formAlsWertung,
  formSkala,
  spieltWie,
  textZuFormWertung,
} from "@/federation/rating/form";
import { fmtSpieltWie } from "@/federation/rating/itn";
import type { OetvPlayerMatchRow } from "@/federation/types";
import { fmtDate } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import type { Translate } from "@/i18n/translate";
import { OHNE_WERT } from "../display";
import { GTxt } from "../glass/glass-text";
import { Icon } from "../kit/icon";
import { FitText } from "../primitives/fit-text";
import { SILENT } from "../primitives/spoken";
import { Touchable } from "../primitives/touchable";
import { useTextInk } from "../theme/readable-colours";
import { useGlas } from "../theme/theme";
import { VA_RADIUS } from "../view-kit/constants";
import { Panel } from "../view-kit/panel";
import { DayMatches } from "./day-matches";
import { FormKurve } from "./form-curve";
import { FormErklaerung } from "./form-explanation";
import { tagesPartien } from "./history";

/**
 * Applies to the curve on the card only; the explanation gets shorter curves as well.
 */
const CURVE_MIN_POINTS = 3;

export interface FormCardProps {
  /**
   * Null still gives a row, with a reason in its spoken label.
   */
  form: FormValue | null;
  /** The player's ITN. */
  wertung?: number | null;
  /** The form is the user's own. */
  selbst?: boolean;
  /** No matches of the player are known at all, as opposed to too few. */
  unbekannt?: boolean;
  kurve?: readonly FormCurvePoint[];
  /** "zeile" is the row alone, for a list of figures. */
  variante?: "karte" | "zeile";
  divider?: boolean;
  /** The player's matches; with them a point of the curve shows those of its day. */
  historie?: readonly OetvPlayerMatchRow[];
}

/** A player's form beside the rating; a press explains it. */
export function FormKarte({
  kurve = [],
  variante = "karte",
  divider = false,
  historie = [],
  ...player
}: FormCardProps) {
  // `player` holds what describes the person and is spread into the row, so a new prop of that
  // kind reaches the row without a change here. The rating is read out once more for the scale and
  // the curve.
  const { form, wertung = null } = player;
  const row = <FormZeile {...player} kurve={kurve} divider={divider} />;
  if (variante === "zeile") return row;
  return (
    <Panel className="gap-3 py-3">
      {row}
      <Scale wertung={wertung} form={form} />
      {kurve.length >= CURVE_MIN_POINTS ? (
        <FormHistory kurve={kurve} wertung={wertung} historie={historie} />
      ) : null}
    </Panel>
  );
}

/**
 * The two omitted props decide what stands around the row, not what is in it. The curve is
 * required here because the card has already put an empty list in place of a missing one.
 */
interface RowProps extends Omit<FormCardProps, "variante" | "historie"> {
  kurve: readonly FormCurvePoint[];
}

function FormZeile({ form, wertung = null, selbst = false, unbekannt = false, kurve, divider }: RowProps) {
  const t = useT();
  const { tinte } = useGlas();
  const textInk = useTextInk();
  // The explanation is mounted only while this is true, so closing it also discards any state it
  // holds.
  const [isOpen, setOpen] = useState(false);
  // At most one of the two is set. A distance takes the place of the number, and when both are
  // null a dash is shown.
  const { zahl, abstand } = formDisplay(form, wertung, t);
  // A form above zero is written in full ink and any other one paler. A missing number is paler
  // still, at 0.45.
  const isPositive = !!form && form.anzeige > 0;

  return (
    <>
      <Touchable
        accessibilityLabel={
          form ? spoken(zahl, abstand, t) : `${t("form.title")}: ${noFormText(selbst, unbekannt, t)}`
        }
        accessibilityHint={t("va.gemeinsam.form.erklaeren")}
        slop={4}
        className={`min-h-11 flex-row items-center gap-2.5 ${divider ? "border-gline-hair border-t" : ""}`}
        onPress={() => setOpen(true)}
      >
        <GTxt variant="vaRow">{t("form.title")}</GTxt>
        {abstand ? (
          <FitText
            variant="vaSub"
            className="min-w-0 flex-1"
            style={{ color: textInk(isPositive ? 1 : 0.55) }}
          >
            {abstand}
          </FitText>
        ) : (
          <GTxt
            variant="vaValue"
            className="flex-1"
            style={{ color: textInk(zahl === null ? 0.45 : isPositive ? 1 : 0.55) }}
          >
            {zahl ?? OHNE_WERT}
          </GTxt>
        )}
        <Icon name="chevron-right" size={18} color={tinte(0.6)} />
      </Touchable>
      {isOpen ? (
        <FormErklaerung
          open
          onClose={() => setOpen(false)}
          {...{ form, wertung, selbst, unbekannt, kurve }}
        />
      ) : null}
    </>
  );
}

/** What the player plays like, or without a rating how far that is from it. */
function formDisplay(form: FormValue | null, wertung: number | null, t: Translate) {
  // Three outcomes are told apart: a shift, which has only a text, a rating, which becomes the
  // number, and no result. In the last case the player's own rating stands in, but only if there
  // is a form and the rating is finite, so a player without a form does not seem to play exactly
  // to the rating.
  const converted = formAlsWertung(wertung, form);
  if (converted?.art === "verschiebung") return { zahl: null, abstand: textZuFormWertung(converted, t) };
  // A form of zero plays like the rating itself.
  const wert = converted?.wert ?? (form && Number.isFinite(wertung) ? wertung : null);
  return { zahl: wert === null ? null : fmtSpieltWie(wert), abstand: null };
}

/**
 * Called only when there is a form. If that form gives neither number nor distance, the title
 * alone is spoken.
 */
function spoken(zahl: string | null, abstand: string | null, t: Translate): string {
  if (zahl) return t("va.gemeinsam.form.label", { v: zahl });
  return abstand ? `${t("form.title")}: ${abstand}` : t("form.title");
}

function noFormText(selbst: boolean, unbekannt: boolean, t: Translate): string {
  // Whose form it is matters only when no matches are known; the text for too few matches is the
  // same for both.
  if (!unbekannt) return t("form.tooFew");
  return t(selbst ? "form.unknownYou" : "form.unknownThem");
}

/** Marks closer than this share of the track would have their labels run into each other. */
const LABEL_CLEARANCE = 0.14;

/** The rating and what the player plays like on one scale, the better value further left. */
function Scale({ wertung, form }: { wertung: number | null; form: FormValue | null }) {
  const t = useT();
  const { track, ink } = useGlas();
  const textInk = useTextInk();
  const scale = formSkala(wertung, spieltWie(wertung, form));
  // Without both positions there is nothing to compare, so the card leaves the scale out.
  if (!scale) return null;
  const { itnAnteil, formAnteil } = scale;
  const zusammen = Math.abs(itnAnteil - formAnteil) < LABEL_CLEARANCE;
  // Pushes close labels apart while their marks stay put. With the rating at 0.50 and the form at
  // 0.45 the gap of 0.05 is below 0.14, so the form's label moves 10 to the left and the rating's
  // 10 to the right. On equal positions the form's label goes right.
  const shift = zusammen ? (formAnteil < itnAnteil ? -10 : 10) : 0;
  // The negative margin of half the width puts the middle of the mark, not its left edge, on the
  // position.
  const marke = (anteil: number, breite: number, farbe: string) => (
    <View
      className="absolute inset-y-0"
      style={{ left: prozent(anteil), width: breite, marginLeft: -breite / 2, backgroundColor: farbe }}
    />
  );
  return (
    <View {...SILENT}>
      <View className="h-1.5" style={{ backgroundColor: track, borderRadius: VA_RADIUS.siegerPunkt }}>
        {marke(itnAnteil, 2, textInk(0.45))}
        {marke(formAnteil, 3, ink)}
      </View>
      <View className="mt-1 h-[18px]">
        <ScaleText anteil={itnAnteil} versatz={-shift} className="text-gink/70">
          {t("va.gemeinsam.form.skalaItn")}
        </ScaleText>
        <ScaleText anteil={formAnteil} versatz={shift} className="font-manrope-bold text-gink">
          {t("va.gemeinsam.form.skalaForm")}
        </ScaleText>
      </View>
    </View>
  );
}

/**
 * Rounds to a tenth of a percent: 0.3333 becomes "33.3%". `as const` keeps the type a percentage,
 * which a style accepts where a plain string would not do.
 */
const prozent = (anteil: number) => `${Math.round(anteil * 1000) / 10}%` as const;

interface ScaleTextProps {
  /**
   * Negative values move the label to the left.
   */
  anteil: number;
  /** How far the label stands beside its mark, in px. */
  versatz: number;
  className: string;
  children: string;
}

function ScaleText({ anteil, versatz, className, children }: ScaleTextProps) {
  // The 22 stands for half the label's width and centres it on its mark, so it has to change along
  // with `w-11`.
  return (
    <GTxt
      className={`absolute w-11 text-center text-[10px] leading-[14px] ${className}`}
      style={{ left: prozent(anteil), marginLeft: versatz - 22 }}
      numberOfLines={1}
    >
      {children}
    </GTxt>
  );
}

interface FormHistoryProps {
  kurve: readonly FormCurvePoint[];
  wertung: number | null;
  historie: readonly OetvPlayerMatchRow[];
}

function FormHistory({ kurve, wertung, historie }: FormHistoryProps) {
  const { series } = useGlas();
  const [selected, setSelected] = useState<number | null>(null);
  // The selection is an index into the curve. If the curve gets shorter and the index no longer
  // exists, the date is undefined and no day is shown.
  const tag = selected === null ? undefined : kurve[selected]?.date;
  // A second tap on the chosen point clears it. A drag may report the same point many times in a
  // row, so it only ever selects; otherwise the day would flicker under the finger.
  const select = (index: number, art: "tipp" | "zieh") =>
    setSelected(art === "tipp" && index === selected ? null : index);
  // Without any matches a point would have nothing to show, so the curve gets no handler and
  // nothing can be selected.
  return (
    <>
      <FormKurve
        points={kurve}
        wertung={wertung}
        color={series.a}
        height={96}
        gewaehlt={selected}
        onScrub={historie.length > 0 ? select : undefined}
      />
      {tag ? <Tag datum={tag} historie={historie} /> : null}
    </>
  );
}

function Tag({ datum, historie }: { datum: string; historie: readonly OetvPlayerMatchRow[] }) {
  const { lang } = useI18n();
  const tag = tagesPartien(historie, datum);
  // A point of the curve may fall on a day that has no matches in `historie`; then not even the
  // date appears.
  if (tag.partien.length === 0) return null;
  // `mitStand` is set only from the second match of a day on.
  return <DayMatches {...tag} titel={fmtDate(datum, lang)} mitStand={tag.partien.length > 1} />;
}
