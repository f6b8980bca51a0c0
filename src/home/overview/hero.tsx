/*
 * Draws the card at the top of the home screen: one form for each linked world, one for users
 * without a link, and a placeholder. The linked forms lay their figures over a press layer that
 * opens the federation's page, and the ITN form adds a pill with a press of its own. Number
 * formats and tones come from the figures module, and the year's rows from BilanzZeilen. The name
 * told by the federation wins over the one passed in.
 */
import { type Href, useRouter } from "expo-router";
import { type ReactNode, useState } from "react";
import { View } from "react-native";
import { DISZIPLINEN } from "@/federation/discipline";
import { gltaDivisionInfo } from "@/federation/glta/points";
import type { FormValue } from "@/federation/rating/form";
import { useT } from "@/i18n/provider";
import type { AppWorld } from "@/session/types";
import type { GltaDivision } from "@/store/types";
import { OHNE_WERT } from "@/ui/display";
import { FormErklaerung } from "@/ui/form-view/form-explanation";
import { GTxt } from "@/ui/glass/glass-text";
import { BETWEEN, PressLayer, Through } from "@/ui/primitives/press-layer";
import { Touchable } from "@/ui/primitives/touchable";
import { useTextInk } from "@/ui/theme/readable-colours";
import { BigNumber } from "@/ui/view-kit/figures";
import { HeroPanel } from "@/ui/view-kit/panel";
import { Pill } from "@/ui/view-kit/pill";
import { Skelett, SkelettBalken } from "@/ui/view-kit/skeleton";
import { TextLink } from "@/ui/view-kit/text-link";
import {
  bilanzBelegt,
  deltaTon,
  fmtItnDeltaKarte,
  fmtItnKarte,
  formKarteZahl,
  rundeKarte,
  type YearRecord,
} from "./figures";
import type { GltaStanding, ItnStanding } from "./standing";
import { BilanzZeilen } from "./year-record";

/**
 * The linked cards take `name` out and spread the rest into BilanzZeilen, so a prop added here
 * reaches those rows too.
 */
interface HeroProps {
  /** Shown when the federation tells no name. */
  name: string;
  /** Undefined while it is not known. */
  bilanz: YearRecord | undefined;
  /**
   * The year that `bilanz` covers. The ITN card also compares it with the year of the standing
   * before it shows a change.
   */
  jahr: number;
}

/**
 * The minimum height keeps the head equally high with and without a pill, and HeroSkelett repeats
 * the same 23 px. The name is cut to one line and may shrink, so a long one doesn't push the pill
 * out of the card.
 */
function Kopf({ name, children }: { name: string; children?: ReactNode }) {
  return (
    <View className="min-h-[23px] flex-row flex-wrap items-center justify-between gap-x-3 gap-y-1">
      <GTxt variant="vaRow" className="shrink" numberOfLines={1}>
        {name}
      </GTxt>
      {children}
    </View>
  );
}

/** A card that leads somewhere, with what it shows and the controls that stand on it. */
function HeroCard({ ziel, label, children }: { ziel: Href; label: string; children: ReactNode }) {
  // The press layer comes before the children, so they are drawn on top of it and a control among
  // them can take its own press.
  const router = useRouter();
  return (
    <HeroPanel>
      <PressLayer label={label} onPress={() => router.push(ziel)} />
      {children}
    </HeroPanel>
  );
}

interface HeroItnProps extends HeroProps {
  /**
   * Its `itn` may be null, which shows OHNE_WERT in place of the number.
   */
  stand: ItnStanding;
  /**
   * Null leaves out the form pill, and so does a form that gives no other rating than the official
   * one.
   */
  form: FormValue | null;
}

/**
 * After `stand`, `form` and `name` are taken out, `record` holds `bilanz` and `jahr`. Spreading it
 * into BilanzZeilen hands on both, and `record.jahr` is the year on show.
 */
export function HeroItn({ stand, form, name, ...record }: HeroItnProps) {
  const t = useT();
  const { itn } = stand;
  // What was read last year tells nothing of this one.
  const seitStart = stand.jahr === record.jahr ? stand.seitStart : null;
  // The tone is worked out from the rounded change, as the text is. A change of −0.004 rounds to 0
  // and gives a neutral "±0,00"; unrounded, it would be coloured as an improvement. The form pill
  // stands outside Through, unlike the figures, because it handles presses itself.
  return (
    <HeroCard ziel="/oetv/me" label={t("va.ueberblick.hero.oeffnenItn")}>
      <Through spoken>
        <Kopf name={stand.name ?? name}>
          {seitStart === null ? null : (
            <Pill
              tone={deltaTon(rundeKarte(seitStart))}
              label={t("va.ueberblick.hero.deltaSeitJaenner", { delta: fmtItnDeltaKarte(seitStart) })}
            />
          )}
        </Kopf>
      </Through>
      <View className="flex-row flex-wrap items-center justify-between gap-x-3" style={BETWEEN}>
        <Through spoken className="max-w-full">
          <BigNumber
            value={itn === null ? OHNE_WERT : fmtItnKarte(itn)}
            caption={t("va.ueberblick.hero.aktuelleItn")}
          />
        </Through>
        <FormPilleKarte form={form} itn={itn} />
      </View>
      <Through spoken>
        <BilanzZeilen {...record} hasDiscards />
      </Through>
    </HeroCard>
  );
}

