/*
 * Assembles the rows of the planning tables, keyed by table name, from a championship that has
 * been played out and the players in it. Inside planningTables small builders close over the next
 * season, the club of the home teams and one timestamp, while the helpers at the end turn teams
 * and squads into key columns, assignments and roles. Ids are read straight from the championship
 * and players passed in, so both must come from the same world, or rows would point to people and
 * teams that the other tables lack.
 */
import { DEMO_ACCOUNTS, type DemoName } from "../../accounts";
import { CHAMPIONSHIP, clubNamed } from "../clubs";
import { atClock, dayAfter, inDays, TODAY } from "../days";
import { castPlayer, hasAccount, nameOf, type Player } from "../players";
import type { Championship } from "./championship";
import { homeTeams } from "./home-teams";
import { placesIn, type Team } from "./leagues";

type Answer = "aufgenommen" | "zweier" | "abgesagt";

/** What the clubs have in mind for the next season and the rest of this one, and when the federations want to know. */
export function planningTables(championship: Championship, players: readonly Player[]) {
  const { running, next } = championship;
  const { women, secondWomen, men, secondMen, menOver35 } = homeTeams(championship);
  const saison = next.name;
  const club = { fed: CHAMPIONSHIP, club_nr: women.club.nr };
  // One timestamp serves every row that records a change or an answer. It is a day of the story
  // with a Vienna clock time, 2021-05-31T17:50:00.000Z, and not yet true UTC.
  const yesterday = atClock(inDays(-1), "17:50");
  // Without an answer, `antwort && yesterday` yields null, so an open row has no answer date
  // either. Rows that need another status or a note on the answer spread the result and override
  // the field afterwards.
  const interest = (name: DemoName, bewerb: string, notiz: string | null, antwort: Answer | null = null) => ({
    user_id: DEMO_ACCOUNTS[name].id,
    ...club,
    bewerb,
    zielsaison: saison,
    status: "dabei",
    player_id: castPlayer(players, name).id,
    notiz,
    angelegt: yesterday,
    antwort,
    antwort_notiz: null as string | null,
    beantwortet_am: antwort && yesterday,
  });
  /** A captain plans the season that the team plays, until it is over. */
  const plannedBy = (team: Team) =>
    championship.meetingsOf(team).some(({ day }) => day >= TODAY) ? running.name : saison;
  // The season comes from plannedBy, not from `saison`: a team with a meeting today or later gets
  // the running season, while one whose meetings have passed, or that has none, gets the next. ISO
  // days compare correctly as text.
  const wish = (team: Team, { id }: Player, wunsch: Wish, notiz: string | null = null) => ({
    ...squadOf(team),
    saison: plannedBy(team),
    player_id: id,
    wunsch,
    notiz,
  });
  // This is the first player of another club's squad. An empty squad leaves it undefined, which is
  // why the plan below guards its id and leaves the list of additions empty in that case.
  const [newcomer] = championship.team("TC Rabensteg", "Herren 1").squad;
  const magda = castPlayer(players, "magda");
  const plan = (bewerb: string, by: DemoName, rows: EntryPlan) => ({
    ...{ ...club, bewerb, zielsaison: saison, ...rows },
    ...{ geaendert_von: DEMO_ACCOUNTS[by].id, geaendert_am: yesterday },
  });
  // In mm_saisonplan `round` is the opponent's index in the filtered list, not the round of a
  // meeting. Its parity shifts the line-up by one: with six places, even indexes take squad
  // positions 0 to 5 and odd ones 1 to 6, so the first player sits out every other opponent.
  return {
    mm_interesse: [
      interest("lena", "damen:35", "Am liebsten samstags.", "aufgenommen"),
      interest("valentin", "herren:ak", null),
      { ...interest("review", "herren:ak", "Doppel sehr gern.", "zweier"), antwort_notiz: "Als Ersatz fix." },
      interest("felix", "herren:ak", "Am liebsten in der Ersten.", "abgesagt"),
      interest("magda", "damen:ak", "Neu im Verein, trainiere zweimal die Woche."),
      { ...interest("nora", "damen:ak", null), status: "nicht_dabei" },
    ],
    mm_meldeplaene: [
      plan("herren:ak", "jakob", {
        zuordnung: {
          ...assigned(men),
          ...assigned(secondMen),
          [secondMen.squad.at(-1)?.id ?? ""]: "neu:1",
          [newcomer?.id ?? ""]: men.id,
        },
        zugaenge: newcomer ? [addition(newcomer, men, "TC Rabensteg")] : [],
        felder: [{ id: "neu:1", name: "Herren 3", zurueckgezogen: false }],
      }),
      plan("damen:ak", "lena", {
        zuordnung: {
          ...Object.fromEntries(secondWomen.squad.map(({ id }) => [id, null])),
          ...assigned(women),
          [magda.id]: women.id,
        },
        zugaenge: [addition(magda, women, women.club.name)],
        felder: [{ id: secondWomen.id, name: secondWomen.league.team, zurueckgezogen: true }],
      }),
    ],
    mm_kaderrollen: [women, secondMen, menOver35].flatMap((team) =>
      team.squad.map((player, index) => {
        const rolle = roleOf(index, team);
        const notiz = rolle === "aushilfe" ? "Kann nur im Juni" : null;
        return { ...squadOf(team), player_id: player.id, rolle, notiz, team_id: team.id };
      }),
    ),
    mm_saisonplan: [women, secondMen, menOver35].flatMap((team) =>
      championship.teams
        .filter(({ season, league }) => season === running && league === team.league)
        .filter((opponent) => opponent !== team)
        .flatMap((opponent, round) =>
          team.squad.slice(round % 2, placesIn(team.league) + (round % 2)).map(({ id }) => ({
            ...squadOf(team),
            saison: plannedBy(team),
            gegner_club_nr: opponent.club.nr,
            gegner_mannschaft: opponent.league.team,
            player_id: id,
          })),
        ),
    ),
    mm_bereitschaft: [
      wish(secondMen, castPlayer(players, "felix"), "stamm"),
      wish(secondMen, castPlayer(players, "paul"), "ruhend"),
      wish(menOver35, castPlayer(players, "paul"), "aushilfe", "Wenn es knapp wird"),
      wish(menOver35, castPlayer(players, "review"), "stamm"),
      wish(women, castPlayer(players, "lena"), "stamm"),
      wish(women, castPlayer(players, "nora"), "aushilfe", "Am Sonntag arbeite ich."),
      wish(women, castPlayer(players, "sophie"), "stamm"),
    ],
    mm_bereitschaft_kapitaen: [women, secondMen].flatMap((team) =>
      team.squad
        .filter((player) => !hasAccount(player))
        .slice(0, 1)
        .map((player) => wish(team, player, "stamm")),
    ),
    mm_fristen: [
      {
        ...{ fed: CHAMPIONSHIP, saison, meldeschluss: inDays(30), nachmeldefrist: inDays(60) },
        ...{ nachmeldegebuehr: 15, vorlauf_tage: 14, quelle: "Ausschreibung" },
        ...{ gesetzt_von: DEMO_ACCOUNTS.jakob.id, gesetzt_am: yesterday },
      },
      {
        ...{ fed: "OÖTV", saison, meldeschluss: inDays(80), quelle: "Rundschreiben" },
        ...{ gesetzt_von: DEMO_ACCOUNTS.viktor.id, gesetzt_am: yesterday },
      },
    ],
    mm_saisontermine: [
      { fed: CHAMPIONSHIP, saison, art: "stichtag_itn", datum: inDays(45) },
      { fed: CHAMPIONSHIP, saison, art: "rundenstart", datum: dayAfter(next.middle, -35) },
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
      {
        user_id: DEMO_ACCOUNTS.valentin.id,
        player_id: castPlayer(players, "valentin").id,
        ...club,
        status: "abgelehnt",
      },
    ].map((role) => ({ ...role, rolle: "sportwart", notiz: "Mache ich im Verein schon lange." })),
    mm_meine_vereine_extra: [
      { user_id: DEMO_ACCOUNTS.lena.id, fed: CHAMPIONSHIP, club_nr: clubNamed("TC Rabensteg").nr },
    ],
  };
}

