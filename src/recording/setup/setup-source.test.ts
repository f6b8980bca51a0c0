/*
 * Checks how a route's parameters and the loaded data decide what a match belongs to and which
 * rating it counts for. Small builders give a valid event and a valid tournament, and the cases
 * override the part under test. They lead from reading the parameters, through the checks of own
 * and official contexts, to the rating rules that build on the resulting source.
 */
import { describe, expect, test } from "vitest";
import type { Tournament, TournamentEvent } from "@/store/tournament";
import type { RatingSystemId } from "@/store/types";
import { resultParams, setupParams } from "./setup-params";
import {
  aufzeichnungsRegel,
  pruefeLokalenBewerb,
  pruefeOffiziellenKontext,
  quelleAusParams,
  type SetupSource,
  wertungFuer,
} from "./setup-source";

const event = (fields: Partial<TournamentEvent> = {}): TournamentEvent => ({
  id: "e",
  label: "Einzel",
  discipline: "singles",
  format: "knockout",
  rating_system: "lk",
  results: [],
  ...fields,
});

/**
 * Owned by "me", the account that the checks run as, so ownership matters only where a case
 * overrides it.
 */
const tournament = (fields: Partial<Tournament> = {}): Tournament => ({
  id: "t",
  name: "Klubmeisterschaft",
  status: "active",
  events: [event()],
  owner_profile_id: "me",
  created_at: "2025-05-03",
  synced: true,
  ...fields,
});

/**
 * Availability counts as known by default; `ready` false stands for the time before that.
 */
const world = (itn: boolean, glta: boolean, ready = true) => ({ available: { itn, glta }, ready });
/**
 * The padded id must still match tournament "t"; without trimming, the "nobody's" case would not
 * be valid.
 */
const round = { tournamentId: " t ", eventId: "e", round: "SF" };
const oetv = { oetvTid: "1", oetvKey: "2" };

describe("parameters of a route", () => {
  test("only known, single, filled ones count", () => {
    // The empty value, the repeated one and the unknown `system` are dropped silently.
    expect(setupParams({ opponent: "Eva", eventId: "", round: ["SF", "F"], system: "itn" })).toEqual({
      opponent: "Eva",
    });
  });

  test("the old address of the result form leads to an entered result", () => {
    // The address's own `modus` is overruled, and `oetvTid` is left out because it is not among
    // the parameters kept for a result.
    const route = { opponent: "Eva", round: "SF", eventId: "", oetvTid: "1", modus: "live" };
    expect(resultParams(route)).toEqual({ modus: "ergebnis", opponent: "Eva", round: "SF" });
  });
});

// undefined means that the tournament is still being read, null that it does not exist. One
// without an owner is accepted, one of another account is not.
test.each([
  ["no own tournament asked for", { ...round, eventId: " " }, tournament(), { status: "keiner" }],
  ["not read yet", round, undefined, { status: "laedt" }],
  ["gone", round, null, { status: "unbekannt" }],
  ["another one", round, tournament({ id: "x" }), { status: "unbekannt" }],
  ["another account's", round, tournament({ owner_profile_id: "you" }), { status: "unbekannt" }],
  ["nobody's", round, tournament({ owner_profile_id: null }), { status: "gueltig", system: "lk" }],
  ["event archived", round, tournament({ events: [event({ archived: true })] }), { status: "unbekannt" }],
  ["event unknown", { ...round, eventId: "x" }, tournament(), { status: "unbekannt" }],
  [
    "event of an unknown rating system",
    round,
    tournament({ events: [event({ rating_system: "elo" as RatingSystemId })] }),
    { status: "unbekannt" },
  ],
])("own tournament, %s", (_, params, turnier, check) =>
  expect(pruefeLokalenBewerb(params, { turnier, konto: "me" })).toEqual(check),
);

// An oetv reference needs both parts: `oetvTid` alone gives way to glta, a complete one wins over
// it. The last two cases also name a valid own tournament, yet the source is "frei", so an
// official reference that is loading or locked is not replaced by it.
test.each([
  [{}, world(true, true), "keiner", "frei"],
  [round, world(false, false), "keiner", "turnier"],
  [oetv, world(true, false), "gueltig", "oetv"],
  [{ oetvTid: "1", gltaGuid: "g" }, world(true, true), "gueltig", "glta"],
  [{ ...oetv, gltaGuid: "g" }, world(true, true), "gueltig", "oetv"],
  [{ ...oetv, ...round }, world(true, true, false), "laedt", "frei"],
  [{ ...oetv, ...round }, world(false, true), "gesperrt", "frei"],
] as const)("%j in %j: %s, source %s", (params, state, status, art) => {
  expect(pruefeOffiziellenKontext(params, state).status).toBe(status);
  expect(quelleAusParams(params, { turnier: tournament(), konto: "me" }, state).art).toBe(art);
});

describe("ratings", () => {
  const lkEvent: SetupSource = { art: "turnier", system: "lk" };

  test("an own tournament offers the user's systems and the event's", () => {
    // The user's system comes first, then the event's; the two left over can still be added.
    expect(aufzeichnungsRegel(lkEvent, ["itn"])).toMatchObject({
      systeme: ["itn", "lk"],
      zuschaltbar: ["glta", "swiss"],
      standardSystem: "lk",
    });
  });

  // itn and glta are not offered for a free match. A template's system is added, and repeated ones
  // appear once.
  test.each([
    [["itn", "glta"], null, []],
    [["itn", "glta"], "swiss", ["swiss"]],
    [["swiss", "lk", "swiss"], "lk", ["swiss", "lk"]],
  ] as const)("a free match of somebody who plays %j, template %s, offers %j", (mine, template, offered) => {
    const rule = aufzeichnungsRegel({ art: "frei" }, mine, template);
    expect(rule).toMatchObject({ systeme: offered, artWaehlbar: offered.length > 0, standardArt: "fun" });
  });

  // The oetv and glta cases count for the federation's system although fun was asked for. A free
  // match of somebody with "lk" who asks for itn falls back to lk, the one on offer; asked for
  // fun, it counts for nothing, as does one whose user plays itn alone.
  test.each([
    ["oetv", [], "fun", "lk", "itn"],
    ["glta", ["itn"], "fun", null, "glta"],
    ["frei", ["lk"], "itn", "itn", "lk"],
    ["frei", ["lk"], "fun", "lk", null],
    ["frei", ["itn"], "itn", "itn", null],
  ] as const)("%s with %j, asked for %s and %s, counts for %s", (art, mine, kind, system, counts) => {
    const choice = wertungFuer(aufzeichnungsRegel({ art }, mine), kind, system);
    // `match_kind` is "itn" for a rated match whatever its system, so also for one that counts for
    // lk or glta.
    expect(choice).toEqual({ match_kind: counts ? "itn" : "fun", ratingSystem: counts });
  });

  // swiss is neither the user's system nor the event's, yet asking for it wins over the event's
  // lk.
  test("a system added for this match counts", () => {
    expect(wertungFuer(aufzeichnungsRegel(lkEvent, []), "itn", "swiss").ratingSystem).toBe("swiss");
  });
});
