/*
 * Checks the pure row and text rules of the account page without rendering anything. The cases fix
 * which rows appear for a combination of worlds, in which order, and what stands under the name.
 */
import { expect, test } from "vitest";
import { identitaetsUnterzeile, kontaktZeilen, verknuepfungsZeilen } from "./account-rows";

/**
 * Keeps just the targets, so the cases compare destination and order but not art or verknuepft.
 */
const rows = (itn: boolean, glta: boolean) =>
  verknuepfungsZeilen(true, { itn, glta })?.map((row) => row.ziel);

test.each([
  ["nobody yet", false, false, ["/oetv/link", "/verbaende"]],
  ["a tour player, whom the ÖTV does not concern", false, true, ["/glta", "/verbaende"]],
  ["a member of the ÖTV", true, false, ["/oetv/me", "/verbaende"]],
  ["both", true, true, ["/oetv/me", "/glta", "/verbaende"]],
])("links of %s", (_who, itn, glta, expected) => expect(rows(itn, glta)).toEqual(expected));

test("nothing is said about the account's worlds before they are known", () => {
  const welten = { itn: false, glta: true };
  expect(verknuepfungsZeilen(false, welten)).toBeNull();
  // The tour is already true in welten, yet gltaProfile stays out until bereit; blockiert depends
  // on angemeldet alone.
  expect(kontaktZeilen({ angemeldet: true, bereit: false, welten })).toEqual(["freunde", "blockiert"]);
  expect(kontaktZeilen({ angemeldet: true, bereit: true, welten })).toEqual([
    "freunde",
    "gltaProfile",
    "blockiert",
  ]);
});

// A club of blanks trims to nothing and counts as missing. For a guest the address gives way to
// gastWort.
test.each([
  [{ verein: " TC Au ", email: "a@b.at", gast: false }, "TC Au · a@b.at"],
  [{ verein: "  ", email: undefined, gast: false }, null],
  [{ verein: null, email: "a@b.at", gast: true }, "Gast"],
])("under the name: %j", (line, expected) =>
  expect(identitaetsUnterzeile({ ...line, gastWort: "Gast" })).toBe(expected),
);
