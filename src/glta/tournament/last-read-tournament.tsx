/*
 * Shows a tournament's hero from what loadTournament kept on the device, for the time when fresh
 * data is loading or failed. Reader and writer share tournamentKey; with different keys nothing
 * would be found.
 */
import type { GltaTournamentRow } from "@/federation/types";
import { useT } from "@/i18n/provider";
import { TurnierHero } from "@/tournaments/page/tournament-hero";
import { LastRead } from "@/ui/loading/last-read";
import { tournamentKey } from "./known-tournament";
import { heroTexts } from "./tournament-head";

/** When and where a tournament is, as far as the device remembers. */
export function LastReadTournament({ guid }: { guid: string }) {
  const t = useT();
  return (
    <LastRead<GltaTournamentRow> title={t("va.turnierakte.titel")} of={tournamentKey(guid)}>
      {(tournament) => <TurnierHero {...heroTexts(tournament, t)} />}
    </LastRead>
  );
}
