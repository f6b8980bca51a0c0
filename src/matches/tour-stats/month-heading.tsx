/*
 * Renders the heading of one month's section in the user's language, with a translated placeholder
 * where the date is null, undefined or empty.
 */
import { fmtMonthYear } from "@/i18n/formats";
import { useI18n } from "@/i18n/provider";
import { Txt } from "@/ui/kit/text";

export interface MonthHeadingProps {
  datum: string | null | undefined;
  className?: string;
}

/** Stands above the matches or tournaments of one month. */
export function MonatsKopf({ datum, className }: MonthHeadingProps) {
  const { t, lang } = useI18n();
  return (
    <Txt variant="label" className={className} accessibilityRole="header">
      {datum ? fmtMonthYear(datum, lang) : t("common.noDate")}
    </Txt>
  );
}
