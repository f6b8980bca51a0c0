/*
 * Composes Lena's inbox from a world that is already built: matches, results, posts and meetings
 * are looked up, so the ids in the messages are the world's own. Three groups of messages are
 * joined into one list, and the place in that list alone sets when a message came and whether it
 * has been read. drawMatchOf supplies the matches for the tournament group; the others draw on
 * accounts, posts and the women's team.
 */
import type { OetvDrawMatchRow, OetvPlayerMatchRow } from "@/federation/types";
import { DEMO_ACCOUNTS, type DemoName } from "../../accounts";
import type { Championship } from "../championship/championship";
import { homeTeams, nextMeeting } from "../championship/home-teams";
import { countWins } from "../championship/ranking";
import { atClock, inDays } from "../days";
import { resultText, setsOf } from "../match-play";
import { castPlayer, type Player } from "../players";
import type { Random } from "../random";

export interface News {
  players: readonly Player[];
  championship: Championship;
  /**
   * Has to be in order of play, since drawMatchOf takes the first open match and the last decided
   * one.
   */
  matches: readonly OetvDrawMatchRow[];
  /** The same matches as the federation lists them for each player. */
  results: readonly OetvPlayerMatchRow[];
  tournamentName: (id: string) => string;
  gltaTournament: { guid: string; title: string | null; city: string | null; country: string | null };
  /** The last words that somebody has posted without a match. */
  postOf: (author: DemoName) => string;
  claimId: string;
}

/**
 * The kind decides which keys the data needs, but the type leaves the data open, so a wrong or
 * missing key goes unnoticed here.
 */
type Message = [kind: string, title: string, body: string, data: Record<string, unknown>];

/** One message of every kind for Lena, newest first. The app words most of them anew from their data. */
export function notificationTables(random: Random, news: News) {
  const { lena } = DEMO_ACCOUNTS;
  return {
    notifications: messagesFor(news).map(([kind, title, body, data], index) => {
      // Three messages a day, at 20:12, 15:12 and 10:12, going back from yesterday. Index 4 gives
      // floor(4 / 3) = 1, so two days ago, and 20 - 1 * 5 = 15, so 15:12. The hour never falls
      // below 10 and needs no leading zero.
      const created_at = atClock(inDays(-1 - Math.floor(index / 3)), `${20 - (index % 3) * 5}:12`);
      // The four newest are unread; the others were read at the moment they came.
      const read_at = index < 4 ? null : created_at;
      return { id: random.uuid(), profile_id: lena.id, kind, title, body, data, read_at, created_at };
    }),
  };
}

function messagesFor(news: News): Message[] {
  // The order matters: what stands first is newest, so the four unread messages come from the
  // tournament group.
  return [...tournamentMessages(news), ...peopleMessages(news), ...championshipMessages(news)];
}

function peopleMessages({ postOf, claimId }: News): Message[] {
  const { jakob, nora, tobias, mira } = DEMO_ACCOUNTS;
  // The actor did something, the author wrote the post it is about. For the mention and the tag
  // below, both are the same person.
  const post = (actor: DemoName, author: DemoName, more = {}) => ({
    actor_name: DEMO_ACCOUNTS[actor].name,
    post_id: postOf(author),
    ...more,
  });
  return [
    [
      "friend_request",
      "Neue Freundschaftsanfrage",
      tobias.name,
      { actor_name: tobias.name, requester_id: tobias.id },
    ],
    ["claim_request", "Anfrage zu deinem Gast", tobias.name, { request_id: claimId }],
    ["match_shared", "Neuer Kommentar", jakob.name, post("jakob", "lena", { event: "comment" })],
    ["match_shared", "Neues Like", nora.name, post("nora", "lena", { event: "like" })],
    ["mention", "Du wurdest erwähnt", jakob.name, post("jakob", "jakob")],
    ["participation_invite", "Du wurdest markiert", nora.name, post("nora", "nora")],
    ["friend_accepted", "Anfrage angenommen", mira.name, { actor_name: mira.name, friend_id: mira.id }],
    ["claim_confirmed", "Stats übernommen", "Deine Anfrage wurde bestätigt.", {}],
    ["admin_neues_konto", "Neues Konto", tobias.name, { name: tobias.name, anbieter: "email" }],
  ];
}

