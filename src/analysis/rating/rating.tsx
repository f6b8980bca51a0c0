/*
 * Builds the rating page of the analysis for the world the user is in: the ranking for "glta", and
 * form, development and discards for any other. The filter `f` and the data `daten` come in from
 * outside; only the own form and the own ranking are loaded here, through their hooks.
 * `ItnWertung` loads the form once and passes it down, and it decides when the sections below may
 * appear. Each section reports its position through `onLage`, which links to a section depend on.
 */
import { useLocalSearchParams, useRouter } from "expo-router";
import { View } from "react-native";
import { itnVerlauf } from "@/federation/rating/itn-history";
import { useT } from "@/i18n/provider";
import { partienZu } from "@/matches/history/counting";
import { GltaRankingKachel } from "@/ui/charts/glta-ranking-tile";
import { FormKarte } from "@/ui/form-view/form-card";
import { GlassPanel } from "@/ui/glass/glass-panel";
import { WhenNear } from "@/ui/primitives/when-near";
import { Skelett, SkelettKarte } from "@/ui/view-kit/skeleton";
import { TextLink } from "@/ui/view-kit/text-link";
import { RECHENWEG_HREF, STREICHUNGEN_HREF } from "../areas";
import { Karriere } from "../career/career-block";
import { karriereVerlauf } from "../career/career-course";
import { MatchesFold } from "../counted-matches";
import { StreichBilanzen } from "../discards/balances";
import { DiscardCard } from "../discards/discard-card";
import { streichPlan } from "../discards/discard-plan";
import { Abschnitt, AbschnittLeer } from "../drill-down/section";
import type { DrillDownProps } from "../types";
import { KlassenKarte } from "./classes-card";
import { ItnCurveCard, itnCurveHatInhalt } from "./itn-curve-card";
import { type OwnForm, useEigeneForm } from "./use-own-form";
import { useEigeneGltaRangliste } from "./use-own-ranking";

/**
 * The height of the skeleton that stands in while the form loads. The three below are given to
 * `WhenNear` for content that is built later. The closer they are to the drawn height, the less
 * the page shifts, so adjust them when a section grows or shrinks.
 */
const FORM_HEIGHT = 218;
const CLASSES_HEIGHT = 520;
const DEVELOPMENT_HEIGHT = 1500;
const DISCARDS_HEIGHT = 400;

/**
 * Just the props that the sections read. The callers spread the full `DrillDownProps` into them,
 * which fits as well.
 */
type SectionProps = Pick<DrillDownProps, "f" | "daten" | "onLage">;

/** Where the user stands: form, development and discards, or the tour's ranking. */
export const VertiefungWertungForm = (props: DrillDownProps) =>
  props.f.welt === "glta" ? <GltaRangliste {...props} /> : <ItnWertung {...props} />;

/**
 * Tells three cases without rows apart: still loading, failed, and loaded but empty. Each has its
 * own text, so an empty ranking is not taken for an error.
 */
function GltaRangliste({ onLage }: SectionProps) {
  const t = useT();
  // With `true` the state "aus" cannot occur, so whatever is neither "da" nor "fehler" below is
  // still loading.
  const ranking = useEigeneGltaRangliste(true);
  return (
    <Abschnitt
      id="rangliste"
      titel={t("va.analyse.abschnitt.rangliste")}
      basis={t("va.analyse.basis.rangliste")}
      onLage={onLage}
    >
      {ranking.art !== "da" ? (
        <AbschnittLeer
          text={t(ranking.art === "fehler" ? "va.analyse.leer.ranglisteFehler" : "va.gemeinsam.laedt")}
        />
      ) : ranking.rows.length === 0 ? (
        <AbschnittLeer text={t("va.analyse.leer.rangliste")} />
      ) : (
        ranking.rows.map((row) => (
          <GlassPanel key={`${row.pub}|${row.category}`} className="p-4">
            <GltaRankingKachel row={row} />
          </GlassPanel>
        ))
      )}
    </Abschnitt>
  );
}