type Wish = "stamm" | "aushilfe" | "ruhend";

interface EntryPlan {
  /** Team, or field of the plan, by player. */
  zuordnung: Record<string, string | null>;
  zugaenge: { player_id: string; name: string; itn: number | null; herkunft: string }[];
  /**
   * A new team gets an id made up for the plan, such as "neu:1", which `zuordnung` can refer to; a
   * withdrawn team keeps its real id.
   */
  felder: { id: string; name: string; zurueckgezogen: boolean }[];
}

const squadOf = ({ league, club }: Team) => ({
  fed: league.federation,
  club_nr: club.nr,
  mannschaft: league.team,
});

/**
 * Results are spread one after the other into a `zuordnung`, where the later entry for a player
 * wins. So the women's plan first sets the second team to null, and then anybody who is also in
 * the first team gets that team's id back.
 */
const assigned = ({ id, squad }: Team) => Object.fromEntries(squad.map((player) => [player.id, id]));

/**
 * The rating is looked up by player object in the squad's team as passed in, and stays null if
 * that team has no rating for the player.
 */
const addition = (player: Player, { ratings }: Team, herkunft: string) => ({
  ...{ player_id: player.id, name: nameOf(player), herkunft },
  itn: ratings.get(player) ?? null,
});

/** The first ones play, the last one rests. */
function roleOf(index: number, { league, squad }: Team): Wish | "ergaenzung" {
  // Checked before the places, so even in a squad too small to fill them the last player rests.
  if (index === squad.length - 1) return "ruhend";
  const places = placesIn(league);
  // With six places and a squad of ten, indexes 0 to 4 are "stamm", 5 and 6 "ergaenzung", 7 and 8
  // "aushilfe", and 9 has already been returned as "ruhend".
  return index < places - 1 ? "stamm" : index < places + 1 ? "ergaenzung" : "aushilfe";
}
