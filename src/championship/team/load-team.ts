/*
 * Gathers all that the page of one team shows into one object. loadTeam reads the team, its
 * season, the user's teams and the user's link together, works out how the user stands to the
 * team, and then takes one of two paths: loadOutlook for those not on the list, loadOwnPlan for
 * those on it. Both get the same Visitor, so they judge by the same teams and meetings. The team
 * and the seasons of it and its rival must load; the other reads fall back to empty or null.
 */
import { getMyOetvLink } from "@/federation/oetv/mirror";
import { viennaToday } from "@/i18n/dates";
import { vereinsNamen } from "../clubs/clubs";
import { verbandsProfil } from "../federation-profile";
import { kannSpielen, mmFormat, placesOf } from "../league/competition";
import { spielplanMehrere } from "../league/meetings";
import type { ListRow, MeetingRow, PlayerNr, TeamId } from "../league/rows";
import { lineupSeason } from "../league/seasons/phase";
import { type EntryDeadlineStage, frist, fristLage } from "../league/seasons/season-dates";
import { saisonJahr } from "../league/seasons/season-names";
import {
  leadsSquad,
  newestFirst,
  saisonsDerMannschaft,
  teamInSeason,
  teamZones,
} from "../league/seasons/zones";
import { loadTeamSeason } from "../league/strength/load-team-season";
import { begegnungsChance, type MeetingChance } from "../league/strength/meeting-chance";
import { kaderAnalyse, type SquadAnalysis } from "../league/strength/squad-analysis";
import {
  listenMehrerer,
  type MyTeamRow,
  mannschaft,
  mannschaftenDerSaison,
  meineMannschaften,
  type TeamRow,
} from "../league/teams";
import { type DoublesPattern, doppelMuster } from "../meeting/doubles/patterns";
import { vorsaisonVon } from "../planning/cockpit/carry-over";
import { alsPlanMannschaft } from "../planning/opponents/plan-keys";
import { planDerMannschaft } from "../planning/opponents/plan-store";
import { playedPlans } from "../planning/opponents/played-plans";
import { teamLists } from "../planning/squad/team-lists";
import { type EntryOutlook, einstieg, type MyPlanPlaces, meinPlan } from "./outlook";

export interface TeamPageData {
  /** Null for a team that the federation only names in its meetings. */
  team: TeamRow | null;
  /**
   * The list of this very season. It stays empty even where last season's list is used for the
   * outlook or the plan.
   */
  liste: readonly ListRow[];
  kader: SquadAnalysis;
  muster: DoublesPattern[];
  /** The user's team in the same group, and its chance against this one. */
  gegenUns: MyTeamRow | null;
  chance: MeetingChance | null;
  /**
   * Can be true while liste is empty, since last season's list counts until there is a new one.
   */
  aufListe: boolean;
  kapitaen: boolean;
  /** Leads a team of this one's club. */
  leadsInClub: boolean;
  planungsSaison: string | null;
  /** For those who are not on the list. */
  einstieg: EntryOutlook | null;
  /**
   * Null as well when there is no season to plan for.
   */
  fristLage: EntryDeadlineStage | null;
  /** For those who are. */
  meinPlan: MyPlanPlaces | null;
}

type Link = Awaited<ReturnType<typeof getMyOetvLink>>;

/** Who looks at the team. */
interface Visitor {
  link: Link;
  teams: readonly MyTeamRow[];
  /**
   * The meetings of the user's teams together with those of the team shown.
   */
  meetings: readonly MeetingRow[];
  planned: string | null;
}

const nothing = () => [];

/**
 * The user's team that plays against this one. People also follow other clubs: to them, one of those is never "us"
 * against a team that is closer to them.
 */
