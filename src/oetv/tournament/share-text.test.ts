/*
 * Checks the shared text as a whole, with the real German translations, so a changed wording or
 * line order shows up here. One case has everything known and the deadline ahead, the other a past
 * deadline and hardly any facts.
 */
import { expect, test } from "vitest";
import { translate } from "@/i18n/translate";
import { type TournamentShareText, turnierTeilenText, turnierUrl } from "./share-text";

/**
 * The competitions hold a duplicate with spaces and a null. Six distinct names remain; four are
 * shown and two are counted as more.
 */
const tour: TournamentShareText = {
  name: "Lindenhof Open",
  termin: "03.05.–05.05.",
  ort: "Graz",
  bewerbe: ["Herren", " Herren ", "Damen", null, "Mixed", "U12", "U14", "U16"],
  meldeschluss: { art: "offen", datum: "01.05.2025" },
  url: turnierUrl("a b/c"),
};
const told = (change: Partial<TournamentShareText>) =>
  turnierTeilenText({ ...tour, ...change }, (word, params) =>
    translate("de", `va.turnierakte.teilen.${word}`, params),
  ).split("\n");

test("the shared text names the tournament and asks who plays too", () => {
  expect(told({})).toEqual([
    "Lindenhof Open",
    "03.05.–05.05. · Graz",
    "Herren · Damen · Mixed · U12 · und 2 weitere",
    "Meldeschluss 01.05.2025",
    "",
    "Spielst du mit?",
    "Alles zum Turnier beim Verband:",
    expect.stringMatching(/\/turniere\/a%20b%2Fc$/),
  ]);
});

test("nobody is asked after the deadline, and what is unknown leaves no line", () => {
  const closed = { termin: null, ort: null, bewerbe: [" "], meldeschluss: { art: "vorbei" } as const };
  expect(told(closed).slice(0, 4)).toEqual([
    "Lindenhof Open",
    "Meldeschluss vorbei",
    "",
    "Alles zum Turnier beim Verband:",
  ]);
});
