import { verbandsPlatzhalter, viennaClock } from "@/i18n/dates";
import { fmtWeekdayDate, fmtWeekdayTime } from "@/i18n/formats";
import type { Language } from "@/i18n/language";
import type { Translate } from "@/i18n/translate";

/** When a meeting is; the federation writes 23:59 where only the day is known. */
export function meetingDateText(scheduled: string | null, t: Translate, lang: Language): string {
  if (!scheduled) return t("mm.ohneTermin");
  const format = verbandsPlatzhalter(scheduled) ? fmtWeekdayDate : fmtWeekdayTime;
  return format(viennaClock(scheduled), lang);
}
