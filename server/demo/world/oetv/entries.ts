/*
 * Fills a competition with entrants and writes its entry list. enter narrows the desk's players to
 * those who may and would come, orders them by a weighted random place and cuts the list to size.
 * Doubles then go through pairUp, and either way the result is sorted by mean ITN, where a lower
 * number is better. entryRows turns that result into one row per person. The diary decides who is
 * still available, so tournaments handled earlier get the first pick of players.
 */
import type { OetvCompetitionRow, OetvTournamentRegistrationRow } from "@/federation/types";
import type { Careers } from "../careers";
import { atClock, inDays } from "../days";
import type { Diary } from "../diary";
import { castPlayer, isHurt, nameOf, PARTNERS, type Player } from "../players";
import type { Random } from "../random";
import type { TournamentPlan } from "./calendar";
import type { CompetitionPlan } from "./series";

/** A player, or a pair. */
export type Entrant = Player[];

export interface EntryDesk {
  /** Every tournament and everybody in it draws numbers of their own, so that a newcomer leaves the others alone. */
  random: Random;
  players: readonly Player[];
  careers: Careers;
  diary: Diary;
}

/**
 * The mean ITN, so a pair of 4.4 and 4.1 counts as 4.25. An empty entrant would give NaN.
 */
export const strengthOf = (entrant: Entrant, itnOf: (player: Player) => number): number =>
  entrant.reduce((sum, player) => sum + itnOf(player), 0) / entrant.length;

/** Who enters a competition, best first. Nobody plays singles in two competitions of a tournament. */
export function enter(
  desk: EntryDesk,
  plan: TournamentPlan,
  competition: CompetitionPlan,
  inSingles: ReadonlySet<Player>,
): Entrant[] {
  // Tournaments.hold books its players only after the last competition, so singles players of this
  // tournament do not count as busy when its doubles are filled.
  const busy = desk.diary.busyDuring(plan.start, plan.series.days);
  const { careers } = desk;
  const random = desk.random.for(`${plan.name} ${plan.start} ${competition.name}`);
  const sexes = competition.sex === "x" ? (["w", "m"] as const) : [competition.sex];
  // For pairs, size counts pairs: 8 in a men's doubles need 16 men, while 8 in a mixed need 8
  // women and 8 men.
  const perSex = competition.pairs && competition.sex !== "x" ? competition.size * 2 : competition.size;
  const chosen = sexes.map((sex) => {
    const regular = plan.regulars.find((player) => player.sex === sex);
    const level = regular ? careers.itnOf(regular) : random.normal(5.5, 1.3);
    /** People go where they are near home and among their like. */
    const eager = (player: Player) => {
      // Other places are not negative, so -1 puts regulars at the front before the cut to size.
      if (plan.regulars.includes(player)) return -1;
      const near = player.club.federation === plan.club.federation ? 4 : 1;
      const alike = Math.exp(-(((careers.itnOf(player) - level) / 1.5) ** 2));
      // The lowest place comes first. With a draw of 0.5, equal level and keenness 0.7, a player
      // of the same federation gets 0.5 / 4 = 0.125 and one from elsewhere 0.5. An ITN 1.5 away
      // from the level makes the place about 2.7 times as large. Adding 0.3 prevents a division by
      // zero keenness.
      return random.for(player.id).next() / near / alike / (0.3 + player.keenness);
    };
    // Regulars skip only the diary check; injury, rating, age and band still bind them. The list
    // may end up shorter than perSex.
    return desk.players
      .filter((player) => player.sex === sex && !player.isUnrated && !isHurt(player, plan.start))
      .filter((player) => competition.pairs || !inSingles.has(player))
      .filter((player) => plan.regulars.includes(player) || !busy.has(player))
      .filter((player) => mayPlay(desk.careers.itnOf(player), plan, competition, player))
      .map((player) => ({ player, place: eager(player) }))
      .sort((a, b) => a.place - b.place)
      .slice(0, perSex)
      .map(({ player }) => player);
  });
  const [first = [], second = []] = chosen;
  const entrants = competition.pairs ? pairUp(desk, first, second) : first.map((player) => [player]);
  const strength = (entrant: Entrant) => strengthOf(entrant, (player) => careers.itnOf(player));
  // Best first is a rule that playWithQualifying relies on when it takes the last four.
  return entrants.sort((a, b) => strength(a) - strength(b));
}

/** Partners find each other; the others are put together in two rows. Without a second list both rows are one sex. */
function pairUp({ players }: EntryDesk, first: Player[], second: Player[]): Entrant[] {
  const free = new Set([...first, ...second]);
  const isMixed = second.length > 0;
  // The order of PARTNERS matters: a pair that is accepted leaves the free set, so nobody lands in
  // two pairs. castPlayer throws if a partner is absent from the desk's players.
  const partners = PARTNERS.map((names) => names.map((name) => castPlayer(players, name))).filter((pair) => {
    // Lena and Jakob match only in a mixed, Lena and Nora only in a women's doubles.
    const isPair = pair.every((player) => free.has(player)) && isMixed === (pair[0]?.sex !== pair[1]?.sex);
    if (isPair) for (const player of pair) free.delete(player);
    return isPair;
  });
  const [left, right] = [first, second].map((list) => list.filter((player) => free.has(player))) as [
    Player[],
    Player[],
  ];
  // With 5 left, half is 2.5 and slice cuts at 2, giving rows of 2 and 3; zip then drops the fifth
  // player.
  const half = left.length / 2;
  return [...partners, ...(isMixed ? zip(left, right) : zip(left.slice(0, half), left.slice(half)))];
}

const zip = (first: Player[], second: Player[]): Entrant[] =>
  first.flatMap((player, i) => (second[i] ? [[player, second[i]]] : []));

function mayPlay(itn: number, plan: TournamentPlan, competition: CompetitionPlan, player: Player): boolean {
  const { age } = player;
  // Both ends are included, so an ITN of 5.5 fits the band up to 5.5 and the one from 5.5.
  const { age: [youngest, oldest] = [14, 99], band: [best, worst] = [1, 10.3] } = competition;
  // The test reads the series name with its placeholder, which also makes that placeholder the
  // switch for members only.
  const isMember = !plan.series.name.includes("{club}") || player.club === plan.club;
  return isMember && age >= youngest && age <= oldest && itn >= best && itn <= worst;
}

/** The published entry list: a pair is two rows that name each other. */
export function entryRows(
  { tournament_id, competition_id, name }: OetvCompetitionRow,
  entrants: readonly Entrant[],
  careers: Careers,
): OetvTournamentRegistrationRow[] {
  return entrants.flatMap((entrant) =>
    entrant.map((player) => {
      // Compared by object, not by id. In singles nobody else is found and both partner columns
      // become null.
      const partner = entrant.find((mate) => mate !== player);
      return {
        tournament_id,
        competition: name,
        competition_id,
        player_id: player.id,
        firstname: player.firstname,
        lastname: player.lastname,
        club_name: player.club.name,
        fed_nickname: player.club.federation,
        fed_rank: careers.itnOf(player),
        nat_rank: null,
        partner_id: partner?.id ?? null,
        partner_name: partner ? nameOf(partner) : null,
        synced_at: atClock(inDays(-1), "22:10"),
      };
    }),
  );
}
