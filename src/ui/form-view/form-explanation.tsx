/*
 * Renders the explanation of one player's form as a stack of panels in a layer. The exported
 * wrapper passes open and onClose to the layer and everything else to Inhalt, which chooses the
 * sections. With a form value it shows a summary, the drivers and the make-up of the value;
 * without one, a notice takes the summary's place. The sections on the calculation and the effect
 * appear in both cases and are filled from exampleValues, which gets no player data. The functions
 * here keep no state of their own: form, wertung and selbst travel down as props, and the band and
 * sign of the form pick the translation keys.
 */
import type { ReactNode } from "react";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import {
  FORM_MIN_PARTIEN,
  type FormCurvePoint,
  type FormDriver,
  type FormValue,
  formAlsItnPunkte,
  formAlsWertung,
  formPraegung,
  formTeileGegenlaeufig,
  formZerlegung,
  spieltWie,
  textZuFormWertung,
} from "@/federation/rating/form";
import { fmtItn } from "@/federation/rating/itn";
import { fmtDate, fmtMonthYear } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { GlassPanel } from "../glass/glass-panel";
import { GTxt } from "../glass/glass-text";
import { AppBar } from "../kit/app-bar";
import { Layer } from "../kit/layer";
import { Screen } from "../kit/screen";
import { itnDeltaStil, satzLuft } from "../result-display";
import { useTextInk } from "../theme/readable-colours";
import { useGlas, useSemantik } from "../theme/theme";
import { FoldRow } from "../view-kit/fold-row";
import { exampleValues, federationNumber, gapText, toPercent } from "./example";
import { FormKurve } from "./form-curve";

/**
 * The cut takes the first four entries of form.treiber as they come. Nothing is sorted here, so
 * the order of that list decides which matches a reader sees.
 */
const DRIVERS_MAX = 4;
/**
 * With two points the history section is left out altogether; with three it appears.
 */
const CURVE_MIN_POINTS = 3;

/**
 * Everything except open and onClose goes to Inhalt unchanged, so a new field has to be handled
 * there, where the optional ones also get their defaults.
 */
export interface FormExplanationProps {
  open: boolean;
  onClose: () => void;
  /**
   * Null switches to the notice without numbers; unbekannt is read only in that case.
   */
  form: FormValue | null;
  /**
   * Display values, not ITN values: FormKurve does the conversion, so converting them beforehand
   * would apply it twice.
   */
  kurve?: readonly FormCurvePoint[];
  /**
   * Chooses between the texts that address the reader and those that speak about another player.
   */
  selbst?: boolean;
  /** No matches of the player are known at all, as opposed to too few. */
  unbekannt?: boolean;
  /**
   * Null drops the "plays like" section and makes the curve show the gap to the rating instead of
   * ITN values.
   */
  wertung?: number | null;
}

/** Explains one player's form: the numbers, what drives them and how they are worked out. */
export function FormErklaerung({ open, onClose, ...rest }: FormExplanationProps) {
  const t = useT();
  return (
    <Layer aria-label={t("form.title")} open={open} onClose={onClose}>
      <Screen glass edges={["top", "bottom"]}>
        <AppBar title={t("form.title")} onClose={onClose} />
        <Screen scroll edges={[]}>
          <Inhalt {...rest} />
        </Screen>
      </Screen>
    </Layer>
  );
}

/**
 * Puts the sections in order. Those about the player depend on form, while the history depends on
 * the length of kurve alone, so it can appear even without a current form. The drivers use a
 * ternary, not &&, because an empty list would otherwise leave the number 0 as a child, and React
 * Native does not accept bare text or numbers outside a text element.
 */
function Inhalt({
  form,
  kurve = [],
  selbst = false,
  unbekannt = false,
  wertung = null,
}: Omit<FormExplanationProps, "open" | "onClose">) {
  const t = useT();
  const werte = exampleValues();
  // Completes keys such as form.explain.ratingYou and form.explain.ratingThem. A key built this
  // way needs both variants in the translations.
  const wer = selbst ? "You" : "Them";
  return (
    <>
      {form ? (
        <Ueberblick form={form} wertung={wertung} selbst={selbst} />
      ) : (
        <NoForm selbst={selbst} unbekannt={unbekannt} />
      )}
      <Paragraph>{t(`form.explain.rating${wer}`)}</Paragraph>
      {form ? <PlaysLike form={form} wertung={wertung} selbst={selbst} /> : null}
      <Rechenweg />
      {form?.treiber.length ? (
        <Block titel={t("form.explain.driversTitle")}>
          {form.treiber.slice(0, DRIVERS_MAX).map((treiber, i) => (
            <Treiber key={i} {...treiber} />
          ))}
          <GTxt variant="caption">
            {t("form.explain.driversHint", { neff: federationNumber(form.nEff, 1) })}
          </GTxt>
        </Block>
      ) : null}
      {form && form.band !== "neutral" ? <Composition form={form} selbst={selbst} /> : null}
      <Block titel={t("form.explain.effectTitle")}>
        <Paragraph>{t("form.explain.effect", werte.wirkung)}</Paragraph>
        <Paragraph>{t("form.explain.effectNoCap", werte.ohneObergrenze)}</Paragraph>
        <GTxt variant="caption">
          {t("form.explain.effectExample", {
            a: werte.rechnung.a,
            b: werte.rechnung.b,
            abstand: werte.abstand,
            top: werte.top,
          })}
        </GTxt>
      </Block>
      <Block titel={t("form.explain.emptyTitle")}>
        <Paragraph>{t("form.explain.empty", { v: werte.span })}</Paragraph>
        <Paragraph>{t("form.explain.exactNote", { n: FORM_MIN_PARTIEN })}</Paragraph>
      </Block>
      {kurve.length >= CURVE_MIN_POINTS ? <FormHistory kurve={kurve} wertung={wertung} /> : null}
    </>
  );
}

