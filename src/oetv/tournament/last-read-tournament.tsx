/*
 * Shows the head of a tournament from what loadTournament stored on the device, found by the same
 * tournamentKey. Only date, name and place are filled in, because the stored copy holds nothing
 * else; a missing date or name gets a general text instead.
 */
import { datumVersalien } from "@/i18n/dates";
import { useT } from "@/i18n/provider";
import { TurnierHero } from "@/tournaments/page/tournament-hero";
import { LastRead } from "@/ui/loading/last-read";
import { type KnownTournament, tournamentKey } from "./known-tournament";
import { address, ortItn } from "./place";

/** When and where a tournament is, as far as the device remembers. */
export function LastReadTournament({ id }: { id: string }) {
  const t = useT();
  return (
    <LastRead<KnownTournament> title={t("va.turnierakte.titel")} of={tournamentKey(id)}>
      {(tour) => (
        <TurnierHero
          datum={
            datumVersalien(tour.start_date, tour.end_date, t("va.gemeinsam.monateLang")) ??
            t("va.turnierakte.terminOffen")
          }
          name={tour.name ?? t("oetv.tournament")}
          ort={[ortItn(tour), address(tour)].filter(Boolean).join("\n")}
        />
      )}
    </LastRead>
  );
}
