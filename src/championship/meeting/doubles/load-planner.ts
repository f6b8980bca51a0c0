/*
 * Gathers what the planner for a meeting's doubles needs and writes a chosen plan back into the
 * lineup. Loading first finds out which side is ours, then reads both teams' data, and builds the
 * day from the federation's boards, the live singles and the opponents' earlier matches. Saving
 * works on the planner it is given without loading again, so it depends on gesetzt being the
 * lineup as it was loaded.
 */
import { getMyOetvLink } from "@/federation/oetv/mirror";
import { mmFormat } from "../../league/competition";
import { ownSideOf } from "../../league/meeting-view";
import { begegnung, matchesDerBegegnung, matchesDerMannschaft } from "../../league/meetings";
import type { MeetingId, TeamId } from "../../league/rows";
import { standIns } from "../../league/stand-ins";
import { kaderAnalyse } from "../../league/strength/squad-analysis";
import { liste, mannschaft, meineMannschaften } from "../../league/teams";
import { kapitaene, leadsTeam } from "../../team/captains";
import { aufstellung, aufstellungSetzen, type LineupPlace } from "../lineup/lineups";
import { ausMatchNummer, liveStand, verschmelze } from "../live/live-scores";
import { meetingChanges } from "../meeting-changes";
import {
  type DoublesDay,
  matchZeilen,
  openDoubles,
  opposingPairs,
  unserFeld,
  withDoubles,
} from "./doubles-day";
import { doppelMuster } from "./patterns";
import type { DoublesPlan } from "./plans";

export interface Planner {
  meetingId: MeetingId;
  /** Both teams, ours first. */
  teams: string[];
  teamId: TeamId | null;
  binKapitaen: boolean;
  /** Our stored lineup; null when it could not be read. */
  gesetzt: readonly LineupPlace[] | null;
  /** Null for a competition whose format is not known. */
  day: DoublesDay | null;
}

const NO_SEASON = { meetings: [], matches: [] };

/** Null when there is no such meeting. */
export async function loadPlanner(meetingId: MeetingId, team: TeamId | null): Promise<Planner | null> {
  // Only the list of my teams may fail without stopping the load; it then counts as empty. An
  // error in one of the other three rejects the whole call.
  const [meeting, boards, live, mine] = await Promise.all([
    begegnung(meetingId),
    matchesDerBegegnung(meetingId),
    liveStand(meetingId),
    meineMannschaften().catch(() => []),
  ]);
  if (!meeting) return null;
  const { heim, teamId, gegnerId } = ownSideOf(meeting, team, mine);
  const [eigenesTeam, fremdesTeam, list, fremdeListe, season, lineup, captains, link] = await Promise.all([
    teamId && mannschaft(teamId),
    gegnerId && mannschaft(gegnerId),
    teamId ? liste(teamId) : [],
    gegnerId ? liste(gegnerId) : [],
    gegnerId ? matchesDerMannschaft(gegnerId) : NO_SEASON,
    aufstellung(meetingId).catch(() => null),
    teamId ? kapitaene(teamId).catch(() => []) : [],
    getMyOetvLink().catch(() => null),
  ]);
  // An empty lineup stays an empty list and can be saved to, whereas null makes savePlan write
  // nothing.
  const gesetzt = lineup?.filter(({ team_id }) => team_id === teamId) ?? null;
  const format = eigenesTeam && mmFormat(eigenesTeam.fed, eigenesTeam.name, eigenesTeam.season_name);
  const planner = {
    meetingId,
    teams: (heim ? [meeting.home, meeting.guest] : [meeting.guest, meeting.home]).flatMap(
      (name) => name || [],
    ),
    teamId,
    binKapitaen: leadsTeam(eigenesTeam || null, mine, captains, link?.nu_intern_nr ?? null),
    gesetzt,
  };
  if (!format) return { ...planner, day: null };

  const lines = matchZeilen(boards, heim);
  // The federation has the singles days later, but their doubles are planned now.
  const singles = live.filter(({ match_no }) => !ausMatchNummer(format.einzel, match_no).doppel);
  // Live doubles are dropped before the merge: with five singles, a decided entry for match 6
  // would otherwise raise the basis and lower the number of open doubles.
  const played = matchZeilen(verschmelze(boards, singles), heim);
  const linedUp = gesetzt?.map(({ player_id }) => player_id) ?? [];
  const squad = [...list, ...(await standIns(eigenesTeam, list, linedUp, mine))];
  const kader = unserFeld(lines, gesetzt ?? [], squad, format);
  // What is played today says nothing of how they usually do it.
  const earlier = season.matches.filter(({ meeting_id }) => meeting_id !== meetingId);
  // matches comes after the spread so that it replaces the season's full list; meetings stays
  // complete.
  const opponents = gegnerId && { teamId: gegnerId, ...season, matches: earlier };
  const frequent = opponents
    ? kaderAnalyse({ ...opponents, liste: fremdeListe, groupId: fremdesTeam?.group_id }).doppelPaare
    : [];
  const day = {
    format,
    kader,
    fremdeListe,
    muster: opponents ? doppelMuster(opponents) : [],
    ...opposingPairs(lines, format.doppel, frequent, fremdeListe),
    ...openDoubles(played, format, kader),
  };
  return { ...planner, day };
}

/**
 * Writes a plan into the lineup, and gives the planner with what is stored then. Null when another captain has stored
 * another lineup or other doubles meanwhile.
 */
export async function savePlan(
  planner: Planner,
  plan: Pick<DoublesPlan, "bretter">,
): Promise<Planner | null> {
  const { meetingId, teamId, gesetzt, day } = planner;
  // Nothing can be written here, so the planner goes back unchanged; null is kept for the
  // conflict.
  if (!teamId || !gesetzt || !day) return planner;
  const places = withDoubles(gesetzt, day.kader, plan);
  // gesetzt goes along as the lineup that the plan was based on, so that a change stored by
  // another captain in between can be noticed. The change is told in either case, also when the
  // result is null.
  const isDone = await aufstellungSetzen(meetingId, teamId, places, gesetzt);
  meetingChanges.tell(meetingId);
  return isDone ? { ...planner, gesetzt: places } : null;
}
