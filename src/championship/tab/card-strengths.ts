import { groupBy } from "@/common/group-by";
import { mmFormat } from "../league/competition";
import { ausSicht, gespielt } from "../league/meeting-view";
import { matchesDerBegegnungen, spielplanMehrere } from "../league/meetings";
import type { ListRow, MeetingRow, PlayerNr, TeamId } from "../league/rows";
import { teamSeasons } from "../league/strength/group-chances";
import { begegnungsChance } from "../league/strength/meeting-chance";
import { meineSaison } from "../league/strength/own-season";
import { listenMehrerer } from "../league/teams";
import type { TeamCardModel } from "./team-cards";

/** What a team's card says of the boards played. */
export interface CardStrength {
  /** Of winning the next meeting. */
  chance: number | null;
  /** How many boards the user played for the team; null when the user is not on its list. */
  einsaetze: number | null;
}

type Card = Pick<TeamCardModel, "team" | "naechste">;

const opponentOf = ({ team, naechste }: Card): TeamId | null =>
  naechste && ausSicht(naechste, team.team_id).gegnerId;

/**
 * Reads the boards of the teams on the cards and of their next opponents, for all cards at once: a club with many teams
 * asks no more often than one with two.
 */
export async function loadStrengths(
  cards: readonly Card[],
  meetings: readonly MeetingRow[],
  player: PlayerNr | null,
): Promise<Map<TeamId, CardStrength>> {
  const opponents = cards.flatMap((card) => opponentOf(card) ?? []);
  const rated = cards.filter(opponentOf).map(({ team }) => team.team_id);
  const [theirs, lists] = await Promise.all([
    spielplanMehrere(opponents),
    listenMehrerer([...new Set([...rated, ...opponents])]),
  ]);
  const groups = new Set(cards.map(({ team }) => team.group_id));
  const ids = new Set<TeamId | null>([...cards.map(({ team }) => team.team_id), ...opponents]);
  const wanted = [...meetings, ...theirs].filter(
    ({ group_id, team_home_id, team_guest_id }) =>
      groups.has(group_id) && (ids.has(team_home_id) || ids.has(team_guest_id)),
  );
  const known = [...new Map(wanted.map((meeting) => [meeting.meeting_id, meeting])).values()];
  const played = known.filter((meeting) => gespielt(meeting)).map(({ meeting_id }) => meeting_id);
  const matches = await matchesDerBegegnungen(played);
  const listen = groupBy<ListRow, TeamId>(lists, ({ team_id }) => team_id);

  return new Map(
    cards.map((card) => {
      const { team_id, group_id, auf_liste, fed, name, season_name } = card.team;
      const ofGroup = known.filter((meeting) => meeting.group_id === group_id);
      const seasonOf = teamSeasons({ meetings: ofGroup, matches, listen }, group_id);
      const own = seasonOf(team_id);
      const opponent = opponentOf(card);
      const format = mmFormat(fed, name, season_name);
      return [
        team_id,
        {
          chance: opponent ? (begegnungsChance(own, seasonOf(opponent), format)?.chance ?? null) : null,
          einsaetze:
            auf_liste && player ? meineSaison(player, own.meetings, own.matches).einsaetze.length : null,
        },
      ];
    }),
  );
}
