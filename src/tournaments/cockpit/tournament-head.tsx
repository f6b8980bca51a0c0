/*
 * Draws a tournament's place and state, its name and one line per event inside a frame that the
 * caller can reach through `ref`. The tournament is first combined with the shared rows for the
 * user `myId`. State and event lines are read from that combined form, while name and place come
 * from the tournament as passed in.
 */
import type { Ref } from "react";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { useI18n } from "@/i18n/provider";
import type { Tournament, TournamentEvent } from "@/store/tournament";
import type { SharedResultRow } from "@/sync/shared-tournaments/shared-cache";
import { effectiveTournament } from "@/sync/shared-tournaments/shared-results";
import { fmtPts } from "@/ui/charts/glta-ranking";
import { ShareSurface } from "@/ui/glass/glass-panel";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon } from "@/ui/kit/icon";
import { PictureFrame } from "@/ui/share-card/picture-frame";
import { eventPointsSoFar, tournamentFinished } from "../event-progress";
import { statusLine } from "./status-line";

export interface TournamentHeadProps {
  ref: Ref<View>;
  tournament: Tournament;
  sharedRows: readonly SharedResultRow[];
  myId: string | null;
}

/** Which tournament it is and how the user stands in it. It can be shared as a picture. */
export function TournamentHead({ ref, tournament, sharedRows, myId }: TournamentHeadProps) {
  const { t, lang } = useI18n();
  const shown = effectiveTournament(tournament, sharedRows, myId);
  // Worked out from the combined events and not from the stored status. A tournament without
  // events reads as active, because `tournamentFinished` needs at least one.
  const status = t(tournamentFinished(shown) ? "tournament.finished" : "tournament.active");
  const lineOf = (event: TournamentEvent) => {
    const line = `${event.label}: ${statusLine(event, t)}`;
    // Zero leaves the points out of the line: a lone first-round loss shows just its status,
    // whereas one win in a draw of 32 with a base of 100 adds 100 points.
    const points = event.rating_system === "glta" ? eventPointsSoFar(event) : 0;
    return points > 0 ? `${line}  ·  ${t("tournament.pointsShort", { pts: fmtPts(points, lang) })}` : line;
  };
  return (
    <PictureFrame ref={ref}>
      <ShareSurface tier="active" radius={0} className="gap-3 p-4">
        <GTxt variant="vaMeta">{dotted(tournament.location_name, status)}</GTxt>
        <View className="flex-row items-center gap-3">
          <Icon name="trophy-outline" size={28} />
          <GTxt
            variant="vaTitle"
            className="min-w-0 flex-1 text-[23px] leading-[29px]"
            accessibilityRole="header"
            numberOfLines={3}
          >
            {tournament.name}
          </GTxt>
        </View>
        {shown.events.map((event) => (
          <GTxt key={event.id} variant="vaSub">
            {lineOf(event)}
          </GTxt>
        ))}
      </ShareSurface>
    </PictureFrame>
  );
}
