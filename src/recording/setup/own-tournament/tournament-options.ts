/*
 * Lists the rounds of the user's own tournaments that a new match can be assigned to. Unfinished
 * tournaments of the account are opened up into their events, and an event adds at most one
 * option, its next round.
 */
import { belongsToAccount } from "@/recording/setup/setup-source";
import type { Tournament, TournamentEvent } from "@/store/tournament";
import type { Discipline, TournamentRoundCode } from "@/store/types";
import { naechsteRunde } from "@/tournaments/next-round";

/** An event of an own tournament to which a new match can belong. */
export interface TurnierOption {
  turnierId: string;
  turnierName: string;
  eventId: string;
  eventLabel: string;
  round: TournamentRoundCode;
  discipline: Discipline;
  /** Who plays the event, where that is not the user. */
  participant: string | null;
}

export const turnierOptionen = (
  tournaments: readonly Tournament[],
  account: string | null,
): TurnierOption[] =>
  tournaments
    .filter((tournament) => tournament.status !== "finished" && belongsToAccount(tournament, account))
    .flatMap((tournament) => tournament.events.flatMap((event) => optionFor(tournament, event)));

function optionFor(tournament: Tournament, event: TournamentEvent): TurnierOption[] {
  // An archived event is not asked for its round. The empty list for null vanishes in the caller's
  // flatMap.
  const round = event.archived ? null : naechsteRunde(event);
  if (!round) return [];
  return [
    {
      turnierId: tournament.id,
      turnierName: tournament.name,
      eventId: event.id,
      eventLabel: event.label,
      round,
      discipline: event.discipline,
      participant: event.participant_name?.trim() || null,
    },
  ];
}

/**
 * The round is part of the key, so a choice made for RR1 no longer equals the option once the
 * event has moved on to RR2.
 */
export const optionSchluessel = ({ turnierId, eventId, round }: TurnierOption): string =>
  [turnierId, eventId, round].join("|");
