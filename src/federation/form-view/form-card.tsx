/*
 * Shows a player's form as a pressable row that opens an explanation, and as a card adds a scale
 * against the rating and a curve over time. The row derives its figure once and uses it for both
 * the visible text and the spoken label. The selected point of the curve is held as an index
 * beside the curve, and its date picks the matches listed underneath. Whether the explanation is
 * open is state of the row alone, so the list variant can open it too.
 */
import { useState } from "react";
import { View } from "react-native";
import { fmtDate } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import type { Translate } from "@/i18n/translate";
import { OHNE_WERT } from "@/ui/display";
import { FitText } from "@/ui/glass/fit-text";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon } from "@/ui/kit/icon";
import { useTextTinte } from "@/ui/theme/readable-colours";
import { useGlas } from "@/ui/theme/theme";
import { VA_RADIUS } from "@/ui/view-kit/constants";
import { Panel } from "@/ui/view-kit/panel";
import { STUMM } from "@/ui/view-kit/spoken";
import { Touchable } from "@/ui/view-kit/touchable";
import {
  type FormCurvePoint,
  type FormValue,
  formAlsWertung,
  formSkala,
  spieltWie,
  textZuFormWertung,
} from "../rating/form";
import { fmtSpieltWie } from "../rating/itn";
import type { OetvPlayerMatchRow } from "../types";
import { TagesPartien } from "./day-matches";
import { FormKurve } from "./form-curve";
import { FormErklaerung } from "./form-explanation";
import { tagesPartien } from "./history";

/**
 * With fewer points the card leaves the curve out, though the explanation still receives them.
 */
const KURVE_AB = 3;