/** A player's next or last draw match, as messages describe it. */
function drawMatchOf({ id }: Player, state: "open" | "decided", { matches, tournamentName }: News) {
  // A match counts as open while it has no winner. A side may have no ids at all and then simply
  // doesn't contain the player.
  const own = matches.filter(
    ({ side1_ids, side2_ids, winner_side }) =>
      (winner_side === null) === (state === "open") &&
      [side1_ids, side2_ids].some((ids) => ids?.includes(id)),
  );
  const row = state === "open" ? own[0] : own.at(-1);
  // Lena needs an open match and Jakob a decided one, or building the messages ends here.
  if (!row) throw new Error(`${id} has no ${state} match`);
  const { match_key, scheduled, tournament_id, court_name: court, round_info: round } = row;
  // The filter has made sure that the player is on one of the sides, so whoever isn't on the first
  // is on the second. Sides count from 0 here but from 1 in winner_side: a player with side 1 has
  // won if winner_side is 2.
  const side = row.side1_ids?.includes(id) ? 0 : 1;
  const played = { winner: side, sets: setsOf(row.result ?? ""), end: "played" } as const;
  // Without a result text, the keys result and won are absent, not null.
  return {
    ...{ match_key, scheduled, court, round, tournament_id, tournament: tournamentName(tournament_id) },
    opponents: side === 0 ? row.side2_names : row.side1_names,
    ...(row.result && { result: resultText(played, side), won: row.winner_side === side + 1 }),
  };
}

function tournamentMessages(news: News): Message[] {
  const { players, gltaTournament: tour } = news;
  const jakob = castPlayer(players, "jakob");
  const own = { ...drawMatchOf(castPlayer(players, "lena"), "open", news), changed: false };
  const ownTournament = { oetv_tournament_id: own.tournament_id, tournament: own.tournament };
  const played = drawMatchOf(jakob, "decided", news);
  // Looks up Jakob's decided match in the list by player, because favorite_result takes its
  // match_key from there and not from the draw. Player, score and opponent have to agree, so
  // resultText must write a score just as that list does. If several rows fit, the last one
  // counts.
  const result = news.results.findLast(
    (row) =>
      row.player_id === jakob.id &&
      row.result === played.result &&
      played.opponents?.includes(row.opponent_name ?? ""),
  );
  const favourite = { source: "oetv", player: DEMO_ACCOUNTS.jakob.name, player_id: jakob.id };
  const mira = {
    source: "glta",
    player: DEMO_ACCOUNTS.mira.name,
    tournament: tour.title,
    tournament_guid: tour.guid,
  };
  const place = { name: tour.title, city: tour.city, country: tour.country };
  // Where two spreads share a key, the later one wins. In favorite_result, match_key therefore has
  // to stand after the match data, or the draw's key would remain.
  return [
    ["own_schedule", "Du spielst", own.tournament, { ...own, ...ownTournament }],
    ["favorite_soon", "Gleich am Platz", favourite.player, { ...played, ...favourite }],
    [
      "favorite_result",
      "Ergebnis da",
      favourite.player,
      { ...played, ...favourite, match_key: result?.match_key },
    ],
    ["favorite_next", "Als Nächstes", mira.player, { ...mira, round: 2, opponents: [], partners: [] }],
    ["oetv_draw_ready", "Auslosung da", own.tournament, { ...ownTournament, opponents: own.opponents }],
    ["oetv_deadline", "Meldeschluss", own.tournament, { ...ownTournament, name: own.tournament, days: 2 }],
    ["oetv_fav_entry", "Gemeldet", favourite.player, { ...ownTournament, player: favourite.player }],
    ["oetv_new_tournaments", "Neue Turniere", own.tournament, { name: own.tournament, count: 3 }],
    ["glta_new_tournaments", "Neues Turnier", tour.title ?? "", { ...place, count: 1, glta_guid: tour.guid }],
    ["glta_entry_opens", tour.title ?? "", "Die Meldung öffnet morgen.", { guid: tour.guid }],
  ];
}

