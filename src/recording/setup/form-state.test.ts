/*
 * Checks the setup form from its opening to what is stored. Most cases start from one free form,
 * pass it through one or more of the form's functions and compare only the fields that matter. The
 * functions return the next form, so calls can be nested to test their order. The later groups
 * turn a filled form into the input for a live match or an entered result, and work out its rating
 * and the user's role.
 */
import { describe, expect, test } from "vitest";
import type { DrawTie } from "@/draw-matches/draw-tie";
import { modusFuerTurnier } from "@/federation/match-format";
import { aMatch, aPlayer } from "@/store/match-builder";
import type { MatchRow } from "@/store/types";
import {
  ownRole,
  selectedRating,
  startForm,
  withRole,
  withScore,
  withTemplate,
  withTie,
  withTournament,
} from "./form-state";
import { newMatchInput, quickMatchInput } from "./match-draft";
import { aufzeichnungsRegel, FUN } from "./setup-source";

/**
 * The base of most cases: the user plays, stands on side A as Anna and has no opponent yet.
 */
const free = startForm({}, "Anna", false);

/**
 * A singles with one player on each side, whose format follows from the tournament's name alone;
 * more replaces single fields.
 */
const tie = (turniername: string, more: Partial<DrawTie> = {}): DrawTie => ({
  tournamentId: "t",
  matchKey: "m",
  tournamentName: turniername,
  competition: null,
  roundInfo: null,
  sideA: { ids: ["NU1"], names: ["Eva"] },
  sideB: { ids: ["NU2"], names: ["Ida"] },
  modus: modusFuerTurnier({ turniername, doppel: false }),
  ...more,
});

test.each([
  [{}, { role: "self", names: { a: "Anna", b: "" } }],
  [{ opponent: "Eva" }, { names: { a: "Anna", b: "Eva" } }],
  [{ participant: " Ida " }, { role: "tracker", names: { a: "Ida" } }],
  [{ discipline: "doubles" }, { discipline: "doubles" }],
  [{ modus: "ergebnis" }, { modus: "ergebnis" }],
])("opened with %j", (params, form) => expect(startForm(params, "Anna", false)).toMatchObject(form));

describe("an ÖTV draw match", () => {
  test("brings its players and its tournament's format, to be checked where it is a guess", () => {
    // The whistle is switched on beforehand to show that the draw's format switches it off.
    const form = withTie(
      { ...free, config: { ...free.config, whistle_mode: true } },
      tie("HEAD Junior Tour"),
      false,
    );
    expect(form).toMatchObject({ discipline: "singles", rulesOpen: true, names: { a: "Eva", b: "Ida" } });
    expect(form.config).toMatchObject({ games_per_set: 4, tiebreak_at: 3, whistle_mode: false });
  });

  test("read again brings its new players and format, but leaves the rules that were chosen meanwhile", () => {
    // The rules are as the draw brought them, only closed again. So the second reading may replace
    // the 4 games with the 6 of the new format, but must not open the rules again.
    const known = withTie(free, tie("HEAD Junior Tour"), false);
    const replaced = tie("Open", { sideB: { ids: ["NU3"], names: ["Mia"] } });
    expect(withTie({ ...known, rulesOpen: false }, replaced, false)).toMatchObject({
      names: { a: "Eva", b: "Mia" },
      config: { games_per_set: 6 },
      rulesOpen: false,
    });
    // One rule now differs from what the draw brought, so the whole config stays and nothing but
    // the new opponent's name comes through.
    const chosen = { ...known, config: { ...known.config, best_of: 1 } } as const;
    expect(withTie(chosen, replaced, false)).toEqual({ ...chosen, names: { ...chosen.names, b: "Mia" } });
  });

  test("played in tiebreaks only leaves the games as they are", () => {
    // The 6 games are those of the free form; the draw adds only that tiebreaks are played.
    const { config } = withTie(free, tie("HEAD Kids Tour Mini"), false);
    expect(config).toMatchObject({ games_per_set: 6, nur_tiebreaks: true });
  });
});