/** What the user plays like at the moment; a press explains it. */
function FormPilleKarte({ form, itn }: { form: FormValue | null; itn: number | null }) {
  const t = useT();
  const textInk = useTextInk();
  const [isOpen, setOpen] = useState(false);
  // Null when the form yields no rating of its own, so the pill never repeats the official number.
  const zahl = formKarteZahl(itn, form);
  // Stays below the hooks, since React needs the same hooks in the same order with every drawing.
  if (!form || !zahl) return null;
  // Just a value above 0 gets the strong border, bold text and full ink. Zero and negative values
  // keep the thin look at 0.6.
  const isStrong = form.anzeige > 0;
  // The explanation is mounted only while it is open, so it starts afresh with each press.
  return (
    <>
      <Touchable
        className={`rounded-full border px-2.5 py-1 ${isStrong ? "border-gline-active bg-gpanel-mid" : "border-gline-hair"}`}
        slop={10}
        onPress={() => setOpen(true)}
      >
        <GTxt
          variant="vaSub"
          className={isStrong ? "font-manrope-bold" : ""}
          style={{ color: textInk(isStrong ? 1 : 0.6) }}
        >
          {t("va.ueberblick.hero.form", { v: zahl })}
        </GTxt>
      </Touchable>
      {isOpen ? (
        <FormErklaerung open selbst form={form} wertung={itn} onClose={() => setOpen(false)} />
      ) : null}
    </>
  );
}

/**
 * The GLTA counterpart of HeroItn: two divisions in place of one number, with no change since
 * January, no form pill, and no `hasDiscards` for the rows.
 */
export function HeroGlta({ stand, name, ...record }: HeroProps & { stand: GltaStanding }) {
  const t = useT();
  const { division, divisionDoppel } = stand;
  // One missing division shows OHNE_WERT beside the known one. The line that says the division is
  // unknown appears just when both are missing.
  const label = (known: GltaDivision | null) => (known ? gltaDivisionInfo(known).label : OHNE_WERT);
  return (
    <HeroCard ziel="/glta" label={t("va.ueberblick.hero.oeffnenGlta")}>
      <Through spoken>
        <Kopf name={stand.name ?? name} />
        <View className="flex-row flex-wrap gap-x-6">
          <BigNumber
            captionPosition="unter"
            value={label(division)}
            caption={t("va.ueberblick.hero.divisionEinzel")}
          />
          <BigNumber
            captionPosition="unter"
            value={label(divisionDoppel)}
            caption={t("va.ueberblick.hero.divisionDoppel")}
          />
        </View>
        {division || divisionDoppel ? null : (
          <GTxt variant="vaSub" className="mt-2">
            {t("va.ueberblick.hero.divisionUnbekannt")}
          </GTxt>
        )}
        <BilanzZeilen {...record} />
      </Through>
    </HeroCard>
  );
}

/** For an account that is linked to no federation, and for guests. */
export function HeroOhneVerknuepfung({ name, bilanz, jahr, gast }: HeroProps & { gast: boolean }) {
  // `gast` decides three things together: the hint above the link, the link's text and its target.
  // A guest is led to create an account, and a signed-in user to link the ITN.
  const t = useT();
  const router = useRouter();
  // Disciplines without a counted match are left out, and so is the whole section when none
  // remains or the record is still undefined. With 3 singles and 0 doubles, only the singles row
  // is drawn.
  const gespielt = bilanz ? DISZIPLINEN.filter((disziplin) => bilanzBelegt(bilanz[disziplin])) : [];
  return (
    <HeroPanel>
      <Kopf name={name} />
      {gast ? (
        <GTxt variant="vaSub" className="mt-1">
          {t("va.ueberblick.hero.kontoHinweis")}
        </GTxt>
      ) : null}
      <TextLink
        label={t(gast ? "va.ueberblick.hero.kontoAnlegen" : "va.ueberblick.hero.verknuepfenItn")}
        onPress={() => router.push(gast ? "/(auth)/welcome" : "/oetv/link")}
      />
      {/* Tells what follows from the link. */}
      {gast ? null : <GTxt variant="vaSub">{t("va.ueberblick.hero.verknuepfenHinweis")}</GTxt>}
      {gespielt.length > 0 ? (
        <>
          <GTxt variant="vaMeta" className="mt-2 mb-1.5">
            {t("va.ueberblick.hero.eigeneBilanz", { jahr })}
          </GTxt>
          <BilanzZeilen bilanz={bilanz} jahr={jahr} disziplinen={gespielt} linie={false} />
        </>
      ) : null}
    </HeroPanel>
  );
}

/** As high as the card that follows; divisions have their captions below. */
export function HeroSkelett({ world }: { world: AppWorld }) {
  // The fixed heights stand for the parts of the real card and have to change with them: 23 px for
  // the head, then 77 px for the GLTA figures or 60 px for the ITN, then a row of three bars per
  // discipline. The ITN form ends with another 23 px.
  return (
    <HeroPanel>
      <Skelett className="">
        <View className="min-h-[23px] justify-center">
          <SkelettBalken breite="40%" hoehe={18} />
        </View>
        <View className={`justify-center ${world === "glta" ? "h-[77px]" : "h-[60px]"}`}>
          <SkelettBalken breite={132} hoehe={48} />
        </View>
        {DISZIPLINEN.map((disziplin) => (
          <View key={disziplin} className="mt-3.5 flex-row justify-between border-gline-hair border-t pt-3.5">
            {["a", "b", "c"].map((figure) => (
              <SkelettBalken key={figure} breite="28%" hoehe={39} />
            ))}
          </View>
        ))}
        {world === "itn" ? <View className="h-[23px]" /> : null}
      </Skelett>
    </HeroPanel>
  );
}
