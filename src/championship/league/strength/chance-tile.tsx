import { fmtProzent } from "@/i18n/formats";
import { useI18n } from "@/i18n/provider";
import { GTxt } from "@/ui/glass/glass-text";
import { Spoken } from "@/ui/primitives/spoken";
import { useThema } from "@/ui/theme/theme";
import { VA_RADIUS } from "@/ui/view-kit/constants";
import { siegchanceAnzeige, stufenFarbe, stufenSchluessel } from "@/ui/view-kit/win-chance";

/** A win chance in percent, tinted by its band. Shows nothing without a chance. */
export function ChanceKachel({ chance }: { chance: number | null | undefined }) {
  const { t, lang } = useI18n();
  const { glas, semantik } = useThema();
  const shown = siegchanceAnzeige(chance);
  if (!shown) return null;

  const { prozent, stufe } = shown;
  const colors = { ...semantik, tinte: glas.tinte };
  const percent = fmtProzent(prozent, lang);
  const name = t(stufenSchluessel(stufe.id));
  return (
    <Spoken
      label={t("va.gemeinsam.siegchance.vorlese", { prozent: percent, stufe: name })}
      className="min-w-[52px] items-center px-2 py-1"
      style={{ borderRadius: VA_RADIUS.kachel, backgroundColor: stufenFarbe(stufe, colors, 0.2) }}
    >
      <GTxt
        variant="vaRow"
        // A pale band's number would be hard to read in its own strength.
        style={{ color: stufenFarbe(stufe, colors, 1 / stufe.deckkraft), fontVariant: ["tabular-nums"] }}
        numberOfLines={1}
      >
        {percent}
      </GTxt>
    </Spoken>
  );
}
