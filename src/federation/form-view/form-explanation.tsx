/*
 * Explains one player's form in a full-screen layer. `FormErklaerung` is the frame with the title
 * bar and passes all else to `Inhalt`, which picks the blocks by what it gets: a form, a rating,
 * enough points for a curve. Without a form the general explanations stay and a notice takes the
 * place of the overview. Sample figures come from `beispielwerte`, and the wording for the reader
 * or for another player is chosen by a suffix on the translation keys. Only the fold-out
 * calculation keeps state; the rest follows from the props.
 */
import { type ReactNode, useState } from "react";
import { Pressable, View } from "react-native";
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
import { itnDeltaStil, satzLuft } from "@/federation/result-display";
import { fmtDate, fmtMonthYear } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { FitText } from "@/ui/glass/fit-text";
import { GlassPanel } from "@/ui/glass/glass-panel";
import { GTxt } from "@/ui/glass/glass-text";
import { AppBar } from "@/ui/kit/app-bar";
import { Icon } from "@/ui/kit/icon";
import { Layer } from "@/ui/kit/layer";
import { Screen } from "@/ui/kit/screen";
import { useTextTinte } from "@/ui/theme/readable-colours";
import { useGlas, useSemantik } from "@/ui/theme/theme";
import { alsAbstand, beispielwerte, hundertstel, verbandszahl } from "./example";
import { FormKurve } from "./form-curve";

/**
 * Upper limit for the matches listed. The first four are taken in the order `form.treiber` already
 * has, since nothing here sorts them.
 */
const TREIBER_MAX = 4;
/**
 * Fewest points for which the curve is shown; with two or fewer the whole block is left out.
 */
const KURVE_AB = 3;

export interface FormErklaerungProps {
  open: boolean;
  onClose: () => void;
  form: FormValue | null;
  /**
   * Left out, it counts as an empty curve, so the curve block does not appear.
   */
  kurve?: readonly FormCurvePoint[];
  /**
   * True addresses the reader, false speaks about another player. It changes the wording, never
   * the numbers.
   */
  selbst?: boolean;
  /** No matches of the player are known at all, as opposed to too few. */
  unbekannt?: boolean;
  /**
   * The player's ITN. Without it the block on what the player plays like is dropped and the curve
   * gets another hint.
   */
  wertung?: number | null;
}

