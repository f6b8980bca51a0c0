import { useFocusEffect } from "expo-router";
import { useCallback, useState } from "react";
import { useT } from "@/i18n/provider";
import { type Load, useLoad } from "@/loading/use-load";
import { useMatchesChanged } from "@/matches/history/use-matches-changed";
import { useAuth } from "@/session/use-auth";
import type { Tournament } from "@/store/tournament";
import { onTournamentsChange } from "@/store/tournaments";
import { pullShared, pushSharedRows } from "@/sync/shared-tournaments/sharing";
import type { EventChange } from "./event-changes";
import { changeTournament, openTournament, type StoredTournament } from "./stored-tournament";
import { useToast } from "./toast";

export interface Cockpit {
  load: Load<StoredTournament | null>;
  /** The signed-in account. */
  myId: string | null;
  /** The sharing has ended without the user's doing. */
  detached: boolean;
  /** Says for a moment what has happened. */
  toast: string | null;
  /** Saves a change of one event; fails when it could not be saved. */
  patchEvent: (eventId: string, change: EventChange) => Promise<void>;
  /** The user shares the tournament anew. */
  forgetDetached: () => void;
}

/** An own tournament: what this device knows at once, and what the other members entered as soon as it arrives. */
export function useCockpit(id: string): Cockpit {
  const myId = useAuth().session?.user.id ?? null;
  const t = useT();
  const [detached, setDetached] = useState(false);
  const [toast, showToast] = useToast();

  const send = (tournament: Tournament | null | undefined) => {
    if (tournament?.shared) void pushSharedRows(tournament).catch(() => undefined);
  };
  const load = useLoad(
    id,
    async () => {
      const opened = await openTournament(id, myId);
      if (opened?.adopted) {
        showToast(t("tournament.resultSaved"));
        send(opened.tournament);
      }
      return opened;
    },
    "focus",
  );
  const { reload } = load;
  useFocusEffect(useCallback(() => onTournamentsChange(() => void reload()), [reload]));
  useMatchesChanged(reload);
  const tournament = load.data?.tournament;

  useLoad(
    tournament?.shared?.id ?? null,
    async () => {
      if (!tournament) return;
      if ((await pullShared(tournament)) === "detached") setDetached(true);
      await load.reload();
    },
    "focus",
  );

  const patchEvent = async (eventId: string, change: EventChange) => {
    const saved = await changeTournament(id, myId, (stored) => ({
      ...stored,
      events: stored.events.map((event) => (event.id === eventId ? change(event) : event)),
    }));
    if (!saved) throw new Error();
    load.change((before) => before && { ...before, tournament: saved });
    send(saved);
  };
  return {
    load,
    myId,
    detached,
    toast,
    patchEvent,
    forgetDetached: () => setDetached(false),
  };
}
