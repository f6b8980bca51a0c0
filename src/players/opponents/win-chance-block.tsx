/*
 * Shows the chance of beating another player or, while there is no estimate, a way to get one.
 * WinChanceBlock picks the state: an estimate wins over everything, then comes the button until a
 * calculation has ended, and after that either a short notice or the prompt for the missing rating
 * with the button beneath. The estimate shows the percentage, a bar, the sources and, where forms
 * are of interest, a row for each side followed by the shifts. Nothing is calculated or stored
 * here: the parent passes chance, busy and done, and starts the work through onCalculate.
 */
import { useRouter } from "expo-router";
import { ActivityIndicator, View } from "react-native";
import { dotted } from "@/common/dotted";
import { type FormValue, formWertungText } from "@/federation/rating/form";
import type { WinChance, WinChanceTerm } from "@/federation/rating/win-chance";
import { fmtDezimal, fmtProzent } from "@/i18n/formats";
import type { Language } from "@/i18n/language";
import { useI18n, useT } from "@/i18n/provider";
import type { Translate } from "@/i18n/translate";
import { FormPille } from "@/ui/form-view/form-pill";
import { GTxt } from "@/ui/glass/glass-text";
import { useGlas } from "@/ui/theme/theme";
import { ActionRow } from "@/ui/view-kit/action-row";
import { Panel } from "@/ui/view-kit/panel";
import { siegchanceProzent } from "@/ui/view-kit/win-chance";
import { SiegchanceBalken } from "@/ui/view-kit/win-chance-bar";
import { shiftTexts, signedPoints } from "./chance-shifts";

interface Side {
  form?: FormValue | null;
  itn?: number | null;
  /** Nothing is known of the player's matches, as opposed to too little. */
  formUnbekannt?: boolean;
}

export interface WinChanceBlockProps {
  chance: WinChance | null;
  opponentName: string;
  ich?: Side;
  gegner?: Side;
  /** There is no estimate because the user has no rating. */
  fehltMeineWertung?: boolean;
  hinweis?: string | null;
  /** Shows the forms even when both are missing. */
  formGerechnet?: boolean;
  /** Without it there is no button. */
  onCalculate?: () => void;
  busy?: boolean;
  /** A calculation has ended. */
  done?: boolean;
}

/** How likely the user beats a player, and what that rests on. */
export function WinChanceBlock(props: WinChanceBlockProps) {
  const t = useT();
  const { chance, done = false, fehltMeineWertung = false } = props;
  // The chance is passed once more because this check narrows only the local constant; inside
  // props its type still allows null, which Estimate does not accept.
  if (chance) return <Estimate {...props} chance={chance} />;
  // Until a calculation has ended, a missing rating is not mentioned; fehltMeineWertung counts
  // only from the next step on.
  if (!done) return <CalculateButton {...props} />;
  if (!fehltMeineWertung) {
    return (
      <Panel>
        <GTxt variant="vaSub">{t("chance.nothing")}</GTxt>
      </Panel>
    );
  }
  // The button stays below the prompt, so a calculation can be started again after the user has
  // got a rating.
  return (
    <View className="gap-3">
      <MyRatingPrompt />
      <CalculateButton {...props} />
    </View>
  );
}

/**
 * While busy, the row is disabled as well as relabelled, so a second press cannot start another
 * calculation alongside the first.
 */
function CalculateButton({ onCalculate, busy = false }: WinChanceBlockProps) {
  const t = useT();
  const { ink } = useGlas();
  if (!onCalculate) return null;
  return (
    <Panel className="py-1">
      <ActionRow
        label={t(busy ? "chance.busy" : "chance.cta")}
        caption={t(busy ? "chance.busyHint" : "chance.ctaHint")}
        trailing={busy ? <ActivityIndicator size="small" color={ink} /> : "chevron"}
        divider={false}
        disabled={busy}
        onPress={onCalculate}
      />
    </Panel>
  );
}

/** Leads users without a rating to where they get one. */
export function MyRatingPrompt() {
  const t = useT();
  const router = useRouter();
  return (
    <Panel className="gap-2">
      <GTxt variant="vaSub">{t("chance.needMine")}</GTxt>
      <ActionRow
        icon="card-account-details-outline"
        label={t("fed.linkOetvTitle")}
        divider={false}
        onPress={() => router.push("/oetv/link")}
      />
    </Panel>
  );
}

