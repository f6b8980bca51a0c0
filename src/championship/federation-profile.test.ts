/*
 * Checks which links give a profile, and how sex and year of birth are read from them.
 */
import { expect, test } from "vitest";
import { verbandsProfil } from "./federation-profile";

/**
 * The padded number and the blank last name must come out as "NU1" and "Eva". 1901 is the earliest
 * year that counts.
 */
const link = {
  nu_intern_nr: " NU1 ",
  firstname: "Eva",
  lastname: " ",
  sex: "weiblich",
  birthdate: "1901-01-01",
};

test("a link names the player", () =>
  expect(verbandsProfil(link)).toEqual({ nu: "NU1", name: "Eva", geschlecht: "damen", geburtsjahr: 1901 }));

test.each([{ nu_intern_nr: " " }, { firstname: null }])("a link with %j names nobody", (more) =>
  expect(verbandsProfil({ ...link, ...more })).toBeNull(),
);

// "soon" parses to NaN, which is not above 1900 and so gives null.
test.each([
  ["M", "1900-01-01", "herren", null],
  [" male", null, "herren", null],
  ["F", "soon", "damen", null],
  ["x", "1990-05-05", null, 1990],
  [null, "1990-05-05", null, 1990],
])("sex %j, born %j: %s, %s", (sex, birthdate, geschlecht, geburtsjahr) =>
  expect(verbandsProfil({ ...link, sex, birthdate })).toMatchObject({ geschlecht, geburtsjahr }),
);