function ItnWertung(props: SectionProps) {
  const t = useT();
  const router = useRouter();
  // Loaded here and not in `FormAbschnitt`, because the sections further down also depend on
  // whether it has finished.
  const own = useEigeneForm(true);
  // Without this parameter the lower sections are built at once. With it they wait until the form
  // has left "laedt"; a failed load ends the wait too, so an error does not keep them away.
  const { abschnitt } = useLocalSearchParams<"/analyse/[vertiefung]", { abschnitt?: string }>();
  // A link to a section further down finds its place once the form above has its height.
  const isHeightKnown = !abschnitt || own.art !== "laedt";
  return (
    <>
      <FormAbschnitt {...props} own={own} />
      {isHeightKnown ? (
        <>
          <WhenNear height={DEVELOPMENT_HEIGHT}>{() => <Development {...props} />}</WhenNear>
          <WhenNear height={DISCARDS_HEIGHT}>{() => <Discards {...props} />}</WhenNear>
          <TextLink label={t("va.analyse.link.rechenweg")} onPress={() => router.push(RECHENWEG_HREF)} />
        </>
      ) : null}
    </>
  );
}

function FormAbschnitt({ f, daten, onLage, own }: SectionProps & { own: OwnForm }) {
  const t = useT();
  const router = useRouter();
  // TypeScript narrows `own` through this constant, so `own.form`, `own.kurve` and `own.ownItn`
  // can be read wherever it has been checked.
  const isKnown = own.art === "da";
  // The first value that is not null wins: the official one beside the form, then the one loaded
  // with the own form, then the general one. With no `formWie`, a `meineItn` of 5.2 shows while
  // the form loads and gives way to an `ownItn` of 5.1 once that is there.
  const itn = daten.formWie?.amtlich ?? (isKnown ? own.ownItn : null) ?? daten.meineItn;
  return (
    <Abschnitt
      id="spieltWie"
      titel={t("va.analyse.abschnitt.form")}
      basis={t("va.analyse.basis.form")}
      onLage={onLage}
    >
      {isKnown ? (
        <FormKarte
          form={own.form}
          kurve={own.kurve}
          wertung={itn}
          selbst
          unbekannt={daten.verband.length === 0}
        />
      ) : own.art === "fehler" ? (
        <AbschnittLeer text={t("va.analyse.leer.formFehler")} />
      ) : (
        <Skelett>
          <SkelettKarte hoehe={FORM_HEIGHT} />
        </Skelett>
      )}
      <WhenNear height={CLASSES_HEIGHT}>
        {() => (
          <KlassenKarte
            verband={daten.verband}
            partien={f.weltPartien}
            jahr={f.jahr}
            itn={itn}
            form={isKnown ? own.form : null}
            onMethod={() => router.push(RECHENWEG_HREF)}
          />
        )}
      </WhenNear>
    </Abschnitt>
  );
}

/**
 * The ITN curve and the career are derived separately from the same rows, and either may have
 * nothing to show. The text for an empty section appears only when both are absent.
 */
function Development({ f, daten, onLage }: SectionProps) {
  const t = useT();
  const verlauf = itnVerlauf(daten.verband);
  const course = karriereVerlauf(daten.verband, f.heute);
  return (
    <Abschnitt
      id="karriere"
      titel={t("va.analyse.abschnitt.karriere")}
      basis={t("va.analyse.basis.karriere")}
      onLage={onLage}
    >
      {itnCurveHatInhalt(verlauf) ? (
        <View>
          <ItnCurveCard verlauf={verlauf} />
          {/* The first match is where the change is reckoned from. */}
          <MatchesFold matches={() => partienZu(f.weltPartien, verlauf.punkte.slice(1))} />
        </View>
      ) : null}
      {course ? <Karriere f={f} verband={daten.verband} course={course} /> : null}
      {course || itnCurveHatInhalt(verlauf) ? null : <AbschnittLeer text={t("va.analyse.leer.abschnitt")} />}
    </Abschnitt>
  );
}

/**
 * The card needs a plan and is left out without one. The balances and the link do not depend on
 * it, so the section keeps its content either way.
 */
function Discards({ daten, onLage }: SectionProps) {
  const t = useT();
  const router = useRouter();
  // Built from the rows, the user's ITN and the number of discards still open, so a change in any
  // of the three can change the plan.
  const plan = streichPlan(daten.verband, daten.meineItn, daten.offeneStreichungen);
  return (
    <Abschnitt
      id="streichungen"
      titel={t("va.analyse.abschnitt.streichungen")}
      basis={t("va.analyse.basis.streichungen")}
      onLage={onLage}
    >
      {plan ? <DiscardCard plan={plan} /> : null}
      <StreichBilanzen />
      <TextLink label={t("va.analyse.link.streichungen")} onPress={() => router.push(STREICHUNGEN_HREF)} />
    </Abschnitt>
  );
}
