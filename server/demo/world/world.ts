/*
 * Builds the demo world by playing its events in order and then collecting the rows they leave
 * behind. Players, careers and the diary are shared objects that tournaments, championship and
 * club nights work on, so the order of the steps matters. Bookings come first, then events are
 * queued on the timeline, and a single run plays them. Only afterwards are recordings, posts,
 * notifications and statistics derived from the results. At the end the whole story is dated
 * around the given day.
 */
import { DEMO_ACCOUNTS, type DemoName } from "../accounts";
import { administrationTables } from "./accounts/administration";
import { favouriteTables } from "./accounts/favourites";
import { notificationTables } from "./accounts/notifications";
import { makeOwnTournaments } from "./accounts/own-tournaments";
import { proMatches } from "./accounts/pro-matches";
import { profileTables } from "./accounts/profiles";
import { publishedRows, RecordedMatches } from "./accounts/recorded-matches";
import { recordingTables } from "./accounts/recordings";
import { socialTables } from "./accounts/social";
import { Careers } from "./careers";
import { Championship } from "./championship/championship";
import { arrangeMeetings, registerLate } from "./championship/home-teams";
import { lastWinter } from "./championship/leagues";
import { matchDayTables } from "./championship/match-days";
import { planningTables } from "./championship/planning";
import { championshipTables } from "./championship/tables";
import { datedAround } from "./dating";
import { inDays } from "./days";
import { Diary } from "./diary";
import { tourPlayer } from "./glta/players";
import { playTour } from "./glta/tables";
import { planCalendar } from "./oetv/calendar";
import { ClubNights } from "./oetv/club-nights";
import { replacedDraw, withoutTournament } from "./oetv/leftovers";
import { playLongCareer } from "./oetv/long-career";
import { licenceRows, statsRows } from "./oetv/player-stats";
import { Tournaments } from "./oetv/tournaments";
import { castPlayer, makeNewcomers, makePlayers } from "./players";
import { Random } from "./random";
import { Timeline } from "./timeline";

/**
 * Without a year, buildWorld takes the first four characters of today, so "2026-05-14" gives 2026.
 * The day must therefore begin with a four-digit year.
 */
export interface WorldOptions {
  seed: string;
  /** The day that everything is dated around. */
  today: string;
  /** Whose seasons there are. */
  year?: number;
}

