/*
 * Words a team's next or last meeting as one line, seen from that team's side. Parts that are not
 * known are left empty in the translated text, and the gaps they leave are closed afterwards.
 */
import { dotted } from "@/common/dotted";
import { verbandsPlatzhalter, viennaClock, viennaDay } from "@/i18n/dates";
import { fmtTime, fmtWeekdayDate } from "@/i18n/formats";
import type { Language } from "@/i18n/language";
import type { Translate } from "@/i18n/translate";
import { ausSicht, endstandText } from "../league/meeting-view";
import type { MeetingRow, TeamId } from "../league/rows";

/**
 * Matches plain spaces only, so the non-breaking ones around a score's colon survive.
 */
const tidy = (text: string): string => text.replace(/ {2,}/g, " ");

/** "Samstag, 3. Mai 14:00 · gegen TC Seeblick 1 · Heim" */
export function nextMeetingLine(meeting: MeetingRow, team: TeamId, t: Translate, lang: Language): string {
  const { gegner, heim } = ausSicht(meeting, team);
  const opponent = t("notif.against", { name: gegner ?? "—" });
  const place = t(heim ? "mm.heim" : "mm.auswaerts");
  const { scheduled } = meeting;
  if (!scheduled) return dotted(t("mm.ohneTermin"), opponent, place);
  // The placeholder is a time such as 23:59 for one not yet set. It becomes empty, and `tidy`
  // closes the gap between day and opponent.
  const zeit = verbandsPlatzhalter(scheduled) ? "" : fmtTime(viennaClock(scheduled));
  const when = t("mm.naechste", { tag: fmtWeekdayDate(viennaDay(scheduled), lang), zeit, gegner: opponent });
  return dotted(tidy(when), place);
}

/** "Zuletzt 5 : 4 gegen TC Seeblick 1 · Samstag, 3. Mai" */
export function lastMeetingLine(
  meeting: MeetingRow,
  team: TeamId,
  t: Translate,
  lang: Language,
): string | null {
  const { gegner, eigene, fremde } = ausSicht(meeting, team);
  const stand = endstandText(eigene, fremde);
  if (!stand) return null;
  const datum = fmtWeekdayDate(viennaDay(meeting.scheduled), lang);
  // With an empty date the text would end in a lone separator, which is cut off here.
  return tidy(t("mm.akte.zuletzt", { stand, gegner: gegner ?? "—", datum })).replace(/ · $/, "");
}
