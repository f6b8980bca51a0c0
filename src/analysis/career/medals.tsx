/*
 * Shows a player's badges in two sections: those of one year, and the one for the best form of the
 * whole career. The yearly section takes its badges from the tour's matches or from the
 * federation's rows, depending on the world in the filter. The career section reads the
 * federation's rows in either world and ignores the chosen year. Both add a translated title to
 * each badge state before handing it to the same shelf.
 */
import { formVerlauf } from "@/federation/rating/form";
import { eigeneAlsFormPartie } from "@/federation/rating/form-match";
import type { OetvMatchRow } from "@/federation/types";
import { useT } from "@/i18n/provider";
import type { Translate } from "@/i18n/translate";
import { titelSchluessel } from "@/season/badges/badge-texts";
import { type BadgeState, gltaAbzeichen, laufAbzeichen, oetvAbzeichen } from "@/season/badges/badges";
import type { ShelfEntry } from "@/season/badges/medal";
import { MedaillenRegal } from "@/season/badges/shelf";
import { gltaJahresbericht } from "@/season/glta/year-report";
import { GTxt } from "@/ui/glass/glass-text";
import { LoadingState } from "@/ui/kit/states";
import { Card } from "@/ui/kit/surfaces";
import { Abschnitt } from "../drill-down/section";
import type { DrillDownProps } from "../types";
import { ALLE_JAHRE, medaillenJahr } from "../years";

type MedalsProps = Pick<DrillDownProps, "f" | "daten" | "onLage">;

/**
 * Takes the translator first, so that the function it returns can be passed straight to map.
 */
const withTitle =
  (t: Translate) =>
  (state: BadgeState): ShelfEntry => ({ ...state, titel: t(titelSchluessel(state.key)) });

/** The badges of one year. */
export function Medaillen({ f, daten, onLage }: MedalsProps) {
  const t = useT();
  const jahr = medaillenJahr(f.jahr, f.heute);
  // With all years chosen the shelf still shows a single year, the one from medaillenJahr, so the
  // explanation under the title has a wording of its own.
  const basis = f.jahr === ALLE_JAHRE ? "va.analyse.basis.medaillenAlle" : "va.analyse.basis.medaillen";
  // Only null leads to the loading state. An empty list is truthy and would still render the
  // shelf.
  const badges = badgesOf(Number(jahr), { f, daten });
  return (
    <Abschnitt
      id="medaillen"
      titel={t("va.analyse.abschnitt.medaillen", { jahr })}
      basis={t(basis, { jahr })}
      onLage={onLage}
    >
      {badges ? (
        <Card>
          <MedaillenRegal
            staende={badges.map(withTitle(t))}
            familie="neu"
            jahr={Number(jahr)}
            welt={f.welt === "glta" ? "glta" : undefined}
          />
        </Card>
      ) : (
        <LoadingState inline label={t("common.loading")} />
      )}
    </Abschnitt>
  );
}

/** Null while the tour's matches are not known. */
function badgesOf(jahr: number, { f, daten }: Pick<MedalsProps, "f" | "daten">): BadgeState[] | null {
  const { tour, titel, verband } = daten;
  // Titles that are not there yet count as none, so only the missing matches hold the badges back.
  if (f.welt === "glta") return tour && gltaAbzeichen(gltaJahresbericht(tour, titel ?? [], jahr));
  // Dates are text that begins with the year, so a prefix is enough. A row without a date belongs
  // to no year and drops out.
  return oetvAbzeichen(verband.filter(({ played_on }) => played_on?.startsWith(String(jahr))));
}

/** The badge for the best form of the whole career. */
export function Lauf({ f, daten, onLage }: MedalsProps) {
  const t = useT();
  // A career without form values passes null here, and the shelf still gets its one badge.
  const badge = laufAbzeichen(highestForm(daten.verband, f.heute));
  return (
    <Abschnitt
      id="lauf"
      titel={t("va.analyse.abschnitt.lauf")}
      basis={t("va.analyse.basis.lauf")}
      onLage={onLage}
    >
      <Card className="gap-3">
        <MedaillenRegal staende={[withTitle(t)(badge)]} familie="lauf" />
        <GTxt variant="vaMeta">{t("abzeichen.laufHinweis")}</GTxt>
      </Card>
    </Abschnitt>
  );
}

/**
 * The empty case needs its own answer, because Math.max without arguments returns -Infinity, which
 * would pass as a number.
 */
function highestForm(rows: readonly OetvMatchRow[], heute: string): number | null {
  const values = formVerlauf(rows.map(eigeneAlsFormPartie), heute).map(({ value }) => value);
  return values.length ? Math.max(...values) : null;
}
