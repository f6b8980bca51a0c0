import { tageZwischen } from "@/common/days";
import { myEntries, type PlayerEntry } from "@/federation/oetv/entries";
import { getMyOetvLink, listOetvRegistrations } from "@/federation/oetv/mirror";
import type { OetvRegistrationRow, OetvTournamentRow } from "@/federation/types";
import { istTurnierVorbei } from "../calendar/tournament-days";
import { listFavoriteTournaments } from "../calendar/watch-list";

/** An entry from the user's portal account. */
export interface OwnRegistration extends OetvRegistrationRow {
  /** Known once the tournament has published its entry list. */
  tournamentId: string | null;
}

export interface MyEntries {
  registrations: OwnRegistration[];
  /** For tournaments that are over, the latest first. */
  past: OwnRegistration[];
  /** Entries that only the published lists know. */
  listed: PlayerEntry[];
}

const nameKey = (name: string | null | undefined) => name?.trim().toLowerCase() ?? "";

/** A tournament may be moved by a day or two; another one of the same name is at least a week away. */
const MOVED_DAYS = 3;

function isSameTournament(row: OetvRegistrationRow, { tournament }: PlayerEntry): boolean {
  const daysApart = tageZwischen(row.start_date, tournament?.start_date) ?? 0;
  return nameKey(row.tournament) === nameKey(tournament?.name) && Math.abs(daysApart) <= MOVED_DAYS;
}

/** Both sources name their tournaments, but only the lists have their ids. */
export function joinEntries(
  registrations: readonly OetvRegistrationRow[],
  entries: readonly PlayerEntry[],
  now = new Date(),
): MyEntries {
  const known = registrations.map((row) => {
    const entry = nameKey(row.tournament) && entries.find((other) => isSameTournament(row, other));
    return { ...row, tournamentId: entry ? entry.tournament_id : null };
  });
  const isOver = (row: OwnRegistration) => istTurnierVorbei(row, now);
  return {
    registrations: known.filter((row) => !isOver(row)),
    past: known.filter(isOver).reverse(),
    listed: entries.filter((entry) => !registrations.some((row) => isSameTournament(row, entry))),
  };
}

export interface MyTournaments extends MyEntries {
  isLinked: boolean;
  watched: OetvTournamentRow[];
  /** Something could not be read and may be missing. */
  isIncomplete: boolean;
}

/** What the user is entered in and what they watch. Fails only when there is nothing to show. */
export async function loadMyTournaments(): Promise<MyTournaments> {
  const [registrations, entries, watched, link] = await Promise.all([
    listOetvRegistrations().catch(() => null),
    myEntries().catch(() => null),
    listFavoriteTournaments().catch(() => null),
    getMyOetvLink().catch(() => undefined),
  ]);
  if (!registrations && !entries && !watched) throw new Error("offline");
  return {
    ...joinEntries(registrations ?? [], entries ?? []),
    // Whoever may be linked is not asked to link.
    isLinked: link !== null,
    watched: watched ?? [],
    isIncomplete: !registrations || !entries || !watched,
  };
}
