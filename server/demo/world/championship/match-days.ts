/*
 * Builds the rows that players and captains would have entered for the coming match days: answers,
 * line-ups, live scores, lifts and captains' requests. The teams and their next meetings are
 * looked up in the championship first, and the small helpers then turn them into rows. The running
 * season has to be opened and its meetings rearranged beforehand, because the rows rely on the
 * moved days, and a team without a meeting ahead makes the lookup throw.
 */
import { DEMO_ACCOUNTS, type DemoName } from "../../accounts";
import { atClock, inDays, TODAY } from "../days";
import { castPlayer, hasAccount, type Player } from "../players";
import type { Random } from "../random";
import type { Championship, Meeting } from "./championship";
import { homeTeams, nextMeeting } from "./home-teams";
import type { Team } from "./leagues";

type Answer = "kann" | "doppel" | "nein";

/** What the home club's players and captains have entered for the days ahead. */
export function matchDayTables(random: Random, championship: Championship, players: readonly Player[]) {
  const { meetings } = championship;
  const { women, secondWomen, men, seniors } = homeTeams(championship);
  // The men's next meeting falls on today only because their last rainy one was moved there.
  // Without that move it would be days ahead, while the answers, live scores and lift below are
  // meant for today.
  const [womenNext, menToday] = [nextMeeting(championship, women), nextMeeting(championship, men)];
  const seniorsNext = nextMeeting(championship, seniors);
  // Strictly later, so the next day itself is left out. With no further round the list is empty
  // and Nora's second answer has no day.
  const later = championship.meetingsOf(women).filter(({ day }) => day > womenNext.day);
  const answer = (name: DemoName, spieltag: string | undefined, status: Answer) => ({
    user_id: DEMO_ACCOUNTS[name].id,
    spieltag,
    status,
    player_id: castPlayer(players, name).id,
    gesetzt_am: atClock(inDays(-2), "21:30"),
  });
  // Drawn before the tables because the passengers' rows must name the same ids as the lifts. The
  // second car offers one seat and has one passenger.
  const [ride, fullCar] = [random.uuid(), random.uuid()];
  // The captains of both teams answer for players who stand on both lists.
  const answeredFor = women.squad.filter((player) => !hasAccount(player)).slice(0, 3);
  // Six is the women's five singles plus the reserve, as many as lineUp takes from that list, so
  // the two must change together. If three players are in both, the first two drop out of the
  // second team's list and the third stays; if only one is, nobody drops out.
  const inBoth = secondWomen.squad.filter((player) => women.squad.slice(0, 6).includes(player));
  // Only one of those whom the first team needs has been nominated twice.
  const second = secondWomen.squad.filter((player) => !inBoth.slice(0, -1).includes(player));
  // Of the captains' answers, the second is a refusal with a note, and the third comes from the
  // second team if the player is on its list too.
  return {
    // Lena and Sophie have not answered for the next day, and nobody but Nora for the one after.
    mm_availability: [
      answer("nora", womenNext.day, "doppel"),
      answer("nora", later[0]?.day, "nein"),
      answer("jakob", TODAY, "kann"),
      answer("valentin", TODAY, "kann"),
      // Given before the meeting was moved.
      answer("lena", seniorsNext.movedFrom, "kann"),
    ],
    mm_availability_kapitaen: answeredFor.map((player, index) => ({
      player_id: player.id,
      spieltag: womenNext.day,
      status: index === 1 ? "nein" : "kann",
      team_id: index === 2 && secondWomen.squad.includes(player) ? secondWomen.id : women.id,
      notiz: index === 1 ? "Am Telefon abgesagt" : null,
      gesetzt_am: atClock(inDays(-1), "08:15"),
    })),
    mm_lineups: [
      ...lineUp(women, womenNext),
      ...lineUp({ ...secondWomen, squad: second }, nextMeeting(championship, secondWomen)),
      ...lineUp(men, menToday),
    ].map((place) => ({
      ...place,
      gesetzt_am: atClock(inDays(-1), "20:45"),
    })),
    mm_live_matches: [
      live(
        menToday,
        1,
        [
          [6, 3],
          [6, 4],
        ],
        1,
      ),
      live(
        menToday,
        2,
        [
          [4, 6],
          [2, 3],
        ],
        null,
      ),
    ],
    mm_verlegungen: meetings.flatMap(({ id, movedFrom, day }) =>
      movedFrom ? [{ meeting_id: id, alt: movedFrom, neu: day }] : [],
    ),
    mm_begegnung_info: [
      {
        meeting_id: womenNext.id,
        team_id: women.id,
        treffpunkt: "Parkplatz beim Clubhaus",
        treffzeit: "08:15",
        notiz: "Bitte beide Dressen mitnehmen.",
      },
    ],
    mm_fahrten: [
      {
        id: ride,
        meeting_id: womenNext.id,
        team_id: women.id,
        fahrer: DEMO_ACCOUNTS.nora.id,
        abfahrt: "08:20",
        plaetze: 3,
      },
      {
        id: fullCar,
        meeting_id: menToday.id,
        team_id: men.id,
        fahrer: DEMO_ACCOUNTS.jakob.id,
        abfahrt: "17:15",
        plaetze: 1,
      },
    ],
    mm_mitfahrer: [
      { fahrt_id: ride, user_id: DEMO_ACCOUNTS.sophie.id },
      { fahrt_id: fullCar, user_id: DEMO_ACCOUNTS.valentin.id },
    ],
    mm_captains: [
      captain(women, castPlayer(players, "sophie"), "beantragt", "abgelehnt"),
      captain(men, castPlayer(players, "review"), "beantragt", "offen"),
      captain(seniors, women.squad[1], "delegiert", "aktiv"),
    ],
  };
}

/** The first of the list play singles, the first four of them doubles too; one waits as a reserve. */
function lineUp({ id, squad, league }: Team, meeting: Meeting) {
  // A squad with no more players than singles simply gets no reserve.
  return squad.slice(0, league.singles + 1).map((player, index) => {
    const isReserve = index === league.singles;
    // Doubles boards pair neighbours in the list: with two doubles, indexes 0 to 3 give boards 1,
    // 1, 2, 2 and the fifth player gets none. With the men's three doubles all six singles players
    // are paired.
    return {
      meeting_id: meeting.id,
      team_id: id,
      player_id: player.id,
      rolle: isReserve ? "ersatz" : "einzel",
      position: isReserve ? null : index + 1,
      doppel_brett: index < league.doubles * 2 ? Math.floor(index / 2) + 1 : null,
    };
  });
}

/**
 * Games are given home first, and side 1 is the home team. A null winner means the match is still
 * going on.
 */
const live = ({ id }: Meeting, match_no: number, sets: [number, number][], winner_side: 1 | 2 | null) => ({
  meeting_id: id,
  match_no,
  sets: sets.map(([home, guest]) => ({ home, guest })),
  winner_side,
});

const captain = (team: Team, player: Player | undefined, quelle: string, status: string) => ({
  team_id: team.id,
  player_id: player?.id,
  quelle,
  status,
  erstellt_am: atClock(inDays(-5), "18:00"),
});
