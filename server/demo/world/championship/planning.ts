import { DEMO_ACCOUNTS, type DemoName } from "../../accounts";
import { CHAMPIONSHIP, CHAMPIONSHIP_CLUBS } from "../clubs";
import { atClock, dayAfter, inDays } from "../days";
import { castPlayer, type Player } from "../players";
import type { Championship } from "./championship";
import { homeTeams } from "./home-teams";

/** What the home club has in mind for the next season, and when the federation wants to know. */
export function planningTables(championship: Championship, players: readonly Player[]) {
  const { seasons } = championship;
  const { women, men, secondMen } = homeTeams(championship);
  const [, running] = seasons;
  const saison = `Sommer ${running.year + 1}`;
  const squad = { fed: CHAMPIONSHIP, club_nr: secondMen.club.nr, mannschaft: secondMen.league.team };
  const club = { fed: CHAMPIONSHIP, club_nr: women.club.nr };
  const yesterday = atClock(inDays(-1), "17:50");
  const interest = (name: DemoName, bewerb: string, notiz: string | null, antwort: string | null) => ({
    user_id: DEMO_ACCOUNTS[name].id,
    ...club,
    bewerb,
    zielsaison: saison,
    status: "dabei",
    player_id: castPlayer(players, name).id,
    notiz,
    angelegt: yesterday,
    antwort,
    beantwortet_am: antwort && yesterday,
  });
  const opponents = championship.teams.filter(
    (team) => team.season === running && team.league === secondMen.league && team !== secondMen,
  );
  return {
    mm_interesse: [
      interest("lena", "damen:35", "Am liebsten samstags.", "aufgenommen"),
      interest("valentin", "herren:ak", null, null),
      interest("review", "herren:ak", "Doppel sehr gern.", null),
    ],
    mm_meldeplaene: [
      {
        ...club,
        bewerb: "herren:ak",
        zielsaison: saison,
        zuordnung: Object.fromEntries([
          ...men.squad.map(({ id }) => [id, men.id]),
          ...secondMen.squad.map(({ id }, index) => [id, index === 6 ? null : secondMen.id]),
        ]),
        zugaenge: [],
        felder: [],
        geaendert_von: DEMO_ACCOUNTS.jakob.id,
        geaendert_am: yesterday,
      },
    ],
    mm_kaderrollen: secondMen.squad.map(({ id }, index) => ({
      ...squad,
      player_id: id,
      rolle: index < 4 ? "stamm" : index === 4 ? "ergaenzung" : index === 5 ? "aushilfe" : "ruhend",
      notiz: index === 5 ? "Kann nur im Juni" : null,
      team_id: secondMen.id,
    })),
    mm_saisonplan: opponents.flatMap((opponent, round) =>
      secondMen.squad.slice(round % 2, 6 + (round % 2)).map(({ id }) => ({
        ...squad,
        saison,
        gegner_club_nr: opponent.club.nr,
        gegner_mannschaft: opponent.league.team,
        player_id: id,
      })),
    ),
    mm_bereitschaft: secondMen.squad.slice(0, 3).map(({ id }, index) => ({
      ...squad,
      saison,
      player_id: id,
      wunsch: index < 2 ? "stamm" : "aushilfe",
      notiz: index === 2 ? "Wenn es knapp wird" : null,
    })),
    mm_bereitschaft_kapitaen: secondMen.squad.slice(3, 4).map(({ id }) => ({
      ...squad,
      saison,
      player_id: id,
      wunsch: "stamm",
    })),
    mm_fristen: [
      {
        fed: CHAMPIONSHIP,
        saison,
        meldeschluss: inDays(30),
        nachmeldefrist: inDays(60),
        nachmeldegebuehr: 15,
        vorlauf_tage: 14,
        quelle: "Ausschreibung",
        gesetzt_von: DEMO_ACCOUNTS.jakob.id,
        gesetzt_am: yesterday,
      },
    ],
    mm_saisontermine: [
      { fed: CHAMPIONSHIP, saison, art: "stichtag_itn", datum: inDays(45) },
      { fed: CHAMPIONSHIP, saison, art: "rundenstart", datum: dayAfter(running.middle, 364 - 35) },
      { fed: CHAMPIONSHIP, saison: running.name, art: "nachtrag", datum: dayAfter(running.middle, 28) },
    ],
    mm_vereinsrollen: [
      {
        user_id: DEMO_ACCOUNTS.review.id,
        player_id: castPlayer(players, "review").id,
        ...club,
        status: "aktiv",
      },
      { user_id: DEMO_ACCOUNTS.nora.id, player_id: castPlayer(players, "nora").id, ...club, status: "offen" },
    ].map((role) => ({ ...role, rolle: "sportwart", notiz: "Mache ich im Verein schon lange." })),
    mm_meine_vereine_extra: [
      { user_id: DEMO_ACCOUNTS.lena.id, fed: CHAMPIONSHIP, club_nr: CHAMPIONSHIP_CLUBS[2]?.nr ?? "" },
    ],
  };
}