describe("a running match whose rules are changed", () => {
  // Its values differ from the free form wherever possible, so that a field that was not taken
  // over shows up.
  const match = aMatch({
    match_kind: "itn",
    rating_system: "lk",
    best_of: 5,
    tracker_side: "B",
    discipline: "doubles",
    first_server: "B",
    first_servers: { A: 1, B: 0 },
    players: [aPlayer("A", "Eva"), aPlayer("A", "Ida"), aPlayer("B", "Mia"), aPlayer("B", "Lea")],
    itn_a2: 4.5,
    itn_secure_a2: false,
    itn_b: null,
  });

  test("brings its players, rules, serve and ratings", () => {
    const form = withTemplate(free, match, false);
    expect(form).toMatchObject({
      role: "tracker",
      discipline: "doubles",
      names: { a: "Eva", a2: "Ida", b: "Mia", b2: "Lea" },
      config: { best_of: 5 },
      templateSystem: "lk",
      serve: { firstServer: "B", firstA: 1, firstB: 0 },
    });
    // Ratings are kept by name, so the value of itn_a2 is found under Ida. The null of itn_b
    // leaves no entry for Mia.
    expect([...form.itn]).toEqual([["Ida", { itn: 4.5, secure: false }]]);
  });

  test("leaves the players to the draw that it belongs to, whichever is read first", () => {
    // With the last argument true both orders must end alike: names and role come from the draw,
    // the rules from the match.
    const drawn = withTie(free, tie("Open"), true);
    expect(withTemplate(drawn, match, true)).toMatchObject({ role: "self", names: { a: "Eva", b: "Ida" } });
    expect(withTie(withTemplate(free, match, true), tie("Open"), true).config.best_of).toBe(5);
  });
});

test("the winner follows the score until somebody names one", () => {
  const lost = withScore(free, "3:6 4:6");
  expect(lost.winner).toBe("B");
  // At one set each the score decides nothing, so the B of the earlier score stays until the match
  // tiebreak gives the win to A.
  expect(withScore(lost, "3:6 6:4").winner).toBe("B");
  expect(withScore(lost, "3:6 6:4 [10:7]").winner).toBe("A");
  // A winner that somebody chose outlasts even a clear score for the other side.
  expect(withScore({ ...lost, winnerChosen: true }, "6:0 6:0").winner).toBe("B");
});

test("the account's name comes and goes with the user's role", () => {
  // The account's name is compared without its outer spaces, so " Anna " still removes Anna.
  const others = withRole(free, "tracker", " Anna ", false);
  expect(others.names.a).toBe("");
  expect(withRole(others, "self", "Anna", false).names.a).toBe("Anna");
  // A name other than the account's was typed by somebody and must survive the change of role.
  const typed = withRole({ ...free, names: { ...free.names, a: "Eva" } }, "tracker", "Anna", false);
  expect(typed.names.a).toBe("Eva");
  // With the last argument true the name stays although the user does not play.
  expect(withRole(free, "tracker", "Anna", true)).toMatchObject({ roleChosen: true, names: { a: "Anna" } });
});

test("an own tournament's event says who plays", () => {
  const option = {
    turnierId: "t",
    turnierName: "Open",
    eventId: "e",
    eventLabel: "Doppel",
    round: "SF",
    discipline: "doubles",
    participant: "Eva",
  } as const;
  // A named participant means that the user records for somebody else; without one the user plays
  // under the account's name.
  expect(withTournament(free, option, "Anna")).toMatchObject({
    role: "tracker",
    discipline: "doubles",
    names: { a: "Eva" },
  });
  expect(withTournament(free, { ...option, participant: null }, "Anna")).toMatchObject({
    role: "self",
    names: { a: "Anna" },
  });
});