function ownRival(
  teams: readonly MyTeamRow[],
  groupId: string,
  shown: MyTeamRow | undefined,
): MyTeamRow | null {
  const isOwn = ({ auf_liste, ist_kapitaen }: MyTeamRow) => auf_liste || ist_kapitaen;
  const clubOf = ({ fed, club_nr }: MyTeamRow) => `${fed}:${club_nr}`;
  const ownClubs = new Set(teams.filter(isOwn).map(clubOf));
  // 2 for a team that the user plays in or leads, 1 for another team of such a club, 0 for one
  // that is merely followed.
  const closeness = (team: MyTeamRow) => (isOwn(team) ? 2 : ownClubs.has(clubOf(team)) ? 1 : 0);
  // `shown` comes from the same array, so comparing by reference is enough to leave it out.
  const [closest] = teams
    .filter((team) => team.group_id === groupId && team !== shown)
    .sort((a, b) => closeness(b) - closeness(a));
  // The rival must be strictly closer than the team shown. If the user is listed at club A and
  // looks at another team of A (1), a followed team of club B (0) is no rival; the other way
  // round, A is. Without `shown` the bar is -1, so even a followed team counts.
  return closest && closeness(closest) > (shown ? closeness(shown) : -1) ? closest : null;
}

/** Null when there is no such team. */
export async function loadTeam(teamId: TeamId): Promise<TeamPageData | null> {
  const [team, season, teams, link] = await Promise.all([
    mannschaft(teamId),
    loadTeamSeason(teamId),
    meineMannschaften().catch(nothing),
    getMyOetvLink().catch(() => null),
  ]);
  // A team that has no row but appears in meetings still gets its page.
  if (!team && season.meetings.length === 0) return null;
  const own = teams.find(({ team_id }) => team_id === teamId);
  const group = team?.group_id ?? null;
  const gegenUns = group === null ? null : ownRival(teams, group, own);
  const [ours, others] = await Promise.all([
    gegenUns && loadTeamSeason(gegenUns.team_id),
    spielplanMehrere(teams.map(({ team_id }) => team_id)).catch(nothing),
  ]);
  const theirs = { ...season, groupId: group };
  const meetings = [...others, ...season.meetings];
  const planned = team && teamZones(team, teams, meetings).planungsSaison;
  const visitor = { link, teams, meetings, planned };
  const hasList = season.liste.length > 0;
  // Until it has one, last season's holds.
  const last = own && !hasList ? vorsaisonVon(teams, own) : null;
  // Falls back to the flag of this season when there is no earlier team, and to false when the
  // team is not among the user's.
  const isListed = (last ?? own)?.auf_liste ?? false;
  const list = team && !hasList ? await listBefore(team, teams) : season.liste;
  return {
    team,
    liste: season.liste,
    kader: kaderAnalyse(theirs),
    muster: doppelMuster(season),
    gegenUns,
    chance:
      gegenUns &&
      ours &&
      begegnungsChance(
        { ...ours, groupId: group },
        theirs,
        mmFormat(gegenUns.fed, gegenUns.name, gegenUns.season_name),
      ),
    aufListe: isListed,
    kapitaen: team !== null && leadsSquad(teams, team),
    leadsInClub: teams.some(
      ({ fed, club_nr, ist_kapitaen }) => ist_kapitaen && fed === team?.fed && club_nr === team.club_nr,
    ),
    planungsSaison: planned,
    ...(team && !isListed ? await loadOutlook(team, list, visitor) : NO_OUTLOOK),
    meinPlan: team && isListed ? await loadOwnPlan(team, list, visitor) : null,
  };
}

/**
 * A failed lookup counts as an empty list.
 */
const listBefore = (team: TeamRow, teams: readonly MyTeamRow[]): Promise<ListRow[]> =>
  teamLists([team], teams).then((listOf) => listOf(team.team_id), nothing);

/**
 * Spread in for listed users and for missing teams, so both fields are present in each result.
 */
const NO_OUTLOOK = { einstieg: null, fristLage: null };