function Paragraph({ children }: { children: ReactNode }) {
  return <GTxt className="text-[14px] leading-[21px]">{children}</GTxt>;
}

/**
 * The shared frame of a titled section. The header row may wrap, so a long rechts moves below the
 * title instead of squeezing it.
 */
function Block({ titel, rechts, children }: { titel: string; rechts?: string; children: ReactNode }) {
  return (
    <GlassPanel className="gap-3 p-5">
      <View className="flex-row flex-wrap items-baseline justify-between gap-x-3 gap-y-1">
        <GTxt variant="label" accessibilityRole="header">
          {titel}
        </GTxt>
        {rechts ? <GTxt variant="caption">{rechts}</GTxt> : null}
      </View>
      {children}
    </GlassPanel>
  );
}

/**
 * Tells two cases apart: no matches known at all, or fewer than the form needs. Only the first has
 * separate texts for the reader and for others; the second names the required number,
 * FORM_MIN_PARTIEN, along with sample values.
 */
function NoForm({ selbst, unbekannt }: { selbst: boolean; unbekannt: boolean }) {
  const t = useT();
  const { top, gegenTopform } = exampleValues();
  const wer = selbst ? "You" : "Them";
  return (
    <GlassPanel tier="active" radius={28} className="gap-2 p-5">
      <GTxt variant="display">{t(unbekannt ? `form.unknown${wer}` : "form.tooFew")}</GTxt>
      <GTxt variant="caption">
        {unbekannt
          ? t(`form.unknown${wer}Body`)
          : t("form.tooFewBody", { n: FORM_MIN_PARTIEN, v: top, p: gegenTopform })}
      </GTxt>
    </GlassPanel>
  );
}

/**
 * Here form is never null, because Inhalt checks it before rendering these parts. The rating can
 * still be null, and each part that uses it has to cope with that.
 */
interface FormPartProps {
  form: FormValue;
  wertung: number | null;
  selbst: boolean;
}

/**
 * The summary at the top. In the neutral band it leaves out the headline and the gap and uses a
 * fixed sentence, so a small deviation is not presented as a direction. Both reliability texts get
 * the same match figure; the thin one is also dimmed.
 */
function Ueberblick({ form, wertung, selbst }: FormPartProps) {
  const { t, lang } = useI18n();
  const textInk = useTextInk();
  const wer = selbst ? "You" : "Them";
  const neutral = form.band === "neutral";
  // Zero falls to "behind", but the result is used only outside the neutral band.
  const richtung = form.anzeige > 0 ? "ahead" : "behind";
  const reliability = { n: federationNumber(form.nEff, 1) };
  return (
    <GlassPanel tier="active" radius={28} className="gap-2 p-5">
      <View className="flex-row flex-wrap items-baseline gap-x-3">
        {neutral ? null : (
          <GTxt variant="headline">
            {textZuFormWertung(formAlsWertung(wertung, form), t, "form.playsLikeShort")}
          </GTxt>
        )}
        <GTxt variant="caption">{t(`form.band.${form.band}`)}</GTxt>
      </View>
      <Paragraph>
        {neutral ? t(`form.inline${wer}`) : t(`form.${richtung}${wer}`, { v: gapText(form.anzeige) })}
      </Paragraph>
      <GTxt variant="caption">
        {t("form.basis", { n: form.n, von: fmtMonthYear(form.von, lang), bis: fmtDate(form.bis, lang) })}
      </GTxt>
      {form.tragfaehig ? (
        <GTxt variant="caption">{t("form.reliable", reliability)}</GTxt>
      ) : (
        <GTxt variant="caption" style={{ color: textInk(0.45) }}>
          {t("form.thin", reliability)}
        </GTxt>
      )}
    </GlassPanel>
  );
}

function PlaysLike({ form, wertung, selbst }: FormPartProps) {
  const t = useT();
  // The null check has to come first: it narrows wertung to a number for spieltWie here and for
  // fmtItn below. The translation hook already ran above, so returning early does not change the
  // order of hooks.
  if (wertung === null || spieltWie(wertung, form) === null) return null;
  const { je, span, top } = exampleValues();
  const wer = selbst ? "You" : "Them";
  const r = fmtItn(wertung);
  return (
    <Block titel={t("form.explain.playsLikeTitle")}>
      <Paragraph>{t(`form.explain.playsLike${wer}`, { je, r, a: gapText(form.anzeige) })}</Paragraph>
      <Paragraph>{t(`form.explain.playsLikeNotRating${wer}`, { r })}</Paragraph>
      <GTxt variant="caption">
        {t("form.explain.playsLikeScale", {
          span,
          top,
          wAufwind: t("form.band.aufwind"),
          wTop: t("form.band.topform"),
        })}
      </GTxt>
    </Block>
  );
}