/** Explains one player's form: the numbers, what drives them and how they are worked out. */
export function FormErklaerung({ open, onClose, ...rest }: FormErklaerungProps) {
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
 * Takes the same props as the layer except those for opening and closing, and fills in the
 * defaults here. The null checks on `form` happen in this component, so the parts below can rely
 * on having one.
 */
function Inhalt({
  form,
  kurve = [],
  selbst = false,
  unbekannt = false,
  wertung = null,
}: Omit<FormErklaerungProps, "open" | "onClose">) {
  const t = useT();
  const werte = beispielwerte();
  // Ends the translation keys: `form.explain.rating` becomes `form.explain.ratingYou` or
  // `form.explain.ratingThem`. A key built this way needs both variants in the translations.
  const wer = selbst ? "You" : "Them";
  return (
    <>
      {form ? (
        <Ueberblick form={form} wertung={wertung} selbst={selbst} />
      ) : (
        <OhneForm selbst={selbst} unbekannt={unbekannt} />
      )}
      <Absatz>{t(`form.explain.rating${wer}`)}</Absatz>
      {form ? <SpieltWie form={form} wertung={wertung} selbst={selbst} /> : null}
      <Rechenweg />
      {form?.treiber.length ? (
        <Block titel={t("form.explain.driversTitle")}>
          {form.treiber.slice(0, TREIBER_MAX).map((treiber, i) => (
            <Treiber key={i} {...treiber} />
          ))}
          <GTxt variant="caption">{t("form.explain.driversHint", { neff: verbandszahl(form.nEff, 1) })}</GTxt>
        </Block>
      ) : null}
      {form && form.band !== "neutral" ? <Zusammensetzung form={form} selbst={selbst} /> : null}
      <Block titel={t("form.explain.effectTitle")}>
        <Absatz>{t("form.explain.effect", werte.wirkung)}</Absatz>
        <Absatz>{t("form.explain.effectNoCap", werte.ohneObergrenze)}</Absatz>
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
        <Absatz>{t("form.explain.empty", { v: werte.span })}</Absatz>
        <Absatz>{t("form.explain.exactNote", { n: FORM_MIN_PARTIEN })}</Absatz>
      </Block>
      {kurve.length >= KURVE_AB ? <Verlauf kurve={kurve} wertung={wertung} /> : null}
    </>
  );
}

function Absatz({ children }: { children: ReactNode }) {
  return <GTxt className="text-[14px] leading-[21px]">{children}</GTxt>;
}

/**
 * `rechts` is an optional caption beside the title. The row wraps, so a long caption moves below
 * the title instead of squeezing it.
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
 * Tells apart two reasons for having no form. With `unbekannt` the text depends on who is reading;
 * with too few matches it is the same for both and names the minimum, `FORM_MIN_PARTIEN`.
 */
function OhneForm({ selbst, unbekannt }: { selbst: boolean; unbekannt: boolean }) {
  const t = useT();
  const { top, gegenTopform } = beispielwerte();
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
 * For the parts that need a form: `Inhalt` renders them only after checking it, so `form` is not
 * nullable here. The rating may still be null.
 */
interface FormPartProps {
  form: FormValue;
  wertung: number | null;
  selbst: boolean;
}

function Ueberblick({ form, wertung, selbst }: FormPartProps) {
  const { t, lang } = useI18n();
  const textTinte = useTextTinte();
  const wer = selbst ? "You" : "Them";
  // In the neutral band the headline is hidden and the sentence comes from `form.inline`, which is
  // given no distance. The direction below therefore matters for the other bands only.
  const neutral = form.band === "neutral";
  // Positive values read as ahead; zero would count as behind.
  const richtung = form.anzeige > 0 ? "ahead" : "behind";
  // Both captions on reliability take this same figure. `tragfaehig` only decides between the
  // plain wording and the fainter one.
  const zuverlaessigkeit = { n: verbandszahl(form.nEff, 1) };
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
      <Absatz>
        {neutral ? t(`form.inline${wer}`) : t(`form.${richtung}${wer}`, { v: alsAbstand(form.anzeige) })}
      </Absatz>
      <GTxt variant="caption">
        {t("form.basis", { n: form.n, von: fmtMonthYear(form.von, lang), bis: fmtDate(form.bis, lang) })}
      </GTxt>
      {form.tragfaehig ? (
        <GTxt variant="caption">{t("form.reliable", zuverlaessigkeit)}</GTxt>
      ) : (
        <GTxt variant="caption" style={{ color: textTinte(0.45) }}>
          {t("form.thin", zuverlaessigkeit)}
        </GTxt>
      )}
    </GlassPanel>
  );
}

function SpieltWie({ form, wertung, selbst }: FormPartProps) {
  const t = useT();
  // Without a rating, or where `spieltWie` finds no value, the block disappears. The check also
  // narrows `wertung` to a number for `fmtItn` below. Hooks have to stay above this return,
  // because React expects the same hooks in each render.
  if (wertung === null || spieltWie(wertung, form) === null) return null;
  const { je, span, top } = beispielwerte();
  const wer = selbst ? "You" : "Them";
  const r = fmtItn(wertung);
  return (
    <Block titel={t("form.explain.playsLikeTitle")}>
      <Absatz>{t(`form.explain.playsLike${wer}`, { je, r, a: alsAbstand(form.anzeige) })}</Absatz>
      <Absatz>{t(`form.explain.playsLikeNotRating${wer}`, { r })}</Absatz>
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

function Rechenweg() {
  const t = useT();
  const { tinte } = useGlas();
  // Starts folded. The state lives in this component, so it is folded again once the layer has
  // been unmounted and opened anew.
  const [offen, setOffen] = useState(false);
  const { rechnung, st } = beispielwerte();
  return (
    <GlassPanel className="gap-3 p-5">
      <Pressable
        accessibilityRole="button"
        aria-expanded={offen}
        hitSlop={12}
        className="reach-12 flex-row items-center justify-between gap-3 active:opacity-70"
        onPress={() => setOffen(!offen)}
      >
        <GTxt variant="label" className="flex-1">
          {t("form.explain.howTitle")}
        </GTxt>
        <GTxt variant="caption">
          {t(offen ? "va.analyse.gegner.partienVerbergen" : "va.analyse.gegner.partienZeigen")}
        </GTxt>
        <Icon name={offen ? "chevron-up" : "chevron-down"} size={16} color={tinte(0.6)} />
      </Pressable>
      {offen ? (
        <>
          <Absatz>{t("form.explain.how1", rechnung)}</Absatz>
          <Absatz>{t("form.explain.how2")}</Absatz>
          <Absatz>{t("form.explain.how3", { st })}</Absatz>
        </>
      ) : null}
    </GlassPanel>
  );
}

/** One of the matches that drive the form, with its share of the value. */
export function Treiber(treiber: FormDriver) {
  const { t, lang } = useI18n();
  const semantik = useSemantik();
  // A match above expectation lowers the ITN the player plays like.
  const punkte = -formAlsItnPunkte(treiber.beitrag);
  // The sign is chosen by hand because the number itself is printed from its absolute value. With
  // `punkte` at 0.125 it is a plus, at -0.125 a true minus sign rather than a hyphen, and at
  // exactly 0 there is none.
  const vorzeichen = punkte > 0 ? "+" : punkte < 0 ? "−" : "";
  // The opponent's name can be missing; a translated substitute then keeps the sentence whole.
  const partie = {
    name: treiber.opponentName ?? t("form.explain.driverUnknown"),
    itn: fmtItn(treiber.opponentItn),
  };
  // The keys `g`, `p` and `w` are the placeholders of `form.explain.driverMeta`, so they can only
  // be renamed together with the translations.
  const anteile = {
    g: hundertstel(treiber.spielanteil),
    p: hundertstel(treiber.erwartet),
    w: hundertstel(treiber.gewicht),
  };
  // Empty entries are filtered out before joining. A match without a day thus begins with its
  // result and not with a stray separator.
  const zeile = [
    treiber.played_on && fmtDate(treiber.played_on, lang),
    satzLuft(treiber.result),
    t("form.explain.driverMeta", anteile),
  ];
  return (
    <View className="flex-row items-center gap-3">
      <View className="min-w-0 flex-1">
        <FitText min={0.8} className="font-manrope-medium text-[14px] text-gink">
          {t(treiber.won ? "form.explain.driverWin" : "form.explain.driverLoss", partie)}
        </FitText>
        <GTxt variant="caption" numberOfLines={2}>
          {zeile.filter(Boolean).join(" · ")}
        </GTxt>
      </View>
      <GTxt variant="scoreSm" style={itnDeltaStil(punkte, semantik)}>
        {vorzeichen + verbandszahl(Math.abs(punkte), 3)}
      </GTxt>
    </View>
  );
}

/**
 * Shows how the value splits into its parts. `Inhalt` leaves it out in the neutral band, so the up
 * and down wordings below are used only for a form that stands out.
 */
function Zusammensetzung({ form, selbst }: Omit<FormPartProps, "wertung">) {
  const t = useT();
  const { v, d, j, dauerhaftBesser } = formZerlegung(form);
  const gegenlaeufig = formTeileGegenlaeufig(form);
  const wer = selbst ? "You" : "Them";
  // A translated phrase that is itself inserted into the longer sentence as `dr`.
  const dr = t(dauerhaftBesser ? "form.explain.partBetter" : "form.explain.partWorse");
  // `as const` keeps the exact keys as the type; without it the templates would widen to plain
  // strings.
  const dauerhaft =
    form.anzeige > 0 ? (`form.lastingUp${wer}` as const) : (`form.lastingDown${wer}` as const);
  // Only a lasting form has wordings by direction and reader; any other answer of `formPraegung`
  // takes `form.recent`. When the parts pull in opposite directions, the caption below ignores
  // this choice and uses `form.explain.splitOpposed`.
  const praegung = formPraegung(form) === "dauerhaft" ? dauerhaft : "form.recent";
  return (
    <Block titel={t("form.explain.honestTitle")}>
      <Absatz>{t(`form.explain.honest${gegenlaeufig ? "Opposed" : ""}${wer}`, { v, d, j, dr })}</Absatz>
      <GTxt variant="caption">{t(gegenlaeufig ? "form.explain.splitOpposed" : praegung)}</GTxt>
    </Block>
  );
}

function Verlauf({ kurve, wertung }: { kurve: readonly FormCurvePoint[]; wertung: number | null }) {
  const t = useT();
  const { series } = useGlas();
  // The hint goes by the same `wertung` that the curve receives, so a reader with an ITN gets a
  // different explanation from one without.
  const hinweis = t(wertung === null ? "form.explain.curveHint" : "form.explain.curveHintItn");
  return (
    <Block titel={t("form.explain.curveTitle")} rechts={hinweis}>
      <FormKurve points={kurve} wertung={wertung} color={series.a} />
    </Block>
  );
}
