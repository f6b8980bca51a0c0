import { dotted } from "@/common/dotted";
import { groupBy } from "@/common/group-by";
import { verbandsPlatzhalter, viennaClock } from "@/i18n/dates";
import { fmtTime } from "@/i18n/formats";
import type { Translate } from "@/i18n/translate";
import { aufstellungsSatz, lineupTexts } from "../meeting/lineup/lineup-sentence";
import type { MyLineupEntry } from "../meeting/lineup/lineups";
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
      !verbandsPlatzhalter(start) && fmtTime(viennaClock(start)),
      hasSeveralClubs && day.vereine[i],
      day.mannschaften[i],
      opponent && t("notif.against", { name: opponent }),
      isHome !== undefined && isHome !== null && t(isHome ? "mm.heim" : "mm.auswaerts"),
    );
  });
}

/** Where the user is lined up on a match day. A day with several meetings has a line for each team, with its name. */
export function ownPlaces(day: MatchDay, lineups: readonly MyLineupEntry[], t: Translate): string | null {
  const ofDay = lineups.filter(({ spieltag }) => spieltag === day.spieltag);
  const lines = [...groupBy(ofDay, ({ team_id }) => team_id)].map(([team, places]) =>
    dotted(
      day.team_ids.length > 1 && day.mannschaften[day.team_ids.indexOf(team)],
      aufstellungsSatz(places, lineupTexts(t)),
    ),
  );
  return lines.join("\n") || null;
}