/** An invented tennis world: rows by table. The same seed gives the same story, told around any day. */
export function buildWorld({ seed, today, year = Number(today.slice(0, 4)) }: WorldOptions) {
  // Nothing is drawn from this one directly. Each part gets its own numbers through for(), which
  // depend on the seed and the part's name and not on how many numbers were drawn elsewhere.
  // Renaming a part changes its numbers; moving its call does not.
  const random = new Random(seed);
  const founders = makePlayers(random.for("players"));
  const players = [...founders, ...makeNewcomers(random.for("newcomers"), founders)];
  const careers = new Careers(players, random.for("careers"));
  // Runs before anything on the timeline. The retired players it returns are not among players and
  // join only the statistics at the end.
  const retired = playLongCareer({
    random: random.for("long career"),
    careers,
    player: castPlayer(players, "viktor"),
    players,
    founders,
  });
  const diary = new Diary();
  const calendar = planCalendar(random.for("calendar"), players);
  const championship = new Championship(players, random.for("championship"), year, lastWinter(today));
  const oetv = new Tournaments({ random: random.for("oetv"), players, careers, diary });

  // Who has promised to come somewhere is not free for anything else.
  for (const { regulars, start, series } of calendar) diary.book(regulars, start, series.days);
  championship.reserve(diary);
  // The tour is played at once and not through the timeline, because its rival is needed below for
  // the club nights and the recordings.
  const tour = playTour(random.for("glta"), players, diary);

  const timeline = new Timeline();
  // Only queues the work: nothing is held before timeline.run(). Events of the same day keep the
  // order in which they were added.
  for (const plan of calendar) timeline.add(plan.start, () => oetv.hold(plan));
  for (const season of championship.seasons) {
    // Meetings are known only once their season opens, so they join the queue while it is running.
    // The timeline sorts each into what is still to come: one on 9 May lands after an event of 2
    // May and before one of 16 May.
    timeline.add(championship.openingOf(season), () => {
      const meetings = championship.open(season, careers);
      // Must come before the loop below, which reads each meeting's day when it queues it.
      if (season === championship.running) {
        arrangeMeetings(championship);
        registerLate(championship, players);
      }
      for (const meeting of meetings) timeline.add(meeting.day, () => championship.play(meeting, careers));
    });
  }
  // Receives the timeline itself, so the club nights have to be set up before the run.
  const clubNights = new ClubNights(random.for("club nights"), timeline, diary, careers);
  clubNights.comeBack(castPlayer(players, "tobias"), founders);
  for (const days of [-400, -250, -100]) {
    clubNights.play(castPlayer(players, "lena"), [tour.rival], inDays(days));
  }
  // Empties the queue, including what events add on the way. Code that reads careers.rows or
  // oetv.matches belongs below this line, as they are still incomplete above it.
  timeline.run();
  championship.moveIndoorsToWinter();

  const recorded = new RecordedMatches(random.for("recordings"), players, oetv, tour.rival);
  const own = makeOwnTournaments(random.for("own tournaments"));
  // The team match has to be added before recorded.recordings is turned into tables and posts
  // below.
  recorded.addTeamMatch(random.for("team match"), own.next);
  // Both the recordings and the profiles bring rows for the players table. They are taken out here
  // and joined in the story, since spreading both would keep only the later list.
  const { players: recordedPlayers, ...recordings } = recordingTables(recorded.recordings);
  const claim = recorded.claimBy("tobias", "Tobi");
  const social = socialTables(random.for("social"), players, careers.rows, recorded.recordings);
  const guidOf = (name: DemoName) => tourPlayer(tour.players, name).guid;
  const { players: ownPlayers, ...profiles } = profileTables(["lena", "mira", "review"], guidOf);
  const news = {
    players,
    championship,
    matches: oetv.matches,
    results: careers.rows,
    // An unknown id gives an empty name instead of stopping the build.
    tournamentName: (id: string) => oetv.tournaments.find((row) => row.tournament_id === id)?.name ?? "",
    gltaTournament: tour.next,
    postOf: (author: DemoName) =>
      social.posts.find(({ author_id }) => author_id === DEMO_ACCOUNTS[author].id)?.id ?? "",
    claimId: claim.id,
  };

  // Each key is a table name. When two spreads share a key the later one wins, so a new source
  // must not reuse a name already present without merging the rows.
  const story = {
    ...profiles,
    players: [...ownPlayers, ...recordedPlayers],
    ...recordings,
    claim_requests: [claim],
    ...social,
    ...favouriteTables(players, calendar, guidOf),
    ...own.tables,
    ...notificationTables(random.for("notifications"), news),
    ...administrationTables(),
    pro_matches: proMatches(),
    oetv_tournaments: oetv.tournaments,
    oetv_competitions: oetv.competitions,
    oetv_draw_matches: [
      ...oetv.matches,
      ...replacedDraw(oetv.matches),
      ...oetv.matches.slice(0, 1).map(withoutTournament),
    ],
    oetv_tournament_registrations: [...oetv.entries, ...oetv.entries.slice(-1).map(withoutTournament)],
    oetv_match_recordings: [...publishedRows(recorded.recordings), recorded.liveRow()],
    oetv_player_matches: careers.rows,
    // The last player has results, but no page of his own.
    oetv_player_stats: statsRows([...players.slice(0, -1), ...retired], careers, year),
    ...championshipTables(championship, players),
    ...matchDayTables(random.for("match days"), championship, players),
    ...planningTables(championship, players),
    ...tour.tables,
  };
  // The licences are made from the real day and added afterwards, so datedAround does not move
  // them a second time.
  return { ...datedAround(today, story), oetv_licences: licenceRows(players, today) };
}
