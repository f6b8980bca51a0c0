/*
 * Reads meetings, boards and standings from the backend. One meeting, one team or one group takes
 * a single query, whose error is thrown; lists of ids go through `inPortions`, which reads them
 * portion by portion and page by page. Queries handed to it need an order without ties, or a row
 * could be skipped or repeated between two pages. `spielplanMehrere` also goes through a memo that
 * keeps a schedule per team.
 */
import { backend } from "@/backend/client";
import { inList } from "@/backend/filters";
import { memoEach } from "@/backend/memo";
import { inPortions, teamNumbers } from "./in-portions";
import type { BoardRow, MeetingId, MeetingRow, StandingRow, TeamId } from "./rows";

const meetings = () => backend.from("mm_meetings").select("*");
const boards = () => backend.from("mm_matches").select("*");

export async function begegnung(meetingId: MeetingId): Promise<MeetingRow | null> {
  // No match gives null and no error.
  const { data, error } = await meetings().eq("meeting_id", meetingId).maybeSingle();
  if (error) throw error;
  return data;
}

export async function begegnungenDerGruppe(groupId: string): Promise<MeetingRow[]> {
  const { data, error } = await meetings()
    .eq("group_id", groupId)
    .order("scheduled", { nullsFirst: false })
    .order("meeting_id");
  if (error) throw error;
  return data;
}

/** A team's meetings, in the order of their dates. */
export async function spielplan(teamId: TeamId): Promise<MeetingRow[]> {
  // `.or` takes its filter as text, so the id has to pass through `inList` first; otherwise a
  // comma or bracket in it would be read as part of the filter.
  const own = inList([teamId]);
  const { data, error } = await meetings()
    .or(`team_home_id.in.${own},team_guest_id.in.${own}`)
    .order("scheduled", { nullsFirst: false })
    .order("meeting_id");
  if (error) throw error;
  return data;
}

async function loadSchedules(teamIds: readonly TeamId[]): Promise<Map<TeamId, MeetingRow[]>> {
  // Ordered by id for the paging alone, so these schedules do not follow the dates as those of
  // `spielplan` do.
  const rows = await inPortions<MeetingRow>(teamIds, (ids) => (from, to) => {
    const own = inList(ids);
    return meetings()
      .or(`team_home_id.in.${own},team_guest_id.in.${own}`)
      .order("meeting_id")
      .range(from, to);
  });
  // Each team asked for starts with an empty list and so has an entry even without meetings.
  const schedules = new Map(teamIds.map((id) => [id, [] as MeetingRow[]]));
  // One between teams of two portions comes twice.
  for (const row of new Map(rows.map((found) => [found.meeting_id, found])).values()) {
    // A side that was not asked for has no list and is skipped, as is a null id, looked up as "".
    // The set keeps a row with the same team on both sides from being added twice.
    for (const id of new Set([row.team_home_id, row.team_guest_id])) schedules.get(id ?? "")?.push(row);
  }
  return schedules;
}

// A captain's screens ask for the same teams one after another.
const schedules = memoEach(loadSchedules, 60_000, 200);

/** The meetings of several teams. One between two of them comes once. */
export async function spielplanMehrere(teamIds: readonly TeamId[]): Promise<MeetingRow[]> {
  // Doubles and ids that are not numbers are dropped before the memo is asked.
  const rows = await Promise.all(schedules([...new Set(teamNumbers(teamIds))]));
  return [...new Map(rows.flatMap((found) => found ?? []).map((row) => [row.meeting_id, row])).values()];
}

export const matchesDerBegegnung = (meetingId: MeetingId): Promise<BoardRow[]> =>
  matchesDerBegegnungen([meetingId]);

/**
 * Within a portion, board 1 of each meeting comes before any board 2, so callers must group by
 * `meeting_id` themselves.
 */
export const matchesDerBegegnungen = (meetingIds: readonly MeetingId[]): Promise<BoardRow[]> =>
  inPortions(
    meetingIds,
    (ids) => (from, to) =>
      boards()
        .in("meeting_id", ids)
        .order("match_no")
        .order("meeting_id")
        .range(from, to)
        .overrideTypes<BoardRow[], { merge: false }>(),
  );

export interface TeamMatches {
  meetings: MeetingRow[];
  matches: BoardRow[];
}

export async function matchesDerMannschaft(teamId: TeamId): Promise<TeamMatches> {
  // The meetings have to be there first, as their ids select the boards.
  const rows = await spielplan(teamId);
  return { meetings: rows, matches: await matchesDerBegegnungen(rows.map(({ meeting_id }) => meeting_id)) };
}

/** A group's table, from the top. */
export const tabelle = (groupId: string): Promise<StandingRow[]> => tabellen([groupId]);

/**
 * With several groups the ranks are mixed: in a portion, all first places precede the second ones.
 * `team_id` settles equal ranks, and teams without a rank come last.
 */
export const tabellen = (groupIds: readonly string[]): Promise<StandingRow[]> =>
  inPortions(
    groupIds,
    (ids) => (from, to) =>
      backend
        .from("mm_standings")
        .select("*")
        .in("group_id", ids)
        .order("rank", { nullsFirst: false })
        .order("team_id")
        .range(from, to),
  );
