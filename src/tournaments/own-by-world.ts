import type { AppWorld } from "@/session/types";
import type { Tournament } from "@/store/tournament";

export interface OwnTournamentsByWorld {
  /** The tournaments with events of the world, and only those events. */
  welt: Tournament[];
  /** Those without an event of either world. */
  neutral: Tournament[];
}

export function eigeneTurniereNachWelt(
  tournaments: readonly Tournament[],
  welt: AppWorld,
): OwnTournamentsByWorld {
  const ofWorld = tournaments.map((tournament) => ({
    ...tournament,
    events: tournament.events.filter((event) => event.rating_system === welt),
  }));
  const isNeutral = ({ events }: Tournament) =>
    events.every(({ rating_system }) => rating_system !== "itn" && rating_system !== "glta");
  return {
    welt: ofWorld.filter(({ events }) => events.length > 0),
    neutral: tournaments.filter(isNeutral),
  };
}