/**
 * Explains the method with sample numbers only, hence no props: the text does not depend on the
 * player shown.
 */
function Rechenweg() {
  const t = useT();
  const { rechnung, st } = exampleValues();
  return (
    <GlassPanel className="gap-3 p-5">
      <FoldRow
        className="-my-3"
        head={
          <GTxt variant="label" className="flex-1">
            {t("form.explain.howTitle")}
          </GTxt>
        }
      >
        <Paragraph>{t("form.explain.how1", rechnung)}</Paragraph>
        <Paragraph>{t("form.explain.how2")}</Paragraph>
        <Paragraph>{t("form.explain.how3", { st })}</Paragraph>
      </FoldRow>
    </GlassPanel>
  );
}

/** One of the matches that drive the form, with its share of the value. */
export function Treiber(treiber: FormDriver) {
  const { t, lang } = useI18n();
  const semantik = useSemantik();
  // A match above expectation lowers the ITN the player plays like.
  const punkte = -formAlsItnPunkte(treiber.beitrag);
  // The sign is made by hand because the formatter below gets the absolute value. A punkte of
  // -0.05 gives "−" followed by the formatted 0.05. Zero gets no sign, and neither does the
  // negative zero that the negation above can produce.
  const sign = punkte > 0 ? "+" : punkte < 0 ? "−" : "";
  // The fallback name replaces null or undefined only; an empty name would be shown as it is.
  const partie = {
    name: treiber.opponentName ?? t("form.explain.driverUnknown"),
    itn: fmtItn(treiber.opponentItn),
  };
  const shares = {
    g: toPercent(treiber.spielanteil),
    p: toPercent(treiber.erwartet),
    w: toPercent(treiber.gewicht),
  };
  // The first entry is falsy when played_on is missing, and dotted receives it in that form.
  const zeile = [
    treiber.played_on && fmtDate(treiber.played_on, lang),
    satzLuft(treiber.result),
    t("form.explain.driverMeta", shares),
  ];
  return (
    <View className="flex-row items-center gap-3">
      <View className="min-w-0 flex-1">
        <GTxt variant="bodyMedium" className="text-[14px]">
          {t(treiber.won ? "form.explain.driverWin" : "form.explain.driverLoss", partie)}
        </GTxt>
        <GTxt variant="caption">{dotted(...zeile)}</GTxt>
      </View>
      <GTxt variant="scoreSm" style={itnDeltaStil(punkte, semantik)}>
        {sign + federationNumber(Math.abs(punkte), 3)}
      </GTxt>
    </View>
  );
}

/**
 * Shows how the form divides into a lasting and a recent part. Inhalt renders it only outside the
 * neutral band, so the sign of form.anzeige gives a direction here.
 */
function Composition({ form, selbst }: Omit<FormPartProps, "wertung">) {
  const t = useT();
  const { v, d, j, dauerhaftBesser } = formZerlegung(form);
  // Switches the sentence and the caption together. When the parts pull in opposite directions,
  // the caption says so and influence goes unused.
  const isOpposed = formTeileGegenlaeufig(form);
  const wer = selbst ? "You" : "Them";
  const dr = t(dauerhaftBesser ? "form.explain.partBetter" : "form.explain.partWorse");
  // The const assertions keep the literal key types, which would otherwise widen to string and no
  // longer match the typed keys of t.
  const dauerhaft =
    form.anzeige > 0 ? (`form.lastingUp${wer}` as const) : (`form.lastingDown${wer}` as const);
  // The direction matters only when the lasting part dominates; any other result uses one text
  // without You or Them.
  const influence = formPraegung(form) === "dauerhaft" ? dauerhaft : "form.recent";
  return (
    <Block titel={t("form.explain.honestTitle")}>
      <Paragraph>{t(`form.explain.honest${isOpposed ? "Opposed" : ""}${wer}`, { v, d, j, dr })}</Paragraph>
      <GTxt variant="caption">{t(isOpposed ? "form.explain.splitOpposed" : influence)}</GTxt>
    </Block>
  );
}

/**
 * The hint has to match what FormKurve draws: without a rating the gap to it, with one the ITN the
 * player played like. Both therefore get the same wertung.
 */
function FormHistory({ kurve, wertung }: { kurve: readonly FormCurvePoint[]; wertung: number | null }) {
  const t = useT();
  const { series } = useGlas();
  const hinweis = t(wertung === null ? "form.explain.curveHint" : "form.explain.curveHintItn");
  return (
    <Block titel={t("form.explain.curveTitle")} rechts={hinweis}>
      <FormKurve points={kurve} wertung={wertung} color={series.a} />
    </Block>
  );
}