describe("what is stored", () => {
  // The padded name and score have to be trimmed on the way. Lea has an entry without a value,
  // whereas Ida and Mia have no entry at all, and the winner goes against the score.
  const doubles = {
    ...free,
    discipline: "doubles",
    names: { a: " Eva ", a2: "Ida", b: "Mia", b2: "Lea" },
    serve: { firstServer: "B", firstA: 0, firstB: 1 },
    itn: new Map([
      ["Eva", { itn: 5, secure: true }],
      ["Lea", { itn: null, secure: true }],
    ]),
    lk: new Map([["Mia", 12.5]]),
    score: " 4:1 2:1 ",
    winner: "B",
  } as const;
  // The user stands on side B, which makes Mia, its first player, the account's own.
  const draft = {
    form: doubles,
    quelle: "frei",
    konto: null,
    rating: FUN,
    trackerSide: "B",
    tie: null,
    glta: null,
    bewerb: null,
    division: null,
  } as const;
  // In the order a, a2, b, b2.
  const guests = (players: MatchRow["players"]) => players.map((player) => player.is_guest);

  test("of a live match", () => {
    const input = newMatchInput(draft);
    expect(input.config.first_server).toBe("B");
    expect(input).toMatchObject({ firstServers: { A: 0, B: 1 }, discipline: "doubles", trackerSide: "B" });
    expect(guests(input.players)).toEqual([true, true, false, true]);
    // One check for three fields: the chain ends in undefined only if none of them holds a value.
    expect(input.itnOverrides ?? input.ratings ?? input.ratingSystem).toBeUndefined();
  });

  test("of its ratings", () => {
    const itn = newMatchInput({ ...draft, rating: { match_kind: "itn", ratingSystem: "itn" } });
    // Eva is found despite the spaces around her name in the form. Lea's null is stored as a
    // value, while players without an entry bring no fields.
    expect(itn.itnOverrides).toEqual({ itn_a: 5, itn_secure_a: true, itn_b2: null, itn_secure_b2: true });
    const lk = newMatchInput({ ...draft, rating: { match_kind: "itn", ratingSystem: "lk" } });
    // Unlike the ITN, this lists all four places and fills the unknown ones with null.
    expect(lk.ratings).toEqual({ lk: { a: null, a2: null, b: 12.5, b2: null } });
    expect(lk.itnOverrides).toBeUndefined();
  });

  test("of an entered result", () => {
    // The 4 games are read from the score 4:1 2:1, as the form itself has 6. The winner is the
    // form's B, although A leads.
    expect(quickMatchInput(draft)).toMatchObject({
      winnerSide: "B",
      retired: false,
      config: { games_per_set: 4 },
    });
    // After a retirement 4:1 need not be a finished set, so the 6 games of the form stay.
    const retired = quickMatchInput({ ...draft, form: { ...doubles, retired: true } });
    expect(retired).toMatchObject({ retired: true, config: { games_per_set: 6, match_kind: "fun" } });
    // An absent field needs its own check, since toMatchObject ignores what it is not told about.
    expect(retired).not.toHaveProperty("firstServers");
  });
});

test("a rated match counts again once the clock is off", () => {
  const rule = aufzeichnungsRegel({ art: "frei" }, ["lk"]);
  const rated = { ...free, kind: "itn" } as const;
  const onTime = { ...rated, config: { ...rated.config, whistle_mode: true } };
  // The timed form keeps its kind "itn" and only loses the rating while the whistle is on; that is
  // why it counts again afterwards.
  expect([rated, onTime, free].map((form) => selectedRating(form, rule, "lk").ratingSystem)).toEqual([
    "lk",
    null,
    null,
  ]);
  // In an official draw the same timed form stays rated.
  const official = aufzeichnungsRegel({ art: "oetv" }, []);
  expect(selectedRating(onTime, official, "itn").ratingSystem).toBe("itn");
});

test.each([
  ["a draw has the user on side B", { quelle: "oetv", erkannteSeite: "B" }, {}, "self", "B"],
  ["a draw does not know the user", { quelle: "oetv" }, {}, "tracker", null],
  ["who says to play anyway plays on A first", { quelle: "glta" }, { roleChosen: true }, "self", "A"],
  ["or on the side picked", { quelle: "glta" }, { roleChosen: true, wahlSeite: "B" }, "self", "B"],
  ["a free match", { quelle: "frei" }, {}, "self", "A"],
] as const)("%s", (_, context, fields, role, trackerSide) => {
  // The context comes last and overrides the defaults, so a row that names no erkannteSeite stands
  // for a user who was not recognised.
  const known = { erkannteSeite: null, accountName: "Anna", ...context };
  // The free form itself says "self"; a draw that does not know the user overrules that until the
  // role was chosen by hand.
  expect(ownRole({ ...free, ...fields }, known)).toMatchObject({ role, trackerSide });
});