function championshipMessages({ championship }: News): Message[] {
  const { women } = homeTeams(championship);
  const { running, next } = championship;
  const meeting = nextMeeting(championship, women);
  // Relies on the meetings being in order of time, so that the last one with boards is the latest
  // played. If none has been played yet, the next meeting takes its place.
  const played = championship.meetingsOf(women).findLast(({ boards }) => boards.length > 0) ?? meeting;
  const [home, guest] = countWins(played).boards;
  // Wins are counted for home and guest, but the message speaks of own and foreign ones: if the
  // women are guests and it ends 3:6, eigene is 6 and fremde is 3.
  const result = played.home === women ? { eigene: home, fremde: guest } : { eigene: guest, fremde: home };
  const rival = (played.home === women ? played.guest : played.home).club.name;
  // May be another club than the rival above, who belongs to the meeting already played; this one
  // belongs to the next.
  const opponent = meeting.home === women ? meeting.guest : meeting.home;
  const gegner = `${opponent.club.name} ${opponent.league.team}`;
  const mannschaft = women.league.team;
  // Goes into texts and data below. In a new year, moveSeasons in seed.ts renames seasons only in
  // messages whose kind begins with "mm", so a message that names a season needs such a kind.
  const saison = next.name;
  const { nora, sophie, magda } = DEMO_ACCOUNTS;
  // Describes the next meeting. A message about the played one must not spread this but set its
  // own meeting_id, as mm_ergebnis does.
  const at = { meeting_id: meeting.id, team_id: women.id, gegner };
  const team = { team_id: women.id };
  return [
    ["mm_antwort_fehlt", "Kannst du spielen?", gegner, { tage: 5, spieltag: meeting.day, gegner }],
    ["mm_aufgestellt", "Du bist aufgestellt", gegner, { ...at, einzel: 1, doppel: 1, ersatz: false }],
    ["mm_ergebnis", "Ergebnis steht", rival, { ...team, meeting_id: played.id, gegner: rival, ...result }],
    ["mm_absage", "Absage", nora.name, { ...at, name: nora.name }],
    ["mm_lagebericht", "In zwei Tagen", gegner, { ...at, offen: 3, gesamt: 8 }],
    [
      "mm_planung_start",
      "Planung",
      saison,
      { ...team, saison_neu: saison, saison_alt: running.name, liste: women.squad.length },
    ],
    ["mm_bereitschaft_frage", "Spielst du wieder mit?", mannschaft, { ...team, mannschaft, saison }],
    [
      "mm_bereitschaft_neu",
      "Neuer Wunsch",
      sophie.name,
      { ...team, name: sophie.name, wunsch: "stamm", mannschaft, saison },
    ],
    ["mm_interesse_neu", "Neues Interesse", magda.name, { ...team, name: magda.name, zielsaison: saison }],
    ["mm_interesse_antwort", "Antwort vom Kapitän", saison, { ...team, antwort: "aufgenommen" }],
    [
      "mm_vormerkung",
      "Vorgemerkt",
      sophie.name,
      {
        ...{ name: sophie.name, mannschaft: "Damen 2", spieltag: meeting.day, gegner },
        ...{ eigene_mannschaft: mannschaft, eigene_team_id: women.id },
      },
    ],
    ["mm_kapitaen", "Dein Antrag als Kapitän", "Du bist jetzt Kapitän.", { ...team, status: "aktiv" }],
    ["mm_meldefrist", "Meldeschluss", "In 30 Tagen müssen die Mannschaften gemeldet sein.", team],
    ["mm_termine_da", "Die Termine sind da", mannschaft, team],
  ];
}
