/*
 * Shows a draw match's rules in short form, under a text chosen by where they were read, then the
 * supporting text if there is one. Doubles get an extra note unless herkunft is ausschreibung.
 */
import { type DrawTie, istDoppel } from "@/draw-matches/draw-tie";
import { kurzform } from "@/federation/match-format";
import { useT } from "@/i18n/provider";
import { GTxt } from "@/ui/glass/glass-text";

/** Where the format of a draw match was read. */
export function FormatOrigin({ tie }: { tie: DrawTie }) {
  const t = useT();
  const { modus, herkunft, beleg } = tie.modus;
  return (
    <>
      <GTxt variant="vaSub">{t(`setup.modusAus_${herkunft}`, { m: kurzform(modus) })}</GTxt>
      {beleg ? (
        <GTxt variant="vaMeta" numberOfLines={2}>
          {beleg}
        </GTxt>
      ) : null}
      {istDoppel(tie) && herkunft !== "ausschreibung" ? (
        <GTxt variant="vaSub">{t("setup.modusDoppelAnnahme")}</GTxt>
      ) : null}
    </>
  );
}
