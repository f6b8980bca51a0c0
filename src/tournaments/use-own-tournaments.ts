import { useFocusEffect } from "expo-router";
import { useCallback, useState } from "react";
import { useAuth } from "@/session/use-auth";
import type { Tournament } from "@/store/tournament";
import { listTournaments, onTournamentsChange } from "@/store/tournaments";
import { firstRestoreEnded } from "@/sync/first-restore";
import { getSharedCache } from "@/sync/shared-tournaments/shared-cache";
import { effectiveTournament } from "@/sync/shared-tournaments/shared-results";
import { bookingOpen } from "./event-progress";

export interface OwnTournamentList {
  tournaments: Tournament[];
  /** True until the list has been read once. */
  loading: boolean;
  reload: () => Promise<void>;
}

/** The device's own tournaments, shared ones with everybody's results. */
async function readTournaments(account: string | null): Promise<Tournament[]> {
  let stored = await listTournaments();
  if (stored.length === 0) {
    await firstRestoreEnded("tournaments");
    stored = await listTournaments();
  }
  return Promise.all(
    stored.map(async (tournament) => {
      const cache = tournament.shared && (await getSharedCache(tournament.id));
      return effectiveTournament(tournament, cache?.rows ?? [], account);
    }),
  );
}

/** What another screen has read already: what depends on it needn't come later than the rest of the screen. */
let latest: { account: string | null; tournaments: Tournament[] } | null = null;

export function useTournaments(): OwnTournamentList {
  const account = useAuth().session?.user.id ?? null;
  const [tournaments, setTournaments] = useState(latest?.account === account ? latest.tournaments : []);
  const [loading, setLoading] = useState(true);

  const reload = useCallback(async () => {
    // A list that cannot be read leaves the one before.
    const read = await readTournaments(account).catch(() => null);
    if (read) {
      latest = { account, tournaments: read };
      setTournaments(read);
    }
    setLoading(false);
  }, [account]);

  useFocusEffect(
    useCallback(() => {
      void reload();
      // On a phone that has just signed in they arrive after the first look.
      return onTournamentsChange(() => void reload());
    }, [reload]),
  );
  return { tournaments, loading, reload };
}

/** Whether the points of a finished tournament still wait to be booked. */
export const useBookingAttention = (): boolean => useTournaments().tournaments.some(bookingOpen);
