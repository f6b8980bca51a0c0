import { belongsToAccount } from "@/recording/setup/setup-source";
import type { Discipline, TournamentRoundCode } from "@/store/types";
import { koProgress, rrState } from "@/tournaments/event-progress";
import type { Tournament, TournamentEvent } from "@/tournaments/tournament";

/** The round that is played next in an own tournament's event; nobody is ever sent to a consolation. */
export function naechsteRunde(event: TournamentEvent): TournamentRoundCode | null {
  if (event.format === "knockout") return koProgress(event).nextRound;
  const { total, groupDone, sf, f, elimRounds } = rrState(event);
  const played = new Set(event.results.map(({ round }) => round));
  const groupRounds = Array.from({ length: total }, (_, i): TournamentRoundCode => `RR${i + 1}`);
  const open = groupRounds.find((round) => !played.has(round));
  if (open && !groupDone) return open;
  if (!event.rr_has_finals || event.rr_finals_out || f || (sf && !sf.won)) return null;
  return elimRounds === 2 && !sf ? "SF" : "F";
}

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

export const optionSchluessel = ({ turnierId, eventId, round }: TurnierOption): string =>
  [turnierId, eventId, round].join("|");