async function loadOutlook(team: TeamRow, list: readonly ListRow[], visitor: Visitor) {
  const { link, planned } = visitor;
  const format = mmFormat(team.fed, team.name, team.season_name);
  const profile = link && verbandsProfil(link);
  const player = { geschlecht: profile?.geschlecht ?? null, geburtsjahr: profile?.geburtsjahr ?? null };
  // Just a plain false rules the player out. An undecided answer, as may come from an unknown sex
  // or year of birth, still lets the outlook be worked out.
  const mayPlay = kannSpielen(team.name, player, saisonJahr(planned) ?? undefined) !== false;
  // The ITN is not looked up when it could not be used: without a known format, or for someone who
  // may not play here.
  const [itn, deadline] = await Promise.all([
    format && mayPlay ? loadOwnItn(visitor) : null,
    planned ? frist(team.fed, planned).catch(() => null) : null,
  ]);
  const listItns = list.map(({ fed_rank }) => fed_rank);
  // A deadline that could not be read reaches fristLage as null, which is kept apart from having
  // no planned season at all.
  return {
    einstieg: einstieg(itn, listItns, placesOf(format)),
    fristLage: planned ? fristLage(deadline) : null,
  };
}

/**
 * Bounds how many lists loadOwnItn asks for, counted from the newest.
 */
const LISTS_TO_ASK = 3;

/** The ITN on the newest list that has the user; lists keep the one of their season. */
async function loadOwnItn({ link, teams }: Visitor): Promise<number | null> {
  const listed = newestFirst(teams.filter(({ auf_liste }) => auf_liste)).slice(0, LISTS_TO_ASK);
  const ids = listed.map(({ team_id }) => team_id);
  const rows = await listenMehrerer(ids).catch(nothing);
  const mine = rows.filter(({ player_id }) => player_id === link?.nu_intern_nr);
  // Walks the ids and not the rows, because the ids are in order from newest to oldest. If the
  // user is missing from the first list but stands on the second and third, the second one counts.
  // A row without an ITN ends the search too and gives null.
  const newest = ids.map((id) => mine.find(({ team_id }) => team_id === id)).find((row) => row);
  return newest?.fed_rank ?? null;
}

/** Null when the plan cannot be read: it may well have the user in it. */
async function loadOwnPlan(team: TeamRow, list: readonly ListRow[], visitor: Visitor) {
  const { link, teams, meetings } = visitor;
  const seasons = saisonsDerMannschaft(teams, team);
  // The season whose plan is shown is chosen from the team's seasons and the meetings, and need
  // not be that of the team that was opened.
  const saison = lineupSeason(seasons, meetings, teamZones(team, teams, meetings));
  const inSeason = seasons.find(({ season_name }) => season_name === saison);
  // The plan is looked up under the team as it was in that season, since its name may have
  // changed. A failed read becomes null and stays distinct from an empty plan.
  const zeilen =
    saison &&
    (await planDerMannschaft(alsPlanMannschaft(teamInSeason(team, teams, saison)), saison)
      .then((rows) => playedPlans(rows, teams))
      .catch(() => null));
  if (!saison || !zeilen) return null;
  // Several planned rows can name the same opposing club, so each club is asked for once.
  const clubs = [...new Set(zeilen.map(({ gegner_club_nr }) => gegner_club_nr))];
  const [gegnerTeams, vereine] = await Promise.all([
    mannschaftenDerSaison(team.fed, saison, clubs).catch(nothing),
    vereinsNamen(clubs.map((club_nr) => ({ fed: team.fed, club_nr }))).catch(nothing),
  ]);
  // The opponents' teams and club names may be empty after a failed read, and the plan is still
  // built. Without a link no number counts as the user's, and meinTeamId is null if the chosen
  // season has no team of the user.
  const plan = meinPlan({
    saison,
    zeilen,
    meineNummern: link?.nu_intern_nr ? [link.nu_intern_nr] : [],
    itn: new Map(list.map((row): [PlayerNr, number | null] => [row.player_id, row.fed_rank])),
    einzel: team.format_singles,
    gegnerTeams,
    vereine,
    begegnungen: meetings,
    meinTeamId: inSeason?.team_id ?? null,
    heute: viennaToday(),
  });
  // All of it may be played while there are others ahead.
  return zeilen.length > 0 && plan.geplant === 0 ? null : plan;
}
