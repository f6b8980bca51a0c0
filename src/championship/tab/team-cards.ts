import type { CompetitionGroup } from "../league/competition";
import { eigeneBegegnungen, formReihe, letzteBegegnung, naechsteBegegnung } from "../league/meeting-view";
import type { MeetingRow, StandingRow } from "../league/rows";
import { akteZustand, type SeasonState, type SeasonZones } from "../league/seasons/zones";
import type { MyTeamRow } from "../league/teams";

/** A team in one season, as its card shows it. */
export interface TeamCardModel {
  team: MyTeamRow;
  /** Its place in the table, and how many there are. */
  rang: number | null;
  ausWievielen: number | null;
  punkte: number | null;
  naechste: MeetingRow | null;
  /** Only when none is ahead. */
  letzte: MeetingRow | null;
  form: (boolean | null)[];
  zustand: SeasonState;
  saison: string | null;
  /** When the first meeting begins. */
  von: string | null;
  /** What the cards are ordered by. */
  wann: number;
}

export function teamCard(
  team: MyTeamRow,
  meetings: readonly MeetingRow[],
  standings: readonly StandingRow[],
  zones: SeasonZones,
  now: Date,
): TeamCardModel {
  const id = team.team_id;
  const zustand = akteZustand(team.season_name, zones);
  const naechste = naechsteBegegnung(meetings, id, now);
  const von = eigeneBegegnungen(meetings, id)[0]?.scheduled ?? null;
  const table = standings.filter(({ group_id }) => group_id === team.group_id);
  const place = table.find(({ team_id }) => team_id === id);
  const relevant = zustand === "kommend" ? von : naechste?.scheduled;
  return {
    team,
    rang: place?.rank ?? null,
    ausWievielen: table.length || null,
    punkte: place?.points ?? null,
    naechste,
    letzte: naechste ? null : letzteBegegnung(meetings, id),
    form: formReihe(meetings, id),
    zustand,
    saison: team.season_name,
    von,
    wann: Date.parse(relevant ?? "") || Number.POSITIVE_INFINITY,
  };
}

/** Seasons that run come first, then those to come. Without either, the given ones that are over. */
export function stapel<Card extends Pick<TeamCardModel, "zustand" | "wann" | "saison">>(
  cards: readonly Card[],
  last: readonly (string | null)[],
): Card[] {
  const soonestFirst = (state: SeasonState) =>
    cards
      .filter((card) => card.zustand === state)
      // Two infinite times have no difference.
      .sort((a, b) => (a.wann === b.wann ? 0 : a.wann - b.wann));
  const current = [...soonestFirst("laeuft"), ...soonestFirst("kommend")];
  if (current.length > 0) return current;
  return cards.filter(({ zustand, saison }) => zustand === "vorbei" && last.includes(saison));
}

/** The competitions for whose planned season the user is on no list yet. */
export const anmeldeBewerbe = <Team extends Pick<MyTeamRow, "auf_liste" | "season_name">>(
  groups: readonly CompetitionGroup<Team>[],
  planned: string | null,
): CompetitionGroup<Team>[] =>
  planned
    ? groups.filter(({ teams }) => !teams.some((team) => team.auf_liste && team.season_name === planned))
    : [];
