import { teamsOfSeason } from "../league/club-teams";
import { type CompetitionGroup, nachBewerb, type TeamSplit, teileMannschaften } from "../league/competition";
import { type CaptainCockpitEntry, cockpitsOf } from "../league/seasons/load-cockpits";
import { laufendeSaison, saisonJahr } from "../league/seasons/season-names";
import { jeMannschaft, lastSeasons, newestFirst, type SeasonZone, zeitzonen } from "../league/seasons/zones";
import type { MyTeamRow } from "../league/teams";
import type { ChampionshipTabData } from "./load-tab";
import { anmeldeBewerbe, stapel, type TeamCardModel, teamCard } from "./team-cards";

export interface TabClub {
  /** Numbers are given by each federation for itself. */
  key: string;
  name: string | null;
  clubNr: string;
  fed: string;
}

/** What the championship tab shows of one club. */
export interface TabView {
  clubs: TabClub[];
  club: TabClub | null;
  planned: string | null;
  /** The user's teams, and those they lead. */
  cards: TeamCardModel[];
  cockpits: CaptainCockpitEntry[];
  /** The competitions for whose planned season the user is on no list. */
  competitions: CompetitionGroup<MyTeamRow>[];
  split: TeamSplit<MyTeamRow>;
  /** Where the user could play; only for those without a team. */
  possible: TeamCardModel[];
  /** How many teams the user's clubs have in the season that is being played. */
  teamCount: number;
  /** The seasons that are over, without the one whose cards and teams are shown anyway. */
  archive: SeasonZone[];
}

const clubKey = ({ fed, club_nr }: MyTeamRow): string => `${fed}:${club_nr}`;

function clubsOf(teams: readonly MyTeamRow[]): TabClub[] {
  const clubs = teams.map((team) => {
    const key = clubKey(team);
    return [key, { key, name: team.club_name, clubNr: team.club_nr, fed: team.fed }] as const;
  });
  return [...new Map(clubs).values()];
}

/** `chosen` is the key of the club asked for; without it, the one that the user plays for is shown. */
export function tabView(data: ChampionshipTabData, chosen: string | null, now = new Date()): TabView {
  const { profile, standings, dates } = data;
  const meetings = data.meetings ?? [];
  const clubs = clubsOf(data.teams);
  const ownTeam = newestFirst(data.teams).find(({ auf_liste }) => auf_liste);
  const club =
    clubs.find(({ key }) => key === chosen) ??
    clubs.find(({ key }) => ownTeam && key === clubKey(ownTeam)) ??
    clubs[0] ??
    null;

  const ofClub = data.teams.filter((team) => clubKey(team) === club?.key);
  const zones = zeitzonen(ofClub, meetings, now);
  const planned = zones.planungsSaison;
  const last = lastSeasons(zones, now);
  const current = [...zones.laeuft, ...zones.naechste, ...last].map(({ saison }) => saison);
  const shown = ofClub.filter(({ season_name }) => !season_name || current.includes(season_name));

  const player = { geschlecht: profile?.geschlecht ?? null, geburtsjahr: profile?.geburtsjahr ?? null };
  const split = teileMannschaften(shown, player, saisonJahr(planned) ?? now.getFullYear());
  const cardOf = (team: MyTeamRow) => teamCard(team, meetings, standings, zones, now);
  const own = [...split.meine, ...split.gefuehrt];
  const cards = stapel(
    own.map(cardOf),
    last.map(({ saison }) => saison),
  );
  /** The season in the list of all teams. */
  const listed = laufendeSaison(data.teams, meetings, now);
  return {
    clubs,
    club,
    planned,
    cards,
    // A captain would be sent to the wrong work by a season without its meetings.
    cockpits: data.meetings
      ? cockpitsOf(
          own.filter(({ ist_kapitaen }) => ist_kapitaen),
          ofClub,
          meetings,
          dates,
          now,
        )
      : [],
    competitions: anmeldeBewerbe(nachBewerb(newestFirst([...own, ...split.moeglich])), planned),
    split,
    possible: split.meine.length === 0 ? jeMannschaft(split.moeglich).map(cardOf) : [],
    teamCount: teamsOfSeason(data.teams, meetings, listed, now).length,
    archive: zones.archiv.filter(
      (zone) => zone.saison !== listed || !cards.some(({ saison }) => saison === listed),
    ),
  };
}
