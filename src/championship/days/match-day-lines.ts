import { dotted } from "@/common/dotted";
import { verbandsPlatzhalter } from "@/federation/dates";
import { fmtTime } from "@/i18n/formats";
import type { Translate } from "@/i18n/translate";
import type { MatchDay } from "./match-days";

/** The meetings of one match day: "14:00 · Herren 1 · gegen TC Seeblick 2 · Heim". */
export function matchDayLines(day: MatchDay, t: Translate): string[] {
  const isOnlyMeeting = day.meeting_ids.length === 1;
  const hasSeveralClubs = new Set(day.vereine.filter(Boolean)).size > 1;
  return day.meeting_ids.map((_, i) => {
    const start = day.anstoesse[i] ?? (isOnlyMeeting ? day.erster_anstoss : null);
    const opponent = day.gegner[i];
    const isHome = day.heim[i];
    return dotted(
      !verbandsPlatzhalter(start) && fmtTime(start),
      hasSeveralClubs && day.vereine[i],
      day.mannschaften[i],
      opponent && t("notif.against", { name: opponent }),
      isHome !== undefined && isHome !== null && t(isHome ? "mm.heim" : "mm.auswaerts"),
    );
  });
}
