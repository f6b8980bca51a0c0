/*
 * Sets the user's results against what the ratings predicted, in two panels: expected wins beside
 * actual ones, and how form moved between the start and the end of the season. The two are
 * calculated independently, and each panel disappears when its calculation returns nothing.
 */
import { View } from "react-native";
import { fmtFormAnteil } from "@/federation/rating/itn";
import { useT } from "@/i18n/provider";
import type { Translate } from "@/i18n/translate";
import { GTxt } from "@/ui/glass/glass-text";
import { Panel } from "@/ui/view-kit/panel";
import { saisonPartien } from "../report/rows";
import { zahl } from "../report/words";
import { SectionHead } from "../section-head";
import { accountText, erwartungskonto, type FormShift, formverschiebung } from "./expectation";
import type { SeasonModel } from "./season-model";

/** How the user played, measured by what the ratings expected. */
export function AgainstRating({
  season: { partien, zeilen, jahr, heute, disziplin, vergleich },
}: {
  season: SeasonModel;
}) {
  const t = useT();
  const account = erwartungskonto(saisonPartien(zeilen, jahr, null, disziplin));
  // The large figure is the change where there is one, otherwise the one share that is known. The
  // fallback uses ?? because a change of 0 is a valid result and must not be replaced by a share.
  const shift = formverschiebung(partien, jahr, heute);
  return (
    <>
      {account ? (
        <View className="gap-2">
          <SectionHead title={t("saison.kontoTitel")} />
          <Panel className="gap-1.5">
            <GTxt variant="stat">
              {t("saison.kontoZeile", {
                erwartet: zahl(account.erwartet, 1, t("saison.dezimaltrenner")),
                siege: account.siege,
              })}
            </GTxt>
            <GTxt variant="caption">{t(accountText(account), { n: account.n })}</GTxt>
          </Panel>
        </View>
      ) : null}
      {shift ? (
        <View className="gap-2">
          <SectionHead title={t("saison.formTitel")} />
          <Panel className="gap-1.5">
            <GTxt variant="stat">{fmtFormAnteil(shift.delta ?? shift.anteilE ?? shift.anteilA ?? 0)}</GTxt>
            <GTxt variant="caption">{shiftText(shift, vergleich.jetzt.laufend, t)}</GTxt>
            <GTxt variant="caption">{t("saison.formHinweis")}</GTxt>
          </Panel>
        </View>
      ) : null}
    </>
  );
}

/**
 * A missing start is tested first, then a missing end; after both checks the two shares are
 * numbers and can be formatted. Each case has one wording for a running season and one for a
 * finished one.
 */
function shiftText({ anteilA, anteilE }: FormShift, isRunning: boolean, t: Translate): string {
  if (anteilA === null) return t(isRunning ? "saison.formNurEnde" : "saison.formNurEndeVorbei");
  if (anteilE === null) return t(isRunning ? "saison.formNurAnfang" : "saison.formNurAnfangVorbei");
  return t(isRunning ? "saison.formBewegung" : "saison.formBewegungVorbei", {
    anfang: fmtFormAnteil(anteilA),
    ende: fmtFormAnteil(anteilE),
  });
}