function Estimate(props: WinChanceBlockProps & { chance: WinChance }) {
  const { t, lang } = useI18n();
  // A side that was left out becomes an empty object. Its fields can then be read without checks,
  // and its form row falls through to the "too few matches" text.
  const { chance, opponentName, gegner = {}, ich = {}, hinweis, formGerechnet = false } = props;
  // Can be null, and then the large figure stays empty. The bar does not use this value but takes
  // chance.p itself.
  const prozent = siegchanceProzent(chance.p);
  return (
    <View className="gap-2">
      <GTxt variant="vaRow" accessibilityRole="header">
        {t("chance.title")}
      </GTxt>
      <Panel className="gap-3">
        <View className="flex-row flex-wrap items-center justify-between gap-x-3 gap-y-1">
          <GTxt variant="vaHero" className="text-[40px] leading-[46px]">
            {prozent === null ? null : fmtProzent(prozent, lang)}
          </GTxt>
          <View className="shrink items-end gap-1">
            <GTxt variant="vaSub">{t("chance.against", { name: opponentName })}</GTxt>
            <FormPille form={gegner.form ?? null} wertung={gegner.itn} />
          </View>
        </View>
        {hinweis ? <GTxt variant="vaMeta">{hinweis}</GTxt> : null}
        <SiegchanceBalken p={chance.p} zeigeZahl={false} />
        <GTxt variant="vaMeta">{chance.terme.map((term) => quelle(term, t)).join(" · ")}</GTxt>
        {formGerechnet || ich.form || gegner.form ? (
          <View className="gap-2 border-gline-hair border-t pt-3">
            <FormZeile label={t("chance.colMine")} {...ich} selbst />
            <FormZeile label={t("chance.colTheirs")} {...gegner} />
            {shifts(props, t, lang).map((line) => (
              <GTxt key={line} variant="vaMeta">
                {line}
              </GTxt>
            ))}
          </View>
        ) : null}
      </Panel>
    </View>
  );
}

/**
 * Common opponents and earlier duels name their number n; the other sources have a fixed text.
 * Under strict type checking a new basis without an entry in keys does not compile, so both places
 * have to be kept in step.
 */
function quelle({ basis, n }: WinChanceTerm, t: Translate): string {
  if (basis === "gemeinsam") return t("chance.fromCommon", { n });
  if (basis === "duelle") return t("chance.fromH2h", { n });
  const keys = {
    itn: "chance.fromItn",
    glta: "chance.fromGlta",
    form: "chance.fromForm",
    alter: "chance.fromAlter",
  } as const;
  return t(keys[basis]);
}

/** By how much each part moves the estimate. */
function shifts({ chance, ich, gegner }: WinChanceBlockProps, t: Translate, lang: Language): string[] {
  // Estimate has a chance whenever it calls this; the check satisfies the props type, which allows
  // null.
  if (!chance) return [];
  const { form } = chance.beitraege;
  // One known form outside the neutral band is enough, on either side. If both are neutral or
  // missing, the form line is left out even when its contribution is not 0.
  const formTells = [ich?.form, gegner?.form].some((known) => known && known.band !== "neutral");
  // Form comes first, then the others in the order of the array. Estimate uses each line as its
  // React key, so two lines must not have the same text.
  return [
    ...(form && formTells ? [t("chance.formShift", { v: signedPoints(form, lang) })] : []),
    ...shiftTexts(chance, ["alter", "duelle", "gemeinsam"], t, lang),
  ];
}

interface FormRowProps extends Side {
  label: string;
  selbst?: boolean;
}

/**
 * A known form shows its band, preceded by the rating it plays like unless the band is neutral,
 * and a note with nEff if it is not tragfaehig. Without a form, formUnbekannt decides between
 * "unknown" and "too few"; selbst only changes the wording of "unknown".
 */
function FormZeile({ label, form, itn, formUnbekannt = false, selbst = false }: FormRowProps) {
  const { t, lang } = useI18n();
  const unknown = selbst ? "form.unknownYou" : "form.unknownThem";
  return (
    <View className="flex-row gap-3">
      <GTxt variant="vaSub" className="w-12">
        {label}
      </GTxt>
      {form ? (
        <View className="min-w-0 flex-1">
          <GTxt variant="vaSub" className="text-gink">
            {dotted(
              form.band === "neutral" ? null : formWertungText(itn, form, t, "form.playsLikeShort"),
              t(`form.band.${form.band}`),
            )}
          </GTxt>
          {form.tragfaehig ? null : (
            <GTxt variant="vaMeta">{t("form.thin", { n: fmtDezimal(form.nEff, 1, lang) })}</GTxt>
          )}
        </View>
      ) : (
        <GTxt variant="vaSub" className="min-w-0 flex-1">
          {t(formUnbekannt ? unknown : "form.tooFew")}
        </GTxt>
      )}
    </View>
  );
}