export interface FormKarteProps {
  /**
   * Null shows the placeholder, and the spoken label then gives the reason.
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
}: FormKarteProps) {
  // Both values stay inside player as well, so the spread below still hands them to the row.
  const { form, wertung = null } = player;
  const row = <FormZeile {...player} kurve={kurve} divider={divider} />;
  if (variante === "zeile") return row;
  return (
    <Panel className="gap-3 py-3">
      {row}
      <Skala wertung={wertung} form={form} />
      {kurve.length >= KURVE_AB ? <Verlauf kurve={kurve} wertung={wertung} historie={historie} /> : null}
    </Panel>
  );
}

/**
 * The curve is required here because FormKarte has already filled in its empty default.
 */
interface RowProps extends Omit<FormKarteProps, "variante" | "historie"> {
  kurve: readonly FormCurvePoint[];
}

function FormZeile({ form, wertung = null, selbst = false, unbekannt = false, kurve, divider }: RowProps) {
  const t = useT();
  const { tinte } = useGlas();
  const textTinte = useTextTinte();
  // The explanation is mounted only while this is true, so each opening starts it with fresh
  // state.
  const [offen, setOffen] = useState(false);
  // At most one of the two is set: a figure to play like, or a text for the distance. When both
  // are null the row shows the placeholder.
  const { zahl, abstand } = formAnzeige(form, wertung, t);
  // Only a form above zero gets full ink. Zero and negative forms are dimmed to 0.55, a missing
  // figure to 0.45.
  const positiv = !!form && form.anzeige > 0;

  return (
    <>
      <Touchable
        accessibilityLabel={
          form ? gesprochen(zahl, abstand, t) : `${t("form.title")}: ${ohneForm(selbst, unbekannt, t)}`
        }
        accessibilityHint={t("va.gemeinsam.form.erklaeren")}
        hitSlop={4}
        className={`reach-4 min-h-11 flex-row items-center gap-2.5 ${divider ? "border-gline-hair border-t" : ""}`}
        onPress={() => setOffen(true)}
      >
        <GTxt variant="vaRow">{t("form.title")}</GTxt>
        {abstand ? (
          <FitText
            min={0.8}
            className="min-w-0 flex-1 font-manrope-medium text-[12px] leading-[17px]"
            style={{ color: textTinte(positiv ? 1 : 0.55) }}
          >
            {abstand}
          </FitText>
        ) : (
          <GTxt
            variant="vaValue"
            className="flex-1"
            style={{ color: textTinte(zahl === null ? 0.45 : positiv ? 1 : 0.55) }}
          >
            {zahl ?? OHNE_WERT}
          </GTxt>
        )}
        <Icon name="chevron-right" size={18} color={tinte(0.6)} />
      </Touchable>
      {offen ? (
        <FormErklaerung
          open
          onClose={() => setOffen(false)}
          {...{ form, wertung, selbst, unbekannt, kurve }}
        />
      ) : null}
    </>
  );
}

/** What the player plays like, or without a rating how far that is from it. */
function formAnzeige(form: FormValue | null, wertung: number | null, t: Translate) {
  // Three outcomes: a shift becomes text, a value becomes the figure, and nothing at all falls
  // back to the rating, provided there is a form and the rating is a finite number. Without a form
  // or a rating that fallback is null too.
  const umgerechnet = formAlsWertung(wertung, form);
  if (umgerechnet?.art === "verschiebung") return { zahl: null, abstand: textZuFormWertung(umgerechnet, t) };
  // A form of zero plays like the rating itself.
  const wert = umgerechnet?.wert ?? (form && Number.isFinite(wertung) ? wertung : null);
  return { zahl: wert === null ? null : fmtSpieltWie(wert), abstand: null };
}

/**
 * The figure goes first, then the distance. A form that yields neither is read as the bare title.
 */
function gesprochen(zahl: string | null, abstand: string | null, t: Translate): string {
  if (zahl) return t("va.gemeinsam.form.label", { v: zahl });
  return abstand ? `${t("form.title")}: ${abstand}` : t("form.title");
}

/**
 * Unknown matches are told apart from too few, and only the unknown case has separate wording for
 * the user and for others.
 */
function ohneForm(selbst: boolean, unbekannt: boolean, t: Translate): string {
  if (!unbekannt) return t("form.tooFew");
  return t(selbst ? "form.unknownYou" : "form.unknownThem");
}

/** Marks closer than this share of the track would have their labels run into each other. */
const LABELS_STOSSEN = 0.14;

/** The rating and what the player plays like on one scale, the better value further left. */
function Skala({ wertung, form }: { wertung: number | null; form: FormValue | null }) {
  const t = useT();
  const { track, ink } = useGlas();
  const textTinte = useTextTinte();
  const skala = formSkala(wertung, spieltWie(wertung, form));
  // This return has to stay below the hooks, which must run in the same number on every render.
  if (!skala) return null;
  const { itnAnteil, formAnteil } = skala;
  // Shares of 0.50 for the rating and 0.40 for the form are 0.10 apart, so the labels move away
  // from each other: the form's 10 px to the left, the rating's 10 px to the right. With equal
  // shares the form's label goes right. The marks themselves don't move.
  const zusammen = Math.abs(itnAnteil - formAnteil) < LABELS_STOSSEN;
  const ausweichen = zusammen ? (formAnteil < itnAnteil ? -10 : 10) : 0;
  // The negative margin of half the width centres the mark on its share; a mark 3 wide is pulled
  // back by 1.5.
  const marke = (anteil: number, breite: number, farbe: string) => (
    <View
      className="absolute inset-y-0"
      style={{ left: prozent(anteil), width: breite, marginLeft: -breite / 2, backgroundColor: farbe }}
    />
  );
  return (
    <View {...STUMM}>
      <View className="h-1.5" style={{ backgroundColor: track, borderRadius: VA_RADIUS.siegerPunkt }}>
        {marke(itnAnteil, 2, textTinte(0.45))}
        {marke(formAnteil, 3, ink)}
      </View>
      <View className="mt-1 h-[18px]">
        <SkalaText anteil={itnAnteil} versatz={-ausweichen} className="text-gink/70">
          {t("va.gemeinsam.form.skalaItn")}
        </SkalaText>
        <SkalaText anteil={formAnteil} versatz={ausweichen} className="font-manrope-bold text-gink">
          {t("va.gemeinsam.form.skalaForm")}
        </SkalaText>
      </View>
    </View>
  );
}

/**
 * Rounds to a tenth of a percent, so 0.4567 becomes "45.7%". The const assertion keeps the type a
 * percentage instead of a plain string, which the style's left needs.
 */
const prozent = (anteil: number) => `${Math.round(anteil * 1000) / 10}%` as const;

interface SkalaTextProps {
  anteil: number;
  /** How far the label stands beside its mark, in px. */
  versatz: number;
  className: string;
  children: string;
}

/**
 * The 22 takes back half the label's width, 44 px at 4 px a step, so an offset of 0 centres it
 * under its mark and 10 puts it 10 px to the right.
 */
function SkalaText({ anteil, versatz, className, children }: SkalaTextProps) {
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

interface VerlaufProps {
  kurve: readonly FormCurvePoint[];
  wertung: number | null;
  historie: readonly OetvPlayerMatchRow[];
}

function Verlauf({ kurve, wertung, historie }: VerlaufProps) {
  const { series } = useGlas();
  // An index into the curve, not a day. If a shorter curve arrives and the index no longer exists,
  // the date is undefined and the day's matches disappear.
  const [gewaehlt, setGewaehlt] = useState<number | null>(null);
  const tag = gewaehlt === null ? undefined : kurve[gewaehlt]?.date;
  // Tapping the selected point again clears it. A drag may report the same point repeatedly, so it
  // only ever selects. Without a history no handler is passed on and nothing can be selected.
  const waehlen = (index: number, art: "tipp" | "zieh") =>
    setGewaehlt(art === "tipp" && index === gewaehlt ? null : index);
  return (
    <>
      <FormKurve
        points={kurve}
        wertung={wertung}
        color={series.a}
        height={96}
        gewaehlt={gewaehlt}
        onScrub={historie.length > 0 ? waehlen : undefined}
      />
      {tag ? <Tag datum={tag} historie={historie} /> : null}
    </>
  );
}

function Tag({ datum, historie }: { datum: string; historie: readonly OetvPlayerMatchRow[] }) {
  const { lang } = useI18n();
  const tag = tagesPartien(historie, datum);
  // A point whose day has no match in the history shows nothing, not even the date.
  if (tag.partien.length === 0) return null;
  return <TagesPartien {...tag} titel={fmtDate(datum, lang)} mitStand={tag.partien.length > 1} />;
}
